namespace Game;

/// <summary>The level is won.</summary>
[KnownIn(SceneKind.Game)]
public sealed partial class GameWin : EndPanel
{
    protected override SoundEffect? Sound => SceneReferences.Sounds.levelCompleteUiSound;

    /// <summary>On to the next level.</summary>
    public void OnGoButton()
    {
        SceneReferences.LevelController!.ExitingScene();
        GameScene.Play();
    }
}
