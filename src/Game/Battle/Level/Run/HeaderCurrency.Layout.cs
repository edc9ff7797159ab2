namespace Game;

public sealed partial class HeaderCurrency
{
    const float CashWidth = 450, GemsWidth = 360, Gap = 60, BelowPause = 264, BelowPlate = 550, BelowLevel = 300;

    /// <summary>In a narrower window the counters have no room beside the level's header.</summary>
    const float LeastWindowWidth = 3400;

    /// <summary>In a narrower window the counters have no room beside the agent's plate.</summary>
    const float LeastWidthBesidePlate = 2300;

    public Rect counters;
    public RollingNumber cashText;
    public RollingNumber gemText;
    public GainNote cashGained;
    public GainNote gemsGained;

    public static readonly Template<HeaderCurrency> Template = Recipe.Of<HeaderCurrency>((header, root) =>
    {
        root.FillsWindow = true;
        header.counters = root.Row(Gap);
        (header.cashText, header.cashGained) = Counter("Cash", CashWidth);
        (header.gemText, header.gemsGained) = Counter("Gems", GemsWidth);
        foreach (var graphic in root.Object.AllInChildren<Graphic>(inactiveToo: true)) graphic.TakesPointer = false;

        (RollingNumber, GainNote) Counter(string look, float width)
        {
            var number = header.counters.Counter(Icon.Of(look), width);
            return (number.Object.Add<RollingNumber>(), GainNote.AddTo(number.Rect.Parent!));
        }
    });

    /// <summary>
    /// Places the counters so that they cover neither the pause button and the agent's plate in a fight, nor the level's plate after it.
    /// </summary>
    void Place()
    {
        var (inFight, window) = (director.GetPanel<Gameplay>() is { IsVisible: true }, Screen.WindowSize.X);
        var isApart = !inFight && window < LeastWidthBesidePlate;
        counters.Get<RowLayout>()!.Gap = isApart ? window - 2 * Theme.WindowMargin - CashWidth - GemsWidth : Gap;
        if (inFight && window >= LeastWindowWidth) counters.Pin(Align.TopRight, 2 * Theme.WindowMargin + Gameplay.PauseSize, Theme.WindowMargin + 30);
        else if (inFight) counters.Pin(Align.TopRight, Theme.WindowMargin, window >= LeastWidthBesidePlate ? BelowPause : BelowPlate);
        else counters.Pin(Align.TopRight, Theme.WindowMargin,
            isApart && director.GetHeader<HeaderLevel>() is { IsVisible: true } ? BelowLevel : Theme.WindowMargin);
    }
}
