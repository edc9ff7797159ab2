namespace Robot;

/// <summary>Moves the agent with the joystick on the screen, or with keys.</summary>
sealed class Stick(Session game)
{
    public const int Finger = 1;

    const int PlacesAcross = 8;
    const float LongestWait = 5;

    /// <summary>A key is pressed if the angle between the push and the key's direction is less than 67.5 degrees.</summary>
    const float LeastCosine = 0.383f;

    static readonly (Key Key, Vector2 Way)[] keys =
        [(Key.W, Vector2.UnitY), (Key.A, -Vector2.UnitX), (Key.S, -Vector2.UnitY), (Key.D, Vector2.UnitX)];

    readonly HashSet<Key> heldKeys = [];
    Vector2? pressedAt;
    int pressedInFrame;

    /// <summary>Pushes the stick in a direction. A length of 1 pushes it all the way.</summary>
    public void Push(Vector2 push)
    {
        if (game.Around.Device == Device.Keys)
        {
            Hold(push);
            return;
        }
        // The game may have released the joystick, for example between two stages. Then the robot presses it again.
        if (pressedAt != null && Time.FrameCount > pressedInFrame + 1 && SceneReferences.Joystick is not { inputStarted: true }) Lift();
        var from = pressedAt ?? PutDown();
        var stick = SceneReferences.Joystick!;
        var length = Math.Min(push.Length(), 1);
        var raw = length == 0 ? 0 : stick.inputMapRange.X + (stick.inputMapRange.Y - stick.inputMapRange.X) * length;
        var way = length == 0 ? default : Vector2.Normalize(push) * raw * stick.JoystickBackground.Width / 2;
        Post(PointerPhase.Move, from + way);
    }

    public void Release()
    {
        if (pressedAt == null && heldKeys.Count == 0) return;
        Hold(default);
        if (pressedAt != null) Lift();
        if (!game.HasEnded) game.Frame();
    }

    void Hold(Vector2 push)
    {
        foreach (var (key, way) in keys)
        {
            var isWanted = push != default && Vector2.Dot(Vector2.Normalize(push), way) > LeastCosine;
            if (isWanted ? heldKeys.Add(key) : heldKeys.Remove(key)) Input.Post(new KeyEvent(key, isWanted));
        }
    }

    Vector2 PutDown()
    {
        Vector2? free = null;
        if (!game.Until(() => (free = FindFreePlace()) != null, LongestWait))
            throw new StepFailure(SceneReferences.Joystick is { Object.ActiveInTree: true }
                ? $"The joystick is covered by {PageButton.Describe(InterfaceEvents.ElementAt(Screen.Size / 2))}."
                : $"There is no joystick in {Scenes.Active.Name}.");
        var place = free!.Value;
        (pressedAt, pressedInFrame) = (place, Time.FrameCount);
        Post(PointerPhase.Down, place);
        Post(PointerPhase.Move, place + new Vector2(SceneReferences.Joystick!.JoystickBackground.Width / 2, 0));
        return place;
    }

    void Lift()
    {
        Post(PointerPhase.Up, pressedAt!.Value);
        pressedAt = null;
    }

    /// <summary>Finds a place where a press reaches the joystick. The search begins in the lower middle of the screen, where a thumb lies.</summary>
    static Vector2? FindFreePlace()
    {
        if (SceneReferences.Joystick is not { Object.ActiveInTree: true } stick) return null;
        for (var y = 2; y < PlacesAcross; y++)
            for (var x = 0; x < PlacesAcross; x++)
                if (new Vector2(0.5f + (x % 2 == 0 ? x : -x) / 2f / PlacesAcross, y / (float)PlacesAcross) * Screen.Size is var place
                    && InterfaceEvents.ElementAt(place) == stick.Object) return place;
        return null;
    }

    void Post(PointerPhase phase, Vector2 at) =>
        Input.Post(new PointerEvent(phase, game.Around.Device == Device.Touchpad ? PointerEvent.Mouse : Finger, at));
}
