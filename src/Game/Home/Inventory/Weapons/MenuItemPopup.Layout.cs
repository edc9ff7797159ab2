/*
 * Builds the weapon card: a column with the preview, stats, bonuses and bottom block, and buttons
 * pinned over it. Button presses go straight to the popup's handlers, and the stored fields are
 * what the setup and animation methods later change. Two covers that fill the window are added for
 * the rank-up: one throws confetti, the other stops input while the star flies.
 */
namespace Game;

public sealed partial class MenuItemPopup
{
    /// <summary>
    /// The lock button ends at 36 + 132 = 168 from the top, so starting the compare button at 282
    /// leaves 114 for the lock's hint text.
    /// </summary>
    const float Sides = 36, Gap = 22, LockSize = 132, BelowCross = 128, BelowLockHint = 282;

    public WeaponPreviewLarge weaponPreview;
    public WeaponStatsVisual weaponStats;
    public WeaponBonusesVisual weaponBonuses;
    public WeaponPopupBottom bottomVisuals;

    public Button lockButton;
    public Image lockIcon;

    public Button scrapButton;
    public Image scrapIcon;

    public Button compareButton;

    /// <summary>The large star that appears when the weapon gains a rank, and then flies to its place in the weapon's row of stars.</summary>
    public Rect rankUpAnim;
    public Confetti paper;

    public SceneObject inputBlocker;

    protected override Rect Picture => weaponPreview.Rect;

    public static readonly Template<MenuItemPopup> Template = Card<MenuItemPopup>((popup, card) =>
    {
        var column = card.Column(Gap).Filled().Stretch();
        popup.weaponPreview = column.Part(WeaponPreviewLarge.Template);
        // The preview grows into the height that the blocks below it leave free.
        popup.weaponPreview.Rect.Grow();
        popup.weaponPreview.swapLeft.Calls(popup.OnSwapButtonLeft);
        popup.weaponPreview.swapRight.Calls(popup.OnSwapButtonRight);
        var below = column.Column(Gap).Filled().Padded(Sides, 0);
        popup.weaponStats = below.Part(WeaponStatsVisual.Template);
        popup.weaponBonuses = below.Part(WeaponBonusesVisual.Template);
        popup.bottomVisuals = below.Part(WeaponPopupBottom.TemplateFor(popup));
        below.Space(14);

        popup.lockButton = card.IconButton(Icon.Of("Lock"), popup.OnLockButton, size: LockSize);
        popup.lockButton.Rect.Pin(Align.TopLeft, Sides, Sides).Loose();
        // The icon is looked up once here, so that UpdateLockAndScrapIcons can recolour it without
        // searching.
        popup.lockIcon = popup.lockButton.GetInChildren<Image>(inactiveToo: true)!;
        popup.lockButton.Hint("prevent_shredding");
        // A quick second tap would undo the lock change just made, so the button pauses after each
        // press.
        popup.lockButton.PauseAfterPress = DoublePress.Seconds;

        popup.scrapButton = card.IconButton(Icon.Of("Scrap_SHOTGUN"), popup.OnScrapButton, size: LockSize);
        popup.scrapButton.Rect.Pin(Align.TopRight, Sides, BelowCross).Loose();
        popup.scrapIcon = popup.scrapButton.GetInChildren<Image>(inactiveToo: true)!;
        popup.scrapButton.Hint("shred", Align.BottomRight);

        popup.compareButton = card.IconButton(Icon.Of("Compare"), popup.OnCompareButton, size: LockSize);
        popup.compareButton.Rect.Pin(Align.TopLeft, Sides, BelowLockHint).Loose();
        popup.compareButton.Hint("compare");

        var over = popup.Rect.Cover();
        over.FillsWindow = true;
        popup.paper = over.Object.Add<Confetti>();
        // The radius of 260 below is half of this size, so the star fills its square. It is one
        // star, already reached, and the animation scales it down to fit the row.
        popup.rankUpAnim = card.Child().Sized(520, 520);
        var star = popup.rankUpAnim.Object.Add<RankStars>();
        star.Count = 1;
        star.Reached = 1;
        star.Radius = 260;
        // The blocker is created last, to lie above the card and its buttons. Its image is fully
        // transparent, but gives the cover a surface that can catch taps. It must be inactive
        // whenever no star is flying.
        var blocker = popup.Rect.Cover();
        blocker.FillsWindow = true;
        blocker.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        popup.inputBlocker = blocker.Object;
    });
}
