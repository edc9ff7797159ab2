namespace Game;

public static partial class TransformUtils
{
    /// <summary>Removes the children immediately. Their destruction hooks run at the end of the frame.</summary>
    public static void DestroyChildren(this SceneObject t)
    {
        while (!t.IsDestroyed && t.Children.Count > 0) t.Children[0].Destroy();
    }

    /// <summary>Destroys the last child first, and runs the destruction hooks immediately.</summary>
    public static void DestroyChildrenImmediate(this SceneObject t)
    {
        while (!t.IsDestroyed && t.Children.Count > 0) t.Children[^1].DestroyNow();
    }

    /// <summary>A direct child of that name, or else the first descendant of that name.</summary>
    public static SceneObject? FindDeepChild(this SceneObject t, string name) => t.FindDeep(name);

    public static void SetLayerRecursively(this SceneObject target, int layer)
    {
        target.Layer = layer;
        foreach (var child in target.Children) child.SetLayerRecursively(layer);
    }
}
