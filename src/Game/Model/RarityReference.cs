namespace Game;

/// <summary>The colour of each rarity.</summary>
[ContentOf("catalogues/rarities.json")]
public sealed class RarityReference
{
    public List<RarityColor> rarityColors = [];

    public struct RarityColor
    {
        public Rarity rarity;
        public Color color;

        /// <summary>Played when the player gets something of this rarity.</summary>
        public SoundEffect? sound;
    }

    public Color GetColor(Rarity rarity)
    {
        var index = rarityColors.FindIndex(entry => entry.rarity == rarity);
        return index < 0 ? Color.White : rarityColors[index].color;
    }

    public SoundEffect? GetSound(Rarity rarity) => rarityColors.Find(entry => entry.rarity == rarity).sound;

    /// <summary>The colour in the form that colour tags in texts need.</summary>
    public string GetColorHex(Rarity rarity)
    {
        var color = GetColor(rarity);
        return $"#{Digits(color.R)}{Digits(color.G)}{Digits(color.B)}";
    }

    static string Digits(float part) => ((int)MathF.Round(part * 255)).ToString("X2");
}
