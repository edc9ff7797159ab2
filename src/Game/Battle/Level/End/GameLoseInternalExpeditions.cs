/*
 * Puts a box of the EXPEDITION_MEDIUM quality and a single button home on the screen, with the box
 * and the button's handler inherited from LockedBoxScreen.
 */
namespace Game;

/// <summary>The end screen after a lost floor of the tower.</summary>
public sealed class GameLoseInternalExpeditions : LockedBoxScreen
{
    public static readonly Template<GameLoseInternalExpeditions> Template = Recipe.Of<GameLoseInternalExpeditions>((lost, root) =>
    {
        lost.AddBox(root, nameof(ChestQuality.EXPEDITION_MEDIUM));
        lost.closeButton = root.GoButton("home_for_tea", lost.OnCloseButton);
        lost.closeButton.Rect.Sized(960, 230).Pin(Align.Bottom, 0, 80);
        lost.closeButton.Object.Add<AndroidBackButton>();
    });

    public override void Setup()
    {
        base.Setup();
        // This follows base.Setup, so that headers entered there would leave too.
        if (SceneReferences.LevelController!.runData.bossStage) owner.director.ExitAllHeaders(withAnimation: true);
    }
}
