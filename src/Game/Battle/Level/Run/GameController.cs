namespace Game;

/// <summary>Decides what follows a stage, a death or a victory.</summary>
public sealed partial class GameController : Component
{
    const float BetweenStages = 2.25f, BeforeWin = 2;

    /// <summary>The delay in seconds when a developer skips a stage.</summary>
    const float Fast = 0.1f;

    public event Action? OnLevelRestarted;
    public event Action? OnLevelFailedFinal;

    float focusLostTime;
    bool pausedByFocus;

    static LevelController Level => SceneReferences.LevelController!;

    protected override void Created()
    {
        Account.Init();
        Level.OnStageLoaded += LevelController_OnStageLoaded;
        Level.OnStageFailed += LevelController_OnStageFailed;
        Level.OnLevelCompleted += LevelController_OnLevelCompleted;
        Level.OnStageCompleted += LevelController_OnStageCompleted;
        // The changes are uploaded when the level ends, so that the player can continue on another computer.
        Level.OnFinishPlaythrough += static () => CloudController.SetDirtyOffline(true);
        Clear();
        GetRevivesLeft();
    }

    public static bool IsStoryBossFight() => GetData().playType == PlayType.STORY && Level.gameMode.ShouldStageHaveMiniboss();

    public static void LoadMenuScene()
    {
        SceneLoader.LoadMenuScene();
        Runner.UpdateTotalTimePlayed();
        CrashMetadata.Clear("prepare_new_game");
    }

    /// <summary>Starts the same stage again, not the level.</summary>
    public void RestartLevel()
    {
        SceneReferences.Player!.Revive();
        Level.StartLevel();
        Enter<Gameplay>();
        OnLevelRestarted?.Invoke();
    }

    /// <summary>Starts the level again from its first stage, as a new run.</summary>
    public void RestartRun()
    {
        NewGamePreparation.PrepareNewGame(GetData().playType);
        OnLevelRestarted?.Invoke();
        SceneLoader.LoadGameScene();
    }

    /// <summary>
    /// Called when the player leaves the level. If the run has brought loot, the end screen shows the loot. Otherwise the menu follows.
    /// </summary>
    public void AbandonWorld()
    {
        SetSavingDisabled(false);
        (GetData().inProgress, GetData().playerWasAlive) = (false, false);
        SceneReferences.DropController?.SaveUnpickedLoot();
        Level.AbandoningChallenge();
        SaveData();
        if (SceneReferences.DropController is { } drops && (drops.HasCollectedLoot() || drops.HasUncollectedLoot()))
        {
            SceneReferences.TimeScale!.SetPaused(false);
            EndFight();
            Enter<GameLose>();
            return;
        }
        Level.ExitingScene();
        LoadMenuScene();
    }

    static void EndFight()
    {
        Level.currentStage?.Object.Active = false;
        SceneReferences.Player!.Object.Active = false;
        ObjectPool.DisableAll();
    }

    /// <summary>For developers.</summary>
    public void FastSkipStage()
    {
        Level.fastSwitching = true;
        Level.StageCompleted();
    }

    /// <summary>For developers.</summary>
    public void QuickCompleteStageWithLoot()
    {
        SceneReferences.DropController?.GrantLootOf(Level.currentStage!);
        FastSkipStage();
    }

    /// <summary>For developers: restarts the scene with the changed settings.</summary>
    public static void HardReset()
    {
        SetSavingDisabled(false);
        SceneLoader.LoadGameScene();
    }

    // ---- While the player is elsewhere

    /// <summary>
    /// Pauses the battle when the window loses the focus. After a short absence the battle continues by itself. After a long absence the
    /// method tries to pause again, because the first attempt may have failed.
    /// </summary>
    protected override void FocusChanged(bool focused)
    {
        if (!focused) (focusLostTime, pausedByFocus) = (Time.RealNow, TryPause());
        else if (Time.RealNow - focusLostTime > Corvane.gameConfig.pause_seconds_from_background) TryPause();
        else if (pausedByFocus && SceneReferences.UIDirector?.GetPanel<Pause>() is { IsInteractable: true } pause) pause.OnResumeButton();
    }

    static bool TryPause() => SceneReferences.UIDirector?.GetPanel<Gameplay>()?.OnPauseButton(withAnimation: false) ?? false;

    // ---- What follows

    void LevelController_OnStageLoaded()
    {
        SetSavingDisabled(true);
        if (SceneReferences.WorldCanvas?.Get<CanvasGroup>() is not { } labels) return;
        Tween.Kill(labels);
        labels.Alpha = 1;
        Runner.UpdateTotalTimePlayed();
    }

    void LevelController_OnStageCompleted()
    {
        SetSavingDisabled(false);
        SaveData();
        CloudController.SetDirtyOffline(true);
        if (Level.runData.tutorial) TutorialFlow.OnTutorialStageCompleted(Level.data.stageIndex);
        if (Level.fastSwitching) AfterReal(Fast, StartNextStage);
        else After(BetweenStages, () =>
        {
            if (Level.runData.finished) return;
            AnalyticsEvents.TrackInterstitialOffer(AdPlacements.InterstitialStageCompleted);
            AdsHelper.TryShowInterstitial(AdPlacements.InterstitialStageCompleted, closed: StartNextStage);
        });
    }

    void StartNextStage()
    {
        if (!Level.runData.finished) Level.StartLevel();
    }

    void LevelController_OnLevelCompleted()
    {
        SetSavingDisabled(false);
        GetData().inProgress = false;
        AnalyticsEvents.SendEvent_userState();
        AddLevelChest();
        if (Level.runData.tutorial) TutorialFlow.OnTutorialLevelCompleted();
        SaveData();
        // The pause menu has a button that finishes the level.
        if (SceneReferences.UIDirector?.GetPanel<Pause>() is { IsVisible: true }) Enter<GameWin>();
        else After(Level.fastSwitching ? Fast : BeforeWin, Enter<GameWin>);
    }

    static void AddLevelChest()
    {
        const int firstLevel = 1;
        if (SceneReferences.ChestController is not { } chests) return;
        if (Level.runData.tutorial)
        {
            if (Corvane.gameConfig.chests_instant_open_story == 1) chests.AddChestAsOpened(ChestQuality.TUTORIAL_SILVER_CHEST, firstLevel);
            else chests.AddChest(ChestQuality.TUTORIAL_CHEST, firstLevel);
        }
        else if (Level.gameMode.GetChestLevel(Level.runData) is { } level)
            chests.AddLevelCompleteChestCustomPlayType(level, Level.runData.bossStage, GetData().playType);
    }

    static void Enter<T>() where T : UIPanel => SceneReferences.UIDirector?.EnterPanel<T>(withAnimation: true);
}
