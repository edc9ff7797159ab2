using System.Numerics;

namespace Game;

/// <summary>Small sums, blends and questions, written at the value that they are about.</summary>
public static class ExtensionUtils
{
    /// <summary>From one range to another; what lies outside stays outside.</summary>
    public static float Remap(this float x, float a1, float b1, float a2, float b2) => a2 + (x - a1) / (b1 - a1) * (b2 - a2);

    /// <summary>The same, held between the ends of the second range.</summary>
    public static float RemapClamped(this float x, float a1, float b1, float a2, float b2) =>
        Math.Clamp(x.Remap(a1, b1, a2, b2), Math.Min(a2, b2), Math.Max(a2, b2));

    /// <summary>The share comes first and may leave 0 to 1.</summary>
    public static float Lerp(this float t, float a, float b) => a + (b - a) * t;

    /// <summary>Equal but for what single precision loses.</summary>
    public static bool Approximately(this float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    /// <summary>Makes the distance of a factor from 1 so many times smaller.</summary>
    public static float ScaleFromOne(this float x, float d) => (x - 1) / d + 1;

    /// <summary>Follows a goal evenly at every frame rate; after a second the share <paramref name="smoothing"/> of the way is left.</summary>
    public static float Damp(this float a, float b, float smoothing, float dt) =>
        float.Lerp(a, b, Math.Clamp(1 - MathF.Pow(smoothing, dt), 0, 1));

    public static Vector2 DampExp(this Vector2 a, Vector2 b, float lambda, float dt) => Vector2.Lerp(a, b, 1 - MathF.Exp(-lambda * dt));

    /// <summary>The area below a curve from a to b, in n strips.</summary>
    public static float Integrate(this Func<float, float> f, float a, float b, int n)
    {
        var h = (b - a) / n;
        var sum = (f(a) + f(b)) / 2;
        for (var i = 1; i < n; i++) sum += f(a + i * h);
        return h * sum;
    }

    public static float Integrate(this Curve curve, float a, float b, int n) => new Func<float, float>(curve.At).Integrate(a, b, n);

    public static int CountBits(this uint u) => BitOperations.PopCount(u);

    public static int NextInt(this Random customRandom, int min, int max) => customRandom.Next(min, max);

    /// <summary>From 0 up to, but not, 1.</summary>
    public static float NextFloat(this Random customRandom) => customRandom.NextSingle();

    /// <summary>Between two bounds in either order.</summary>
    public static float NextFloatInRange(this Random customRandom, float a, float b) =>
        Math.Min(a, b) + Math.Abs(b - a) * customRandom.NextSingle();

    public static Color SetAlpha(this Color c, float a) => c.WithAlpha(a);

    public static Color WithRgb(this Color c, float r, float g, float b) => new(r, g, b, c.A);

    public static Color WithRgb(this Color c, Color other) => c.WithRgb(other.R, other.G, other.B);

    /// <summary>How bright a colour looks.</summary>
    public static float Luminance(this Color c) => 0.2126f * c.R + 0.7152f * c.G + 0.0722f * c.B;

    public static bool ContainsText(this string? s, string value, StringComparison comparison) => s?.Contains(value, comparison) ?? false;

    /// <summary>Midnight of the latest such weekday on or before the date.</summary>
    public static DateTime StartOfWeek(this DateTime date, DayOfWeek firstDay) => date.AddDays(-((date.DayOfWeek - firstDay + 7) % 7)).Date;

    public static Vector3 RandomPointInBounds(this Bounds bounds) => new(
        RandomSource.Range(bounds.Lowest.X, bounds.Highest.X),
        RandomSource.Range(bounds.Lowest.Y, bounds.Highest.Y),
        RandomSource.Range(bounds.Lowest.Z, bounds.Highest.Z));

    /// <summary>Calls the action on everything below whose name contains the text.</summary>
    public static void ForEachChildNamed(this SceneObject t, string text, Action<SceneObject> action)
    {
        foreach (var child in t.Children.ToArray())
        {
            if (child.Name.Contains(text, StringComparison.Ordinal)) action(child);
            child.ForEachChildNamed(text, action);
        }
    }

    /// <summary>The layers whose colliders meet those of a layer.</summary>
    public static int GetCollisionMask(this int layer) => Physics.MaskOf(layer);

    /// <summary>Whether the camera's picture holds some of it, hidden or not.</summary>
    public static bool IsVisibleFrom(this Drawable renderer, Camera camera) => renderer.Mesh is { } mesh
        && Bounds.Of(mesh).Transform(renderer.Object.WorldMatrix).IsInside(camera.FrustumPlanes());

    /// <summary>Fills an image or empties it; the tween belongs to the image.</summary>
    public static Tween DOFillAmount(this Image image, float target, float duration) => image.FillTo(target, duration);

    public static void DOKillFill(this Image image) => Tween.Kill(image);
}
