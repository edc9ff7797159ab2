namespace Game;

/// <summary>A camera that shows the agent. It shifts its lens instead of turning, so that walls stay upright.</summary>
public sealed class PortraitView : Component
{
    internal const float FieldOfView = 26.4f;

    const float Pitch = 7.5f, EyeHeight = 1.15f, AgentHeight = 2.1f, ShiftSeconds = 0.45f;

    public Vector3 agent;

    /// <summary>The vertical position of the agent's feet on the canvas, from 0 at the top to 1 at the bottom.</summary>
    public float feet;

    /// <summary>The agent's share of the canvas's height.</summary>
    public float height;

    /// <summary>How far right of the middle the agent appears, as a share of the window's width.</summary>
    public float side;

    Vector2? toRestore;

    public static SceneObject Build(Vector3 agent, float feet, float height)
    {
        var eye = new SceneObject("Portrait camera");
        eye.Add<Camera>();
        var view = eye.Add<PortraitView>();
        view.agent = agent;
        view.feet = feet;
        view.height = height;
        return eye;
    }

    protected override void Enabled()
    {
        Screen.Resized += Look;
        Look();
    }

    protected override void Disabled() => Screen.Resized -= Look;

    public void Show(float feet, float height)
    {
        if (toRestore != null) toRestore = new(feet, height);
        else Glide(feet, height);
    }

    /// <summary>Changes the view until <see cref="ShowAsBefore"/> is called. Until then, <see cref="Show"/> only stores its view for later.</summary>
    public void ShowForNow(float feet, float height)
    {
        toRestore ??= new(this.feet, this.height);
        Glide(feet, height);
    }

    public void ShowAsBefore()
    {
        if (toRestore is not { } before) return;
        toRestore = null;
        Glide(before.X, before.Y);
    }

    void Glide(float feet, float height)
    {
        Tween.Kill(this);
        if (!Object.ActiveInTree || (feet, height) == (this.feet, this.height)) return;
        Tween.Value(this, new Vector2(this.feet, this.height), new(feet, height), ShiftSeconds, at =>
        {
            (this.feet, this.height) = (at.X, at.Y);
            Look();
        }).With(Ease.InOutSine).RealTime();
    }

    public void Look()
    {
        var camera = Get<Camera>()!;
        var canvas = Screen.Height / Screen.WindowSize.Y;
        var away = AgentHeight / (height * canvas) / (2 * MathF.Tan(float.DegreesToRadians(FieldOfView / 2)));
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Pitch));
        camera.FieldOfView = FieldOfView;
        Object.Position = agent with { Y = EyeHeight } + new Vector3(0, sin, -cos) * away;
        Object.EulerAngles = new(Pitch, 0, 0);
        camera.LensShift = default;
        camera.LensShift = new(side, 0.5f + (0.5f - feet) * canvas - camera.WorldToViewport(agent).Y);
    }
}
