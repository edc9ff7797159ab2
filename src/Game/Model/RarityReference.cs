/*
 * Gives the interface a colour and an optional sound for each rarity, from one list in which the
 * first matching entry wins.
 */
namespace Game;

[ContentOf("catalogues/rarities.json")]
public sealed class RarityReference
{
    public List<RarityColor> rarityColors = [];

    public struct RarityColor
    {
        public Rarity rarity;
        public Color color;

        public SoundEffect? sound;
    }

    public Color GetColor(Rarity rarity)
    {
        // The index tells a missing rarity, shown as white, from an entry's own colour.
        var index = rarityColors.FindIndex(entry => entry.rarity == rarity);
        return index < 0 ? Color.White : rarityColors[index].color;
    }

    /// <summary>
    /// For a missing rarity, Find returns an empty struct, so the sound is null.
    /// </summary>
    public SoundEffect? GetSound(Rarity rarity) => rarityColors.Find(entry => entry.rarity == rarity).sound;

    /// <param name="paleness">0 for the colour itself, 1 for white</param>
    public string GetColorHex(Rarity rarity, float paleness = 0)
    {
        var color = Color.Lerp(GetColor(rarity), Color.White, paleness);
        return $"#{Digits(color.R)}{Digits(color.G)}{Digits(color.B)}";
    }

    /// <summary>
    /// Turns 1 into "FF" and 0.5 into "80".
    /// </summary>
    static string Digits(float part) => ((int)MathF.Round(part * 255)).ToString("X2");
}
