/*
 * Turns categories, rarities and resistances into localized words by mapping each value to a text
 * key and looking that up in LocalizedUIText. The longer weapon texts are built from the
 * category's name, so its fallback appears inside them too.
 */
namespace Game;

public static partial class GameUtils
{
    /// <summary>
    /// Stands in for the name of an unsupported category or rarity, so that the text shows the
    /// problem and nothing throws.
    /// </summary>
    const string NoName = "ERROR";

    public static string GetStringForCategory(WeaponCategory category)
    {
        // A null key marks an unsupported value, such as UNSET, so that one check below separates
        // the lookup from the error.
        var key = category switch
        {
            WeaponCategory.PISTOL => "wc_pistol",
            WeaponCategory.SUBMACHINE_GUN => "wc_smg",
            WeaponCategory.SHOTGUN => "wc_shotgun",
            WeaponCategory.ASSAULT_RIFLE => "wc_assault_rifle",
            WeaponCategory.SNIPER => "wc_sniper",
            WeaponCategory.EXPLOSIVE => "wc_explosive",
            WeaponCategory.LIGHT_MACHINE_GUN => "wc_lmg",
            _ => null,
        };
        if (key != null) return LocalizedUIText.GetString(key);
        Log.Error($"[GameUtils.GetStringForCategory] unsupported weapon category <{category}>");
        return NoName;
    }

    /// <summary>Returns a text such as "shredding Pistol weapons".</summary>
    public static string GetSalvageWeaponsText(WeaponCategory category) =>
        $"{LocalizedUIText.GetString("salvaging")} {GetStringForCategory(category)} {LocalizedUIText.GetString("weapons")}";

    /// <summary>Returns a text such as "Pistol weapon upgrade ", with a space at the end.</summary>
    public static string GetCategoryWeaponText(WeaponCategory category) =>
        $"{GetStringForCategory(category)} {LocalizedUIText.GetString("weapon")} {LocalizedUIText.GetString("upgrade")} ";

    /// <summary>
    /// Unlike the category and resistance lookups, an unknown rarity such as UNSET gives the
    /// fallback without a log entry.
    /// </summary>
    public static string GetRarityName(Rarity rarity) => rarity switch
    {
        Rarity.COMMON => LocalizedUIText.GetString("rn_common"),
        Rarity.UNCOMMON => LocalizedUIText.GetString("rn_uncommon"),
        Rarity.EXCEPTIONAL => LocalizedUIText.GetString("rn_exceptional"),
        Rarity.RARE => LocalizedUIText.GetString("rn_rare"),
        Rarity.EPIC => LocalizedUIText.GetString("rn_epic"),
        Rarity.ELITE => LocalizedUIText.GetString("rn_elite"),
        Rarity.LEGENDARY => LocalizedUIText.GetString("rn_legendary"),
        _ => NoName,
    };

    /// <summary>
    /// NONE has no key, so it is logged and gives an empty text. Check for it first if a piece may
    /// resist nothing.
    /// </summary>
    public static string GetStringForResistType(ResistType type)
    {
        var key = type switch
        {
            ResistType.ALL => "resist_all",
            ResistType.MELEE => "resist_melee",
            ResistType.RANGED => "resist_ranged",
            ResistType.EXPLOSIVE => "resist_explosive",
            _ => null,
        };
        if (key != null) return LocalizedUIText.GetString(key);
        Log.Error($"[GameUtils.GetStringForResistType] Unsupported resistType <{type}>");
        return "";
    }

}
