namespace Game;

/// <summary>The holes that bullets leave. When there are too many, the oldest disappears.</summary>
public sealed class BulletHoleBuffer : Component
{
    public int maxBulletHoles = 20;

    /// <summary>Oldest first.</summary>
    readonly List<(Template Original, SceneObject Placed)> reference = [];

    /// <summary>The caller must place the returned bullet hole.</summary>
    public SceneObject? GetBulletHoleInstance(Template? template)
    {
        if (template == null) return null;
        if (reference.Count >= maxBulletHoles && reference.Count > 0)
        {
            var oldest = reference[0];
            reference.RemoveAt(0);
            if (oldest.Original == template && oldest.Placed.Exists())
            {
                reference.Add(oldest);
                return oldest.Placed;
            }
            if (oldest.Placed.Exists()) oldest.Placed.Destroy();
        }
        var placed = template.Create(SceneReferences.Effects);
        reference.Add((template, placed));
        return placed;
    }
}
