namespace Game;

/// <summary>Gives every stage the light and the air of its world.</summary>
public sealed class VisualController : Component
{
    /// <summary>The stage looks as its world does.</summary>
    public event Action? OnVisualApplied;

    protected override void Created() => SceneReferences.LevelController!.OnStageLoaded += LevelController_OnStageLoaded;

    void LevelController_OnStageLoaded()
    {
        Atmosphere.Current = PlaceLook.Of(SceneReferences.LevelController!.gameMode.GetWorldType()).Atmosphere();
        OnVisualApplied?.Invoke();
    }
}
