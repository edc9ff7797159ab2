/*
 * A row for one bonus: its colours come from the rarity, its texts from the bonus's id and value,
 * and its bar from the roll. The template builds the parts once. Setup sets every part that
 * depends on the bonus, so the same cell can be filled again for another one.
 */
namespace Game;

/// <summary>Shows one bonus of a piece of gear.</summary>
public sealed class GearInfoPopupPerkCell : Component
{
    const float Height = 156, IconSize = 116, Sides = 24, BarWidth = 220, BarHeight = 40, Perfect = 0.995f;

    public Image background = null!;
    public Image icon = null!;
    public Label labelPerkTitle = null!;
    public Label labelPerkDescription = null!;
    public Label labelPerkLevel = null!;
    public FillBar rollFill = null!;

    public static readonly Template<GearInfoPopupPerkCell> Template = Recipe.Of<GearInfoPopupPerkCell>((cell, root) =>
    {
        root.Pin(Align.Center).Sized(0, Height);
        cell.background = root.Cover().Object.Add<Image>();
        cell.background.Corner = Theme.CellCorner;
        cell.background.EdgeWidth = 5;
        cell.background.TakesPointer = false;
        cell.icon = root.Icon(null, IconSize);
        cell.icon.Rect.Pin(Align.Left, Sides);
        cell.labelPerkTitle = root.Label(TextLook.Button.Left with { Size = 62 });
        cell.labelPerkTitle.Rect.Pin(Align.TopLeft, 2 * Sides + IconSize, 14);
        cell.labelPerkDescription = root.Label(TextLook.Text.Left with { Size = 50, LeastSize = 40, Wraps = false });
        // The stretch below sets the size of this label, so its content fit must not resize it to
        // the words.
        cell.labelPerkDescription.Get<ContentFit>()!.IsEnabled = false;
        // Keeps 24 + 116 + 24 = 164 free on the left for the icon and the margins on both its
        // sides.
        cell.labelPerkDescription.Rect.Pin(Align.Bottom, 0, 12).Stretch(left: 2 * Sides + IconSize, right: Sides, top: 84, bottom: 12);

        var level = root.Row(gap: 24).Pin(Align.TopRight, Sides, 18);
        cell.rollFill = level.Bar(BarWidth, BarHeight, Theme.DoneTop, Theme.DoneFoot);
        cell.labelPerkLevel = level.Pair("lvl_short", TextLook.Number with { Size = 56, Color = Theme.Level });
    });

    public void Setup(Gear.Bonus bonus)
    {
        var look = RarityLook.Of(bonus.rarity);
        background.Color = Color.Lerp(Theme.WellTop, look.Deep, 0.75f);
        background.Foot = Color.Lerp(Theme.WellFoot, look.Deep, 0.4f);
        background.Edge = look.Light;
        icon.Icon = Icon.Of(bonus.id);
        labelPerkTitle.Text = GearUtils.GetBonusTitle(bonus.id);
        labelPerkDescription.Text = string.Format(GearUtils.GetBonusDescription(bonus.id), GameUtils.FormatTenths(bonus.GetValue()));
        // Levels count from one, so a rarity with the value 0 reads as 1.
        labelPerkLevel.Text = $"{(int)bonus.rarity + 1}";
        // From `Perfect` up the bar changes to the upgrade colours: a roll of 0.996 gets them,
        // while 0.99 keeps the colours of the rarity.
        rollFill.FillAmount = bonus.roll;
        (rollFill.Top, rollFill.Foot) = bonus.roll >= Perfect ? (Theme.UpgradeTop, Theme.UpgradeFoot) : (look.Edge, look.Light);
    }
}
