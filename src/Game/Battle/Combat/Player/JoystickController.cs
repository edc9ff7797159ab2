namespace Game;

/// <summary>The joystick that steers the agent. It appears where a finger or the mouse goes down. Keys push it too.</summary>
public sealed partial class JoystickController : Component, IPointerDown, IPointerUp, IPointerDrag
{
    /// <summary>Until a finger has pushed the joystick this far, it may be a palm. The next finger on the screen then takes the joystick.</summary>
    const float SteersFrom = 0.5f;

    /// <summary>Of several fingers that rest on the screen, the first that moves this far has the joystick.</summary>
    const float MovesFrom = 0.15f;

    public bool visible = true;

    /// <summary>If true, <see cref="OnJoystickActive"/> reports one last push, with the length 0, when the player lets go.</summary>
    public bool resetOnRelease;

    /// <summary>If true, the joystick follows a finger that is farther away than <see cref="DragRange"/>.</summary>
    public bool follow = true;

    /// <summary>If true, the joystick always moves towards the finger, even if the finger is near. Then <see cref="follow"/> has no effect.</summary>
    public bool hardFollow;

    /// <summary>If true, every push is a full push.</summary>
    public bool forceMax;

    /// <summary>If true, <see cref="forceMax"/> has no effect on the handle.</summary>
    public bool handleUnforceMax = true;

    /// <summary>The length of the weakest push.</summary>
    public float minInput;

    /// <summary>
    /// How far the finger must be from the joystick's centre: X is the distance for the weakest push, Y the distance for a full push.
    /// The background's edge is at distance 1.
    /// </summary>
    public Vector2 inputMapRange = new(0, 1);

    public Rect JoystickBackground = null!;
    public Rect JoystickHandle = null!;
    public Rect? DirectionPointer;

    /// <summary>Where a press may begin; null for anywhere.</summary>
    public Rect? touchBeginRect;

    /// <summary>Multiplies the sizes of background and handle.</summary>
    public float Size = 40;

    /// <summary>
    /// The finger's horizontal distance from the joystick's centre counts as 0 if it is smaller than this. The same is true of the vertical
    /// distance. The background's edge is at distance 1. If <see cref="hardFollow"/> is true, this value has no effect.
    /// </summary>
    public float Deadzone = 0.08f;

    /// <summary>
    /// The joystick follows the finger when the finger is farther than this from the joystick's centre. The unit is the background's width,
    /// so at 0.5 the joystick follows as soon as the finger leaves the background. At the default, the joystick never follows.
    /// </summary>
    public float DragRange = 45;

    public float HandleMaxDistance = 100;

    public float hardFollowSpeedFar = 500;
    public float hardFollowSpeedClose = 500;

    public bool inputStarted;

    Vector2 joystickCenter;
    Vector2 touchPosition;
    Vector2 inputVector;
    Vector2 rawInput;
    float backgroundRadius;
    bool pointerDown, hasSteered;
    int? activePointer;

    /// <summary>Reports the push in each frame while the player pushes the joystick. A full push has the length 1.</summary>
    public event Action<Vector2>? OnJoystickActive;
    public event Action? OnInputStart;
    public event Action? OnInputFinish;

    protected override void Created()
    {
        if (!JoystickBackground.Exists() || !JoystickHandle.Exists())
            throw new InvalidOperationException("Joystick requires a background and a handle!");
        JoystickBackground.Size *= Size;
        JoystickHandle.Size *= Size;
        DragRange *= JoystickBackground.Width;
        backgroundRadius = JoystickBackground.Width / 2;
    }

    protected override void Started() => (visible, forceMax) = (BattleRules.Current.joystickVisible, BattleRules.Current.joystickForceMax);

    protected override void Enabled() => Release();

    protected override void Disabled() => Release();

    protected override void FocusChanged(bool focused)
    {
        if (!focused && inputStarted) Release();
    }

    public void PointerDown(PointerGesture gesture)
    {
        var isPushedByKeys = inputStarted && !pointerDown;
        if (isPushedByKeys || hasSteered || !(touchBeginRect?.Contains(gesture.PressPosition) ?? true)) return;
        pointerDown = true;
        activePointer = gesture.Pointer;
        joystickCenter = gesture.PressPosition;
        Hold(gesture.Position);
        if (!hardFollow) UpdateVisuals();
    }

    public void DragExpected(PointerGesture gesture) => gesture.DragsAtOnce = true;

