/*
 * Builds the picture of the weapon with its names, stars and arrows, and below it a strip with
 * level, progress and power. The model hangs in three nested rects: the stand takes drags and sets
 * the space, the tilt holds the viewing angle, and weaponParent turns. The other half of the class
 * fills these parts and animates them, and reaches several of them through their parents, so the
 * nesting must stay as it is.
 */
namespace Game;

public sealed partial class WeaponPreviewLarge
{
    const float StripHeight = 118, Sides = 36, ArrowSize = 150, StarsHeight = 110, NamesHeight = 316, SignRadius = 27, ProspectWidth = 1150,
        DegreesPerUnit = 0.3f;

    static readonly TextLook strong = new(Typeface.Loud, 92, Theme.Power, 0.1f);

    public RarityGround background;
    public Label weaponName;
    public Label labelCategory;
    public RaritySigns rarityStars;

    public WeaponStand weaponFitRect;

    public Rect weaponParent;
    public UIRotatingElement spinnigWeapon;

    public Image glowImage;
    public RaysGround rays;

    public RankStars rankParent;

    /// <summary>The power that a new weapon can reach with upgrades.</summary>
    public Label labelProspect;

    /// <summary>Holds the two buttons that show the previous and the next weapon of the loadout.</summary>
    public SceneObject swapBlock;
    public Button swapLeft;
    public Button swapRight;

    public Label labelLevel;
    public RollingNumber labelCp;

    public Label labelCpGain;

    public SceneObject progressBlock;
    public FillBar fillLevelProgress;
    public Label labelLevelProgress;

    public static readonly Template<WeaponPreviewLarge> Template = Recipe.Of<WeaponPreviewLarge>((preview, root) =>
    {
        var picture = root.Child("Picture").Stretch(bottom: StripHeight);
        preview.background = picture.Cover().Object.Add<RarityGround>();
        preview.background.Corner = Theme.PopupCorner;
        // The rays and the glow share a rect that starts at half the height of the names, which
        // puts their centre lower than that of the picture.
        var behind = picture.Child().Stretch(top: NamesHeight / 2);
        preview.rays = behind.Rays(1300);
        preview.glowImage = behind.Child().Sized(1100, 1100).Object.Add<Image>();
        preview.glowImage.Shape = QuadShape.Glow;
        // Starts invisible. Jolt gives the glow a colour and fades it back to zero.
        preview.glowImage.Color = Theme.Power.WithAlpha(0);
        preview.glowImage.TakesPointer = false;

        var stand = picture.Child();
        // Receives the drags that turn the weapon.
        stand.Object.Add<Image>().Color = Color.White.WithAlpha(0);
        // The viewing angle has a rect of its own, so that resetting the angles of weaponParent to
        // zero brings the weapon back to this pose and not to a flat one.
        var tilt = stand.Cover();
        tilt.Object.LocalEulerAngles = WeaponStand.Held;
        preview.weaponFitRect = stand.Object.Add<WeaponStand>();
        // The stand puts the model into the same rect that the rotating element turns, so the
        // model follows both drags and spins.
        preview.weaponFitRect.holder = preview.weaponParent = tilt.Child().Sized(1, 1);
        preview.spinnigWeapon = stand.Object.Add<UIRotatingElement>();
        (preview.spinnigWeapon.target, preview.spinnigWeapon.allowHorizontal) = (preview.weaponParent.Object, true);
        preview.spinnigWeapon.rotationSpeed = DegreesPerUnit;

        // The margin is 186, which is the 150 of an arrow plus its distance of 36 from the edge,
        // so long names stay clear of the arrows. MakeRoom uses the same margin for the weapon.
        var names = picture.Column(gap: 6).Filled().Pin(Align.Top, 0, 40).Wide(ArrowSize + Sides);
        preview.weaponName = names.Label(TextLook.PopupTitle with { LeastSize = 80 });
        var kind = names.Row(gap: 26);
        // The width stays 0 until Setup knows the rarity and sets it from PreferredWidth.
        preview.rarityStars = kind.Child().Sized(0, 2 * SignRadius).Object.Add<RaritySigns>();
        preview.rarityStars.Radius = SignRadius;
        preview.labelCategory = kind.Label(TextLook.Small with { Size = 60 });

        preview.rankParent = picture.Child().Sized(900, StarsHeight).Pin(Align.Bottom, 0, 14).Object.Add<RankStars>();
        preview.labelProspect = picture.Pill(TextLook.Small with { Size = 50 }, ButtonLook.Quiet);
        // The label sits inside its pill, so the parent is what gets placed here and what
        // ShowProspect switches on and off.
        preview.labelProspect.Rect.Parent!.Pin(Align.Bottom, 0, 10);
        // Both arrows lie in one rect, so that swapBlock can hide them with a single switch.
        var neighbours = picture.Cover();
        preview.swapBlock = neighbours.Object;
        preview.swapLeft = Arrow(Game.Sign.Left, Align.Left);
        preview.swapRight = Arrow(Game.Sign.Right, Align.Right);
        preview.AddStrip(root.Child("Strip").Pin(Align.Bottom).Wide(Sides));

        Button Arrow(Sign sign, Align side)
        {
            var arrow = neighbours.SignButton(sign, look: ButtonLook.Quiet, size: ArrowSize);
            arrow.Rect.Pin(side, Sides);
            return arrow;
        }
    });

    /// <summary>Makes the weapon smaller if the pill with its prospect would cover it.</summary>
    void MakeRoom(bool forProspect) =>
        weaponFitRect.Rect.Stretch(ArrowSize + Sides, ArrowSize + Sides, NamesHeight, forProspect ? StarsHeight : StarsHeight / 2);

    /// <summary>
    /// Builds the strip in reading order: the level, the progress bar, then the power. The bar has
    /// no width of its own and grows into what the two numbers leave free.
    /// </summary>
    void AddStrip(Rect strip)
    {
        strip.Height = StripHeight;
        var row = strip.Row(gap: 40).Stretch();
        labelLevel = row.Pair("lvl_short", strong with { Color = Theme.Level });
        var bar = row.Child().Sized(0, 74).Grow();
        labelCp = row.Pair("cp_short", strong).Object.Add<RollingNumber>();
        // Added to the strip and not to the row, so the pill takes no room from the numbers when
        // it appears.
        labelCpGain = strip.Pill(TextLook.Number with { Size = 66 }, ButtonLook.Pay);
        labelCpGain.Rect.Parent!.Pin(Align.TopRight, 0, -94);

        progressBlock = bar.Object;
        fillLevelProgress = bar.Bar(0, 0, Theme.UpgradeTop, Theme.UpgradeFoot);
        fillLevelProgress.Rect.Stretch();
        labelLevelProgress = bar.Label(TextLook.Number with { Size = 58 });
        // The label takes its size from the bar, so its fitting to the text is switched off before
        // it is stretched.
        labelLevelProgress.Get<ContentFit>()!.IsEnabled = false;
        labelLevelProgress.Rect.Stretch(16, 16);
    }
}
