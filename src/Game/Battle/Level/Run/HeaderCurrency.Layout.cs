namespace Game;

public sealed partial class HeaderCurrency
{
    const float CashWidth = 450, GemsWidth = 360, Gap = 60, BelowPause = 264, BelowLevel = 300;

    /// <summary>
    /// During a fight in an upright window, the two counters are small, and cash is below gems. Between them is room for the note of gained gems.
    /// </summary>
    const float SmallWidth = 296, SmallScale = 0.8f, SmallStep = 152;

    const float LeastWidthBesideHeader = 3400;

    /// <summary>In a narrower window, the two counters don't fit into one row beside the level's header.</summary>
    public const float LeastWidthForRow = 3200;

    public RollingNumber cashText;
    public RollingNumber gemText;
    public GainNote cashGained;
    public GainNote gemsGained;

    public static readonly Template<HeaderCurrency> Template = Recipe.Of<HeaderCurrency>((header, root) =>
    {
        root.FillsWindow = true;
        (header.cashText, header.cashGained) = Counter("Cash", CashWidth);
        (header.gemText, header.gemsGained) = Counter("Gems", GemsWidth);
        foreach (var graphic in root.Object.AllInChildren<Graphic>(inactiveToo: true)) graphic.TakesPointer = false;

        (RollingNumber, GainNote) Counter(string look, float width)
        {
            var number = root.Counter(Icon.Of(look), width);
            var counter = number.Rect.Parent!;
            GivesWay.AddTo(counter, counter);
            return (number.Object.Add<RollingNumber>(), GainNote.AddTo(counter));
        }
    });

    /// <summary>Places the two counters so that they don't cover the pause button, the agent's plate or the level's header.</summary>
    void Place()
    {
        var (cash, gems) = (cashText.Rect.Parent!, gemText.Rect.Parent!);
        var (inFight, window) = (director.GetPanel<Gameplay>() is { IsVisible: true }, Screen.WindowSize.X);
        var isUpright = window < LeastWidthForRow;
        var isSmall = inFight && isUpright;
        (cash.Width, gems.Width) = isSmall ? (SmallWidth, SmallWidth) : (CashWidth, GemsWidth);
        cash.Object.LocalScale = gems.Object.LocalScale = new(isSmall ? SmallScale : 1);
        var (side, top) = (Theme.WindowMargin, Theme.WindowMargin);
        if (inFight && window >= LeastWidthBesideHeader) (side, top) = (2 * Theme.WindowMargin + Gameplay.PauseSize, Theme.WindowMargin + 30);
        else if (inFight) top = BelowPause;
        else if (isUpright && director.GetHeader<HeaderLevel>() is { IsVisible: true }) top = BelowLevel;
        gems.Pin(Align.TopRight, side, top);
        if (isSmall) cash.Pin(Align.TopRight, side, top + SmallStep);
        else if (isUpright) cash.Pin(Align.TopLeft, side, top);
        else cash.Pin(Align.TopRight, side + GemsWidth + Gap, top);
    }
}
