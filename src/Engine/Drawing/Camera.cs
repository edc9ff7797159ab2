using System.Numerics;

namespace Engine;

/// <summary>
/// Shows the world, and tells where a point of the world appears in the picture. Viewport coordinates go from (0, 0) in the lower left corner
/// of the picture to (1, 1) in the upper right corner, and their z is the depth in metres. Screen coordinates are in canvas units.
/// </summary>
public class Camera : Component
{
    public const string MainTag = "MainCamera";
    public const string InterfaceTag = "UICamera";

    static readonly PerProcess<List<Camera>> enabled = new();

    public bool IsOrthographic;

    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView = 35;

    /// <summary>
    /// If the window's width divided by its height is less than this, the camera sees more above and below, so that the sides are not cut off.
    /// </summary>
    public float LeastAspect;

    /// <summary>The height of what an orthographic camera sees, in metres.</summary>
    public float OrthographicHeight = 10;
    public float Near = 0.3f;
    public float Far = 100;

    /// <summary>How far the scene is moved right and up in the picture, as shares of the picture's width and height.</summary>
    public Vector2 LensShift;

    public int Layers = ~(1 << Visual.CanvasLayer);

    /// <summary>True for the interface's camera. Its viewport is the interface's canvas, not the whole window.</summary>
    public bool SeesCanvas;

    public static Camera? Main => Find(MainTag) ?? Interface;

    public static Camera? Interface => Find(InterfaceTag);

    public static Camera? OfScene
    {
        get
        {
            foreach (var camera in enabled.Value)
                if (!camera.SeesCanvas) return camera;
            return null;
        }
    }

    public static Camera? Find(string tag)
    {
        foreach (var camera in enabled.Value)
            if (camera.Object.Tag == tag) return camera;
        return null;
    }

    public float Aspect => SeesCanvas ? Screen.Width / Screen.Height : Screen.Pixels.X / Screen.Pixels.Y;

    /// <summary>Half the width and height that the camera sees at a distance of one metre.</summary>
    public Vector2 Reach
    {
        get
        {
            var up = MathF.Tan(float.DegreesToRadians(FieldOfView) / 2) * MathF.Max(1, LeastAspect / Aspect);
            return new(up * Aspect, up);
        }
    }

    public Matrix4x4 View
    {
        get
        {
            var position = Object.Position;
            return Matrix4x4.CreateLookAtLeftHanded(position, position + Object.Forward, Object.Up);
        }
    }

    public Matrix4x4 Projection
    {
        get
        {
            var projection = IsOrthographic
                ? Matrix4x4.CreateOrthographicLeftHanded(OrthographicHeight * Aspect, OrthographicHeight, Near, Far)
                : Matrix4x4.CreatePerspectiveLeftHanded(2 * Near * Reach.X, 2 * Near * Reach.Y, Near, Far);
            // The shift moves all points equally far in the picture. Each point will be divided by its w, so here the shift is multiplied by w.
            projection.M31 += LensShift.X * 2 * projection.M34;
            projection.M32 += LensShift.Y * 2 * projection.M34;
            projection.M41 += LensShift.X * 2 * projection.M44;
            projection.M42 += LensShift.Y * 2 * projection.M44;
            return projection;
        }
    }

    public bool Shows(int layer) => (Layers >> layer & 1) != 0;

    public Vector3 WorldToViewport(Vector3 point)
    {
        var seen = Vector3.Transform(point, View);
        var clip = Vector4.Transform(seen, Projection);
        return new(clip.X / clip.W / 2 + 0.5f, clip.Y / clip.W / 2 + 0.5f, seen.Z);
    }

    public Vector3 ViewportToWorld(Vector3 place)
    {
        var ray = RayThroughViewport(new(place.X, place.Y));
        var along = Vector3.Dot(ray.Direction, Object.Forward);
        var depthOfOrigin = Vector3.Dot(ray.Origin - Object.Position, Object.Forward);
        return ray.Origin + ray.Direction * ((place.Z - depthOfOrigin) / along);
    }

    public Vector3 WorldToScreen(Vector3 point)
    {
        var place = WorldToViewport(point);
        var (lowest, size) = ScreenArea;
        return new(lowest.X + place.X * size.X, lowest.Y + place.Y * size.Y, place.Z);
    }

    /// <summary>Returns the ray that starts at the near plane and goes through this place on the screen.</summary>
    public Ray RayThrough(Vector2 screen)
    {
        var (lowest, size) = ScreenArea;
        return RayThroughViewport((screen - lowest) / size);
    }

    public Ray RayThroughViewport(Vector2 place)
    {
        Matrix4x4.Invert(View * Projection, out var back);
        var near = Unproject(0);
        return new(near, Vector3.Normalize(Unproject(1) - near));

        Vector3 Unproject(float depth)
        {
            var point = Vector4.Transform(new Vector4(place.X * 2 - 1, place.Y * 2 - 1, depth, 1), back);
            return new Vector3(point.X, point.Y, point.Z) / point.W;
        }
    }

    protected override void Enabled() => enabled.Value.Add(this);

    protected override void Disabled() => enabled.Value.Remove(this);

    (Vector2 Lowest, Vector2 Size) ScreenArea => SeesCanvas ? (Vector2.Zero, Screen.Size) : (Screen.WindowLowest, Screen.WindowSize);
}
