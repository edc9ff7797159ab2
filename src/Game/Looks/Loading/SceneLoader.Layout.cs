/*
 * Builds the loading screen's objects and fills the fields that the rest of the class works with.
 * The builder lays the painted town over the whole canvas, then adds the characters, the logo, the
 * tips and the loading bar with the version. The figures and things hang below one characters
 * rect, so SetCharactersCenter moves them together.
 */
namespace Game;

public sealed partial class SceneLoader
{
    /// <summary>The loading screen is drawn in front of the menu and the battle.</summary>
    const int CanvasOrder = 1000;

    /// <summary>
    /// Usually, the figures stand a little left of the screen's middle. While a new player is welcomed, they stand equally far to the right of it.
    /// </summary>
    const float FiguresX = -CharactersAside / 2;

    /// <summary>
    /// At this width, half the canvas is 1400 units, and the outermost friend stands 1350 left of
    /// the middle.
    /// </summary>
    const float LeastWidthForOthers = 2800;

    static readonly (string Look, string Pose)[] friends =
        [("SCIENTIST", "HandsFolded"), ("GADGET", "StandUnarmed"), ("NINJA", "HandsFolded"), ("ROBOT", "StandUnarmed")];

    static readonly (string Look, float X, float Y, float Turned, float Shadow)[] things =
        [("Plant_1", -1740, -340, 0, 440), ("Cat", -1170, -420, 200, 260), ("Scooter", 1730, -440, 290, 900)];

    /// <summary>
    /// Canvas units for a metre of a thing. Figures are scaled by height instead: 720 units for 1.8
    /// metres make 400 per metre.
    /// </summary>
    const float ThingMetre = 550;

    /// <summary>
    /// The template's builder must set these fields, because Enabled, Show and Frame use them
    /// without checking for null.
    /// </summary>
    public CanvasGroup group;
    public FillBar fillImage;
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
        var town = root.Cover();
        town.FillsWindow = true;
        town.Object.Add<DuskTown>();

        loader.characters = root.Child("characters").Sized(0, 1).Pin(Align.Bottom, 0, 960);
        var others = loader.characters.Child("Others").Pin(Align.Center, FiguresX, 60);
        for (var i = 0; i < friends.Length; i++)
        {
            // Friends alternate between left and right, and each pair stands 400 further out: the
            // offsets are -860, 860, -1260 and 1260.
            var side = i % 2 == 0 ? -1 : 1;
            others.Child().Pin(Align.Center, side * (860 + 400 * (i / 2))).Person(friends[i].Look, friends[i].Pose, 640, turned: side * 20);
        }
        // On a narrow screen, the friends and things disappear together, as both are children of
        // this rect.
        loader.characters.Fit(LeastWidthForOthers, wide: _ => others.Object.Active = true, narrow: _ => others.Object.Active = false);
        var middle = loader.characters.Child("Middle").Pin(Align.Center, FiguresX, -30);
        middle.Child().Pin(Align.Center, 0, -60).Model("Podium", 330, seenFromAbove: 14);
        loader.characters.Child("Left").Pin(Align.Center, FiguresX - 320).Person("COWBOY", "HandsOnHips", 720, turned: -16);
        loader.characters.Child("Right").Pin(Align.Center, FiguresX + 340).Person("WINTER", "StandUnarmed", 720, turned: 16);
        middle.Person("VANGUARD", "Proud", 820);
        foreach (var (thing, x, y, turned, shadow) in things)
        {
            var place = others.Child(thing).Pin(Align.Center, x, y);
            place.GroundShadow(shadow);
            place.Model(thing, ThingMetre, seenFromAbove: 12, turned);
        }
        loader.logo = root.Logo();

        loader.tipsPanel = root.Column().Sized(1180, 0).Padded(56, 44).Pin(Align.Bottom, 0, 520);
        loader.tipsPanel.Object.Add<PanelFace>();
        // Keep the tips component on the panel and its label below it: TellFault finds both from
        // the panel, to stop the tips and show an error instead.
        var tips = loader.tipsPanel.Object.Add<LoadingTips>();
        tips.text = loader.tipsPanel.Label(TextLook.Text);

        loader.loadingPanel = root.Column(gap: 24).Pin(Align.Bottom, 0, 280);
        var word = loader.loadingPanel.Text("loading", TextLook.Number).Object;
        // The word has its own group, so its fading leaves the screen's group alone. Frame lets
        // the next scene enter only while that group's alpha is exactly 1.
        word.Add<CanvasGroup>();
        var breathing = word.Add<AnimationFading>();
        (breathing.fadeTo, breathing.t) = (0.45f, 0.8f);
        loader.fillImage = loader.loadingPanel.Bar(1000, 72, Theme.ExperienceTop, Theme.ExperienceFoot);
        loader.versionLabel = root.Label(TextLook.Small with { Color = Theme.Quiet, Outline = 0 });
        loader.versionLabel.Rect.Pin(Align.BottomRight, 40, 40).FillsWindow = true;
        return canvas;
    });
}
