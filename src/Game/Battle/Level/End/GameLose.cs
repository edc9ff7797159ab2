namespace Game;

/// <summary>Opens when the run is lost, or when the player leaves a run that has brought loot.</summary>
[KnownIn(SceneKind.Game)]
public sealed class GameLose : EndPanel
{
    public static readonly Template<GameLose> Template = Panel<GameLose>();

    protected override bool IsWon => false;

    protected override SoundEffect? Sound => SceneReferences.Sounds.levelLoseUiSound;

    public static void ExitScreenRestart() => SceneReferences.GameController!.RestartRun();
}
