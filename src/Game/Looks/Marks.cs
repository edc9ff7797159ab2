namespace Game;

/// <summary>Adds lights, shadows and rings that move with an object.</summary>
public static class Marks
{
    public static Effect Mark(this SceneObject thing, EffectKind kind, float size, Color color, Vector3 at = default)
    {
        var mark = new SceneObject(kind.ToString()) { Parent = thing, LocalPosition = at }.Add<Effect>();
        mark.Kind = kind;
        mark.Size = size;
        mark.Color = color;
        return mark;
    }
}
