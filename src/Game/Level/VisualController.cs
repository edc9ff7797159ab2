namespace Game;

/// <summary>Gives every stage the light, the air and the music of its world.</summary>
public sealed class VisualController : Component
{
    /// <summary>The stage looks as its world does.</summary>
    public event Action? OnVisualApplied;

    protected override void Created() => SceneReferences.LevelController!.OnStageLoaded += LevelController_OnStageLoaded;

    void LevelController_OnStageLoaded()
    {
        var place = PlaceLook.Of(SceneReferences.LevelController!.gameMode.GetWorldType());
        Atmosphere.Current = place.Atmosphere();
        SceneReferences.Audio?.ApplyWorldMusic(Music.Get(place.music));
        OnVisualApplied?.Invoke();
    }
}
