namespace Game;

/// <summary>
/// Leads through a run: what follows a stage, a death, a victory. It keeps the record of the run, by which a killed game finds its way
/// back.
/// </summary>
public sealed partial class GameController : Component
{
    const float BetweenStages = 2.25f, BeforeWin = 2;

    /// <summary>A skipped stage loses no time.</summary>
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
        // Upload at the victory, so that the player can continue on another computer with everything that was won.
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

    /// <summary>The same stage from its beginning.</summary>
    public void RestartLevel()
    {
        SceneReferences.Player!.Revive();
        Level.StartLevel();
        Enter<Gameplay>();
        OnLevelRestarted?.Invoke();
    }

    /// <summary>The same level from its first stage. It is a run like any other: killed, the game comes back to it.</summary>
    public void RestartRun()
    {
        NewGamePreparation.PrepareNewGame(GetData().playType);
        OnLevelRestarted?.Invoke();
        SceneLoader.LoadGameScene();
    }

    /// <summary>The player leaves in the middle of a level: it is over. If it has brought anything it is shown, else the menu comes.</summary>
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

    /// <summary>Stops the fight behind the end screen.</summary>
    static void EndFight()
    {
        Level.currentStage?.Object.Active = false;
        SceneReferences.Player!.Object.Active = false;
        ObjectPool.DisableAll();
    }

    /// <summary>For developers: on to the next stage at once.</summary>
    public void FastSkipStage()
    {
        Level.fastSwitching = true;
        Level.StageCompleted();
    }

    /// <summary>The same, with all that the stage would have left.</summary>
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
    /// A window that has lost the player's attention pauses the battle. A player who only looked away goes on at once. While a director is
    /// introduced there is no pause: then it comes on the return from a longer absence.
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

    /// <summary>Unless the player has left on the way.</summary>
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
        // The player has left through the pause menu: there is nothing left to watch.
        if (SceneReferences.UIDirector?.GetPanel<Pause>() is { IsVisible: true }) Enter<GameWin>();
        else After(Level.fastSwitching ? Fast : BeforeWin, Enter<GameWin>);
    }

    /// <summary>Adds the chest of a won level or raid, if there is a free slot.</summary>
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
