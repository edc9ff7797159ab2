/*
 * Builds the loading screen in code and hands its parts to the fields of the loader. The template
 * puts the loader and its CanvasGroup on the canvas object itself, then places the main parts by
 * their distance from the lower edge: the progress bar at 280, the tips at 520 and the figures at
 * 960. It leaves the field for the consent screen null.
 */
namespace Game;

public sealed partial class SceneLoader
{
    /// <summary>Before everything else on the screen.</summary>
    const int CanvasOrder = 1000;

    public CanvasGroup group;
    public FillBar fillImage;

    /// <summary>The consent screen, while it is asked.</summary>
    public SceneObject? gdprUI;
    public Rect tipsPanel;
    public Rect logo;
    public Rect loadingPanel;
    public Rect characters;
    public Label versionLabel;

    public static readonly Template<SceneLoader> Template = new(nameof(SceneLoader), () =>
    {
        var canvas = Canvas.Build(nameof(SceneLoader), CanvasOrder);
        var loader = canvas.Add<SceneLoader>();
        loader.group = canvas.Add<CanvasGroup>();
        var root = canvas.Get<Rect>()!;
        root.Dim(alpha: 1);
        root.Rays(2600);

        // With no width and a height of 1, this is almost a point, so the sideways offsets of the
        // figures, such as -430 and 270, count from the middle of the screen.
        loader.characters = root.Child("characters").Sized(0, 1).Pin(Align.Bottom, 0, 960);
        // In the middle of both places that the figures take.
        loader.characters.Child("Left").Pin(Align.Center, -430).Person("COWBOY", "HandsOnHips", 660, turned: -16);
        loader.characters.Child("Right").Pin(Align.Center, 270).Person("WINTER", "StandUnarmed", 660, turned: 16);
        loader.characters.Child("Middle").Pin(Align.Center, -85, -40).Person("VANGUARD", "Proud", 730);
        loader.logo = root.Logo();

        loader.tipsPanel = root.Column().Sized(1180, 0).Padded(56, 44).Pin(Align.Bottom, 0, 520);
        loader.tipsPanel.Object.Add<PanelFace>();
        var tips = loader.tipsPanel.Object.Add<LoadingTips>();
        tips.text = loader.tipsPanel.Label(TextLook.Text);

        loader.loadingPanel = root.Column(gap: 24).Pin(Align.Bottom, 0, 280);
        loader.loadingPanel.Text("loading", TextLook.Number);
        loader.fillImage = loader.loadingPanel.Bar(1000, 72, Theme.ExperienceTop, Theme.ExperienceFoot);
        loader.versionLabel = root.Label(TextLook.Small with { Color = Theme.Quiet, Outline = 0 });
        loader.versionLabel.Rect.Pin(Align.BottomRight, 40, 40);
        // The loader sits on this same object, so a Get on the built canvas finds it.
        return canvas;
    });
}
