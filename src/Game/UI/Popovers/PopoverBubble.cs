namespace Game;

/// <summary>A bubble whose arrow points at something, follows it, and stays inside a frame.</summary>
public sealed class PopoverBubble : Component
{
    const float KeptInside = 1.1f, ArrowReach = 0.3f;

    /// <summary>What it points at.</summary>
    public SceneObject anchor = null!;
    public Rect arrow = null!;

    /// <summary>The bubble never leaves this one.</summary>
    public Rect fitRect = null!;

    /// <summary>More distance than the arrow needs.</summary>
    public float addedOffsetArrowY;
    public float addedOffsetBubbleY;

    /// <summary>Mirrors the arrow to the side on which the bubble stands: always, or only at the next placing.</summary>
    public bool flipArrow;
    public bool flipArrowOnce;

    bool started;

    /// <summary>The bubble hangs below what it points at.</summary>
    public bool currentFaceBot { get; private set; }

    /// <summary>Places the bubble, if what it points at has moved.</summary>
    public void Reposition(bool force)
    {
        if (!started || !anchor.Exists() || (!anchor.TakeMoved() && !force) || Canvas.Of(this) is not { } canvas) return;
        var rect = this.Rect;
        var (size, pivot, tip) = (rect.Size, rect.Pivot, arrow.Height);
        var point = fitRect.FromScreen(canvas.ToScreen(anchor.Position));
        var (low, high) = (fitRect.Min, fitRect.Max);
        currentFaceBot = MathF.Abs(low.Y - point.Y) > MathF.Abs(high.Y - point.Y);

        var x = Hold(point.X, low.X + KeptInside * size.X * pivot.X, high.X + KeptInside * size.X * (pivot.X - 1));
        var y = currentFaceBot ? point.Y + size.Y * (pivot.Y - 1) - tip * arrow.Pivot.Y : point.Y + size.Y * pivot.Y + tip * arrow.Pivot.Y;
        y = Hold(y, low.Y + KeptInside * size.Y * pivot.Y, high.Y + KeptInside * size.Y * (pivot.Y - 1));
        y += currentFaceBot ? -addedOffsetBubbleY : addedOffsetBubbleY;
        Object.Position = fitRect.Object.TransformPoint(new(x, y, 0));

        var reach = size.X * ArrowReach;
        var arrowX = Math.Clamp(rect.FromScreen(canvas.ToScreen(anchor.Position)).X, -reach, reach);
        var arrowY = currentFaceBot ? addedOffsetArrowY + size.Y * (1 - pivot.Y) : -(addedOffsetArrowY + size.Y * pivot.Y);
        arrow.Object.LocalPosition = new(arrowX, arrowY, 0);
        arrow.Object.LocalEulerAngles = new(0, 0, currentFaceBot ? 180 : 0);
        if (!flipArrow && !flipArrowOnce) return;
        arrow.Object.LocalScale = new(x > 0 ? 1 : -1, 1, 1);
        if (flipArrowOnce) flipArrow = flipArrowOnce = false;
    }

    public void RepositionForce() => Reposition(force: true);

    protected override void Started() => started = true;

    protected override void LaidOut() => Reposition(force: false);

    /// <summary>A bubble larger than its frame stands in the frame's middle.</summary>
    static float Hold(float at, float low, float high) => low > high ? (low + high) / 2 : Math.Clamp(at, low, high);
}
