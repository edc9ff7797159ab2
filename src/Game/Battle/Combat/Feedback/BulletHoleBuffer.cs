namespace Game;

/// <summary>The marks that bullets leave. Their number is limited: the oldest mark makes room for the newest.</summary>
public sealed class BulletHoleBuffer : Component
{
    public int maxBulletHoles = 20;

    /// <summary>The placed marks, oldest first.</summary>
    readonly List<(Template Original, SceneObject Placed)> reference = [];

    /// <summary>Returns a mark that the caller must place; null without a template.</summary>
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
