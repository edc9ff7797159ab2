namespace Game;

/// <summary>The particles and the sound of a shot's hit, for each material.</summary>
[ContentOf("catalogues/surface-effects.json")]
public sealed class SurfaceEffects
{
    public Dictionary<SurfaceType, Effect> surfaces = [];

    public sealed class Effect
    {
        public Template? template;
        public SoundEffect? sound;
    }

    public static Effect GetEffectForCategory(SurfaceType surface)
    {
        var known = ContentLibrary.Game.One<SurfaceEffects>().surfaces;
        return known.TryGetValue(surface, out var own) ? own : known[SurfaceType.Default];
    }
}
