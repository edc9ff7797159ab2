/*
 * Builds a card from a rarity background, a large question mark and a strip of rarity signs, and
 * Setup gives the background and the signs the same rarity.
 */
namespace Game;

/// <summary>A card for the unknown prize of a wheel. The card shows a question mark and the highest possible rarity.</summary>
public sealed class OperationRewardCellRandom : Component
{
    public const float Width = 200, Height = 236;

    const float SignsHeight = 46;

    public RarityGround background = null!;
    public Label questionMark = null!;
    public RaritySigns signs = null!;

    public static readonly Template<OperationRewardCellRandom> Template = Recipe.Of<OperationRewardCellRandom>((cell, root) =>
    {
        root.Pin(Align.Center).Sized(Width, Height);
        cell.background = root.Cover().Object.Add<RarityGround>();
        cell.questionMark = root.Label(TextLook.BigNumber with { Size = 176, OutlineColor = Theme.Ink.WithAlpha(0.5f) }, "?");
        // Raised by half the height of the signs, 46 / 2 = 23, to leave room for them at the
        // bottom.
        cell.questionMark.Rect.AnchoredPosition = new(0, SignsHeight / 2);
        cell.signs = root.Child().Sized(Width - 24, SignsHeight).Pin(Align.Bottom, 0, 14).Object.Add<RaritySigns>();
        // Half the height of the strip, so the radius follows if SignsHeight changes.
        cell.signs.Radius = SignsHeight / 2;
    });

    public void Setup(Rarity rarity) => background.Rarity = signs.Rarity = rarity;
}
