namespace Robot;

/// <summary>A finger on the joystick: goes down where nothing else is, and pushes it as far as is wanted.</summary>
sealed class Stick(Session game)
{
    const int Finger = 1, Looks = 8;

    Vector2? middle;
    int pressedIn;

    /// <summary>The push in the next frame and from then on; 1 long is all the way.</summary>
    public void Push(Vector2 push)
    {
        if (SceneReferences.Joystick is not { Object.ActiveInTree: true } stick) throw new StepFailure($"There is no joystick in {Scenes.Active.Name}.");
        // The game may have let go of it, as between two stages.
        if (middle != null && Time.FrameCount > pressedIn + 1 && !stick.inputStarted) Lift();
        if (middle == null)
        {
            (middle, pressedIn) = (FindFreePlace(stick), Time.FrameCount);
            Post(PointerPhase.Down, middle.Value);
            // A finger that has not moved far enough yet only taps.
            Post(PointerPhase.Move, middle.Value + new Vector2(stick.JoystickBackground.Width / 2, 0));
        }
        var length = Math.Min(push.Length(), 1);
        var raw = length == 0 ? 0 : stick.inputMapRange.X + (stick.inputMapRange.Y - stick.inputMapRange.X) * length;
        Post(PointerPhase.Move, middle.Value + (length == 0 ? default : Vector2.Normalize(push)) * raw * stick.JoystickBackground.Width / 2);
    }

    public void Release()
    {
        if (middle == null) return;
        Lift();
        if (!game.HasEnded) game.Frame();
    }

    void Lift()
    {
        Post(PointerPhase.Up, middle!.Value);
        middle = null;
    }

    static Vector2 FindFreePlace(JoystickController stick)
    {
        for (var y = 2; y < Looks; y++)
            for (var x = 0; x < Looks; x++)
            {
                // From the lower middle outwards, where a thumb lies.
                var place = new Vector2(0.5f + (x % 2 == 0 ? x : -x) / 2f / Looks, y / (float)Looks) * Screen.Size;
                if (InterfaceEvents.ElementAt(place) == stick.Object) return place;
            }
        throw new StepFailure($"The joystick is covered by {PageButton.Describe(InterfaceEvents.ElementAt(Screen.Size / 2))}.");
    }

    static void Post(PointerPhase phase, Vector2 at) => Input.Post(new PointerEvent(phase, Finger, at));
}
