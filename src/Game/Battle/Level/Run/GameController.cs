namespace Game;

/// <summary>Decides what follows a stage, a death or a victory.</summary>
public sealed partial class GameController : Component
{
    const float BetweenStages = 2.25f, BeforeWin = 2;
    const float AfterSkip = 0.1f;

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
        Level.OnFinishPlaythrough += static () => CloudController.SetDirtyOffline(true);
        Clear();
        // The player's revivals are renewed regularly. This call renews them if it is time.
        GetRevivesLeft();
    }

    public static bool IsStoryBossFight() => GetData().playType == PlayType.STORY && Level.gameMode.ShouldStageHaveMiniboss();

    public static void LoadMenuScene()
    {
        SceneLoader.LoadMenuScene();
        Runner.UpdateTotalTimePlayed();
        CrashMetadata.Clear("prepare_new_game");
    }

    /// <summary>Restarts only the present stage.</summary>
    public void RestartLevel()
    {
        SceneReferences.Player!.Revive();
        Level.StartLevel();
        Enter<Gameplay>();
        OnLevelRestarted?.Invoke();
    }

    /// <summary>Restarts the level from its first stage.</summary>
    public void RestartRun()
    {
        NewGamePreparation.PrepareNewGame(GetData().playType);
        OnLevelRestarted?.Invoke();
        SceneLoader.LoadGameScene();
    }

    /// <summary>The player leaves the level. The end screen comes only if there is loot to show.</summary>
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
            ShowLoss();
            return;
        }
        Level.ExitingScene();
        LoadMenuScene();
    }

    /// <summary>Opens the end screen, and then ends the fight, so that nothing is heard of it any more.</summary>
    static void ShowLoss()
    {
        // The end screen first records the loot that still lies in the stage.
        Enter<GameLose>();
        Level.currentStage?.Object.Active = false;
        SceneReferences.Player!.Object.Active = false;
        ObjectPool.DisableAll();
    }

    // ---- For developers

    public void FastSkipStage()
    {
        Level.fastSwitching = true;
        Level.StageCompleted();
    }

    public void QuickCompleteStageWithLoot()
    {
        // The second half of a double click must not win the next level, too.
        if (Level.currentStageCompleted) return;
        SceneReferences.DropController?.GrantLootOf(Level.currentStage!);
        FastSkipStage();
    }

    public static void HardReset()
    {
        SetSavingDisabled(false);
        SceneLoader.LoadGameScene();
    }

    // ---- While the player is elsewhere

    /// <summary>
    /// Pauses the battle when the game's window loses the focus, or as soon as it can be paused. After a short absence the battle continues by
    /// itself, after a long one it stays paused.
    /// </summary>
    protected override void FocusChanged(bool focused)
    {
        if (!focused) (focusLostTime, pausedByFocus) = (Time.RealNow, TryPause());
        else if (Time.RealNow - focusLostTime > Corvane.gameConfig.pause_seconds_from_background) TryPause();
        else if (pausedByFocus && SceneReferences.UIDirector?.GetPanel<Pause>() is { IsInteractable: true } pause) pause.OnResumeButton();
    }

    protected override void Frame()
    {
        if (!Application.HasFocus && !pausedByFocus) pausedByFocus = TryPause();
    }

    static bool TryPause() => SceneReferences.UIDirector?.GetPanel<Gameplay>()?.OnPauseButton(withAnimation: false) ?? false;

    // ---- What follows a stage or a victory

    void LevelController_OnStageLoaded()
    {
        SetSavingDisabled(true);
        Runner.UpdateTotalTimePlayed();
        if (SceneReferences.WorldCanvas?.Get<CanvasGroup>() is not { } labels) return;
        Tween.Kill(labels);
        labels.Alpha = 1;
    }

    void LevelController_OnStageCompleted()
    {
        SetSavingDisabled(false);
        SaveData();
        CloudController.SetDirtyOffline(true);
        if (Level.runData.tutorial) TutorialFlow.OnTutorialStageCompleted(Level.data.stageIndex);
        if (Level.fastSwitching) AfterReal(AfterSkip, StartNextStage);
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
        // The player can also finish the last stage with a button in the pause menu. Then the end screen comes in the next frame, when the loot of
        // the stage is recorded.
        var isPaused = SceneReferences.UIDirector?.GetPanel<Pause>() is { IsVisible: true };
        After(isPaused ? 0 : Level.fastSwitching ? AfterSkip : BeforeWin, Enter<GameWin>);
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

    static void Enter<T>() where T : UIPanel => SceneReferences.UIDirector?.EnterPanel<T>();
}
