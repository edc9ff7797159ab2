/*
 * Shows the player's stars and level progress for the season pass, and opens the pass panel on a
 * click. Refresh takes the values from PassXpChangedReactor, and ShowValues puts them into the
 * visible parts. While stars fly in, Hold blocks Refresh, Add counts the arriving stars onto the
 * shown values, and Settle returns to the reactor's values.
 */
namespace Game;

/// <summary>Opens the season pass, and shows the stars for its next level.</summary>
public sealed class PassButton : Component, IRewardHeader
{
    const float BarHeight = 56, BarBelow = -46;

    public Button button = null!;
    public Rect xpBar = null!;
    public FillBar xpFill = null!;
    public Label labelXp = null!;

    public Rect claimView = null!;

    public TimeLeft timerEndingSoon = null!;

    /// <summary>
    /// The values on display, which Add uses as its starting point. They can differ from the
    /// player's real progress while stars are flying.
    /// </summary>
    int shownXp, shownLevel;
    bool hasStarted, isHeld, isOnline;

    public static readonly Template<PassButton> Template = Recipe.Of<PassButton>((pass, root) =>
    {
        pass.button = root.IconButton(Icon.Of("Pass"), pass.OnClicked, ButtonLook.Plain, size: 212, key: "pass");
        pass.button.Rect.Stretch();
        pass.xpFill = root.Bar(0, BarHeight, Theme.UpgradeTop, Theme.UpgradeFoot);
        pass.xpBar = pass.xpFill.Rect.Pin(Align.Bottom, 0, BarBelow).Wide(-22);
        pass.labelXp = pass.xpBar.Label(TextLook.Number with { Size = 40 });
        pass.claimView = root.Mark();

        pass.timerEndingSoon = root.TimeLeft(46);
        pass.timerEndingSoon.Rect.Pin(Align.Bottom, 0, BarBelow);
        pass.timerEndingSoon.OnTimeUp += pass.Refresh;
    });

    protected override void Enabled()
    {
        // Before Started has run, this does nothing, and Started then does the first refresh
        // itself.
        if (hasStarted) Refresh();
    }

    protected override void Started()
    {
        hasStarted = true;
        PassController.OnPassChanged += Refresh;
        Refresh();
    }

    protected override void Frame()
    {
        // isOnline holds the clock's state at the last ShowValues, so this stops once a refresh
        // gets through. While stars are held, it tries again each frame.
        if (!isOnline && ServerClock.IsSynchronised) Refresh();
    }

    /// <summary>
    /// Started subscribes once and disabling does not unsubscribe, so a pass change can also bring
    /// back a hidden button.
    /// </summary>
    protected override void Destroyed() => PassController.OnPassChanged -= Refresh;

    /// <summary>Shows the player's stars. New stars are left out until they have flown to the button.</summary>
    public void Refresh()
    {
        if (!isHeld && SceneReferences.PassXpChangedReactor is { Shown: var shown }) ShowValues(shown.xp, shown.level);
    }

    void ShowValues(int xp, int level)
    {
        Object.Active = PassController.IsPassAvailable();
        (shownXp, shownLevel) = (xp, level);
        isOnline = ServerClock.IsSynchronised;
        var goal = PassController.GetGoalExperience();
        button.SetLook(isOnline ? ButtonLook.Plain : ButtonLook.Off);
        labelXp.Text = $"{xp}/{goal}";
        // The cast prevents an integer division, which would leave the bar at 0 until the goal is
        // reached.
        xpFill.FillAmount = xp / (float)goal;
        // The level is capped for the reward check, because Add can count past the highest level.
        claimView.Object.Active = isOnline
            && (PassController.IsPassNew() || PassController.AnyUnclaimedRewardsForLevel(Math.Min(level, PassController.GetMaxLevel())));
        var endsSoon = timerEndingSoon.Object.Active = isOnline && PassController.IsPassEndingSoon();
        // The bar and the countdown share one place, so the bar gives way when the pass ends soon.
        xpBar.Object.Active = isOnline && !endsSoon && !PassController.IsMaxLevel();
        if (endsSoon) timerEndingSoon.Show(PassController.GetTimeRemaining());
    }

    public void OnClicked()
    {
        if (ServerClock.IsSynchronised) SceneReferences.UIDirector!.EnterPanel<PassPanel>();
        else NoInternetPopover.Open();
    }

    // ---- Stars that fly to the button

    public Component? GetTarget(FlyingKind kind) => kind == FlyingKind.PASS_XP ? this : null;

    public void Hold(FlyingKind kind) => isHeld = true;

    public void Add(FlyingKind kind, int amount)
    {
        var (xp, level, goal) = (shownXp + amount, shownLevel, PassController.GetGoalExperience());
        // Stars beyond the goal carry over into the next level. With a goal of 100, 90 shown stars
        // plus 30 make 120, which gives 20 stars and one more level. The same goal is used for
        // each level crossed.
        ShowValues(xp % goal, level + xp / goal);
    }

    public void Settle(FlyingKind kind)
    {
        // The hold must end first, or Refresh would return without showing anything.
        isHeld = false;
        Refresh();
    }
}
