/*
 * Fills the tower tile with the state held by ExpeditionController. Setup writes everything and
 * ends with SetupTimers, which also runs alone on regained focus to refresh just the times and
 * keycards. Rewards are rebuilt only when the tower or floor differs from what was last shown.
 */
namespace Game;

/// <summary>Shows the player's progress in the tower. A click opens the tower.</summary>
public sealed partial class ExpeditionButton : Component
{
    const string Highlight = "#ffec1e";

    /// <summary>The tower and the floor whose rewards are shown. They vanish for a frame when they are built, so this happens only once.</summary>
    (ExpeditionData? Tower, int Floor) shown;

    public void Setup()
    {
        var (tower, floor) = (ExpeditionController.GetCurrentExpeditionData(), ExpeditionController.GetCurrentLevel());
        // No tower, or one without floors, counts as 0. The cast prevents integer division: floor
        // 3 of 12 gives 0.25 and the text 25%, where whole numbers would give 0.
        var share = tower is { levels.Count: > 0 and var floors } ? Math.Clamp(floor / (float)floors, 0, 1) : 0;
        labelProgress.Text = LocalizedUIText.GetString("progress_n", $"<color={Highlight}>{share * 100:0}%</color>");
        fillProgress.FillAmount = share;
        worldPhoto.Icon = Icon.Of(ExpeditionController.GetCurrentWorld());
        var isCompleted = ExpeditionController.IsCompleted();
        (viewRegular.Object.Active, viewCompleted.Object.Active) = (!isCompleted, isCompleted);
        button.Interactable = ExpeditionController.CanEnterTower();
        // A completed tower hides viewRegular, so its rewards need no rebuild.
        if (!isCompleted && shown != (tower, floor))
        {
            shown = (tower, floor);
            nextRewards.Setup(ExpeditionController.GetCurrentLevelData());
            // The list expects a floor, so the top reward is wrapped in one that holds nothing
            // else.
            topReward.Setup(new() { rewards = [ExpeditionController.GetTopRewardForCurrentExpedition()] });
        }
        SetupTimers();
    }

    public void SetupTimers()
    {
        var left = ExpeditionController.GetSecondsLeft();
        // With no time left, the timer is hidden rather than started at 0.
        timerEnd.Object.Active = left > 0;
        if (left > 0) timerEnd.Show(left);
        triesRemaining.Show();
        // With all keycards in hand there is no next one to wait for, so the countdown is hidden.
        timerTries.Object.Active = ExpeditionController.GetAttemptsLeft() < ExpeditionController.GetMaxAttempts();
        timerTries.InitTimer(ExpeditionController.GetSecondsToNextAttempt());
    }

    protected override void FocusChanged(bool focused)
    {
        if (focused) SetupTimers();
    }

    public void OnClick() => SceneReferences.UIDirector!.EnterPanel<ExpeditionPanel>();
}
