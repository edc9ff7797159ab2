namespace Robot;

/// <summary>The player's other hand, which holds a touch screen at its left edge. Every two seconds it takes hold anew.</summary>
static class Palm
{
    const int Finger = 2, FramesBetweenHolds = 120;

    public static void Tremble()
    {
        var phase = Time.FrameCount % FramesBetweenHolds == 0 ? PointerPhase.Cancel
            : Input.Held.Any(static held => held.Pointer == Finger) ? PointerPhase.Move : PointerPhase.Down;
        Input.Post(new PointerEvent(phase, Finger, Screen.WindowLowest + new Vector2(10 + Time.FrameCount % 5, Screen.Height / 2)));
    }
}
