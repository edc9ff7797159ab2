/*
 * Manages the keycards and the start and end of a try at a tower floor, all on the record from
 * GetData. LevelStart spends a keycard, prepares and saves the run, then loads the game scene.
 * When the playthrough ends, OnPlaythroughFinished decides whether the floor was won; a win pays
 * the rewards and raises currentLevel. No timer adds keycards: GetAttemptsLeft works them out from
 * entryTimestamp when it is called.
 */
namespace Game;

public sealed partial class ExpeditionController
{
    // ---- Keycards

    /// <summary>Returns how many keycards the player has. It first adds one for each refresh interval that has passed, up to the maximum.</summary>
    public static int GetAttemptsLeft()
    {
        var (data, config) = (GetData(), balance.Value);
        // With a full set, or while the server clock is not synchronised, the stored count is
        // returned unchanged.
        if (data.availableEntries >= config.maxEntries || !ServerClock.IsSynchronised) return data.availableEntries;
        // With an interval of 3600 and 8000 seconds gone, come is 2 and rest is 800.
        var (come, rest) = Math.DivRem(StoredTime.SecondsSince(data.entryTimestamp), config.keyRefreshInterval);
        if (come == 0) return data.availableEntries;
        data.availableEntries = Math.Min(data.availableEntries + come, config.maxEntries);
        // Moving the start back by the remainder keeps the time already waited, such as those 800
        // seconds, for the next keycard.
        data.entryTimestamp = Utils.GetTimestamp() - rest;
        SaveData();
        return data.availableEntries;
    }

    public static int GetMaxAttempts() => balance.Value.maxEntries;

    public static int GetAttemptRefreshStartTimestamp() => GetData().entryTimestamp;
    public static int GetAttemptRefreshInterval() => balance.Value.keyRefreshInterval;
    public static int GetSecondsToNextAttempt() => GetAttemptRefreshInterval() - StoredTime.SecondsSince(GetAttemptRefreshStartTimestamp());

    public static bool CanStartLevel() => GetAttemptsLeft() > 0;

    // ---- A floor

    /// <summary>Starts a try at the present floor of the tower, for one keycard. Without a keycard nothing happens.</summary>
    public static void LevelStart()
    {
        var (data, left) = (GetData(), GetAttemptsLeft());
        if (left <= 0) return;
        // The wait begins only when a full set is broken into. Below the maximum a wait is already
        // running, and restarting it would lose the time gained.
        if (left >= GetMaxAttempts()) data.entryTimestamp = Utils.GetLikelyTimestamp();
        data.availableEntries = left - 1;
        PrepareRun();
        SaveData();
        Report("expedition_start", $"entries:{left}, expedition_id: {data.currentExpeditionId}");
        SceneLoader.LoadGameScene();
    }

    void OnPlaythroughFinished()
    {
        if (GameController.GetData().playType != PlayType.EXPEDITION || GetData().instance is not { } floor) return;
        var isWon = SceneReferences.LevelController!.data.stageIndex >= floor.totalStages;
        Report(isWon ? "expedition_win" : "expedition_lose", new AnalyticsContext { boosts = floor.boosts }.Json);
        if (isWon) CompleteCurrentLevel();
        SetEnterExpeditionPanel();
    }

    static void CompleteCurrentLevel()
    {
        var data = GetData();
        // The rewards come first because their source text contains currentLevel, which must still
        // be that of the floor just won. The -1 then marks the next floor's enemy level as not
        // chosen yet.
        ClaimRegularRewards();
        (data.previousEnemyLevel, data.currentEnemyLevel) = (data.currentEnemyLevel, -1);
        data.currentLevel++;
        SaveData();
    }

    /// <summary>Gives the player the rewards of the floor, except chests, wheels and shards: the <see cref="ExpeditionPanel"/> gives those.</summary>
    static void ClaimRegularRewards()
    {
        var data = GetData();
        var won = new LootList();
        foreach (var reward in data.activeLevel.rewards ?? [])
            switch (reward.type)
            {
                case ExpeditionRewardType.LOOT or ExpeditionRewardType.RANDOM_SCRAP or ExpeditionRewardType.AGENT_CARDS:
                    Add(reward.loot);
                    break;
                case ExpeditionRewardType.RANDOM_WEAPON_PART:
                    Add(new() { type = LootType.WEAPON_PARTS, wpIdentifier = reward.weaponPartIdentifier, amount = reward.amount });
                    break;
                // The types named here are skipped silently; an unknown type is logged and gives
                // nothing.
                case not (ExpeditionRewardType.CHEST or ExpeditionRewardType.RANDOM_SHARDS or ExpeditionRewardType.RANDOM):
                    Log.Error($"[ExpeditionController.ClaimRegularRewards] Unsupported reward type {reward.type}");
                    break;
            }
        // Saving is left to CompleteCurrentLevel, which calls SaveData after it has raised the
        // level.
        LootList.Claim(won, saveNow: false);

        // Tags a copy of the loot with tower and floor. The floor counts from 0, so tower 12 after
        // three wins gives "expedition_12:3".
        void Add(LootElement loot) => won.loot.Add(loot with { source = $"expedition_{data.currentExpeditionId}:{data.currentLevel}" });
    }

    public static void AddToRecentStages(int stage)
    {
        (GetData().recentStages ??= []).AddPlayed(stage);
        SaveData();
    }

    static void Report(string name, string text) => Marrowind.SendEvent(name, CampaignProgress.GetGlobalLevelIndex(), GetCurrentLevel() + 1, text);
}
