/*
 * Shows one material's price in an upgrade's cost and remembers whether the player can pay it.
 * Goods sets the icon and what a tap explains, while Setup fills in the numbers and IsEnough. The
 * weapon card calls Setup first, then reads IsEnough and lets the blocks that fall short Jump.
 */
namespace Game;

/// <summary>Shows how much of a material an upgrade costs, and whether the player has enough.</summary>
public sealed class RequirementBlock : Component
{
    public const float Height = 124;

    const float IconSize = 104, Hop = 46, HopSeconds = 0.375f;

    static readonly Color missing = Color.Hex(GameUtils.ColorPalette.UnaffordableColor);

    public Rect inside = null!;
    public Image icon = null!;
    public Label amount = null!;

    public static readonly Template<RequirementBlock> Template = Recipe.Of<RequirementBlock>((block, root) =>
    {
        root.Pin(Align.Center).Sized(0, Height).Grow();
        root.Object.Add<WellFace>().Corner = Theme.ButtonCorner;
        root.Object.Add<Button>().Calls(block.OnClick);
        block.inside = root.Row(gap: 8);
        block.icon = block.inside.Icon(null, IconSize);
        block.amount = block.inside.Label(TextLook.Number with { Size = 66 });
    });

    public bool IsEnough { get; private set; }

    public LootElement Goods
    {
        get;
        // Setting the goods also changes the icon, so the picture and the popup that OnClick opens
        // stay on the same material.
        set => icon.Icon = Icon.Of(field = value);
    }

    public void OnClick() => PopupCurrencyInfo.OpenFor(Goods);

    /// <param name="showHeld">whether to show the player's own amount before the price, as in "20/50"</param>
    public void Setup(int held, int price, bool showHeld)
    {
        // A price of 0 hides the block, yet IsEnough is still worked out below. Holding 0 at price
        // 0 counts as enough, so a hidden block does not report a shortage.
        Object.Active = price > 0;
        IsEnough = held >= price;
        amount.Color = IsEnough ? Color.White : missing;
        amount.Text = showHeld ? $"{GameUtils.FormatGroupedNumber(held)}/{price}" : GameUtils.FormatGroupedNumber(price);
    }

    public void Jump()
    {
        Tween.Kill(inside);
        // A hop stopped halfway leaves the row out of place. It goes back to zero first, because
        // the new hop takes the current position as its landing point.
        inside.AnchoredPosition = default;
        inside.Object.JumpLocalTo(inside.Object.LocalPosition, Hop, HopSeconds).With(Ease.OutQuad).RealTime();
    }
}
