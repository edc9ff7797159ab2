/*
 * Builds the plate's objects under the given screen and stores them in the fields that the rest of
 * the class fills with content. `Created` reads the face, the name label and the bar, so they must
 * be set before it runs.
 */
namespace Game;

public sealed partial class AgentPlate
{
    const float Width = 980, Height = 200, FaceSize = 230, NameWidth = 286;

    /// <summary>
    /// Moves the plate further from the window's edge, because the face is pinned at -30 and sticks
    /// out on the left.
    /// </summary>
    const float Overhang = 24;

    /// <summary>In a window narrower than this, there is no room for the plate beside the level's header, so the plate is below it.</summary>
    internal const float LeastWindowWidth = 3250;

    const float BelowHeader = 270;

    public CanvasGroup canvasGroup;
    public Image face;
    public Label nameLabel;
    public Label healthLabel;
    public FillBar bar;

    public static AgentPlate AddTo(Rect screen)
    {
        var panel = screen.Panel(Height / 2).Sized(Width, Height).Fit(LeastWindowWidth,
            wide: static rect => rect.Pin(Align.TopLeft, Theme.WindowMargin + Overhang, Theme.WindowMargin),
            narrow: static rect => rect.Pin(Align.TopLeft, Theme.WindowMargin + Overhang, Theme.WindowMargin + BelowHeader));
        panel.Object.Name = nameof(AgentPlate);
        foreach (var graphic in panel.Object.AllInChildren<Graphic>()) graphic.TakesPointer = false;
        var plate = panel.Object.Add<AgentPlate>();
        plate.canvasGroup = panel.Object.Add<CanvasGroup>();

        var ring = panel.Child().Sized(FaceSize, FaceSize).Pin(Align.Left, -30)
            .Ground(Color.Hex("#8FD8FF"), Color.Hex("#2F6FC8"), FaceSize / 2).Edged(Color.White, 9);
        // At 0.92 of 230, the icon leaves about 9 free on each side, which is the width of the
        // ring's edge.
        plate.face = ring.Rect.Icon(null, FaceSize * 0.92f);

        plate.nameLabel = panel.Label(TextLook.Button with { Size = 62, Align = Align.Left, LeastSize = 36 });
        plate.nameLabel.Rect.Pin(Align.TopLeft, FaceSize, 24);
        // A long name is written smaller, to leave room for five digits of health.
        plate.nameLabel.Get<ContentFit>()!.IsEnabled = false;
        // The name ends at 230 + 286 = 516, and the rest of the row is left to the health.
        plate.nameLabel.Rect.Sized(NameWidth, 84);
        plate.healthLabel = panel.Label(TextLook.Number with { Size = 48, Align = Align.Right });
        plate.healthLabel.Rect.Pin(Align.TopRight, 50, 32);
        // The bar is 980 - 230 - 50 = 700 long.
        plate.bar = panel.Bar(Width - FaceSize - 50, 64, Theme.DoneTop, Theme.DoneFoot);
        plate.bar.Rect.Pin(Align.BottomLeft, FaceSize - 6, 26);
        return plate;
    }
}
