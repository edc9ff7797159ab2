/*
 * Shows a lost operation as a locked box with two ways on: a retry that restarts the run through
 * the lose panel, and a close button that the base class handles.
 */
namespace Game;

/// <summary>A lost operation can be tried again at once.</summary>
public sealed class GameLoseInternalOperations : LockedBoxScreen
{
    const float RetryComes = 0.8f;

    public Button retryButton = null!;

    public static readonly Template<GameLoseInternalOperations> Template = Recipe.Of<GameLoseInternalOperations>((lost, root) =>
    {
        lost.AddBox(root, "LootboxOperations");
        lost.retryButton = root.GoButton("once_more", lost.OnRetryButton);
        lost.retryButton.Rect.Sized(960, 230).Pin(Align.Bottom, 0, 250);
        // The field belongs to the base class, whose Setup springs it in, so the template has to
        // set it.
        lost.closeButton = root.Button("home_for_tea", lost.OnCloseButton, ButtonLook.Quiet, height: Theme.LeastButton);
        lost.closeButton.Rect.Pin(Align.Bottom, 0, 80);
    });

    public override void Setup()
    {
        base.Setup();
        SpringIn(retryButton, RetryComes);
    }

    public void OnRetryButton() => GameLose.ExitScreenRestart();
}
