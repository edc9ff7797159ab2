/*
 * Adds two things to the locked box of LockedBoxScreen: a hint at the best prize missed, and a
 * button to try again. The template builds the parts, and Setup fills in the prize and lets the
 * retry button grow in.
 */
namespace Game;

/// <summary>The end screen after a lost operation.</summary>
public sealed class GameLoseInternalOperations : LockedBoxScreen
{
    const float RetryComes = 0.8f;

    public Button retryButton = null!;

    /// <summary>Shows the rarity of the best prize that the player could have won.</summary>
    public OperationRewardCellRandom gambleReward = null!;

    public static readonly Template<GameLoseInternalOperations> Template = Recipe.Of<GameLoseInternalOperations>((lost, root) =>
    {
        // The box depends on the difficulty of the current operation, so an operation has to be
        // chosen before the template is created.
        lost.AddBox(root, OpeartionElementReference.GetLootbox(OperationController.GetCurrentOperation().difficulty));
        lost.gambleReward = lost.rectLoot.Part(OperationRewardCellRandom.Template);
        lost.gambleReward.Rect.Pin(Align.Left, -150, 0);
        lost.retryButton = root.GoButton("once_more", lost.OnRetryButton);
        lost.retryButton.Rect.Sized(960, 230).Pin(Align.Bottom, 0, 250);
        lost.closeButton = root.Button("home_for_tea", lost.OnCloseButton, ButtonLook.Quiet, height: Theme.LeastButton);
        lost.closeButton.Rect.Pin(Align.Bottom, 0, 80);
        lost.closeButton.Object.Add<AndroidBackButton>();
    });

    public override void Setup()
    {
        base.Setup();
        gambleReward.Setup(OperationController.GetCurrentOperation().GetHighestRewardRarity());
        SpringIn(retryButton, RetryComes);
    }

    /// <summary>
    /// Restarts the run directly, without the way through the menu that owner.ExitScreen takes.
    /// </summary>
    public void OnRetryButton() => GameLose.ExitScreenRestart();
}
