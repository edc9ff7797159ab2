using System.Numerics;

namespace Engine;

/// <summary>Holds interface elements, either on the screen or at a place in the scene.</summary>
public sealed class Canvas : Component
{
    const float ScreenHeightInMetres = 10;
    public const float UnitsPerMetre = Screen.Height / ScreenHeightInMetres;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly List<Canvas> enabled = [];

        public State() => Screen.Resized += () =>
        {
            foreach (var canvas in enabled) canvas.Fit();
        };
    }

    /// <summary>Whether the canvas is at a place in the scene. Otherwise it is on the screen.</summary>
    public bool IsInWorld;

    /// <summary>A canvas on the screen covers those with a lower order.</summary>
    public int Order;

    public static IReadOnlyList<Canvas> All => state.Value.enabled;

    public static Canvas? Of(Component element) => element.GetInParents<Canvas>();

    /// <summary>Builds a canvas for the screen. Its components start only when <see cref="SceneObject.Wake"/> is called.</summary>
    public static SceneObject Build(string name, int order = 0)
    {
        var root = new SceneObject(name)
        {
            Layer = Visual.CanvasLayer, LocalPosition = new(0, 0, 10), LocalScale = new(1 / UnitsPerMetre),
        };
        root.Add<Rect>();
        root.Add<Canvas>().Order = order;
        root.Get<Canvas>()!.Fit();
        return root;
    }

    /// <summary>Builds the camera for the canvases on the screen. Each scene needs one.</summary>
    public static SceneObject BuildCamera()
    {
        var eye = new SceneObject("UI camera") { Tag = Camera.InterfaceTag };
        var camera = eye.Add<Camera>();
        camera.IsOrthographic = true;
        camera.OrthographicHeight = ScreenHeightInMetres;
        camera.SeesCanvas = true;
        camera.Layers = 1 << Visual.CanvasLayer;
        (camera.Near, camera.Far) = (0.1f, 40);
        return eye;
    }

    public Vector2 ToScreen(Vector3 world)
    {
        var point = IsInWorld ? Camera.Main?.WorldToScreen(world) ?? default : Object.InverseTransformPoint(world) + Middle;
        return new(point.X, point.Y);
    }

    public Vector3 ToWorld(Vector2 screen)
    {
        if (!IsInWorld) return Object.TransformPoint(new Vector3(screen, 0) - Middle);
        if (Camera.Main is not { } camera) return Object.Position;
        var ray = camera.RayThrough(screen);
        var towards = Vector3.Dot(ray.Direction, Object.Forward);
        if (MathF.Abs(towards) < 1e-5f) return Object.Position;
        return ray.Origin + ray.Direction * (Vector3.Dot(Object.Position - ray.Origin, Object.Forward) / towards);
    }

    protected override void Enabled()
    {
        state.Value.enabled.Add(this);
        InterfaceEvents.Begin();
        Fit();
    }

    protected override void Disabled() => state.Value.enabled.Remove(this);

    static Vector3 Middle => new(Screen.Size / 2, 0);

    void Fit()
    {
        if (IsInWorld || Get<Rect>() is not { } rect) return;
        rect.Size = Screen.Size;
        foreach (var below in Object.AllInChildren<Rect>(inactiveToo: true))
            if (below.FillsWindow) below.Place();
    }
}
