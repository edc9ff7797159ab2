namespace Game;

/// <summary>After a run, lets the new experience fly to the header, and gives the rewards of new levels.</summary>
public sealed class XpChangedReactor : Component
{
    public const string KEY = "REACTOR_XP_CHANGE_STORE";

    static readonly PerProcess<State> state = new();

    /// <summary>The player's progress at the last visit to the menu.</summary>
    [StoredAs(KEY)]
    public sealed class Data
    {
        public int level = 1;
        public long xp;

        /// <summary>The player has received the rewards of all levels up to this one.</summary>
        public int lastLevelUpClaimed = 1;

        /// <summary>The player has seen the <see cref="LevelUpPopup"/> for all levels up to this one. 0 in older saves.</summary>
        public int lastCelebrated;
    }

    sealed class State
    {
        public Data previous = new();
        public Data current = new();
    }

    /// <summary>True while the game waits for the header to appear, and while new experience flies to it.</summary>
    public bool IsGaining => isWaiting || FlyingUIElement.IsFlying(FlyingKind.XP);

    bool isWaiting;

    public static long GetPreviousXp() => state.Value.previous.xp;

    public static int GetPreviousLevel() => state.Value.previous.level;

    protected override void Created()
    {
        var known = state.Value;
        known.previous = GameStorage.HasKey(KEY) ? GameStorage.LoadOrNew<Data>() : Now(claimed: 1, celebrated: 1);
        var (claimed, celebrated) = (known.previous.lastLevelUpClaimed, known.previous.lastCelebrated);
        known.current = Now(claimed, celebrated > 0 ? celebrated : claimed);
        GameStorage.Save(known.current);
    }

    public void CheckForDataChange()
    {
        var (previous, current) = (state.Value.previous, state.Value.current);
        AnimateXpGain(previous, current);
        var claims = current.level != previous.lastLevelUpClaimed;
        if (claims) ClaimLevelUpRewards(previous.lastLevelUpClaimed, current.level);
        current.lastLevelUpClaimed = current.level;
        if (current.lastCelebrated < current.level) LevelUpPopup.Open(current.lastCelebrated);
        else current.lastCelebrated = current.level;
        state.Value.previous = current;
        GameStorage.Save(current);
        if (claims) CloudController.SetDirtyOffline(true);
    }

    /// <summary>Remembers that the player has seen the popup for the present level. Until then it comes again at each start.</summary>
    public static void OnCelebrated()
    {
        var current = state.Value.current;
        current.lastCelebrated = current.level;
        GameStorage.Save(current);
        CloudController.SetDirtyOffline(true);
    }

    static Data Now(int claimed, int celebrated) =>
        new() { level = Account.GetLevel(), xp = Account.GetCurrentXP(), lastLevelUpClaimed = claimed, lastCelebrated = celebrated };

    public static int GetXpBetween(Data previous, Data current)
    {
        var gained = current.xp - previous.xp;
        for (var level = Math.Max(previous.level, 1); level < current.level; level++) gained += Account.GetGoalXpForLevel(level);
        return (int)Math.Clamp(gained, 0, int.MaxValue);
    }

    void AnimateXpGain(Data previous, Data current)
    {
        var gained = GetXpBetween(previous, current);
        isWaiting = true;
        var header = SceneReferences.UIDirector!.GetHeader<HeaderMenuAll>()!;
        header.WhenSeen(() =>
        {
            isWaiting = false;
            FlyingUIElement.SpawnExperience(FlyingKind.XP, gained);
            // Nothing flies if nothing was gained, or if an open popup has hidden the header.
            if (!FlyingUIElement.IsFlying(FlyingKind.XP)) header.SetupLevelCurrent();
        });
    }

    void ClaimLevelUpRewards(int from, int to)
    {
        if (to <= from) return;
        var total = Account.GetRewardSince(from);
        foreach (var gift in UnlockedFeature.GiftsOf(UnlockedFeature.Since(from))) Give(gift, "level_up");
        Give(new() { type = LootType.CASH, amount = total.cash }, "level up");
        Give(new() { type = LootType.GEMS, amount = total.gems }, "level up");
        Give(new() { type = LootType.TOOLS, amount = total.tools }, "level up");
        Marrowind.SendEvent("account_level_up", $"account_level: {to}, gameplay_level: {CampaignProgress.GetGlobalLevelIndex()}");
    }

    static void Give(LootElement reward, string source)
    {
        if (reward.amount > 0) LootElement.Claim(reward with { source = source });
    }
}
