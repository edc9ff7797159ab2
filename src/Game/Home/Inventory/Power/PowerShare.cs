namespace Game;

/// <summary>Shows how much a weapon, a piece of gear or the agent adds to the total combat power, and explains the number.</summary>
public sealed class PowerShare : Component
{
    const float Width = 264, Height = 200, IconSize = 190;

    public RarityGround frame = null!;
    public Image icon = null!;
    public Label cp = null!;
    public Label reason = null!;

    public static readonly Template<PowerShare> Template = Recipe.Of<PowerShare>((share, root) =>
    {
        root.Pin(Align.Center).Sized(Width, Height + 140);
        share.frame = root.RarityCell(Rarity.COMMON, Width, Height);
        share.frame.Rect.Pin(Align.Top);
        share.icon = share.frame.Rect.Icon(null, IconSize);
        share.cp = root.Label(TextLook.BigNumber with { Size = 84, Color = Theme.Power });
        share.cp.Rect.Pin(Align.Bottom, 0, 44);
        share.reason = root.Label(TextLook.QuietText with { Size = 44 });
        share.reason.Rect.Pin(Align.Bottom, 0, -8);
    });

    public void Setup(Rarity rarity, Icon shown, int power, string why)
    {
        (frame.Rarity, icon.Icon) = (rarity, shown);
        cp.Text = $"+{GameUtils.FormatShortNumber(power)}";
        reason.Text = why;
    }
}
