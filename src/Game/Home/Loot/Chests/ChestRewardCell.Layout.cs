/*
 * Builds the cell for one chest slot, with its states stacked in the same place: waiting, being
 * unlocked, unlocked, empty and locked. Template makes the empty and locked states itself and
 * leaves the others to AddWaiting, AddUnlocking and AddUnlocked. The chest picture comes last,
 * because the states share it and it must lie above them. Nothing here chooses a state; the fields
 * keep each one so that it can be shown or hidden.
 */
namespace Game;

public sealed partial class ChestRewardCell
{
    public const float Height = 326;

    /// <summary>
    /// PlateHeight and PlateMargin serve both the waiting plates and the timer's well, so the strip
    /// at the bottom stays in place when the state changes.
    /// </summary>
    const float ChestSize = 264, OpenChestSize = 344, ChestAbove = 58, RaysSize = 740, PlateHeight = 88, PlateMargin = 20, WordWidth = 190;
    const float MostTextWidth = 330;

    /// <summary>
    /// The common base; each plate adds the outline color of its own button look.
    /// </summary>
    static readonly TextLook plateText = TextLook.Button with { Size = 58, LeastSize = 36 };

    public Button buttonMe;

    /// <summary>
    /// Has no picture yet when it is built.
    /// </summary>
    public Image chestIcon;

    /// <summary>
    /// These five cover the same area, so only one should be active at a time.
    /// </summary>
    public Rect stateRegular;
    public Rect stateUnlocking;
    public Rect stateUnlocked;
    public Rect stateEmpty;
    public Rect stateCellLocked;

    // A locked chest shows one way to open it: waiting, gems, or an ad.
    public Rect regularStateCanOpen;
    public Label startLabel;

    /// <summary>
    /// Carries the gem look and the price, in the same spot as the other two plates.
    /// </summary>
    public Rect regularStateCantOpen;
    public Label cantOpenPrice;

    public Rect regularStateAd;

    /// <summary>Hidden for a VIP, because VIPs need not watch an ad.</summary>
    public Image adSign;

    public TimeLeft timer;

    public static readonly Template<ChestRewardCell> Template = Recipe.Of<ChestRewardCell>((cell, root) =>
    {
        // The width starts at 0 and comes from Grow; only the height is fixed.
        root.Pin(Align.Center).Sized(0, Height).Grow();
        cell.buttonMe = root.Object.Add<Button>().Calls(cell.OnClick);
        // The press animation also runs while the game's time is stopped.
        root.Object.Add<UIButtonScaleAnim>().ignoreTimeScale = true;

        cell.stateEmpty = root.Cover();
        cell.stateEmpty.Object.Add<WellFace>().Strength = 0.55f;
        // A chest picture in one flat color at 16 % alpha serves as the outline of a missing
        // chest.
        var outline = cell.stateEmpty.Icon(Icon.Of("SILVER"), ChestSize);
        (outline.Flat, outline.Color) = (1, Theme.Quiet.WithAlpha(0.16f));

        cell.stateCellLocked = root.Cover();
        cell.stateCellLocked.Object.Add<WellFace>().Strength = 0.55f;
        cell.stateCellLocked.Icon(Icon.Of("Lock"), ChestSize * 0.7f);

        cell.AddWaiting(root);
        cell.AddUnlocking(root);
        cell.AddUnlocked(root);
        // Raised 58 above the center, which leaves room for the plate at the bottom.
        cell.chestIcon = root.Child("Stand").Sized(ChestSize, ChestSize).Pin(Align.Center, 0, ChestAbove).Icon(null, ChestSize);
    });

    /// <summary>
    /// Lays three plates on top of each other at the bottom of one panel, one for each way to open
    /// the chest.
    /// </summary>
    void AddWaiting(Rect root)
    {
        stateRegular = root.Panel().Stretch();
        regularStateCanOpen = Plate(stateRegular, ButtonLook.Plain);
        startLabel = Line(regularStateCanOpen).Label(plateText with { OutlineColor = ButtonLook.Plain.Line });
        regularStateCantOpen = Plate(stateRegular, ButtonLook.Gems);
        var price = Line(regularStateCantOpen);
        price.Icon(Icon.Of("Gems"), PlateHeight * 0.8f);
        cantOpenPrice = price.Label(plateText with { OutlineColor = ButtonLook.Gems.Line });
        regularStateAd = Plate(stateRegular, ButtonLook.Pay);
        var card = Line(regularStateAd);
        adSign = card.Icon(Icon.Of("Television"), PlateHeight * 0.9f);
        card.Text("open", plateText with { OutlineColor = ButtonLook.Pay.Line }).AtMost(WordWidth);
    }

    void AddUnlocking(Rect root)
    {
        stateUnlocking = root.Panel().Stretch();
        // Has the size and place of a plate, with a corner of 88 / 2 = 44 for round ends.
        var well = stateUnlocking.Well(PlateHeight / 2).Pin(Align.Bottom, 0, PlateMargin).Wide(PlateMargin);
        well.Height = PlateHeight;
        timer = Line(well).EndWithTimeLeft(TextLook.Number, PlateHeight * 0.66f);
    }

    void AddUnlocked(Rect root)
    {
        stateUnlocked = root.Cover();
        var face = stateUnlocked.Object.Add<Image>();
        face.Color = GoodsLook.Chests.Deep;
        face.Foot = GoodsLook.Chests.Light;
        face.Corner = Theme.PanelCorner;
        (face.Edge, face.EdgeWidth) = (ButtonLook.Go.Edge, 8);
        // Inset by the width of the edge, so the rays don't cover it. The mask's corner is smaller
        // by the same 8, which keeps both curves parallel.
        var inside = stateUnlocked.Cover(8);
        inside.Object.Add<Mask>().Corner = Theme.PanelCorner - 8;
        // At 740, the rays are larger than the cell's height of 326, and the mask cuts off the
        // rest.
        inside.Rays(RaysSize).Color = Color.White.WithAlpha(0.3f);
        stateUnlocked.Text("open", TextLook.GoButton with { Size = 104, OutlineColor = ButtonLook.Go.Line }).Rect.Pin(Align.Bottom, 0, 8)
            .Wide(PlateMargin);
    }

    /// <summary>
    /// Returns the colored ground, to which Line adds the content. The corner is half the height,
    /// so the ends are round.
    /// </summary>
    static Rect Plate(Rect look, ButtonLook colors)
    {
        var plate = look.Child().Pin(Align.Bottom, 0, PlateMargin).Wide(PlateMargin);
        plate.Height = PlateHeight;
        return plate.Ground(colors.Top, colors.Foot, PlateHeight / 2).Edged(colors.Edge, 5).Rect;
    }

    /// <summary>
    /// Icon and text stand in one centered row, so they stay centered together when the text's
    /// width changes.
    /// </summary>
    static Rect Line(Rect plate) => plate.Row(gap: 14).Pin(Align.Center);
}
