namespace Game;

/// <summary>
/// The player's level, cash and gems at the top of the menu. After a run the header first shows the old amounts, and then the earnings fly in.
/// </summary>
[KnownIn(SceneKind.Menu, Side = UIDirector.HeaderSide.CENTER)]
public sealed partial class HeaderMenuAll : UIHeader, IRewardHeader
{
    const float SecondsBeforeFlight = 0.6f;

    static readonly PerProcess<Amounts> lastShown = new();

    sealed class Amounts
    {
        public bool isKnown;
        public int cash, gems;
    }

    readonly HashSet<FlyingKind> awaited = [];
    long shownXp;

    /// <summary>0 until the header is first shown.</summary>
    int shownLevel;

    int withheldCash, withheldGems;

    /// <summary>The earnings of the run that have not flown in yet.</summary>
    int earnedCash, earnedGems;

    bool hasRoom = true, leadsToShop = true;

    public override void Show(bool withAnimation, bool popover)
    {
        base.Show(withAnimation, popover);
        if (shownLevel > 0)
        {
            CurrencyWallet_OnCurrenciesChanged();
            return;
        }
        var last = lastShown.Value;
        if (!last.isKnown) Remember(last);
        cashLabel.Set(last.cash, animated: false);
        gemLabel.Set(last.gems, animated: false);
        SetupLevel(XpChangedReactor.GetPreviousXp(), XpChangedReactor.GetPreviousLevel());
        earnedCash = Math.Max(CurrencyWallet.GetCash() - withheldCash - last.cash, 0);
        earnedGems = Math.Max(CurrencyWallet.GetGems() - withheldGems - last.gems, 0);
        CurrencyWallet_OnCurrenciesChanged();
        WhenSeen(FlyEarned);
        Remember(last);
    }

    void FlyEarned()
    {
        // The icons would hide the numbers of a weapon that the player wants to improve.
        if (!director.IsPopupFirst<MenuItemPopup>())
        {
            FlyingUIElement.SpawnCircle(FlyingKind.CASH, earnedCash);
            FlyingUIElement.SpawnCircle(FlyingKind.GEMS, earnedGems);
        }
        earnedCash = earnedGems = 0;
        CurrencyWallet_OnCurrenciesChanged();
    }

    /// <summary>Calls <paramref name="fly"/> after a short pause, or later if an open chest still covers the header.</summary>
    public void WhenSeen(Action fly) => director.AfterReal(SecondsBeforeFlight, () =>
    {
        if (director.IsPopupFirst<ChestOpenPopup>()) WhenSeen(fly);
        else fly();
    });

    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);

    protected override void OnSetup()
    {
        base.OnSetup();
        CurrencyWallet.OnCurrenciesChanged += CurrencyWallet_OnCurrenciesChanged;
    }

    protected override void Destroyed()
    {
        CurrencyWallet.OnCurrenciesChanged -= CurrencyWallet_OnCurrenciesChanged;
        Remember(lastShown.Value);
    }

    static void Remember(Amounts last) => (last.isKnown, last.cash, last.gems) = (true, CurrencyWallet.GetCash(), CurrencyWallet.GetGems());

    // ---- The counters

    /// <summary>Subtracts these amounts from the cash and gems that the header shows, until <see cref="Release"/> is called.</summary>
    public void Withhold(int cash, int gems)
    {
        // When a popup comes only at the next start, the player may have spent some of its rewards.
        (withheldCash, withheldGems) = (Math.Min(cash, CurrencyWallet.GetCash()), Math.Min(gems, CurrencyWallet.GetGems()));
        CurrencyWallet_OnCurrenciesChanged();
    }

    public void Release()
    {
        FlyingUIElement.SpawnCircle(FlyingKind.CASH, withheldCash);
        FlyingUIElement.SpawnCircle(FlyingKind.GEMS, withheldGems, maxCoins: 30);
        Withhold(0, 0);
    }

    void CurrencyWallet_OnCurrenciesChanged()
    {
        if (shownLevel == 0 || MoneyCounters.AreHeld) return;
        if (!awaited.Contains(FlyingKind.CASH)) cashLabel.Set(Math.Max(CurrencyWallet.GetCash() - withheldCash - earnedCash, 0), animated: true);
        if (!awaited.Contains(FlyingKind.GEMS)) gemLabel.Set(Math.Max(CurrencyWallet.GetGems() - withheldGems - earnedGems, 0), animated: true);
    }

    // ---- Opening the shop

    public void OnCashClicked() => MenuViewShop.Open(PriceCurrency.CASH);

    public void OnGemsClicked() => MenuViewShop.Open(PriceCurrency.GEMS);

    protected override void Frame()
    {
        if (leadsToShop == MenuViewShop.IsOpen) return;
        leadsToShop = !leadsToShop;
        foreach (var number in (RollingNumber[])[cashLabel, gemLabel])
        {
            var counter = number.Rect.Parent!.Object;
            counter.Get<Button>()!.IsEnabled = counter.Find("Plus")!.Active = leadsToShop;
        }
    }

    // ---- The level

    public void SetupLevelCurrent() => SetupLevel(Account.GetCurrentXP(), Account.GetLevel());

    /// <summary>Adds experience to the shown amount, and raises the shown level by one at most.</summary>
    public void AddXp(int amount)
    {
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
        levelProgressFill.FillAmount = isHighest ? 1 : xp / (float)goal;
        ShowXp();
    }

    void ShowXp()
    {
        var (xp, goal) = (GameUtils.FormatShortNumber(shownXp), GameUtils.FormatShortNumber(Account.GetGoalXpForLevel(shownLevel)));
        xpLabel.Text = Account.IsMaxLevel(shownLevel) ? LocalizedUIText.GetString(hasRoom ? "highest_level" : "highest_level_short")
            : hasRoom ? $"{xp} / {goal}" : xp;
    }

    /// <summary>Shows or hides the player's level. While it is hidden, the cash is at the left edge.</summary>
    public void SetLevelShown(bool isShown)
    {
        levelBlock.Alpha = isShown ? 1 : 0;
        levelBlock.Object.SiblingIndex = isShown ? 0 : 1;
    }

    // ---- Rewards that fly to the header

    public Component? GetTarget(FlyingKind kind) => kind switch
    {
        FlyingKind.CASH => cashLabel,
        FlyingKind.GEMS => gemLabel,
        FlyingKind.XP => rectPlayerLevel,
        _ => null,
    };

    public void Hold(FlyingKind kind) => awaited.Add(kind);

    public void Add(FlyingKind kind, int amount)
    {
        if (kind == FlyingKind.XP) AddXp(amount);
        else (kind == FlyingKind.CASH ? cashLabel : gemLabel).Add(amount, animated: false);
    }

    public void Settle(FlyingKind kind)
    {
        awaited.Remove(kind);
        if (kind == FlyingKind.XP) SetupLevelCurrent();
        else CurrencyWallet_OnCurrenciesChanged();
    }
}
