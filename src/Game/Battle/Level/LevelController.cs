namespace Game;

/// <summary>Plays the stages of a level one after the other. The game mode chooses these stages.</summary>
public sealed partial class LevelController : Component
{
    public EnemyMap enemyMap = EnemyMap.Loaded;

    public Data data;
    public RunData runData;

    public Stage? currentStage;

    public bool stageLoaded;

    public IGameMode gameMode = null!;

    /// <summary>True after a developer has skipped a stage. Then the next one starts almost at once, without the camera's flight.</summary>
    public bool fastSwitching;

    public event Action? OnStageLoaded;
    public event Action? OnFirstStageLoaded;

    /// <summary>Raised when the player completes a stage, except for the last stage of the level.</summary>
    public event Action? OnStageCompleted;
    public event Action? OnStageFailed;
    public event Action? OnLevelCompleted;

    /// <summary>Raised when the level is won, lost for good, or left.</summary>
    public event Action? OnFinishPlaythrough;
    public event Action? OnTutorialFailed;
    public event Action? OnPlayerRevived;

    /// <summary>Called when the stage's exit opens.</summary>
    public Action? OnFinishAllowed;

    /// <summary>Called when another enemy joins the stage during the fight.</summary>
    public Action<Enemy>? OnEnemyAdded;

    /// <summary>Called when an enemy takes damage, with the amount. The amount is at most the enemy's remaining health.</summary>
    public Action<Enemy, float>? OnEnemyTakenClampedDamage;

    public bool currentStageCompleted { get; private set; }

    bool isAbandoned;
    bool firstStageLoadedRaised;
    string? analyticsContext;

    protected override void Created()
    {
        gameMode = ChooseGameMode();
        data = LoadDataCopy();
        ObjectPool.DestroyAll();
        OnEnemyAdded += TrackEnemy;
        OnFinishPlaythrough += SendTrackingAnalytics;
        if (SceneReferences.Player is { } player) player.OnLoadoutChanged += UpdateLoadoutTracking;
        if (SceneReferences.GameController is { } run) run.OnLevelFailedFinal += LevelFailedFinal;
    }

    protected override void Started()
    {
        runData = new()
        {
            levelIndex = CampaignProgress.GetCurrentLevel(),
            areaIndex = CampaignProgress.GetCurrentArea(),
            episodeIndex = CampaignProgress.GetCurrentEpisode(),
            worldType = gameMode.GetWorldType(),
            startTimestamp = (int)Clock.UnixSeconds,
            worldCompleted = CampaignProgress.AreEpisodesActive(),
            numAreas = CampaignProgress.GetNumAreas(),
            firstShotWeapon = WeaponCategory.UNSET,
            tutorial = IsTutorial,
            totalStages = IsTutorial ? TutorialFlow.StageCount : gameMode.GetNumStages(),
        };
        StartTracking();
        StartLevel();
    }

    static bool IsTutorial => PlayType == PlayType.STORY && TutorialFlow.IsInTutorialLevel();

    static IGameMode ChooseGameMode() => PlayType switch
    {
        PlayType.STORY when IsTutorial || !CampaignProgress.AreEpisodesActive() => SceneReferences.WorldController!,
        PlayType.STORY => SceneReferences.EpisodeController!,
        PlayType.OPERATION => SceneReferences.OperationController!,
        PlayType.RAID => SceneReferences.RaidController!,
        PlayType.EXPEDITION => SceneReferences.ExpeditionController!,
        var other => throw new NotSupportedException($"There is no game mode for {other}."),
    };

    // ---- What is being played

    public MinibossConfig? GetMinibossConfig() => BattleRules.Current is { alwaysSpawnMiniBosses: true } rules
        ? new() { type = rules.miniboss, affixes = rules.affixes?.ToArray(), breakpoints = Math.Max(rules.minibossBreakpoints, 0) }
        : gameMode.GetMinibossConfig();

