namespace Game;

// What happens in a level, counted and reported.
public sealed partial class LevelController
{
    /// <summary>What a level's reports tell of it. It is kept with the level, so that a run that was broken off goes on counting.</summary>
    public struct TrackingData
    {
        public PlayType playType;
        public AgentId agentId;

        /// <summary>1 won, 0 fallen, -1 left.</summary>
        public int completed;

        /// <summary>Episodes count from <see cref="FirstEpisode"/>.</summary>
        public int worldID;

        /// <summary>A story's area, an operation's difficulty.</summary>
        public int challengeID;

        /// <summary>A raid's difficulty.</summary>
        public int levelIndex;

        /// <summary>The last one.</summary>
        public int stageID;

        public int totalDamageDone;
        public int enemiesSeen;
        public int elitesSeen;
        public int highestEnemyLevel;
        public int playerCP;
        public int recommendedCP;
        public int healthStart;
        public int healthFinish;

        /// <summary>One for each place on the weapon bar.</summary>
        public Loadout[]? loadout;

        public sealed class Loadout
        {
            /// <summary>0 while the place is empty.</summary>
            public WeaponId weaponId;

            public int upgradeLevel;
            public Rarity rarity;
            public int itemLevel;
            public int damageDone;
            public int enemiesKilled;
            public int elitesKilled;
            public BonusType[]? bonuses;
            public float[]? bonusRolls;

            public void Describe(ItemWeapon weapon)
            {
                (weaponId, rarity, itemLevel, upgradeLevel) = (weapon.weaponID, weapon.rarity, weapon.itemLevel, weapon.UpgradeLevel());
                bonuses = [.. (weapon.bonuses ?? []).Select(static bonus => bonus.type)];
                bonusRolls = [.. (weapon.bonuses ?? []).Select(static bonus => bonus.GetValue())];
            }
        }
    }

    /// <summary>Where in the story a report comes from. Areas and levels count from 1.</summary>
    public struct AnalyticsContext
    {
        public int worldType;
        public int difficultyIndex;
        public int levelIndex;
    }

    const int FirstEpisode = 100;

    float stageStartTime;

    static PlayType PlayType => GameController.GetData().playType;

    /// <summary>The tutorial is no level of the story.</summary>
    bool IsStoryLevel => PlayType == PlayType.STORY && !runData.tutorial;

    public string GetAnalyticsContextJson() => PlainJson.Write(new AnalyticsContext
    {
        worldType = runData.tutorial ? (int)WorldType.UNDEFINED : (int)runData.worldType,
        difficultyIndex = WorldController.GetSelectedWorldProgress().area + 1,
        levelIndex = WorldController.GetSelectedLevel() + 1,
    });

    void StartTracking()
    {
        UpdateLoadoutTracking();
        ref var tracking = ref data.tracking;
        (tracking.playType, tracking.agentId) = (PlayType, ItemController.Instance?.equipment.GetActiveLoadout().agentId ?? default);
        switch (PlayType)
        {
            case PlayType.STORY:
                tracking.worldID = CampaignProgress.AreEpisodesActive() ? FirstEpisode + runData.episodeIndex : (int)runData.worldType;
                (tracking.challengeID, tracking.levelIndex) = (runData.areaIndex, runData.levelIndex);
                tracking.recommendedCP = runData.GetAreaConfig()?.GetRecommendedCP(runData.levelIndex) ?? 0;
                break;
            case PlayType.OPERATION:
                var call = OperationController.GetCurrentOperation();
                (tracking.worldID, tracking.challengeID, tracking.recommendedCP) = ((int)call.worldType, (int)call.difficulty, call.GetRecommendedCP());
                break;
            case PlayType.RAID:
                (tracking.worldID, tracking.levelIndex) = ((int)runData.worldType, RaidController.GetSelectedDifficultyIndex());
                tracking.recommendedCP = RaidController.GetSelectedDifficultyConfig().GetRecommendedCP();
                break;
        }
        tracking.playerCP = GameUtils.GetCombatPower();
        tracking.healthStart = (int)MathF.Round(SceneReferences.Player?.maxHealth ?? 0);
    }

    /// <summary>A place that has had a weapon keeps its name, whatever lies there later.</summary>
    void UpdateLoadoutTracking()
    {
        if (SceneReferences.Player is not { weapons: { Count: > 0 } weapons }) return;
        if (data.tracking.loadout is not { Length: > 0 }) data.tracking.loadout = [.. weapons.Select(static _ => new TrackingData.Loadout())];
        foreach (var (entry, slot) in data.tracking.loadout.Zip(weapons))
            if (entry.weaponId == WeaponId.Invalid && slot is { IsEmpty: false, weapon: { } weapon }) entry.Describe(weapon);
    }

    // ---- A stage

    void ReportStageStart()
    {
        stageStartTime = Time.Now;
        var (level, stage) = (CampaignProgress.GetGlobalLevelIndex(), data.stageIndex + 1);
        if (IsStoryLevel)
        {
            Marrowind.StageStart(level, stage);
            if (data.stageIndex == 0)
            {
                Marrowind.LevelStart(level);
                Corvane.trackLevelStarted(CampaignProgress.GetAnalyticsContext(), level);
            }
        }
        Corvane.trackChunkStarted($"{data.currentStageId}", stage, new()
        {
            ["revivals"] = data.revivesUsed, ["level_tag"] = GetCurrentAnalyticsContext(),
        });
    }

