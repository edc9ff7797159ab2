/*
 * Keeps the names and the row of stage cells in step with the run. Init rebuilds them from the
 * run's data on each Show and each loaded stage, without animation. Between two stages,
 * LevelController_OnStageCompleted animates the existing cells instead. The stamped title is
 * separate and plays when the first stage is loaded, if the game mode has one.
 */
namespace Game;

/// <summary>Shows the world, the level and its stages at the top of the screen.</summary>
[KnownIn(SceneKind.Game, Side = UIDirector.HeaderSide.CENTER)]
public sealed partial class HeaderLevel : UIHeader
{
    const float CellPause = 0.8f;

    const float StampComes = 0.5f, StampedFrom = 2.4f, StampSeconds = 0.16f, StampStays = 1.5f, StampFades = 0.35f;
    const float DipCutoff = 500, DipSeconds = 0.25f, DipBackSeconds = 2;

    public readonly List<HeaderLevelStageCell> stageCells = [];

    public override void Show(bool withAnimation, bool popover)
    {
        base.Show(withAnimation, popover);
        Init();
    }

    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);

    protected override void OnSetup()
    {
        base.OnSetup();
        var level = SceneReferences.LevelController!;
        level.OnStageLoaded += Init;
        level.OnStageCompleted += LevelController_OnStageCompleted;
        // The last stage needs its mark, too, so the end of the level shares the handler.
        level.OnLevelCompleted += LevelController_OnStageCompleted;
        level.OnFirstStageLoaded += LevelController_OnFirstStageLoaded;
    }

    void LevelController_OnFirstStageLoaded()
    {
        // A mode without a stamp returns null, which fails the pattern, and nothing is shown.
        if (SceneReferences.LevelController!.gameMode.GetStamp() is not var (title, line)) return;
        (operationTitle.Text, operationTitle.Outline) = (title, line);
        var stamp = operationAnimation.Object;
        stamp.Active = true;
        operationAnimation.Alpha = 0;
        stamp.LocalScale = new(StampedFrom);
        // The title takes 0.5 + 0.16 + 1.5 + 0.35 = 2.51 seconds in all. The sound is called after
        // the shrinking, so that it is heard when the title lands.
        Tween.Sequence(owner: stamp).Wait(StampComes)
            .Append(stamp.ScaleTo(1, StampSeconds).With(Ease.InQuad)).Join(operationAnimation.FadeTo(1, StampSeconds))
            .Call(static () => SceneReferences.Sounds.operationTitlePopup?.Play())
            .Wait(StampStays).Append(operationAnimation.FadeTo(0, StampFades)).Call(() => stamp.Active = false);
        SceneReferences.Audio?.UiMuffleDip(DipCutoff, DipSeconds, DipBackSeconds, hold: 0);
    }

    /// <summary>Marks the completed stage as done. A moment later, marks the next stage as current.</summary>
    void LevelController_OnStageCompleted()
    {
        // The index has to be one past the completed stage by now: at stageIndex 1, cell 0 is done
        // and cell 1 is next. The cells are looked up only after the delay, so that cells rebuilt
        // by Init meanwhile are found. A missing cell, such as the one after the last, is skipped.
        var done = SceneReferences.LevelController!.data.stageIndex - 1;
        After(CellPause, () => stageCells.ElementAtOrDefault(done)?.SetState(StageCellState.PREVIOUS, animated: true));
        After(2 * CellPause, () => stageCells.ElementAtOrDefault(done + 1)?.SetState(StageCellState.CURRENT, animated: true));
    }

    public void Init()
    {
        var (run, mode) = (SceneReferences.LevelController!.runData, SceneReferences.LevelController.gameMode);
        worldLabel.Text = WorldController.GetWorldName(run.worldType);
        labelLevel.Text = run.tutorial ? LocalizedUIText.GetString("tutorial") : mode.GetTitle();
        // Init runs many times, and without this the old cells would stay beside the new ones.
        stageCellParent.Object.DestroyChildrenImmediate();
        stageCells.Clear();
        // The tutorial shows its stages in any mode. Elsewhere the row stays empty if the mode
        // does not count stages.
        if (!run.tutorial && !mode.CountsStages) return;
        for (var stage = 0; stage < run.totalStages; stage++)
        {
            var cell = HeaderLevelStageCell.Template.Create(stageCellParent.Object);
            cell.number.Text = $"{stage + 1}";
            cell.SetState(StateOf(stage, run), animated: false);
            stageCells.Add(cell);
        }
    }

    /// <summary>
    /// With currentStageIndex 1, stage 0 is PREVIOUS and stage 2 is NEXT. Stage 1 is CURRENT during
    /// the run, PREVIOUS after a win and FAILED after a loss.
    /// </summary>
    static StageCellState StateOf(int stage, LevelController.RunData run) => stage.CompareTo(run.currentStageIndex) switch
    {
        < 0 => StageCellState.PREVIOUS,
        > 0 => StageCellState.NEXT,
        _ => run switch
        {
            { finished: true, win: true } => StageCellState.PREVIOUS,
            { finished: true } => StageCellState.FAILED,
            _ => StageCellState.CURRENT,
        },
    };
}