    public bool IsMinibossStage() => GetMinibossConfig() != null;

    public bool IsLastStage() => runData.totalStages == data.stageIndex + 1;

    public float GetNormalizedLevelProgress() => runData.totalStages == 1 ? 1 : data.stageIndex / (runData.totalStages - 1f);

    public bool IsEnemyTypeAllowed(EnemyType type) => BattleRules.Current.allowAllEnemies || gameMode.IsEnemyTypeAllowed(type);

    public int GetEnemyLevelForCurrentStage() =>
        BattleRules.Current.enemyLevel is >= 1 and var level ? level : gameMode.GetEnemyLevel(data.stageIndex);

    public float GetEliteChanceForCurrentStage() => gameMode.GetEliteChance(data.stageIndex);

    public int GetEliteLevelAddForCurrentStage() => gameMode.GetEliteLevelAdd(data.stageIndex);

    public EnemyCount GetEnemyCountForCurrentStage() => BattleRules.Current.enemyCountOverride && DisableIfReleaseBuild.IsDebug
        ? new() { min = int.MaxValue, chance = 1 }
        : gameMode.GetEnemyCount(data.stageIndex);

    /// <summary>The name of this level for analytics. After a victory, the game mode would tell the next level's name.</summary>
    public string GetCurrentAnalyticsContext() => analyticsContext ??= gameMode.GetAnalyticsContext();

    // ---- The course of the level

    public void StageCompleted()
    {
        if (isAbandoned) return;
        currentStageCompleted = true;
        gameMode.StageWon(data.currentStageId);
        ReportStageCompleted();
        CountLootboxes(isStageDone: true);
        data.stageIndex++;
        data.currentStageId = 0;
        SaveData();
        if (data.stageIndex < runData.totalStages) OnStageCompleted?.Invoke();
        else LevelCompleted(raiseCompletedEvent: true);
    }

    public void LevelCompleted(bool raiseCompletedEvent)
    {
        if (isAbandoned) return;
        (runData.win, runData.finished) = (true, true);
        ReportLevelCompleted();
        SaveData();
        if (raiseCompletedEvent) OnLevelCompleted?.Invoke();
        OnFinishPlaythrough?.Invoke();
        ClearData();
    }

    /// <summary>Called when the player dies. The level is not lost yet, because the player may be revived.</summary>
    public void LevelFailed()
    {
        if (runData.tutorial)
        {
            OnTutorialFailed?.Invoke();
            return;
        }
        if (isAbandoned || currentStageCompleted) return;
        runData.finished = true;
        OnStageFailed?.Invoke();
        SaveData();
    }

    public void LevelFailedFinal()
    {
        CountLootboxes(isStageDone: false);
        OnFinishPlaythrough?.Invoke();
    }

    public void AbandoningChallenge()
    {
        isAbandoned = true;
        runData.finished = true;
        if (!currentStageCompleted) CountLootboxes(isStageDone: false);
        OnFinishPlaythrough?.Invoke();
    }

    public void OnRevive()
    {
        currentStage?.OnRevive();
        runData.finished = false;
        OnPlayerRevived?.Invoke();
        SaveData();
    }

    public void PlayerRevived()
    {
        data.revivesUsed++;
        SaveData();
    }

    public void PlayerShot(WeaponData weapon)
    {
        if (runData.firstShotWeapon == WeaponCategory.UNSET) runData.firstShotWeapon = weapon.category;
    }

    public void ExitingScene()
    {
        ObjectPool.DestroyAll();
        SceneReferences.DropController?.ClearAllData();
        ClearData();
    }

    void TrackEnemy(Enemy enemy)
    {
        enemy.OnClampedDamageTaken += (damage, hit, _) => OnEnemyDamaged(enemy, damage, hit);
        enemy.OnDied += () => Account.GetStats().AddEnemyKills(EnemySpot.ToBaseType(enemy.type), 1);
    }

    void SaveData() => GameStorage.Save(data);
}
