/*
 * Builds the header: a dark gradient behind the top of the window, and above it a row with the
 * level, the cash and the gems. The template fills the fields that the rest of the class writes
 * to, and calls FitXp to choose between the long and the short text for experience.
 */
namespace Game;

public sealed partial class HeaderMenuAll
{
    const float Top = 36, Height = 120, Sides = 40, Gap = 48, CashWidth = 440, GemsWidth = 396;

    public Rect rectPlayerLevel;
    public Label levelLabel;
    public CanvasGroup levelBlock;
    public FillBar levelProgressFill;
    public Label xpLabel;
    public RollingNumber cashLabel;
    public RollingNumber gemLabel;

    public static readonly Template<HeaderMenuAll> Template = Recipe.Of<HeaderMenuAll>((header, root) =>
    {
        var shade = root.Child("Shade").Stretch();
        shade.FillsWindow = true;
        var dark = shade.Child().Pin(Align.Top).Wide();
        dark.Height = Top + Height;
        dark.Ground(Theme.Ink.WithAlpha(0.6f), Theme.Ink.WithAlpha(0));

        var row = root.Row(Gap).Pin(Align.Top, 0, Top).Wide(Sides);
        // Starts with no width of its own and grows into what the two counters leave free.
        header.levelBlock = row.Child().Sized(0, Height).Grow().Object.Add<CanvasGroup>();
        (header.rectPlayerLevel, header.levelLabel, header.levelProgressFill, header.xpLabel) = LevelBar.AddTo(header.levelBlock.Rect);
        header.cashLabel = row.Counter(Icon.Of("Cash"), CashWidth, header.OnCashClicked).Object.Add<RollingNumber>();
        header.gemLabel = row.Counter(Icon.Of("Gems"), GemsWidth, header.OnGemsClicked).Object.Add<RollingNumber>();
        root.Fit(Theme.WideWindow, _ => header.FitXp(hasRoom: true), _ => header.FitXp(hasRoom: false));
    });

    void FitXp(bool hasRoom)
    {
        this.hasRoom = hasRoom;
        // The layout can be fitted before any level has been set up. There is no experience to
        // write yet, so only hasRoom is kept for later.
        if (shownLevel > 0) ShowXp();
    }
}
