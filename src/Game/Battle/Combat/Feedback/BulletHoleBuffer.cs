namespace Game;

/// <summary>The holes that bullets leave. When there are too many, the oldest disappears.</summary>
public sealed class BulletHoleBuffer : Component
{
    public int maxBulletHoles = 20;

    /// <summary>Oldest first.</summary>
    readonly List<(Template Original, SceneObject Placed)> holes = [];

    /// <summary>Returns a bullet hole, either new or reused. The caller must place it.</summary>
    public SceneObject? GetBulletHoleInstance(Template? template)
    {
        if (template == null) return null;
        if (holes.Count >= maxBulletHoles && holes.Count > 0)
        {
            var oldest = holes[0];
            holes.RemoveAt(0);
            if (oldest.Original == template && oldest.Placed.Exists())
            {
                holes.Add(oldest);
                return oldest.Placed;
            }
            if (oldest.Placed.Exists()) oldest.Placed.Destroy();
        }
        var placed = template.Create(SceneReferences.Effects);
        holes.Add((template, placed));
        return placed;
    }
}
