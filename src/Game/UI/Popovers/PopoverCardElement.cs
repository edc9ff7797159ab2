using System.Globalization;

namespace Game;

/// <summary>A row of a popover: a card in the colours of its rarity, and how many there are.</summary>
public sealed class PopoverCardElement : Component
{
    public List<(Rarity Rarity, SceneObject Shown)> rarities = [];
    public List<(Rarity Rarity, SceneObject Shown)> layouts = [];
    public Label amountLabel = null!;

    public void Setup(Rarity rarity, int amount)
    {
        foreach (var (of, shown) in rarities.Concat(layouts)) shown.Active = of == rarity;
        amountLabel.Text = string.Create(CultureInfo.InvariantCulture, $"x{amount}");
    }
}
