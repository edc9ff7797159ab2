/*
 * When the level controller reports a loaded stage, sets the atmosphere and music of the current
 * PlaceLook and then raises OnVisualApplied, so listeners run after both. The look comes from the
 * game mode's world, unless the battle rules override it with an index.
 */
namespace Game;

/// <summary>Gives every stage the light, colours and music of its world.</summary>
public sealed class VisualController : Component
{
    public event Action? OnVisualApplied;

    protected override void Created() => SceneReferences.LevelController!.OnStageLoaded += LevelController_OnStageLoaded;

    public static PlaceLook GetCurrentVisual()
    {
        if (!BattleRules.Current.overrideVisual) return PlaceLook.Of(SceneReferences.LevelController!.gameMode.GetWorldType());
        return GetDebugVisual(BattleRules.Current.worldIndex);
    }

    public static PlaceLook GetDebugVisual(int index)
    {
        var places = ContentLibrary.Game.All<PlaceLook>();
        // The remainder wraps an index past the end: with 5 places, index 7 gives place 2.
        return places[index % places.Count];
    }

    public static (Color, Color) GetParticleColorsForCurrentWorld(SurfaceType surface) =>
        GetCurrentVisual().GetParticleColorPairForCategory(surface);

    void LevelController_OnStageLoaded()
    {
        var place = GetCurrentVisual();
        Atmosphere.Current = place.Atmosphere();
        SceneReferences.Audio?.ApplyWorldMusic(Music.Get(place.music));
        OnVisualApplied?.Invoke();
    }
}
