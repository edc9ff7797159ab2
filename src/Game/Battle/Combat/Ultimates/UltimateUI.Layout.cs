/*
 * Builds the button of the ultimate with its ring, face, charge pill, hint and explanation, all
 * under one screen rect. AddTo adds the component first and then fills its public fields, which
 * Refresh and its helpers change while the battle runs. Each movable group gets a wide and a
 * narrow placement, divided at LeastWindowWidth. Note and Disc make the repeated pieces.
 */
namespace Game;

public sealed partial class UltimateUI
{
    /// <summary>
    /// The ring starts 10 inside the well and is 42 thick, so it ends at 52. The face starts at 56,
    /// which leaves a gap of 4 between them.
    /// </summary>
    const float Size = 440, RingWidth = 42, FaceMargin = 56, IconSize = 260, PillHeight = 96;

    // In a window narrower than LeastWindowWidth, the button is smaller and stands above the weapons, not beside them.
    const float LeastWindowWidth = 2700, NarrowScale = 0.75f, OverWeapons = 450, FromSide = 150, FromFoot = 130, NoteGap = 50;

    /// <summary>Contains all parts of the button.</summary>
    public Rect bgTransform;

    public Button button;
    public Image bg;
    public Image progress;
    public Image icon;
    public Image flashImage;
    public SceneObject glow;
    public Graphic shiny;

    /// <summary>Replaces the icon while the ultimate runs, and shows for example the seconds left.</summary>
    public Label text;

    /// <summary>Asks the player to choose a place for the ultimate.</summary>
    public Label infoText;
    public SceneObject infoPill;

    /// <summary>Darkens the edges of the window while the player chooses a place.</summary>
    public EdgeShade dusk;

    /// <summary>The charge in percent, or the key that starts the ultimate.</summary>
    public Label chargeText;
    public SceneObject chargePill;

    /// <summary>Explains the ultimate when it is ready for the first time.</summary>
    public Label meaningText;
    public CanvasGroup meaning;

    static bool IsNarrow => Screen.WindowSize.X < LeastWindowWidth;

    /// <summary>
    /// Read anew at each use, so a placement takes the hand that is set at the moment it runs.
    /// </summary>
    static Align Corner => GameStorage.IsLeftHanded() ? Align.BottomLeft : Align.BottomRight;

    public static UltimateUI AddTo(Rect screen)
    {
        var place = screen.Child(nameof(UltimateUI)).Stretch();
        var ui = place.Object.Add<UltimateUI>();
        ui.dusk = place.Child("Dusk").Stretch().Object.Add<EdgeShade>();
        ui.dusk.shade = Color.Hex("#0A1048");
        ui.dusk.strength = 0.8f;
        // The shade starts clear, and Refresh raises its alpha while a hint is shown.
        ui.dusk.Color = Color.Clear;
        ui.dusk.Rect.FillsWindow = true;
        ui.infoText = Note(place, TextLook.Number with { Size = 72, LeastSize = 44 });
        var info = ui.infoText.Rect.Parent!.Fit(LeastWindowWidth,
            wide: static rect => rect.Pin(Align.Top, 0, 400), narrow: static rect => rect.Pin(Align.Top, 0, 700));
        GivesWay.AddTo(info, info).seen = 0.75f;
        ui.infoPill = info.Object;
        GivesWay.AddLayer(place, layer =>
        {
            ui.meaningText = Note(layer, TextLook.Text with { Size = 50 });
            // The card stands above the button, so its distance from the foot adds up what lies
            // below: 130 + 440 + 50 = 620 when wide, and 450 + 440 * 0.75 + 50 = 830 when narrow.
            // A change to the button's size or scale moves it too.
            var card = ui.meaningText.Rect.Parent!.Fit(LeastWindowWidth,
                wide: static rect => rect.Pin(Corner, Theme.WindowMargin, FromFoot + Size + NoteGap),
                narrow: static rect => rect.Pin(Corner, Theme.WindowMargin, OverWeapons + Size * NarrowScale + NoteGap));
            ui.meaning = card.Object.Add<CanvasGroup>();
            return card;
        });
        ui.meaning.Object.Active = false;

        // Both placements set the scale, so neither depends on what the other left behind. Scaling
        // the object shrinks all the parts inside it together.
        var around = ui.bgTransform = place.Child("Ultimate").Sized(Size, Size).Fit(LeastWindowWidth,
            wide: static rect => rect.Pin(Corner, FromSide, FromFoot).Object.LocalScale = Vector3.One,
            narrow: static rect => rect.Pin(Corner, Theme.WindowMargin, OverWeapons).Object.LocalScale = new(NarrowScale));
        GivesWay.AddTo(around, around);
        // The negative margin lets the glow reach 110 beyond the button on each side, 660 across.
        ui.glow = Disc(around.Cover(-110), Color.Hex("#FFE27A").WithAlpha(0.55f), QuadShape.Glow).Object;
        var well = Disc(around.Cover(), Theme.WellTop);
        well.Foot = Theme.WellFoot;
        well.Edge = Theme.PanelEdge;
        well.EdgeWidth = 8;
        // Disc turns the pointer off, so it is turned on again for the one disc that is pressed.
        well.TakesPointer = true;
        // The button must sit on the same object as the well's image, because Refresh looks for
        // that image through the button.
        ui.button = well.Object.Add<Button>().Calls(ui.OnClick);
        well.Object.Add<UIButtonScaleAnim>().ignoreTimeScale = true;
        ui.progress = Disc(well.Rect.Cover(10), Color.White, QuadShape.Arc);
        (ui.progress.Fill, ui.progress.Count) = (ImageFill.Radial, RingWidth);
        ui.bg = Disc(well.Rect.Cover(FaceMargin), Color.White);
        ui.shiny = ui.bg.Rect.Cover().Object.Add<RunningShine>();
        ui.icon = ui.bg.Rect.Icon(null, IconSize);
        ui.text = ui.bg.Rect.Label(TextLook.BigNumber with { Size = 124 });
        ui.flashImage = Disc(well.Rect.Cover(), Color.White);
        ui.flashImage.Object.Active = false;

        var pill = well.Rect.Child().Sized(240, PillHeight).Pin(Align.Bottom, 0, -30)
            .Ground(Theme.PanelFoot, PillHeight / 2).Edged(Theme.PanelEdge, 6);
        (ui.chargePill, ui.chargeText) = (pill.Object, pill.Rect.Label(TextLook.Small with { Size = 58 }));
        return ui;
    }

    /// <summary>
    /// Returns only the label. Its parent is the padded row, which callers must move or hide to
    /// affect the whole note.
    /// </summary>
    static Label Note(Rect place, TextLook look)
    {
        var note = place.Row().Padded(44, 18);
        note.Ground(Theme.Ink.WithAlpha(0.75f), 70);
        return note.Label(look);
    }

    /// <summary>
    /// The corner of 440 is more than half of the widest disc (660 / 2 = 330), so even a box looks
    /// round.
    /// </summary>
    static Image Disc(Rect rect, Color color, QuadShape shape = QuadShape.Box)
    {
        var disc = rect.Object.Add<Image>();
        disc.Color = color;
        disc.Shape = shape;
        disc.Corner = Size;
        disc.TakesPointer = false;
        return disc;
    }
}
