namespace Game;

/// <summary>
/// Sets the distance after which a press becomes a drag. The distance depends on the screen's size, so that a tap stays a tap on every screen.
/// </summary>
public sealed class AdaptiveDragThreshold : Component
{
    public float dragThresholdPercent = 0.05f;
    public bool useWidthForThreshold = true;
    public bool runOnAwake = true;

    public void UpdatePixelDrag() =>
        InterfaceEvents.DragThreshold = MathF.Round(dragThresholdPercent * (useWidthForThreshold ? Screen.Width : Screen.Height));

    protected override void Created()
    {
        if (runOnAwake) UpdatePixelDrag();
        Screen.Resized += UpdatePixelDrag;
    }

    protected override void Destroyed() => Screen.Resized -= UpdatePixelDrag;
}
