namespace Game;

/// <summary>The level is lost.</summary>
[KnownIn(SceneKind.Game)]
public sealed partial class GameLose : EndPanel
{
    protected override SoundEffect? Sound => SceneReferences.Sounds.levelLoseUiSound;

    /// <summary>The same level from its beginning.</summary>
    public void ExitScreenRestart() => SceneReferences.GameController!.RestartRun();
}
