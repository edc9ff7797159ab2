namespace Game;

/// <summary>Plays a level, one stage after the other. The game mode says what a stage is made of.</summary>
public sealed partial class LevelController : Component
{
    public EnemyMap enemyMap = EnemyMap.Loaded;

    public Data data;
    public RunData runData;

    public Stage? currentStage;

    /// <summary>False between two stages; then all fighters stand still.</summary>
    public bool stageLoaded;

    public IGameMode gameMode = null!;

    /// <summary>Whether a developer has skipped the stage, so that the next stage follows without the usual pause.</summary>
    public bool fastSwitching;

    /// <summary>A stage has been built, with its enemies, and the player is about to enter it.</summary>
    public event Action? OnStageLoaded;
    public event Action? OnFirstStageLoaded;

    /// <summary>The player has left through the exit, and another stage follows.</summary>
    public event Action? OnStageCompleted;
    public event Action? OnStageFailed;
    public event Action? OnLevelCompleted;

    /// <summary>The level is over: won, lost for good, or left.</summary>
    public event Action? OnFinishPlaythrough;
    public event Action? OnTutorialFailed;
    public event Action? OnPlayerRevived;

    public Action? OnFinishAllowed;

    /// <summary>An enemy has come into the stage during the fight, for example to help a miniboss.</summary>
    public Action<Enemy>? OnEnemyAdded;

    /// <summary>The number is the health that the enemy really loses, even if the hit was stronger.</summary>
    public Action<Enemy, float>? OnEnemyTakenClampedDamage;

    bool currentStageCompleted;
    bool currentStageFailed;
    bool firstStageLoadedRaised;

    static DebugUI.Data? DebugData => SceneReferences.DebugUI?.data;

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

    public MinibossConfig? GetMinibossConfig() => DebugData is { alwaysSpawnMiniBosses: true } debug
        ? new() { type = debug.miniboss, affixes = debug.affixes?.ToArray(), breakpoints = Math.Max(debug.minibossBreakpoints, 0) }
        : gameMode.GetMinibossConfig();

    public bool IsMinibossStage() => GetMinibossConfig() != null;

    public bool IsLastStage() => runData.totalStages == data.stageIndex + 1;

    /// <summary>0 in the first stage, 1 in the last.</summary>
    public float GetNormalizedLevelProgress() => runData.totalStages == 1 ? 1 : data.stageIndex / (runData.totalStages - 1f);

    public bool IsEnemyTypeAllowed(EnemyType type) => DebugData is { allowAllEnemies: true } || gameMode.IsEnemyTypeAllowed(type);

    public int GetEnemyLevelForCurrentStage() => DebugData is { enemyLevel: >= 1 and var level } ? level : gameMode.GetEnemyLevel(data.stageIndex);

    public float GetEliteChanceForCurrentStage() => gameMode.GetEliteChance(data.stageIndex);

    public int GetEliteLevelAddForCurrentStage() => gameMode.GetEliteLevelAdd(data.stageIndex);

    public EnemyCount GetEnemyCountForCurrentStage() => DebugData is { enemyCountOverride: true } && DisableIfReleaseBuild.IsDebug
        ? new() { min = int.MaxValue, chance = 1 }
        : gameMode.GetEnemyCount(data.stageIndex);

    public string GetCurrentAnalyticsContext() => gameMode.GetAnalyticsContext();

    // ---- The course of the level

    public void StageCompleted()
    {
        if (currentStageFailed) return;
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
        if (currentStageFailed) return;
        (runData.win, runData.finished) = (true, true);
        ReportLevelCompleted();
        SaveData();
        if (raiseCompletedEvent) OnLevelCompleted?.Invoke();
        OnFinishPlaythrough?.Invoke();
        ClearData();
    }

    /// <summary>Called when the player has fallen. After a revival this can happen again.</summary>
    public void LevelFailed()
    {
        if (runData.tutorial)
        {
            OnTutorialFailed?.Invoke();
            return;
        }
        if (currentStageFailed || currentStageCompleted) return;
        runData.finished = true;
        OnStageFailed?.Invoke();
        SaveData();
    }

    public void LevelFailedFinal()
    {
        CountLootboxes(isStageDone: false);
        OnFinishPlaythrough?.Invoke();
    }

    /// <summary>Afterwards the stage can no longer be won or lost.</summary>
    public void AbandoningChallenge()
    {
        currentStageFailed = true;
        runData.finished = true;
        CountLootboxes(isStageDone: false);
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
        // Saved when the stage is over, like everything that the player gains there.
        enemy.OnDied += () => Account.GetStats().AddEnemyKills(EnemySpot.ToBaseType(enemy.type), 1);
    }

    void SaveData() => GameStorage.Save(data);
}
