namespace Game;

public static partial class TransformUtils
{
    public static void DestroyChildren(this SceneObject t)
    {
        while (!t.IsDestroyed && t.Children.Count > 0) t.Children[0].Destroy();
    }

    /// <summary>Destroys all children. Their Disabled and Destroyed hooks run immediately, not at the end of the frame.</summary>
    public static void DestroyChildrenImmediate(this SceneObject t)
    {
        while (!t.IsDestroyed && t.Children.Count > 0) t.Children[^1].DestroyNow();
    }

    public static SceneObject? FindDeepChild(this SceneObject t, string name) => t.FindDeep(name);

    public static void SetLayerRecursively(this SceneObject target, int layer)
    {
        target.Layer = layer;
        foreach (var child in target.Children) child.SetLayerRecursively(layer);
    }
}
