/*
 * Maps a rarity to its two colours, which RarityGround uses for its gradient, and to a paler edge
 * colour, which RaritySigns uses too.
 */
namespace Game;

public sealed record RarityLook(Color Light, Color Deep)
{
    /// <summary>
    /// Indexed by the enum's number, so the order must match Rarity.
    /// </summary>
    static readonly RarityLook[] looks =
    [
        new(Color.Hex("#AEB9C6"), Color.Hex("#626390")),
        new(Color.Hex("#5BD16A"), Color.Hex("#3A6E64")),
        new(Color.Hex("#3FA2FF"), Color.Hex("#2C58AC")),
        new(Color.Hex("#9D74FF"), Color.Hex("#5942AC")),
        new(Color.Hex("#FF62B8"), Color.Hex("#88398A")),
        new(Color.Hex("#F0445A"), Color.Hex("#812B5D")),
        new(Color.Hex("#FFD84A"), Color.Hex("#887255")),
    ];

    /// <summary>
    /// Clamped to the seven entries: -1 gives the first, 9 the last.
    /// </summary>
    public static RarityLook Of(Rarity rarity) => looks[Math.Clamp((int)rarity, 0, looks.Length - 1)];

    public Color Edge => Color.Lerp(Light, Color.White, 0.45f);
}
