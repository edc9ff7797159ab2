/*
 * Chooses, builds and starts the stages of a run. StartLevel saves the progress and gets an id
 * from GetRecordedOrNewStage; LoadStage then builds that stage over several frames while the last
 * one remains, swaps the two and calls PrepareStage. The id and seed live in the saved data, so a
 * restart repeats the same stage, while runData and the fields here last only as long as the
 * controller.
 */
namespace Game;

public sealed partial class LevelController
{
    const int MostChoices = 20;

    /// <summary>Loading always takes this many frames, so that equal seeds give equal runs.</summary>
    internal const int BuildFrames = 6;

    /// <summary>
    /// The stage to remove once its successor is built. PrepareStage still reads its state and
    /// boxes after its object is destroyed.
    /// </summary>
    Stage? lastStage;
    int? nextStageId;
    int starts;

    public static bool DoesStageExist(int id) => StageLibrary.Ids.Contains(id);

    /// <summary>Starts the saved stage from its beginning. If no stage is saved, starts a new one.</summary>
    public void StartLevel()
    {
        // If a start comes while a stage is still loading, currentStage is null, and the older
        // stage must stay known so that it gets unloaded.
        lastStage = currentStage ?? lastStage;
        currentStage = null;
        stageLoaded = false;
        runData.finished = false;
        SaveData();
        runData.currentStageIndex = data.stageIndex;
        // Must be read before an id is chosen below. GetRecordedOrNewStage sets it to true as well
        // if it has to replace a saved id.
        runData.firstStageLoad = data.currentStageId == 0;
        CrashMetadata.Set("run_data", PlainJson.Write(runData));
        if (GetRecordedOrNewStage() is { } id) LoadStage(id).Forget();
        else
        {
            Log.Error("There is no stage to play.");
            ExitingScene();
            GameController.LoadMenuScene();
        }
    }

    /// <summary>Returns the id of the next stage. The first call chooses the stage, and later calls return the same one until it starts.</summary>
    public int GetNextStageId() => BattleRules.Current is { useMainListIndex: true } rules
        ? StageLibrary.Ids[rules.mainListIndex % StageLibrary.Ids.Count]
        : nextStageId ??= gameMode.GenerateNewStageId(data.stageIndex);

    /// <param name="way">1 for the next stage, -1 for the previous one</param>
    public void DebugStage(int way)
    {
        // Adding the count keeps the index from going negative: with 10 stages, going back from 0
        // gives (0 - 1 + 10) % 10 = 9.
        if (BattleRules.Current is { useMainListIndex: true } rules)
            rules.mainListIndex = (rules.mainListIndex + way + StageLibrary.Ids.Count) % StageLibrary.Ids.Count;
        else (data.stageIndex, data.currentStageId) = (Math.Clamp(data.stageIndex + way, 0, runData.totalStages - 1), 0);
        SceneReferences.GameController!.RestartLevel();
    }

    int? GetRecordedOrNewStage()
    {
        if (StageLibrary.Ids.Count == 0) return null;
        if (BattleRules.Current.useMainListIndex) return GetNextStageId();
        // Runs while the library lacks the saved id, so an unknown id is replaced just like a
        // missing one. Clearing nextStageId makes each pass choose afresh.
        for (var choices = 0; !DoesStageExist(data.currentStageId); choices++)
        {
            (data.currentStageId, nextStageId) = (GetNextStageId(), null);
            data.stageSeed = gameMode.GetSeed(data.stageIndex);
            // Reached on the 21st choice. The library's first stage is certain to exist, so the
            // loop ends.
            if (choices >= MostChoices)
            {
                Log.Error($"There is no stage {data.currentStageId}.");
                data.currentStageId = StageLibrary.Ids[0];
            }
            SaveData();
            runData.firstStageLoad = true;
        }
        return data.currentStageId;
    }

    async Task LoadStage(int id)
    {
        CrashMetadata.Set("stage_id", id.ToString());
        // A later call raises the counter, which tells this one after its wait that it was
        // overtaken.
        var start = ++starts;
        var building = StageRecipe.BuildAside(id, VisualController.GetCurrentVisual().world);
        for (var frame = 0; frame < BuildFrames; frame++) await Wait.Frame();
        if (building.Exception is { } faults)
        {
            Log.Error($"The stage {id} can't be built.", faults.InnerException);
            SceneLoader.TellFault(faults.InnerException!);
            return;
        }
        // If the build needs longer than the fixed frames, this blocks until it is done instead of
        // waiting for more frames.
        var built = building.GetAwaiter().GetResult();
        // The new stage is not needed if another one was started in the meantime, or if the run is over.
        if (IsDestroyed || start != starts || runData.finished)
        {
            built.Destroy();
            return;
        }
        // The old stage goes only now, so a failed or overtaken build leaves it in place.
        UnloadLastStage();
        built.Parent = Object;
        currentStage = built.Wake().Get<Stage>()!;
        PrepareStage(currentStage);
    }

    void UnloadLastStage()
    {
        if (lastStage.Exists()) lastStage.Object.DestroyNow();
        ObjectPool.DisableAll();
        if (SceneReferences.Effects is { } effects)
            while (effects.Children.Count > 0) effects.Children[^1].DestroyNow();
    }

    /// <summary>
    /// With 3 boxes of which 1 is open, a finished stage lowers the cooldown by 2 and advances the
    /// order index by 3; an unfinished one changes each by 1.
    /// </summary>
    void CountLootboxes(bool isStageDone)
    {
        var run = GameController.GetData();
        if (!gameMode.PaysOnTheWay || currentStage == null) return;
        var opened = currentStage.lootboxes.Count(static box => box.IsOpen());
        run.lootboxCooldown -= opened + (isStageDone ? 1 : 0);
        run.lootboxOrderIndex += isStageDone ? currentStage.lootboxes.Count : opened;
    }

    static void RenewLootboxCooldown()
    {
        // A cooldown of 0 is still valid; only a negative one is drawn again.
        if (GameController.GetData().lootboxCooldown >= 0) return;
        var range = Utils.JsonWrap<int>.FromJson(Corvane.gameConfig.lc_lootbox_cooldown);
        if (range.Length != 2) range = [3, 5];
        GameController.GetData().lootboxCooldown = RandomSource.Range(range[0], range[1] + 1);
        GameController.SaveData();
    }

    void PrepareStage(Stage stage)
    {
        RenewLootboxCooldown();
        stageLoaded = true;
        currentStageCompleted = false;
        isAbandoned = false;
        ReportStageStart();
        stage.Setup();
        // After a defeat in the tutorial the player keeps the loot, so the boxes that gave it stay empty.
        if (lastStage is { state: StageState.FAILED })
            foreach (var (box, before) in stage.lootboxes.Zip(lastStage.lootboxes))
                if (before.IsOpen()) box.OpenLid();
        stage.enemies.ForEach(TrackEnemy);
        // Must come before ReportLevelStart, which sends the tracking data that this fills with
        // the stage's id and enemies.
        CountEnemies(stage);
        OnStageLoaded?.Invoke();
        SceneLoader.Hide();
        // Raised once per controller, after OnStageLoaded, and not again for later stages or
        // restarts on it.
        if (!firstStageLoadedRaised)
        {
            firstStageLoadedRaised = true;
            OnFirstStageLoaded?.Invoke();
        }
        ReportLevelStart();
        fastSwitching = false;
        runData.bossStage = IsMinibossStage();
    }
}
