namespace Game;

/// <summary>
/// Lets the player turn an object by dragging it. After the drag, the object turns back to its first position.
/// An object that turns by itself goes on turning instead.
/// </summary>
public sealed class UIRotatingElement : Component, IPointerDrag
{
    const float InertiaTime = 0.35f, ReturnTime = 0.75f;

    public event Action? OnDragStarted;
    public event Action? OnDragEnded;

    public SceneObject target = null!;

    public bool allowVertical;
    public bool allowHorizontal;

    /// <summary>How many degrees the player can tilt the object up or down. A negative number means no limit.</summary>
    public float limitVertical = -1;

    /// <summary>How many degrees the player can turn the object to the left or right. A negative number means no limit.</summary>
    public float limitHorizontal = -1;

    /// <summary>Degrees for each canvas unit of the drag.</summary>
    public float rotationSpeed = 1;

    public bool autoRotateHorizontal, autoRotateVertical;

    /// <summary>Degrees a second.</summary>
    public float autoRotateHorizontalSpeed, autoRotateVerticalSpeed;

    bool turnedAround, dragging;
    Vector3 baseEuler, dragEuler, lastTurn;

    public Tween Spin(float degrees, float duration) => target.TurnBy(new(0, degrees, 0), duration).With(Ease.OutQuart);

    public void DragBegan(PointerGesture gesture)
    {
        dragging = true;
        Tween.Kill(target);
        dragEuler = WithinHalfTurn(target.LocalEulerAngles);
        turnedAround = MathF.Abs(dragEuler.Y) >= 90;
        lastTurn = default;
        OnDragStarted?.Invoke();
    }

    public void Dragged(PointerGesture gesture)
    {
        var before = dragEuler;
        if (allowVertical) dragEuler.X = Limit(dragEuler.X + rotationSpeed * (turnedAround ? -1 : 1) * gesture.Delta.Y, limitVertical);
        if (allowHorizontal) dragEuler.Y = Limit(dragEuler.Y - rotationSpeed * gesture.Delta.X, limitHorizontal);
        lastTurn = dragEuler - before;
        target.LocalEulerAngles = dragEuler;
    }

    public void DragEnded(PointerGesture gesture)
    {
        dragging = false;
        Tween.Kill(target);
        var swung = dragEuler + lastTurn;
        var end = new Vector3(
            autoRotateVertical ? swung.X + autoRotateVerticalSpeed * ReturnTime : baseEuler.X,
            autoRotateHorizontal ? swung.Y + autoRotateHorizontalSpeed * ReturnTime : baseEuler.Y, baseEuler.Z);
        Tween.Sequence(target)
            .Append(target.TurnLocalTo(swung, InertiaTime).With(Ease.OutQuad))
            .Append(target.TurnLocalTo(end, ReturnTime).With(TurnsByItself ? Ease.InQuad : Ease.InOutQuad));
        OnDragEnded?.Invoke();
    }

    protected override void Started()
    {
        target ??= Object;
        baseEuler = target.LocalEulerAngles;
    }

    protected override void Frame()
    {
        if (dragging || !TurnsByItself) return;
        if (autoRotateHorizontal) target.LocalRotation = Rotations.Yaw(autoRotateHorizontalSpeed * Time.Delta) * target.LocalRotation;
        if (autoRotateVertical) target.LocalRotation *= Rotations.Euler(autoRotateVerticalSpeed * Time.Delta, 0, 0);
    }

    bool TurnsByItself => autoRotateHorizontal || autoRotateVertical;

    static float Limit(float angle, float limit) => limit < 0 ? angle : Math.Clamp(angle, -limit, limit);

    static Vector3 WithinHalfTurn(Vector3 angles) =>
        new(Rotations.DeltaAngle(0, angles.X), Rotations.DeltaAngle(0, angles.Y), Rotations.DeltaAngle(0, angles.Z));
}
