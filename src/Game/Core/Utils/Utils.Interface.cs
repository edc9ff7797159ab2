/*
 * Scales an object so that the meshes under a measured object fill a rectangle, going by width and
 * height and leaving depth out.
 */
namespace Game;

public static partial class Utils
{
    /// <param name="relativeScale">1 for the largest size that fits into <paramref name="fitRect"/>, 0.5 for half that size</param>
    public static void FitObjectToRectTransform(SceneObject model, SceneObject measured, Rect fitRect, SceneObject scaled,
        out Bounds calculatedBounds, bool positionToBoundsCenter, float relativeScale = 1, bool worldSpaceMeshBounds = false)
    {
        Bounds? box = null;
        foreach (var drawable in measured.AllInChildren<Drawable>())
        {
            if (drawable.Mesh is not { } mesh) continue;
            // Without worldSpaceMeshBounds the drawable's own placement is left out, so meshes
            // count as if they shared one origin.
            var bounds = worldSpaceMeshBounds ? Bounds.Of(mesh).Transform(drawable.Object.WorldMatrix) : Bounds.Of(mesh);
            box = box?.With(bounds) ?? bounds;
        }
        // Set before the early return: with no mesh the caller gets default bounds, and scale and
        // position stay untouched.
        calculatedBounds = box ?? default;
        var size = calculatedBounds.Size;
        if (size is not { X: > 0, Y: > 0 }) return;
        // The tighter side decides: a 2 by 4 box in a 200 by 100 rectangle gets min(100, 25) = 25.
        scaled.LocalScale = new(MathF.Min(fitRect.Width / size.X, fitRect.Height / size.Y) * relativeScale);
        if (positionToBoundsCenter) model.LocalPosition = -calculatedBounds.Center;
    }
}
