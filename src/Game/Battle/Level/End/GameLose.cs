namespace Game;

/// <summary>The panel with the end screen of a lost run. It also opens when the player leaves a run and there is loot to show.</summary>
[KnownIn(SceneKind.Game)]
public sealed class GameLose : EndPanel
{
    public static readonly Template<GameLose> Template = Panel<GameLose>();

    protected override bool IsWon => false;

    protected override SoundEffect? Sound => SceneReferences.Sounds.levelLoseUiSound;

    public static void ExitScreenRestart() => SceneReferences.GameController!.RestartRun();
}
