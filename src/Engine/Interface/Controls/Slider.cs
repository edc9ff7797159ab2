/*
 * Turns the pointer's horizontal place on a track into a number between two bounds. Presses and
 * drags all go through Follow, which assigns Value; that setter clamps, redraws the fill and knob,
 * and raises the event only on a real change.
 */
using System.Numerics;

namespace Engine;

/// <summary>A value that the player sets by dragging along a line.</summary>
public sealed class Slider : Selectable, IPointerDrag
{
    float min;
    float max = 1;
    float value;

    public event Action<float>? Changed;

    public Image? Fill;

    /// <summary>The knob that shows the value. It moves from one end of its parent to the other.</summary>
    public Rect? Handle;
    public bool WholeNumbers;

    public float Min
    {
        get => min;
        set
        {
            min = value;
            // Assigning the value again clamps it to the new bound and redraws, since the share
            // changes even if the value doesn't.
            Value = this.value;
        }
    }

    public float Max
    {
        get => max;
        set
        {
            max = value;
            Value = this.value;
        }
    }

    public float Value
    {
        get => value;
        set
        {
            // Math.Clamp throws if its bounds are reversed, which happens when Min is set to 5
            // while max is still 1. The value is then 5.
            var clamped = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, min, Math.Max(min, max));
            var changes = clamped != this.value;
            this.value = clamped;
            Show();
            if (changes) Changed?.Invoke(clamped);
        }
    }

    public float Share => max > min ? (value - min) / (max - min) : 0;

    public override void PointerDown(PointerGesture gesture)
    {
        base.PointerDown(gesture);
        Follow(gesture);
    }

    /// <summary>
    /// Skips the drag threshold, so the knob follows the smallest movement.
    /// </summary>
    public void DragExpected(PointerGesture gesture) => gesture.DragsAtOnce = true;

    public void DragBegan(PointerGesture gesture) => Follow(gesture);

    public void Dragged(PointerGesture gesture) => Follow(gesture);

    public void DragEnded(PointerGesture gesture) { }

    protected override void Created() => Show();

    void Follow(PointerGesture gesture)
    {
        if (!IsUsable) return;
        var way = Handle?.Parent ?? this.Rect;
        // At 60 units along a track of 200 the share is 0.3, which gives 3 for a range from 0 to
        // 10. The least width of 1 prevents a division by zero.
        var share = (way.FromScreen(gesture.Position).X - way.Min.X) / MathF.Max(way.Width, 1);
        Value = min + (max - min) * Math.Clamp(share, 0, 1);
    }

    void Show()
    {
        if (Fill != null) Fill.FillAmount = Share;
        if (Handle == null) return;
        (Handle.AnchorMin, Handle.AnchorMax) = (new Vector2(Share, 0.5f), new Vector2(Share, 0.5f));
        Handle.AnchoredPosition = Handle.AnchoredPosition with { X = 0 };
    }
}
