/*
 * Places the children of a row or column one after the other on its main axis, and sizes and
 * aligns them on the other. Layouts calls Arrange for the widths and then for the heights, and the
 * axis decides which of the two ways is taken. Measure works in the other direction: it tells how
 * much room the children need, with gaps and padding. Both build on the sizes from LayoutSizes,
 * and the subclasses differ only in their main axis.
 */
namespace Engine;

public sealed class RowLayout : LineLayout
{
    private protected override int Along => 0;
}

public sealed class ColumnLayout : LineLayout
{
    private protected override int Along => 1;
}

public abstract class LineLayout : Layout
{
    float gap;
    bool fills;
    bool spreads;

    public float Gap { get => gap; set => Set(ref gap, value); }

    /// <summary>If true, the children are as high as the row, or as wide as the column.</summary>
    public bool Fills { get => fills; set => Set(ref fills, value); }

    /// <summary>If true, all children share the free space. Otherwise only the flexible ones do.</summary>
    public bool Spreads { get => spreads; set => Set(ref spreads, value); }

    /// <summary>
    /// The main axis, numbered as in LayoutSizes. On it sizes add up; on the other axis the largest
    /// child counts.
    /// </summary>
    private protected abstract int Along { get; }

    public override float PreferredSize(int axis) => Measure(axis).Preferred;

    public override float MinSize(int axis) => Measure(axis).Min;

    internal override void Arrange(Rect rect, int axis)
    {
        var room = LayoutSizes.Size(rect, axis) - Padding.Both(axis);
        if (axis == Along) ArrangeAlong(room, axis);
        else ArrangeAcross(room, axis);
    }

    /// <summary>Puts the children one after the other. If room is missing, they shrink evenly, but none below its minimum.</summary>
    void ArrangeAlong(float room, int axis)
    {
        float preferred = 0, least = 0, shares = 0;
        var count = 0;
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (LaidOutChild(children[i]) is not { } child) continue;
            var (wanted, min, share) = Wishes(child, axis);
            preferred += wanted;
            least += min;
            shares += share;
            count++;
        }
        if (count == 0) return;
        room -= gap * (count - 1);
        var missing = preferred - room;
        // The part that each child keeps of the span between its minimum and preferred size. With
        // preferred sizes 100 and 60, minimums 40 and 60 and a room of 130, it is (130 - 100) /
        // (160 - 100) = 0.5, so the children get 70 and 60. If no child can shrink, it is 0, which
        // avoids a division by zero.
        var kept = missing <= 0 ? 1 : preferred > least ? Math.Clamp((room - least) / (preferred - least), 0, 1) : 0;
        var toShare = missing < 0 && shares > 0 ? -missing : 0;
        var used = missing <= 0 ? preferred + toShare : least + (preferred - least) * kept;
        // If even the minimums do not fit, the free room is negative, and the alignment decides on
        // which side the children stick out.
        var position = Padding.Before(axis) + (room - used) * ShareBefore(axis);

        for (var i = 0; i < children.Count; i++)
        {
            if (LaidOutChild(children[i]) is not { } child) continue;
            var (wanted, min, share) = Wishes(child, axis);
            var size = min + (wanted - min) * kept + (toShare > 0 ? toShare * share / shares : 0);
            child.PutAlong(axis, position, size);
            position += size + gap;
        }
    }

    void ArrangeAcross(float room, int axis)
    {
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (LaidOutChild(children[i]) is not { } child) continue;
            // A child that is too large shrinks, but not below its minimum.
            var size = fills || LayoutSizes.Flexible(child, axis) > 0
                ? room
                : Math.Min(LayoutSizes.Preferred(child, axis), Math.Max(room, LayoutSizes.Min(child, axis)));
            child.PutAlong(axis, Padding.Before(axis) + (room - size) * ShareBefore(axis), size);
        }
    }

    (float Preferred, float Min, float Share) Wishes(Rect child, int axis)
    {
        var share = LayoutSizes.Flexible(child, axis);
        if (spreads && share == 0) share = 1;
        // For such a child, Preferred would fall back to the present size, so space shared out
        // earlier would count as a need.
        var getsOnlyItsShare = share > 0 && !LayoutSizes.SaysSize(child, axis);
        var preferred = getsOnlyItsShare ? 0 : LayoutSizes.Preferred(child, axis);
        // The minimum is capped so that a child's span for shrinking is not negative.
        return (preferred, Math.Min(LayoutSizes.Min(child, axis), preferred), share);
    }

    (float Preferred, float Min) Measure(int axis)
    {
        float preferred = 0, least = 0;
        var count = 0;
        var children = Object.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (LaidOutChild(children[i]) is not { } child) continue;
            var wanted = LayoutSizes.Preferred(child, axis);
            var min = Math.Min(LayoutSizes.Min(child, axis), wanted);
            if (axis == Along) (preferred, least, count) = (preferred + wanted, least + min, count + 1);
            else (preferred, least) = (Math.Max(preferred, wanted), Math.Max(least, min));
        }
        // Without the test, a layout with no children would lose one gap.
        var around = Padding.Both(axis) + (count > 1 ? gap * (count - 1) : 0);
        return (preferred + around, least + around);
    }

    /// <summary>
    /// PutAlong measures from the top on axis 1, so Y is turned round: a Y share of 0.25 leaves
    /// 0.75 of the free room above.
    /// </summary>
    float ShareBefore(int axis) => axis == 0 ? Align.ToShare().X : 1 - Align.ToShare().Y;
}
