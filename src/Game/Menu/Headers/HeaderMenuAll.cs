/*
 * Shows level, cash and gems, and lets icons fly in for what was earned since the values were last
 * remembered. The first Show fills the labels from lastSeen, which outlives the header, and
 * FlyEarned then sends off the differences after a short wait. Hold keeps a label from following
 * the wallet, Add counts up what is shown, and Settle lets go and shows the true values again. A
 * shownLevel of 0 means that nothing has been filled in yet.
 */
namespace Game;

/// <summary>
/// The player's level, cash and gems above the menu. Who comes home from a run sees what he left with, and what he has earned since fly
/// to it.
/// </summary>
[KnownIn(SceneKind.Menu, Side = UIDirector.HeaderSide.CENTER)]
public sealed partial class HeaderMenuAll : UIHeader, IRewardHeader
{
    const float BeforeFlights = 0.6f, XpHeight = 0.665f, XpDiameter = 0.3f;
    const int MostXpIcons = 20;

    static readonly PerProcess<Seen> lastSeen = new();

    /// <summary>What stood here when the player went into his last run.</summary>
    sealed class Seen
    {
        public bool isKnown;
        public int cash, gems, level;
        public long xp;
    }

    /// <summary>
    /// Counters that must not follow the wallet while their icons are under way.
    /// </summary>
    readonly HashSet<FlyingKind> held = [];
    long shownXp;
    int shownLevel;

    public override void Show(bool withAnimation, bool popover)
    {
        base.Show(withAnimation, popover);
        // An earlier Show has filled the header already, so it just catches up with the wallet.
        if (shownLevel > 0)
        {
            CurrencyWallet_OnCurrenciesChanged();
            return;
        }
        var seen = lastSeen.Value;
        // With nothing remembered yet, the present values become the starting point, so all three
        // differences are 0.
        if (!seen.isKnown) Remember(seen);
        cashLabel.Set(seen.cash, animated: false);
        gemLabel.Set(seen.gems, animated: false);
        SetupLevel(seen.xp, seen.level);
        FlyEarned(CurrencyWallet.GetCash() - seen.cash, CurrencyWallet.GetGems() - seen.gems, GetXpSince(seen));
        // This has to follow FlyEarned: remembered earlier, the new values would leave no
        // difference to fly.
        Remember(seen);
    }

    /// <summary>What was spent meanwhile is just gone.</summary>
    void FlyEarned(int cash, int gems, int xp)
    {
        // Held before the refresh below, which would otherwise show the new total at once. From
        // 100 to 150 cash, the label stays at 100 while 50 fly; from 100 to 80, nothing is held
        // and the label moves to 80.
        if (cash > 0) Hold(FlyingKind.CASH);
        if (gems > 0) Hold(FlyingKind.GEMS);
        CurrencyWallet_OnCurrenciesChanged();
        AfterReal(BeforeFlights, () =>
        {
            FlyingUIElement.SpawnCircle(FlyingKind.CASH, cash);
            FlyingUIElement.SpawnCircle(FlyingKind.GEMS, gems);
            FlyingUIElement.SpawnCircle(FlyingKind.XP, xp, XpDiameter, MostXpIcons, XpHeight);
        });
    }

    // It never fades.

    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);

    protected override void OnSetup()
    {
        base.OnSetup();
        CurrencyWallet.OnCurrenciesChanged += CurrencyWallet_OnCurrenciesChanged;
    }

    /// <summary>Nothing waits for what it does not see.</summary>
    protected override void Disabled() => held.Clear();

    protected override void Destroyed()
    {
        CurrencyWallet.OnCurrenciesChanged -= CurrencyWallet_OnCurrenciesChanged;
        // Taken at the end of the header's life, so that whatever changes before the next one is
        // shown counts as a difference.
        Remember(lastSeen.Value);
    }

    static void Remember(Seen seen) => (seen.isKnown, seen.cash, seen.gems, seen.level, seen.xp) =
        (true, CurrencyWallet.GetCash(), CurrencyWallet.GetGems(), Account.GetLevel(), Account.GetCurrentXP());

    /// <summary>
    /// Xp starts again from 0 in each level, so the goals of the levels passed are added. From 80
    /// of 100 xp in level 3 to 30 xp in level 4, the gain is 30 - 80 + 100 = 50. A negative result
    /// counts as 0.
    /// </summary>
    static int GetXpSince(Seen seen)
    {
        var gained = Account.GetCurrentXP() - seen.xp;
        for (var level = seen.level; level < Account.GetLevel(); level++) gained += Account.GetGoalXpForLevel(level);
        return (int)Math.Max(gained, 0);
    }

    void CurrencyWallet_OnCurrenciesChanged()
    {
        // The wallet can change before the first Show, which has yet to put the remembered values
        // here.
        if (shownLevel == 0) return;
        if (!held.Contains(FlyingKind.CASH)) cashLabel.Set(CurrencyWallet.GetCash(), animated: true);
        if (!held.Contains(FlyingKind.GEMS)) gemLabel.Set(CurrencyWallet.GetGems(), animated: true);
    }

    // ---- The level

    public void SetupLevelCurrent() => SetupLevel(Account.GetCurrentXP(), Account.GetLevel());

    /// <summary>Fills the bar, at most into the next level.</summary>
    public void AddXp(int amount)
    {
        // At 90 of 100 xp, 20 more give 10 xp in the next level. This moves only what is shown;
        // Settle later takes the account's own numbers.
        var (xp, level) = (shownXp + amount, shownLevel);
        if (!Account.IsMaxLevel(level) && xp >= Account.GetGoalXpForLevel(level)) (xp, level) = (xp - Account.GetGoalXpForLevel(level), level + 1);
        SetupLevel(xp, level);
    }

    void SetupLevel(long xp, int level)
    {
        (shownXp, shownLevel) = (xp, level);
        var goal = Account.GetGoalXpForLevel(level);
        var isHighest = Account.IsMaxLevel(level);
        levelLabel.Text = $"{level}";
        // The cast keeps the fraction, which a division of whole numbers would drop. The highest
        // level has no goal to reach, so its bar is simply full.
        levelProgressFill.FillAmount = isHighest ? 1 : xp / (float)goal;
        xpLabel.Text = isHighest ? "MAX LEVEL" : $"{Utils.GetNumberExpression(xp)} / {Utils.GetNumberExpression(goal)}";
    }

    // ---- What flies here

    public Component? GetTarget(FlyingKind kind) => kind switch
    {
        FlyingKind.CASH => cashLabel,
        FlyingKind.GEMS => gemLabel,
        FlyingKind.XP => rectPlayerLevel,
        _ => null,
    };

    public void Hold(FlyingKind kind) => held.Add(kind);

    public void Add(FlyingKind kind, int amount)
    {
        if (kind == FlyingKind.XP) AddXp(amount);
        else (kind == FlyingKind.CASH ? cashLabel : gemLabel).Add(amount, animated: false);
    }

    public void Settle(FlyingKind kind)
    {
        // Let go first, because the refresh skips kinds that are still held. Whatever the icons
        // added up to is then replaced by the real amount.
        held.Remove(kind);
        if (kind == FlyingKind.XP) SetupLevelCurrent();
        else CurrencyWallet_OnCurrenciesChanged();
    }
}
