namespace Game;

public sealed partial class LevelController
{
    /// <summary>The facts about a run that the game reports to analytics. They are saved with the level's progress.</summary>
    public struct TrackingData
    {
        public PlayType playType;
        public AgentId agentId;

        /// <summary>1: won. 0: the agent died. -1: the player left.</summary>
        public int completed;

        /// <summary>The number of the world. For an episode it is <see cref="IStoryMode.FirstEpisode"/> plus the episode's index.</summary>
        public int worldID;

        /// <summary>The area in the story, or the difficulty of an operation.</summary>
        public int challengeID;

        /// <summary>The level in the story, or the difficulty of a raid.</summary>
        public int levelIndex;

        public int stageID;

        public int totalDamageDone;
        public int enemiesSeen;
        public int elitesSeen;
        public int highestEnemyLevel;
        public int playerCP;
        public int recommendedCP;
        public int healthStart;
        public int healthFinish;

        /// <summary>The weapons of the run with their damage and kills. Each weapon slot has one entry.</summary>
        public Loadout[]? loadout;

        public sealed class Loadout
        {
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
                weaponId = weapon.weaponID;
                rarity = weapon.rarity;
                itemLevel = weapon.itemLevel;
                upgradeLevel = weapon.UpgradeLevel();
                bonuses = [.. (weapon.bonuses ?? []).Select(static bonus => bonus.type)];
                bonusRolls = [.. (weapon.bonuses ?? []).Select(static bonus => bonus.GetValue())];
            }
        }
    }

    float stageStartTime;

    static PlayType PlayType => GameController.GetData().playType;

    public string GetAnalyticsContextJson() => CampaignProgress.Describe(runData);

    void StartTracking()
    {
        // A new player gets the first weapon here.
        ItemController.Instance?.equipment.RefreshActiveLoadout();
        UpdateLoadoutTracking();
        ref var tracking = ref data.tracking;
        (tracking.playType, tracking.agentId) = (PlayType, ItemController.Instance?.equipment.GetActiveLoadout().agentId ?? default);
        gameMode.Describe(ref tracking, runData);
        tracking.playerCP = GameUtils.GetCombatPower();
        tracking.healthStart = (int)MathF.Round(SceneReferences.Player?.maxHealth ?? 0);
    }

    /// <summary>Adds the weapon in each slot to the report. If the player changes a weapon during the run, the report keeps the first one.</summary>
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
        if (!runData.tutorial) gameMode.ReportStageStart(data.stageIndex);
        Corvane.trackChunkStarted($"{data.currentStageId}", data.stageIndex + 1, new()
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

    void ReportLevelStart()
    {
        if (data.analyticsSent) return;
        data.analyticsSent = true;
        SaveData();
        gameMode.ReportStart(data.tracking, data.stageIndex);
    }

    void OnEnemyDamaged(Enemy enemy, float damage, HitInfo hit)
    {
        OnEnemyTakenClampedDamage?.Invoke(enemy, damage);
        var dealt = (int)MathF.Round(damage);
        data.tracking.totalDamageDone += dealt;
        if (hit.weaponData is not { } weapon || Array.Find(data.tracking.loadout ?? [], entry => entry.weaponId == weapon.id) is not { } entry)
            return;
        entry.damageDone += dealt;
        // The damage is not yet subtracted from the enemy's health. A hit that takes all the remaining health counts as a kill.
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
        if (!runData.tutorial) gameMode.ReportStageWon(data.stageIndex, GetAnalyticsContextJson());
        Corvane.trackChunkCompleted(DescribeChunk());
    }

    // ---- The end of the level

    void ReportLevelCompleted()
    {
        if (!runData.tutorial) gameMode.ReportWon(GetAnalyticsContextJson());
    }

    void ReportLevelFailed()
    {
        Corvane.trackChunkFailed(DescribeChunk());
        gameMode.ReportLost(data.stageIndex, GetAnalyticsContextJson());
    }

    void SendTrackingAnalytics()
    {
        var player = SceneReferences.Player;
        data.tracking.completed = runData.win ? 1 : player is { alive: true } ? -1 : 0;
        data.tracking.healthFinish = (int)MathF.Round(player?.health ?? 0);
        if (!runData.win) ReportLevelFailed();
        var (level, stage) = gameMode.GetNumber() is > 0 and var number ? (number, data.stageIndex + (runData.win ? 0 : 1)) : (0, 0);
        Marrowind.SendEvent("finish_playthrough", level, stage, PlainJson.Write(data.tracking));
        gameMode.ReportEnd(data.tracking, data.revivesUsed);
    }
}
