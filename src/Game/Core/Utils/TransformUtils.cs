namespace Game;

/// <summary>What is done with the objects that hang on another.</summary>
public static partial class TransformUtils
{
    /// <summary>
    /// They can't be found any more; their last hooks run at the end of the frame. Those of an object that is gone went with it.
    /// </summary>
    public static void DestroyChildren(this SceneObject t)
    {
        while (!t.IsDestroyed && t.Children.Count > 0) t.Children[0].Destroy();
    }

    /// <summary>At once, the last child first.</summary>
    public static void DestroyChildrenImmediate(this SceneObject t)
    {
        while (!t.IsDestroyed && t.Children.Count > 0) t.Children[^1].DestroyNow();
    }

    /// <summary>A direct child of that name, else the first one further down.</summary>
    public static SceneObject? FindDeepChild(this SceneObject t, string name) => t.FindDeep(name);

    public static void SetLayerRecursively(this SceneObject target, int layer)
    {
        target.Layer = layer;
        foreach (var child in target.Children) child.SetLayerRecursively(layer);
    }
}
