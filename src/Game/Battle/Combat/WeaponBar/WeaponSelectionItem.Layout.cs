/*
 * Declares the parts of a weapon button and the recipe that builds them. The root keeps the
 * button's place in the row and holds two faces: an empty well, and the content with border, icon,
 * labels, ammo bar and overlays. Setup and SetupEmpty decide which face is used, and Refresh
 * updates the content. Box, Badge, Overlay and Ring make the smaller pieces.
 */
namespace Game;

public sealed partial class WeaponSelectionItem
{
    /// <summary>
    /// The row's strip takes its height from here too.
    /// </summary>
    public const float Width = 300, Height = 330;
    const float Corner = Theme.ButtonCorner;

    /// <summary>The visible button, which moves up when the agent takes the weapon.</summary>
    public Rect internalTransform;
    public Image selectedBorder;
    public RarityGround background;
    public WellFace backgroundEmpty;
    public Image weaponIcon;
    public Label levelLabel;
    public Label slotLabel;

    public Rect progressBarContainer;
    public FillBar progressBar;
    public Label barText;

    public Image cooldownOverlay;
    public Label cooldownTimeText;
    public Image cooldownCircleImage;

    public CanvasGroup reloadLoadingCanvasGroup;
    public Image reloadLoadingImage;

    public Image disabledOverlay;
    public Label disabledTimeText;
    public Image disabledCircleImage;

    public static readonly Template<WeaponSelectionItem> Template = Recipe.Of<WeaponSelectionItem>((item, root) =>
    {
        root.Anchor(0.5f, 0.5f).Sized(Width, Height);
        item.backgroundEmpty = root.Cover().Object.Add<WellFace>();
        (item.backgroundEmpty.Corner, item.backgroundEmpty.Strength) = (Corner, 0.35f);
        // Hidden until SetupEmpty shows it in place of the content.
        item.backgroundEmpty.Object.Active = false;

        // The content is separate from the root, so raising or scaling it leaves the button's
        // place in the row alone.
        var content = item.internalTransform = root.Cover();
        // The border reaches 12 beyond the content, and its corner grows by the same 12 so that
        // both curves run parallel.
        item.selectedBorder = Box(content, Color.White.WithAlpha(0.95f), margin: -12, Corner + 12);
        item.background = content.Cover().Object.Add<RarityGround>();
        item.background.Corner = Corner;
        item.weaponIcon = content.Icon(null, 250);
        item.weaponIcon.Rect.AnchoredPosition = new(0, 26);
        item.levelLabel = content.Label(TextLook.Small);
        item.levelLabel.Rect.Pin(Align.TopRight, 22, 14);
        item.slotLabel = Badge(content);

        // 300 - 36 = 264 wide, which leaves 18 free on each side.
        item.progressBarContainer = content.Child().Sized(Width - 36, 68).Pin(Align.Bottom, 0, 16);
        item.progressBar = item.progressBarContainer.Bar(Width - 36, 68, Theme.Quiet, Theme.PanelEdge);
        item.barText = item.progressBarContainer.Label(TextLook.Number with { Size = 58 });

        (item.cooldownOverlay, item.cooldownTimeText, item.cooldownCircleImage) = Overlay(content, Theme.DimTop, Color.White);
        (item.disabledOverlay, item.disabledTimeText, item.disabledCircleImage) = Overlay(content, ButtonLook.Close.Line, Theme.Worse);
        item.reloadLoadingImage = Ring(content, Theme.UpgradeTop);
        // The group lets Refresh hide the ring by its alpha, without turning the object on and
        // off.
        item.reloadLoadingCanvasGroup = item.reloadLoadingImage.Object.Add<CanvasGroup>();
    });

    /// <summary>
    /// A negative margin makes the box larger than its parent. It takes no pointer, so it does not
    /// catch presses meant for the button.
    /// </summary>
    static Image Box(Rect parent, Color color, float margin, float corner)
    {
        var box = parent.Cover(margin).Object.Add<Image>();
        box.Color = color;
        box.Corner = corner;
        box.TakesPointer = false;
        return box;
    }

    /// <summary>
    /// Returns only the label, since the square behind it does not change later. The offsets of -8
    /// push the badge a little over the corner.
    /// </summary>
    static Label Badge(Rect content)
    {
        var badge = content.Child().Sized(64, 64).Pin(Align.TopLeft, -8, -8).Object.Add<Image>();
        badge.Color = Theme.Ink.WithAlpha(0.85f);
        badge.Corner = 20;
        badge.TakesPointer = false;
        return badge.Rect.Label(TextLook.Small);
    }

    /// <summary>
    /// Gives the shade, the time label and the ring, in that order. Label and ring are children of
    /// the shade, so turning the shade on or off does the same for them. It starts off, which
    /// Refresh reads as "no reload is being shown".
    /// </summary>
    static (Image, Label, Image) Overlay(Rect content, Color color, Color ring)
    {
        var overlay = Box(content, color.WithAlpha(0.72f), margin: 0, Corner);
        overlay.Object.Active = false;
        return (overlay, overlay.Rect.Label(TextLook.BigNumber with { Size = 88 }), Ring(overlay.Rect, ring));
    }

    /// <summary>
    /// An arc that is filled by angle: a FillAmount of 0.25 shows a quarter of the circle.
    /// </summary>
    static Image Ring(Rect parent, Color color)
    {
        var ring = parent.Child().Sized(220, 220).Object.Add<Image>();
        ring.Shape = QuadShape.Arc;
        ring.Fill = ImageFill.Radial;
        ring.Count = 18;
        ring.Color = color;
        ring.TakesPointer = false;
        return ring;
    }
}
