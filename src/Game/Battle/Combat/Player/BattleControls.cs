namespace Game;

/// <summary>The joystick that steers the agent. It appears under the finger.</summary>
public static class BattleControls
{
    const float StickSize = 480, HandleSize = 210;

    /// <summary>
    /// Builds the joystick, and the frame around the window that flashes when the agent is hurt. Buttons and popups lie above the joystick, so a
    /// touch on them does not steer the agent.
    /// </summary>
    public static SceneObject BuildCanvas()
    {
        var canvas = Canvas.Build("Controls", order: -1);
        var area = new SceneObject("Joystick") { Layer = Visual.CanvasLayer, Parent = canvas };
        area.Add<Rect>().Stretch().FillsWindow = true;
        area.Add<Image>().Color = Color.Clear;
        var joystick = area.Add<JoystickController>();
        joystick.JoystickBackground = Part("Background", area, StickSize);
        joystick.JoystickBackground.Anchor(0, 0).Object.Add<StickGround>();
        joystick.JoystickHandle = Part("Handle", joystick.JoystickBackground.Object, HandleSize);
        joystick.JoystickHandle.Ground(Color.Hex("#BFE8FF"), Color.Hex("#3F9FE6"), HandleSize / 2).Edged(Color.White, 7);
        joystick.Size = 1;
        joystick.DragRange = 0.5f;
        joystick.HandleMaxDistance = StickSize * 0.34f;
        joystick.inputMapRange = new(0.15f, 0.75f);
        joystick.resetOnRelease = true;
        area.Add<KeyboardControls>();

        var hurt = new SceneObject("Hurt") { Layer = Visual.CanvasLayer, Parent = canvas };
        hurt.Add<Rect>().Stretch().FillsWindow = true;
        hurt.Add<EdgeShade>();
        hurt.Add<DamageIndicatorScript>();
        return canvas;
    }

    static Rect Part(string name, SceneObject parent, float size)
    {
        var part = new SceneObject(name) { Layer = Visual.CanvasLayer, Parent = parent }.Add<Rect>();
        part.Size = new(size);
        return part;
    }
}

/// <summary>Moves the joystick with WASD and the arrow keys.</summary>
public sealed class KeyboardControls : Component
{
    JoystickController joystick = null!;
    bool isPushing;

    public static Vector2 Direction
    {
        get
        {
            var push = new Vector2(Axis(Key.A, Key.Left, Key.D, Key.Right), Axis(Key.S, Key.Down, Key.W, Key.Up));
            return push == Vector2.Zero ? push : Vector2.Normalize(push);
        }
    }

    protected override void Created() => joystick = Get<JoystickController>()!;

    protected override void Frame()
    {
        var push = Direction;
        if (push != Vector2.Zero || isPushing) joystick.Push(push);
        isPushing = push != Vector2.Zero;
    }

    static float Axis(Key low, Key orLow, Key high, Key orHigh) =>
        (Input.IsDown(high) || Input.IsDown(orHigh) ? 1 : 0) - (Input.IsDown(low) || Input.IsDown(orLow) ? 1 : 0);
}
