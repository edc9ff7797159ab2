/*
 * Adds the victory picture and a fading white flash to the common end panel, and starts the next
 * level from the go button.
 */
namespace Game;

/// <summary>The level is won.</summary>
[KnownIn(SceneKind.Game)]
public sealed partial class GameWin : EndPanel
{
    const float FlashSeconds = 0.6f;

    protected override SoundEffect? Sound => SceneReferences.Sounds.levelCompleteUiSound;

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        VictoryPicture.Show();
        // Made white on each showing, since the fade leaves it transparent.
        flash.Color = Color.White;
        flash.FadeTo(0, FlashSeconds).RealTime();
    }

    /// <summary>On to the next level.</summary>
    public void OnGoButton()
    {
        SceneReferences.LevelController!.ExitingScene();
        GameScene.Play();
    }
}
