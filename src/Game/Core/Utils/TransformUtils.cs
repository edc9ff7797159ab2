using System.Drawing;

namespace Game;

/// <summary>What is done with the objects that hang on another.</summary>
public static class TransformUtils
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

    /// <summary>The component of a direct child, else of the first one further down.</summary>
    public static T? FindChildWithComponent<T>(this SceneObject t) where T : class
    {
        foreach (var child in t.Children)
            if (child.Get<T>() is { } direct) return direct;
        foreach (var child in t.Children)
            if (child.FindChildWithComponent<T>() is { } below) return below;
        return null;
    }

    /// <summary>Everything below with that tag, each before what hangs on it.</summary>
    public static List<SceneObject> FindChildrenWithTag(this SceneObject t, string tag)
    {
        var found = new List<SceneObject>();
        Gather(t);
        return found;

        void Gather(SceneObject above)
        {
            foreach (var child in above.Children)
            {
                if (child.Tag == tag) found.Add(child);
                Gather(child);
            }
        }
    }

    /// <summary>The nearest to a point, the first of equally near ones.</summary>
    public static SceneObject? GetClosest(IEnumerable<SceneObject> transforms, Vector3 point) =>
        transforms.MinBy(transform => Vector3.DistanceSquared(transform.Position, point));

    public static void SetLayerRecursively(this SceneObject target, int layer)
    {
        target.Layer = layer;
        foreach (var child in target.Children) child.SetLayerRecursively(layer);
    }

    public static Vector3 GetWorldCenter(this Rect rect) => rect.Center;

    /// <summary>Where a rect is on the screen, counted from the upper left corner.</summary>
    public static RectangleF GetScreenRect(this Rect rect)
    {
        var size = rect.Size * rect.Object.Scale.ToXY() * Canvas.UnitsPerMetre;
        var place = rect.ToScreen();
        return new(place.X - rect.Pivot.X * size.X, Screen.Height - place.Y - (1 - rect.Pivot.Y) * size.Y, size.X, size.Y);
    }
}
