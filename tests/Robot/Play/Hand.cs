namespace Robot;

/// <summary>Clicks, drags and scrolls with the device that the robot uses. With the keyboard, it can only press buttons.</summary>
sealed class Hand(Session game)
{
    const float LongestWait = 5;
    const float LargestDrift = 4;
    const float ReactionSeconds = 0.1f;
    const float WheelTurn = 240, SwipeSeconds = 0.15f, DragSeconds = 0.5f, GripSeconds = 0.1f;

    /// <summary>A swipe on a touchpad glides on for a while. The next one begins after a rest.</summary>
    const float GlideSeconds = 0.8f, RestSeconds = 0.2f;

    /// <summary>How far a touchpad turns the wheel in a frame, along the swipe and astray.</summary>
    const float SwipeStep = 0.25f, Drift = 0.02f;

    public void Press(What what)
    {
        var point = WaitForPoint(what);
        game.Happen($"press {what}");
        if (game.Around.Device == Device.Keys)
        {
            new Arrows(game).Press(what);
            return;
        }
        LookAt(point);
        Press(point);
    }

    /// <summary>
    /// A player first looks at a price, and at a button that has appeared under the pointer. Until then, the game would ignore the press.
    /// </summary>
    void LookAt(Vector2 point)
    {
        var control = InterfaceEvents.FindHandler<IPointerClick>(InterfaceEvents.ElementAt(point))?.Get<Selectable>();
        if (Vector2.Distance(point, Input.Position) < InterfaceEvents.DragThreshold) game.PlayReal((control?.SeenAfter ?? 0) + ReactionSeconds);
        else if (control is { NeedsReading: true }) game.PlayReal(DoublePress.Seconds);
    }

    public void Press(Vector2 point)
    {
        Post(PointerPhase.Move, point);
        // A tap on a touchpad begins and ends in the same frame.
        Input.Post(new PointerEvent(PointerPhase.Down, Pointer, point));
        for (var frames = game.Around.Device == Device.Touchpad ? 0 : 2; frames > 0; frames--) game.Frame();
        Post(PointerPhase.Up, point);
    }

    public void Drag(What what, What onto)
    {
        var (from, to) = ((Vector2?)null, (Vector2?)null);
        if (!game.Until(() => (from = what.FindMiddle()) != null && (to = onto.FindMiddle()) != null, LongestWait))
            throw new StepFailure($"Nothing visible is called {(from == null ? what : onto)}.");
        Drag(from!.Value, to!.Value, DragSeconds);
    }

    public void Drag(Vector2 from, Vector2 to, float seconds)
    {
        Post(PointerPhase.Move, from);
        Post(PointerPhase.Down, from);
        if (from != to && seconds > SwipeSeconds) game.Play(GripSeconds);
        var start = game.Now;
        while (!game.HasEnded && game.Now - start < seconds)
            Post(PointerPhase.Move, Vector2.Lerp(from, to, Math.Min((game.Now - start) / seconds, 1)));
        Post(PointerPhase.Up, to);
    }

    public void Swipe(bool toTheLeft)
    {
        if (game.Around.Device == Device.Touchpad)
        {
            for (var start = game.Now; game.Now - start < GlideSeconds; game.Frame()) Turn(Screen.Size / 2, new(toTheLeft ? 1 : -1, 0));
            game.PlayReal(RestSeconds);
            return;
        }
        Vector2 left = new(Screen.Width * 0.2f, Screen.Height * 0.5f), right = left with { X = Screen.Width * 0.8f };
        Drag(toTheLeft ? right : left, toTheLeft ? left : right, SwipeSeconds);
    }

    Vector2 WaitForPoint(What what)
    {
        Vector2? point = null;
        var before = new Vector2(float.NaN);
        if (game.Until(IsReady, LongestWait)) return point ?? default;
        throw new StepFailure(game.HasEnded ? "The game has ended." : what.Explain());

        bool IsReady()
        {
            var usable = what.FindButtons().FindAll(button => button.Hindrance() == null);
            if (usable.Count != 1)
            {
                before = new(float.NaN);
                return false;
            }
            // A robot without a mouse uses the arrow keys, and they scroll the list.
            if (!usable[0].IsInView && game.Around.Device == Device.Keys) return true;
            // While a page slides in, its buttons come by themselves. The wheel would turn the page back.
            var isStill = Vector2.Distance(usable[0].Middle, before) < LargestDrift;
            if (isStill && !usable[0].IsInView) ScrollTo(usable[0]);
            before = usable[0].Middle;
            point = usable[0].FindPoint();
            return isStill && point != null;
        }
    }

    /// <summary>Brings the button to the middle of its list.</summary>
    public void ScrollTo(PageButton button)
    {
        var list = button.List!;
        var (low, high) = (list.View.ToScreen(list.View.Min), list.View.ToScreen(list.View.Max));
        var way = (low + high) / 2 - button.Middle;
        way *= list.Vertical ? Vector2.UnitY : Vector2.UnitX;
        for (var share = 0.5f; share < 1; share += 0.1f)
        {
            var place = Vector2.Lerp(low, high, share);
            if (InterfaceEvents.FindHandler<IPointerWheel>(InterfaceEvents.ElementAt(place)) != list.Object) continue;
            if (game.Around.Device == Device.TouchScreen) Drag(place, Vector2.Clamp(place + way, low, high), DragSeconds);
            else Turn(place, -way / WheelTurn);
            return;
        }
    }

    /// <summary>Turns the wheel. A touchpad turns it only a little in each frame, and the fingers drift.</summary>
    void Turn(Vector2 place, Vector2 wheel)
    {
        if (game.Around.Device == Device.Touchpad)
            wheel = wheel / MathF.Max(wheel.Length() / SwipeStep, 1) + new Vector2(Drift, Drift) * (Time.FrameCount % 3 - 1);
        Input.Post(new PointerEvent(PointerPhase.Wheel, PointerEvent.Mouse, place, wheel));
    }

    int Pointer => game.Around.Device == Device.TouchScreen ? Stick.Finger : PointerEvent.Mouse;

    void Post(PointerPhase phase, Vector2 at)
    {
        Input.Post(new PointerEvent(phase, Pointer, at));
        game.Frame();
    }
}
