/*
 * Shows the world, the level and one cell for each stage. Init rebuilds it all from the run's
 * data, on every Show and whenever a stage is loaded. Between two stages only the states of
 * existing cells change, with animation.
 */
namespace Game;

/// <summary>Tells over the battle where the player is: the place, the level, and how many stages are left.</summary>
[KnownIn(SceneKind.Game, Side = UIDirector.HeaderSide.CENTER)]
public sealed partial class HeaderLevel : UIHeader
{
    const float CellPause = 0.8f;

    public readonly List<HeaderLevelStageCell> stageCells = [];

    public override void Show(bool withAnimation, bool popover)
    {
        base.Show(withAnimation, popover);
        Init();
    }

    // It never fades.

    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);

    protected override void OnSetup()
    {
        base.OnSetup();
        var level = SceneReferences.LevelController!;
        level.OnStageLoaded += Init;
        level.OnStageCompleted += LevelController_OnStageCompleted;
        level.OnLevelCompleted += LevelController_OnStageCompleted;
    }

    /// <summary>On the way to the next stage the header is ahead already.</summary>
    void LevelController_OnStageCompleted()
    {
        // The index is already one ahead here: after the third stage it is 3, so done is 2, the
        // third cell.
        var done = SceneReferences.LevelController!.data.stageIndex - 1;
        // The cells are looked up when the delay ends, as Init may have replaced them by then. An
        // index outside the list, as on a boss level, does nothing.
        After(CellPause, () => stageCells.ElementAtOrDefault(done)?.SetState(StageCellState.PREVIOUS, animated: true));
        After(2 * CellPause, () => stageCells.ElementAtOrDefault(done + 1)?.SetState(StageCellState.CURRENT, animated: true));
    }

    public void Init()
    {
        var run = SceneReferences.LevelController!.runData;
        var isBoss = !run.tutorial && CampaignProgress.IsBossLevel();
        worldLabel.Text = WorldController.GetWorldName(run.worldType);
        labelLevel.Text = run.tutorial ? LocalizedUIText.GetString("tutorial") : CampaignProgress.GetLevelName();
        stageCellParent.Object.DestroyChildrenImmediate();
        stageCells.Clear();
        // A boss level shows no cells, so the list stays empty.
        if (isBoss) return;
        for (var stage = 0; stage < run.totalStages; stage++)
        {
            var cell = HeaderLevelStageCell.Template.Create(stageCellParent.Object);
            cell.number.Text = $"{stage + 1}";
            cell.SetState(StateOf(stage, run), animated: false);
            stageCells.Add(cell);
        }
    }

    /// <summary>
    /// With currentStageIndex 2 of 5, cells 0 and 1 are PREVIOUS, 3 and 4 are NEXT, and cell 2
    /// depends on how the run stands. A win is tested before the plain finish, which would
    /// otherwise show it as FAILED.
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
