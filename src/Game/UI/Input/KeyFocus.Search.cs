using System.Diagnostics.CodeAnalysis;

namespace Game;

public sealed partial class KeyFocus
{
    const float Margin = 12;

    /// <summary>Distances to the side are multiplied by this number, so that the arrow keys prefer controls straight ahead.</summary>
    const float AsideWeight = 1.9f;

    /// <summary>Two controls are in the same row if they overlap vertically by at least this share of the smaller control's height.</summary>
    const float SameRow = 0.35f;

    readonly List<Selectable> controls = [];

    /// <summary>If the chosen control of a list has been switched off, returns the nearest one left in that list.</summary>
    Selectable? FindInSameList()
    {
        if (!Chosen.Exists() || Chosen.Object.Active || Chosen.GetInParents<ScrollView>() == null) return null;
        var (list, place) = (Chosen.Object.Parent, MiddleOf(Chosen));
        return FindNearest(control => control.Object.Parent == list ? Vector2.Distance(MiddleOf(control), place) : null);
    }

    /// <summary>
    /// Finds the main button, or else a place to rest. The frame moves by itself to no other control: while a main button is still appearing, Enter
    /// must do nothing that the player does not mean.
    /// </summary>
    Selectable? FindMain() => FindNearest(control => HasGoKey(control) ? FromStart(control) + Screen.Height * (IsBackground(control) ? 4 : 0)
        : control is Slider || control.Get<IFocusRest>() is { MayRest: true } ? FromStart(control) + Screen.Height * 8 : null);

    /// <summary>Finds where the arrow keys begin if there is no main button. Skips the buttons in the header: they open the shop.</summary>
    Selectable? FindFirst() => FindNearest(control => control.GetInParents<UIHeader>() == null ? FromStart(control) : null);

    float FromStart(Selectable control) => Vector2.Distance(MiddleOf(control), searchStart ?? Screen.Size / 2);

    static bool IsMain(Selectable? control) => HasGoKey(control) && !IsBackground(control);

    static bool HasGoKey([NotNullWhen(true)] Selectable? control) => control?.Get<GoKey>() is { IsEnabled: true };

    static bool NeedsArrow(Selectable control) => control.Get<GoKey>() is { NeedsArrow: true };

    static bool IsBackground(Selectable control) => control.Rect.FillsWindow;

    /// <summary>Finds the next control in this direction. On a <see cref="FocusCard"/>, only the controls of the same card count.</summary>
    Selectable? FindBeside(Selectable from, Vector2 direction)
    {
        var (low, high) = FrameOf(from);
        var start = (low + high) / 2;
        var card = from.GetInParents<FocusCard>();
        var list = direction.Y != 0 && from.GetInParents<ScrollView>() is { Vertical: true } around ? around : null;
        return FindNearest(control =>
        {
            var (otherLow, otherHigh) = FrameOf(control);
            var ahead = Vector2.Dot((otherLow + otherHigh) / 2 - start, direction);
            var nearEdge = MathF.Min(Vector2.Dot(otherLow - start, direction), Vector2.Dot(otherHigh - start, direction));
            if (control == from || ahead < Margin || nearEdge < 0 || card != null && control.GetInParents<FocusCard>() != card) return null;
            var apart = Vector2.Max(Vector2.Max(otherLow - start, start - otherHigh), Vector2.Zero);
            if (control.GetInParents<ScrollView>() is { } other && other != from.GetInParents<ScrollView>())
            {
                var (viewLow, viewHigh) = FrameOf(other.View);
                (otherLow, otherHigh) = (Vector2.Max(otherLow, viewLow), Vector2.Min(otherHigh, viewHigh));
                if (otherLow.X >= otherHigh.X || otherLow.Y >= otherHigh.Y) return null;
                // Lets the arrow keys reach a list from anywhere above or below it, even if its only cell is far to the side.
                if (viewLow.X < start.X && start.X < viewHigh.X) apart.X *= 0.1f;
            }
            var leavesList = list != null && control.GetInParents<ScrollView>() != list;
            var common = MathF.Min(high.Y, otherHigh.Y) - MathF.Max(low.Y, otherLow.Y);
            var leavesRow = direction.Y == 0 && common < SameRow * MathF.Min(high.Y - low.Y, otherHigh.Y - otherLow.Y);
            // The left and right keys lead neither directly up or down, nor to a row that is farther away than this one is high.
            var isAboveOrBelow = otherLow.X < high.X - Margin && otherHigh.X > low.X + Margin;
            if (leavesRow && (isAboveOrBelow || -common > high.Y - low.Y)) return null;
            return new Vector2(ahead, AsideWeight * (direction.X == 0 ? apart.X : apart.Y)).Length()
                + Screen.Height * (leavesList ? HasGoKey(control) ? 12 : 13 : leavesRow ? 4 : 0);
        });
    }

    /// <summary>Finds the reachable control with the smallest distance. Controls whose distance is null don't count.</summary>
    Selectable? FindNearest(Func<Selectable, float?> distance)
    {
        controls.Clear();
        Object.AllInChildren(controls);
        // IsReachable is slow, so it is called last.
        return controls.Select(control => (control, distance: distance(control))).Where(one => one.distance != null)
            .OrderBy(one => one.distance).Select(one => one.control).FirstOrDefault(IsReachable);
    }

    /// <summary>Whether a pointer could press the control, perhaps after scrolling.</summary>
    static bool IsReachable([NotNullWhen(true)] Selectable? control)
    {
        if (!control.Exists() || !control.IsUsable) return false;
        var middle = MiddleOf(control);
        var inWindow = Vector2.Clamp(middle, Screen.WindowLowest, Screen.WindowHighest);
        if (middle.X != inWindow.X) return false;
        if (control.GetInParents<ScrollView>() is not { } list)
            return middle == inWindow && IsBelow(InterfaceEvents.ElementAt(middle), control.Object);
        var (low, high) = FrameOf(list.View);
        var seen = Vector2.Clamp(middle, low + new Vector2(Margin), high - new Vector2(Margin));
        return IsBelow(InterfaceEvents.ElementAt(seen), seen == middle ? control.Object : list.Object);
    }

    static bool IsBelow(SceneObject? part, SceneObject whole)
    {
        for (var at = part; at != null; at = at.Parent)
            if (at == whole) return true;
        return false;
    }

    static Vector2 MiddleOf(Component control) => control.Rect.ToScreen((control.Rect.Min + control.Rect.Max) / 2);

    static (Vector2 Low, Vector2 High) FrameOf(Component control) =>
        (control.Rect.ToScreen(control.Rect.Min), control.Rect.ToScreen(control.Rect.Max));
}
