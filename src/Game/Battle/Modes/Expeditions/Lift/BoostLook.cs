namespace Game;

/// <summary>The colours of a boost, by its rarity.</summary>
public sealed record BoostLook(Color Light, Color Deep, Color Line)
{
    /// <summary>The highest rarity of a boost.</summary>
    public const int Best = 2;

    static readonly BoostLook[] looks =
        [Of("#58B4FF", "#2B62D0", "#173A8C"), Of("#B58BFF", "#6C3FD6", "#3F1F94"), Of("#FF8AD0", "#D93A9C", "#7A1458")];

    public static BoostLook Of(int rarity) => looks[Math.Clamp(rarity, 0, Best)];

    /// <summary>Converts the rarity of a boost (0 to 2) into a <see cref="Rarity"/> (EXCEPTIONAL to EPIC).</summary>
    public static Rarity GetSigns(int rarity) => Rarity.EXCEPTIONAL + Math.Clamp(rarity, 0, Best);

    static BoostLook Of(string light, string deep, string line) => new(Color.Hex(light), Color.Hex(deep), Color.Hex(line));
}
