namespace Game;

/// <summary>The level is lost.</summary>
[KnownIn(SceneKind.Game)]
public sealed partial class GameLose : EndPanel
{
    protected override SoundEffect? Sound => SceneReferences.Sounds.levelLoseUiSound;

    /// <summary>Whoever is left of them celebrates.</summary>
    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        foreach (var enemy in SceneReferences.LevelController!.currentStage?.enemies ?? [])
            if (enemy.alive) enemy.GetInChildren<AnimationController>()?.Cheer();
    }

    /// <summary>The same level from its beginning.</summary>
    public void ExitScreenRestart() => SceneReferences.GameController!.RestartRun();
}
