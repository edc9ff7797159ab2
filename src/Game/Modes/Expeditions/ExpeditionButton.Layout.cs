/*
 * Builds the expedition tile: a photo with the remaining time on the left, and a title, a progress
 * bar and the keycards on the right. The recipe stores the parts that change in the tile's fields,
 * and connects clicks to OnClick and the end of the keycard timer to Setup.
 */
namespace Game;

public sealed partial class ExpeditionButton
{
    public const float Height = 348;

    /// <summary>
    /// Middle is where the right column starts. The photo ends at 24 + 330 = 354, which leaves a
    /// gap of 46.
    /// </summary>
    const float PhotoWidth = 330, PhotoSize = 420, Middle = 400, BarWidth = 560, BarHeight = 84, KeycardSize = 116;

    public Button button;

    /// <summary>The place where the tower stands.</summary>
    public Image worldPhoto;

    /// <summary>How long it stands there.</summary>
    public TimeLeft timerEnd;

    public Label labelProgress;
    public FillBar fillProgress;

    // One look while there are floors left, and one from the roof
    public Rect viewRegular;
    public Rect viewCompleted;

    public Keycards triesRemaining;

    /// <summary>When the next keycard comes.</summary>
    public UITextTimer timerTries;

    public static readonly Template<ExpeditionButton> Template = Recipe.Of<ExpeditionButton>((tile, root) =>
    {
        root.Sized(0, Height);
        var face = root.Object.Add<ButtonFace>();
        (face.Look, face.Corner) = (ButtonLook.Quiet, Theme.PanelCorner);
        // Ignores the time scale, so that the button also moves while game time stands still.
        root.Object.Add<UIButtonScaleAnim>().ignoreTimeScale = true;
        tile.button = root.Object.Add<Button>().Calls(tile.OnClick);

        var photo = root.Child("Photo").Sized(PhotoWidth, Height - 40).Pin(Align.Left, 24, 6);
        // The paper doesn't take the pointer, which leaves clicks on the photo to the button.
        var paper = photo.Object.Add<Image>();
        (paper.Color, paper.Foot, paper.Corner, paper.Edge, paper.EdgeWidth, paper.TakesPointer) = (Theme.WellTop, Theme.PanelEdge, 32, Color.White, 12, false);
        // No picture is set yet; worldPhoto keeps the icon so that one can be put in.
        tile.worldPhoto = photo.Icon(null, PhotoSize);
        tile.worldPhoto.Rect.AnchoredPosition = new(0, 46);
        tile.timerEnd = photo.TimeLeft(50);
        tile.timerEnd.Rect.Pin(Align.Bottom, 0, -30);

        root.Text("going_up", TextLook.Button.Left with { Size = 118 }).Rect.Pin(Align.TopLeft, Middle, 8);
        tile.fillProgress = root.Bar(BarWidth, BarHeight, Theme.UpgradeTop, Theme.UpgradeFoot);
        tile.fillProgress.Rect.Pin(Align.TopLeft, Middle, 144);
        tile.labelProgress = tile.fillProgress.Rect.Label(TextLook.Number with { Size = 56 });

        // Both views cover the whole tile and put their content at the bottom left from Middle on,
        // so only one should be visible at a time.
        tile.viewRegular = root.Cover();
        var keycards = tile.viewRegular.Row(gap: 26).Pin(Align.BottomLeft, Middle, 18);
        tile.triesRemaining = keycards.Part(Keycards.TemplateFor(KeycardSize));
        tile.timerTries = keycards.Label(TextLook.Number with { Size = 56 }).Object.Add<UITextTimer>();
        (tile.timerTries.format, tile.timerTries.formattingString) = (TimerFormat.MAJOR_MINOR, LocalizedUIText.GetString("keycard_in_n"));
        // Sets the tile up again when the countdown ends, so that it doesn't keep showing the old
        // state.
        tile.timerTries.OnTimerUp += tile.Setup;

        tile.viewCompleted = root.Cover();
        tile.viewCompleted.Text("at_the_top", TextLook.Small with { Size = 62 }).Rect.Pin(Align.BottomLeft, Middle, 30);
    });
}
