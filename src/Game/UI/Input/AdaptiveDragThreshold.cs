namespace Game;

/// <summary>Sets how far a press must move before it counts as a drag. On a larger screen, this distance is longer.</summary>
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
