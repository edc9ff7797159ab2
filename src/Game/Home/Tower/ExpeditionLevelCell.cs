/*
 * Names the states of a tower floor and draws the floor's labels. The template creates all signs
 * once, and Setup switches them by state, so a cell can be set up again at any time. The rewards
 * are left to an ExpeditionLevelRewardList, whose cells the panel later flies to the agent. When
 * the agent moves up, the panel plays AnimateUnlock on the next floor and sets up the cells again
 * after the ride.
 */
namespace Game;

/// <summary>The player's progress on a floor of the tower.</summary>
public enum ExpeditionLevelState
{
    COMPLETED = 0,
    LOCKED = 1,
    CURRENT = 2,

    /// <summary>A locked floor with a boss.</summary>
    BOSS = 3,

    /// <summary>Won, with rewards left to fetch.</summary>
    CLAIMING = 4,
}

/// <summary>The labels on one floor of the tower: number, progress and rewards.</summary>
public sealed class ExpeditionLevelCell : Component
{
    /// <summary>
    /// RewardsTop is the distance to the upper edge of the rewards. The list is placed by its
    /// centre, so Setup adds half the scaled cell height to it.
    /// </summary>
    const float Side = 66, RewardScale = 0.737f, RewardsTop = 40, LockSize = 176, SkullSize = 104;
    const float SpringSeconds = 0.16f, FallSeconds = 0.34f;

    public CanvasGroup group = null!;
    public Label labelLevel = null!;
    public SignMark labelCompleted = null!;
    public Image skull = null!;
    public Image lockElement = null!;
    public ExpeditionLevelRewardList rewardsList = null!;

    public static readonly Template<ExpeditionLevelCell> Template = Recipe.Of<ExpeditionLevelCell>((cell, root) =>
    {
        root.Pin(Align.Bottom).Wide();
        cell.group = root.Object.Add<CanvasGroup>();
        var number = root.Row(gap: 22).Pin(Align.TopLeft, Side + 60, 24);
        cell.labelLevel = number.Label(new(Typeface.Loud, 118, Color.White, 0.1f));
        cell.labelCompleted = number.Sign(Sign.Check, 96);
        cell.labelCompleted.Color = Theme.Better;
        cell.labelCompleted.Outline = Theme.Ink;
        cell.labelCompleted.OutlineWidth = 9;
        cell.skull = number.Icon(Icon.Of("Skull"), SkullSize);
        cell.lockElement = root.Icon(Icon.Of("Lock"), LockSize);
        cell.lockElement.Rect.Pin(Align.BottomLeft, 128, 52);
        cell.rewardsList = root.Part(ExpeditionLevelRewardList.Template);
        // The list itself has no size, so pinning its row to the right lets further rewards extend
        // to the left of that point.
        cell.rewardsList.cellParent.Pin(Align.Right);
        cell.rewardsList.Object.LocalScale = new(RewardScale);
    });

    /// <summary>
    /// Floors count from 0, so floor 0 is labelled 1. The first claimedRewards rewards are drawn as
    /// already fetched; the number has no effect on a COMPLETED floor.
    /// </summary>
    public void Setup(int floor, ExpeditionLevelState state, int claimedRewards)
    {
        var (level, isWon) = (ExpeditionController.GetLevelDataForLevel(floor), state == ExpeditionLevelState.COMPLETED);
        // CLAIMING counts as the player's place although the floor is won, because the agent stays
        // until the rewards are fetched. It thus gets the check mark, but in the colour of the
        // current floor's number.
        var isHere = state is ExpeditionLevelState.CURRENT or ExpeditionLevelState.CLAIMING;
        labelLevel.Text = $"{floor + 1}";
        labelLevel.Color = isWon ? Theme.Better : isHere ? Theme.Power : Color.White;
        labelCompleted.Object.Active = isWon || state == ExpeditionLevelState.CLAIMING;
        // Reads the check mark's state, so it must follow the line that sets it: a boss floor
        // shows its skull until it is won.
        skull.Object.Active = level.boss && !labelCompleted.Object.Active;
        lockElement.Object.Active = state is ExpeditionLevelState.LOCKED or ExpeditionLevelState.BOSS;
        // Undoes AnimateUnlock, which leaves the padlock shrunk, turned and transparent.
        lockElement.Object.LocalScale = new(1);
        lockElement.Object.LocalEulerAngles = default;
        lockElement.Color = Color.White;
        rewardsList.Object.Active = !isWon;
        if (isWon) return;
        rewardsList.Setup(level);
        // Hides the content but keeps its place, so the remaining rewards do not shift in the row.
        // This must follow rewardsList.Setup, which builds new, visible cells.
        foreach (var (_, cell) in rewardsList.RewardCells.Take(claimedRewards)) cell.Object.Children[0].Active = false;
        // Leaves room for the start button.
        if (isHere) rewardsList.Rect.Pin(Align.TopRight, Side, RewardsTop + LootCell.Height * RewardScale / 2);
        else rewardsList.Rect.Pin(Align.Right, Side);
    }

    /// <summary>
    /// The padlock springs up, then turns, shrinks and fades at once. The returned task takes as
    /// long as both steps, 0.16 + 0.34 = 0.5 seconds, in real time like the tween.
    /// </summary>
    public Task AnimateUnlock()
    {
        SceneReferences.MenuSounds.expeditionsCellUnlock?.Play();
        var padlock = lockElement.Object;
        Tween.Sequence(owner: padlock).Append(padlock.ScaleTo(1.4f, SpringSeconds).With(Ease.OutBack))
            .Append(padlock.TurnLocalTo(new(0, 0, -35), FallSeconds))
            .Join(padlock.ScaleTo(0.6f, FallSeconds)).Join(lockElement.FadeTo(0, FallSeconds)).RealTime();
        return Wait.RealSeconds(SpringSeconds + FallSeconds);
    }
}
