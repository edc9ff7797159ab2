namespace Game;

public static partial class Utils
{
    /// <summary>Scales a model so that it fits into a rect.</summary>
    /// <param name="source">The object whose meshes are measured, usually the model itself.</param>
    /// <param name="scalingParent">The object that gets the scale.</param>
    /// <param name="calculatedBounds">The box around all meshes of the source.</param>
    /// <param name="positionToBoundsCenter">Centres the model in its parent.</param>
    /// <param name="relativeScale">1 fills the rect.</param>
    /// <param name="worldSpaceMeshBounds">Measures the meshes in world space.</param>
    public static void FitObjectToRectTransform(SceneObject go, SceneObject source, Rect fitRect, SceneObject scalingParent,
        out Bounds calculatedBounds, bool positionToBoundsCenter, float relativeScale = 1, bool worldSpaceMeshBounds = false)
    {
        Bounds? box = null;
        foreach (var drawable in source.AllInChildren<Drawable>())
        {
            if (drawable.Mesh is not { } mesh) continue;
            var bounds = worldSpaceMeshBounds ? Bounds.Of(mesh).Transform(drawable.Object.WorldMatrix) : Bounds.Of(mesh);
            box = box?.With(bounds) ?? bounds;
        }
        calculatedBounds = box ?? default;
        var size = calculatedBounds.Size;
        if (size is not { X: > 0, Y: > 0 }) return;
        scalingParent.LocalScale = new(MathF.Min(fitRect.Width / size.X, fitRect.Height / size.Y) * relativeScale);
        if (positionToBoundsCenter) go.LocalPosition = -calculatedBounds.Center;
    }
}