    void CountEnemies(Stage stage)
    {
        ref var tracking = ref data.tracking;
        tracking.stageID = data.currentStageId;
        tracking.enemiesSeen += stage.enemies.Count;
        tracking.elitesSeen += stage.enemies.Count(static enemy => enemy.IsElite());
        tracking.highestEnemyLevel = stage.enemies.Select(static enemy => enemy.level).Append(tracking.highestEnemyLevel).Max();
    }

    /// <summary>Once a level, also when it was broken off.</summary>
    void ReportLevelStart()
    {
        if (data.analyticsSent) return;
        data.analyticsSent = true;
        SaveData();
        var context = GetCurrentAnalyticsContext();
        if (PlayType == PlayType.EXPEDITION) AnalyticsEvents.SendEvent_level_start_info_Expedition(data.tracking, context, Boosts);
        else if (data.stageIndex > 0) return;
        else if (PlayType == PlayType.RAID) AnalyticsEvents.SendEvent_level_start_info_Raid(data.tracking, context, byTicket: false);
        else AnalyticsEvents.SendEvent_level_start_info(data.tracking, context);
    }

    /// <summary>What the lucky lift has given for this floor.</summary>
    static IEnumerable<BoostType> Boosts => (ExpeditionController.GetData().instance?.boosts ?? []).Select(static boost => boost.type);

    /// <param name="damage">Never more than the enemy had, and it still has it.</param>
    void OnEnemyDamaged(Enemy enemy, float damage, HitInfo hit)
    {
        OnEnemyTakenClampedDamage?.Invoke(enemy, damage);
        var dealt = (int)MathF.Round(damage);
        data.tracking.totalDamageDone += dealt;
        if (hit.weaponData is not { } weapon || Array.Find(data.tracking.loadout ?? [], entry => entry.weaponId == weapon.id) is not { } entry) return;
        entry.damageDone += dealt;
        if (!damage.Approximately(enemy.health)) return;
        entry.enemiesKilled++;
        if (enemy.IsElite()) entry.elitesKilled++;
    }

    Dictionary<string, object> DescribeChunk() => new()
    {
        ["revivals"] = data.revivesUsed,
        ["level_tag"] = GetCurrentAnalyticsContext(),
        ["duration"] = Time.Now - stageStartTime,
        ["first_shot_weapon"] = runData.firstShotWeapon.ToString(),
    };

    void ReportStageCompleted()
    {
        if (IsStoryLevel) Marrowind.StageComplete(CampaignProgress.GetGlobalLevelIndex(), data.stageIndex + 1, GetAnalyticsContextJson());
        Corvane.trackChunkCompleted(DescribeChunk());
    }

    // ---- Its end

    void ReportLevelCompleted()
    {
        var level = CampaignProgress.GetGlobalLevelIndex();
        switch (PlayType)
        {
            case PlayType.STORY when !runData.tutorial:
                Marrowind.LevelComplete(level, GetAnalyticsContextJson());
                Corvane.trackLevelCompleted(CampaignProgress.GetAnalyticsContext(), level, 0);
                break;
            case PlayType.OPERATION:
                Marrowind.SendEvent("operation_completed", GetAnalyticsContextJson());
                break;
            case PlayType.RAID:
                Marrowind.SendEvent("raid_completed", level, RaidController.GetSelectedDifficultyIndex() + 1, "");
                break;
            case PlayType.EXPEDITION:
                AnalyticsEvents.SendEvent_expedition(GetCurrentAnalyticsContext());
                break;
        }
    }

    void ReportLevelFailed()
    {
        Corvane.trackChunkFailed(DescribeChunk());
        if (PlayType != PlayType.STORY) return;
        var (level, context) = (CampaignProgress.GetGlobalLevelIndex(), GetAnalyticsContextJson());
        Marrowind.StageFail(level, data.stageIndex + 1, context);
        Corvane.trackLevelFailed(CampaignProgress.GetAnalyticsContext(), level, 0);
        Marrowind.LevelFail(level, context);
    }

    /// <summary>The run is over, one way or the other.</summary>
    void SendTrackingAnalytics()
    {
        var player = SceneReferences.Player;
        data.tracking.completed = runData.win ? 1 : player is { alive: true } ? -1 : 0;
        data.tracking.healthFinish = (int)MathF.Round(player?.health ?? 0);
        if (!runData.win) ReportLevelFailed();
        var (level, stage) = PlayType == PlayType.STORY ? (CampaignProgress.GetGlobalLevelIndex(), data.stageIndex + (runData.win ? 0 : 1)) : (0, 0);
        Marrowind.SendEvent("finish_playthrough", level, stage, PlainJson.Write(data.tracking));
        var (report, context) = (data.tracking, GetCurrentAnalyticsContext());
        if (PlayType == PlayType.EXPEDITION)
            AnalyticsEvents.SendEvent_level_finish_info_Expedition(report, report.completed, data.revivesUsed, context, Boosts);
        else if (PlayType == PlayType.RAID)
            AnalyticsEvents.SendEvent_level_finish_info_Raid(report, report.completed, data.revivesUsed, context, byTicket: false);
        else AnalyticsEvents.SendEvent_level_finish_info(report, report.completed, data.revivesUsed, context);
    }
}
