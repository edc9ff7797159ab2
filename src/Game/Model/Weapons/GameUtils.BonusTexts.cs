/*
 * Builds the rich text for weapon bonuses as a template with {0}, which the caller fills in, for
 * instance with the result of FormatAffixValue. The bonus type decides the sign, the unit and the
 * key of the localized words.
 */
namespace Game;

public static partial class GameUtils
{
    /// <summary>Returns the text that explains a weapon's bonus. In this text, {0} stands for the bonus's value.</summary>
    public static string GetWeaponAffixText(BonusType type, string color)
    {
        // Doubled braces leave a literal {0} in the result.
        if (type == BonusType.MOD_POISON) return $"<color={color}>{{0}}</color> UNKNOWN MOD {type}";
        var words = LocalizedUIText.GetString(AffixKey(type));
        if (type == BonusType.MOD_STUNS) return $"<color={color}>{{0}} {LocalizedUIText.GetString("seconds_full")}</color> {words}";
        var value = type switch
        {
            BonusType.DECREASE_COOLDOWN => "-{0}%",
            BonusType.INCREASED_AMMO or BonusType.BULLETS => "+{0}",
            _ => IsWithoutSign(type) ? "{0}%" : "+{0}%",
        };
        return $"<color={color}>{value}</color> {words}";
    }

    /// <summary>Returns the same text as <see cref="GetWeaponAffixText"/>, but always with a plus or minus sign before the value.</summary>
    public static string GetWeaponAffixDescription(BonusType type, string color)
    {
        if (type == BonusType.MOD_POISON) return $"<color={color}>+{{0}}</color> UNKNOWN MOD {type}";
        var text = GetWeaponAffixText(type, color);
        // HEADSHOT turns from {0}% into +{0}%. Other types already carry their sign.
        return IsWithoutSign(type) ? text.Replace("{0}", "+{0}", StringComparison.Ordinal) : text;
    }

    /// <summary>
    /// Floor keeps 2.9 bullets from being rounded up to 3.
    /// </summary>
    public static string FormatAffixValue(BonusType type, float value) =>
        type is BonusType.BULLETS or BonusType.INCREASED_AMMO ? $"{MathF.Floor(value):0}" : $"{value:0.0}";

    /// <summary>
    /// The comparison depends on the enum's order: types from MOD_STUNS onwards have no sign.
    /// </summary>
    static bool IsWithoutSign(BonusType type) => type is BonusType.COOLDOWN_RESET or BonusType.HEADSHOT or BonusType.DOUBLESHOT
        or >= BonusType.MOD_STUNS;

    /// <summary>
    /// Unlisted types use their own name, so HEADSHOT gives wa_headshot, and renaming one changes
    /// its key.
    /// </summary>
    internal static string AffixKey(BonusType type) => type switch
    {
        BonusType.DECREASE_COOLDOWN => "wa_cooldown",
        BonusType.INCREASED_AMMO => "wa_ammo",
        BonusType.MOD_BLEED_LIGHT or BonusType.MOD_BLEED_HEAVY => "wa_mod_bleed",
        _ => "wa_" + type.ToString().ToLowerInvariant(),
    };
}
