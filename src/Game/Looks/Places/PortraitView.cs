namespace Game;

/// <summary>A camera that shows the agent. It shifts its lens instead of turning, so that walls stay upright.</summary>
public sealed class PortraitView : Component
{
    const float Pitch = 7.5f, EyeHeight = 1.15f, FieldOfView = 26.4f, AgentHeight = 2.1f, ShiftSeconds = 0.45f;

    /// <summary>Where the agent's feet are in the scene.</summary>
    public Vector3 agent;

    /// <summary>Where the agent's feet are on the canvas: 0 is its top edge, 1 its bottom edge.</summary>
    public float feet;

    /// <summary>How much of the canvas's height the agent fills.</summary>
    public float height;

    /// <summary>How far right of the middle the agent stands, as a share of the window's width.</summary>
    public float side;

    /// <summary>The <see cref="feet"/> and <see cref="height"/> that <see cref="ShowAsBefore"/> restores.</summary>
    Vector2? asked;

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
        if (asked != null) asked = new(feet, height);
        else Glide(feet, height);
    }

    /// <summary>Shows the agent in another size until <see cref="ShowAsBefore"/>. Calls of <see cref="Show"/> take effect afterwards.</summary>
    public void ShowForNow(float feet, float height)
    {
        asked ??= new(this.feet, this.height);
        Glide(feet, height);
    }

    public void ShowAsBefore()
    {
        if (asked is not { } before) return;
        asked = null;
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