    public void DragBegan(PointerGesture gesture) => Dragged(gesture);

    public void Dragged(PointerGesture gesture)
    {
        if (gesture.Pointer == activePointer) Hold(gesture.Position);
        else if (inputVector.Length() < MovesFrom
            && Vector2.Distance(gesture.Position, gesture.PressPosition) > MovesFrom * backgroundRadius) PointerDown(gesture);
    }

    public void DragEnded(PointerGesture gesture) { }

    public void PointerUp(PointerGesture gesture)
    {
        if (gesture.Pointer == activePointer) Release();
    }

    protected override void Frame()
    {
        if (inputStarted && pointerDown)
        {
            hasSteered |= inputVector.Length() >= SteersFrom;
            if (hardFollow) ChaseFinger();
            // A resting finger sends no events, so its push is repeated here.
            else OnJoystickActive?.Invoke(inputVector);
        }
        if (!visible && JoystickBackground.Object.Active) JoystickBackground.Object.Active = false;
    }

    /// <summary>
    /// Lets the keyboard push the joystick. A direction of zero ends the push. While a finger steers, nothing happens. But a finger that only rests
    /// loses the joystick, because a player can run with keys and press the mouse on an enemy.
    /// </summary>
    public void Push(Vector2 direction)
    {
        if (hasSteered) return;
        if (pointerDown || direction == Vector2.Zero && inputStarted) Release();
        if (direction == Vector2.Zero) return;
        if (!inputStarted) Begin();
        inputVector = rawInput = direction;
        OnJoystickActive?.Invoke(inputVector);
    }

    void Begin()
    {
        inputStarted = true;
        OnInputStart?.Invoke();
    }

    void Release()
    {
        pointerDown = hasSteered = false;
        activePointer = null;
        inputVector = Vector2.Zero;
        inputStarted = false;
        if (resetOnRelease) OnJoystickActive?.Invoke(inputVector);
        OnInputFinish?.Invoke();
        JoystickBackground.Object.Active = false;
    }

    void Hold(Vector2 position)
    {
        if (!inputStarted) Begin();
        touchPosition = position;
        if (hardFollow) return;
        var way = touchPosition - joystickCenter;
        rawInput = ScaleToUnit(way, backgroundRadius);
        if (MathF.Abs(rawInput.X) < Deadzone) rawInput.X = 0;
        if (MathF.Abs(rawInput.Y) < Deadzone) rawInput.Y = 0;
        inputVector = MapInput(rawInput);
        if (follow)
        {
            if (way.LengthSquared() > DragRange * DragRange) joystickCenter += way * (1 - DragRange / way.Length());
            UpdateVisuals();
        }
        OnJoystickActive?.Invoke(inputVector);
    }

    void ChaseFinger()
    {
        var way = touchPosition - joystickCenter;
        rawInput = ScaleToUnit(way, backgroundRadius);
        inputVector = MapInput(rawInput);
        var distance = way.LengthSquared();
        var step = Direction(way) * Time.Delta
            * (distance > backgroundRadius * backgroundRadius ? hardFollowSpeedFar * distance : hardFollowSpeedClose);
        joystickCenter += step.LengthSquared() > distance ? way : step;
        OnJoystickActive?.Invoke(inputVector);
        UpdateVisuals();
    }

    Vector2 MapInput(Vector2 raw) => forceMax ? Direction(raw)
        : Direction(raw) * raw.Length().RemapClamped(inputMapRange.X, inputMapRange.Y, minInput, 1);

    void UpdateVisuals()
    {
        if (!visible) return;
        JoystickBackground.Object.Active = true;
        JoystickBackground.AnchoredPosition = joystickCenter - JoystickBackground.Parent!.ToScreen(JoystickBackground.Parent.Min);
        JoystickHandle.AnchoredPosition = (handleUnforceMax ? rawInput : inputVector) * HandleMaxDistance;
        if (DirectionPointer == null) return;
        DirectionPointer.Object.LocalEulerAngles = new(0, 0, float.RadiansToDegrees(MathF.Atan2(inputVector.Y, inputVector.X)) - 90);
    }

    static Vector2 ScaleToUnit(Vector2 way, float radius) => way.Length() > radius ? Direction(way) : way / radius;

    static Vector2 Direction(Vector2 way) => way == Vector2.Zero ? way : Vector2.Normalize(way);
}
