namespace Robot;

/// <summary>Clicks and drags with the robot's mouse. If the robot has no mouse, buttons are pressed with the keyboard.</summary>
sealed class Hand(Session game)
{
    const float LongestWait = 5;
    const float LargestDrift = 4;
    const float WheelTurn = 240, SwipeSeconds = 0.15f, DragSeconds = 0.5f, GripSeconds = 0.1f;

    public void Press(What what)
    {
        var point = WaitForPoint(what);
        game.Happen($"press {what}");
        if (game.Around.HasMouse) Press(point);
        else new Arrows(game).Press(what);
    }

    public void Press(Vector2 point)
    {
        Post(PointerPhase.Move, point);
        Post(PointerPhase.Down, point);
        game.Frame();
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
            if (!usable[0].IsInView && !game.Around.HasMouse) return true;
            if (!usable[0].IsInView) ScrollTo(usable[0]);
            var isStill = Vector2.Distance(usable[0].Middle, before) < LargestDrift;
            before = usable[0].Middle;
            point = usable[0].FindPoint();
            return isStill && point != null;
        }
    }

    /// <summary>Brings the button to the middle of its list.</summary>
    public static void ScrollTo(PageButton button)
    {
        var list = button.List!;
        var (low, high) = (list.View.ToScreen(list.View.Min), list.View.ToScreen(list.View.Max));
        var way = (low + high) / 2 - button.Middle;
        var wheel = list.Vertical ? new Vector2(0, -way.Y / WheelTurn) : new Vector2(-way.X / WheelTurn, 0);
        for (var share = 0.5f; share < 1; share += 0.1f)
        {
            var place = Vector2.Lerp(low, high, share);
            if (InterfaceEvents.FindHandler<IPointerWheel>(InterfaceEvents.ElementAt(place)) != list.Object) continue;
            Input.Post(new PointerEvent(PointerPhase.Wheel, PointerEvent.Mouse, place, wheel));
            return;
        }
    }

    void Post(PointerPhase phase, Vector2 at)
    {
        Input.Post(new PointerEvent(phase, PointerEvent.Mouse, at));
        game.Frame();
    }
}
