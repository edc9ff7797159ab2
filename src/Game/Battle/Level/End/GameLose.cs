namespace Game;

/// <summary>The run is lost, or the player has left it.</summary>
[KnownIn(SceneKind.Game)]
public sealed class GameLose : EndPanel
{
    public static readonly Template<GameLose> Template = Panel<GameLose>();

    protected override bool IsWon => false;

    protected override SoundEffect? Sound => SceneReferences.Sounds.levelLoseUiSound;

    public static void ExitScreenRestart() => SceneReferences.GameController!.RestartRun();
}
