using System.Globalization;

namespace Game;

public static partial class GameUtils
{
    const string BuildCode = "55";

    /// <summary>What a text shows where a value has no name.</summary>
    const string NoName = "ERROR";

    static readonly PerProcess<Dictionary<int, string>> tenths = new();

    public static string GetStringForCategory(WeaponCategory category)
    {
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

    /// <summary>"Salvaging pistol weapons".</summary>
    public static string GetSalvageWeaponsText(WeaponCategory category) =>
        $"{LocalizedUIText.GetString("salvaging")} {GetStringForCategory(category)} {LocalizedUIText.GetString("weapons")}";

    /// <summary>"Pistol weapon upgrade ", ready for what follows.</summary>
    public static string GetCategoryWeaponText(WeaponCategory category) =>
        $"{GetStringForCategory(category)} {LocalizedUIText.GetString("weapon")} {LocalizedUIText.GetString("upgrade")} ";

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

    /// <summary>With the number of the player's segment, if the kit has put the player into one.</summary>
    public static string GetVersionText() => "v" + Corvane.buildVersion;

    public static string GetBuildCode() => BuildCode;

    /// <summary>With one decimal below 100, else as a whole number.</summary>
    public static string FormatStatValue(float value) => value < 100
        ? value.ToString("0.0", CultureInfo.InvariantCulture)
        : ((int)MathF.Round(value)).ToString(CultureInfo.InvariantCulture);

    /// <summary>With one decimal. Counting numbers ask for the same few texts over and over, so they are kept.</summary>
    public static string FormatTenths(float value)
    {
        if (float.IsNaN(value)) value = 0;
        var key = (int)MathF.Round(value * 10);
        if (!tenths.Value.TryGetValue(key, out var text))
            tenths.Value[key] = text = value.ToString("0.0", CultureInfo.InvariantCulture);
        return text;
    }

    /// <summary>The inventory's worth in money: nothing in it can be sold.</summary>
    public static long GetNetWorth() => 0;
}
