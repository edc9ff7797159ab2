/*
 * Draws the header card of the active season: coloured background, glow and rays behind an icon,
 * and a column of words with a countdown. The template builds the parts once, and Setup fills them
 * from PassController, so it can be called again whenever the season changes. When the countdown
 * ends, OnSeasonOver tells the screen that holds the card, which has to call Setup itself.
 */
namespace Game;

/// <summary>Shows the season's icon, its name and the time left.</summary>
public sealed class SeasonCard : Component
{
    public const float Height = 452;

    /// <summary>
    /// Seconds of real time between the end of the countdown and OnSeasonOver.
    /// </summary>
    const float OverAfter = 1.5f;

    const float SignSize = 400, WordsBegin = 420, RaysSize = 1300, GlowSize = 900, Corner = Theme.PanelCorner;

    public Image seasonBackground = null!;
    public Image seasonGlow = null!;
    public RaysGround beams = null!;
    public Image seasonIcon = null!;
    public Label labelTitle = null!;
    public Label labelSeason = null!;

    /// <summary>The row with the season's number and the time left.</summary>
    public Rect line = null!;

    public TimeLeft timer = null!;

    public event Action? OnSeasonOver;

    /// <summary>The column with the season's name, its number and the time left. Screens may add their own lines to it.</summary>
    public Rect words = null!;

    public static readonly Template<SeasonCard> Template = Recipe.Of<SeasonCard>((card, root) =>
    {
        card.seasonBackground = root.Object.Add<Image>();
        card.seasonBackground.Corner = Corner;
        card.seasonBackground.Edge = Color.White.WithAlpha(0.75f);
        card.seasonBackground.EdgeWidth = 6;
        var inside = root.Cover(6);
        // The mask starts inside the edge of width 6, so its radius is 6 smaller to follow the
        // edge's inner curve.
        inside.Object.Add<Mask>().Corner = Corner - 6;
        // Glow and rays are centred on a point at 210, close to the icon's centre at 14 + 400 / 2
        // = 214. Both are larger than the card's height, and the mask cuts them off.
        var behind = inside.Child("Behind").Pin(Align.Left, WordsBegin / 2);
        card.seasonGlow = behind.Child().Sized(GlowSize, GlowSize).Pin(Align.Center).Object.Add<Image>();
        (card.seasonGlow.Shape, card.seasonGlow.TakesPointer) = (QuadShape.Glow, false);
        card.beams = behind.Rays(RaysSize);
        card.beams.Rect.Pin(Align.Center);
        card.seasonIcon = root.Icon(null, SignSize);
        card.seasonIcon.Rect.Pin(Align.Left, 14);

        card.words = root.Column(gap: 16).Filled().Stretch(WordsBegin, 36);
        // The column has a fixed area right of the icon, so it must not shrink or grow with its
        // contents.
        card.words.Object.Get<ContentFit>()!.IsEnabled = false;
        card.labelTitle = card.words.Label(TextLook.ScreenTitle with { Size = 158, LeastSize = 50 });
        var line = card.line = card.words.Row(gap: 24);
        card.labelSeason = line.Pill(TextLook.Small with { Size = 56 });
        card.timer = line.TimeLeft();
        // The event is looked up when the delay ends, so handlers added after the template has run
        // are called too.
        card.timer.OnTimeUp += () => card.AfterReal(OverAfter, () => card.OnSeasonOver?.Invoke());
    });

    public void Setup()
    {
        var season = PassController.GetActivePass();
        (seasonBackground.Color, seasonBackground.Foot) = (season.colorPrimary, Color.Lerp(season.colorPrimary, season.colorSecondary, 0.6f));
        seasonGlow.Color = season.colorSecondary.WithAlpha(0.6f);
        beams.Object.Active = season.showBeams;
        seasonIcon.Icon = Icon.Of(season.look);
        labelTitle.Text = season.title.ToUpperInvariant();
        // The time left depends on the server's clock, so the whole row, season number included,
        // is hidden until that is synchronised.
        line.Object.Active = ServerClock.IsSynchronised;
        labelSeason.Text = LocalizedUIText.GetString("season_n", PassController.GetSeasonIndex());
        timer.Show(PassController.GetTimeRemaining());
    }
}
