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

    /// <summary>Shows an effect where a shot has hit a wall or a thing. Pieces in the colours of the surface fly back from it.</summary>
    public static void Show(Template? effect, in Contact contact, Vector3 direction, SurfaceType surface)
    {
        if (effect == null) return;
        var away = Rotations.Look(Vector3.Reflect(direction, contact.Normal));
        ObjectPool.Show(effect, contact.Point, away).Get<Splinters>()?.Paint(surface);
    }
}
