using System.Text.RegularExpressions;

namespace Screens;

/// <summary>
/// What no screen may show, whatever its state: a text that is cut off, lies on another or reads as its key, something outside the
/// canvas, a button that lies under another or does nothing.
/// </summary>
static partial class ScreenCheck
{
    /// <summary>Canvas units that nobody sees.</summary>
    const float Tolerance = 4;

    /// <summary>What is darkened or covered by at least this much is not read any more.</summary>
    const float Covering = 0.5f;

    const int Looks = 5;

    public static List<string> FindFaults()
    {
        // What hangs in the world moves with it, and passes over its neighbours.
        var parts = new Sight().Visible.Where(part => !part.Canvas.IsInWorld).ToList();
        var texts = Enumerable.Range(0, parts.Count).Where(i => parts[i].Graphic is Label { Text.Length: > 0 }).ToList();
        var faults = new List<string>();
        for (var i = 0; i < texts.Count; i++)
        {
            var text = parts[texts[i]];
            var label = (Label)text.Graphic;
            if (IsCut(text)) faults.Add($"{Name(label)} is cut off");
            if (StandsOut(text, parts)) faults.Add($"{Name(label)} is longer than its place");
            if (Key().IsMatch(label.Text)) faults.Add($"{Name(label)} is the key of a text");
            if (FindCover(text, parts, texts[i] + 1) is { } cover) faults.Add($"{Name(label)} is covered by {Name(cover)}");
            for (var j = i + 1; j < texts.Count; j++)
                if (Overlap(text, parts[texts[j]], Tolerance) is { } common && !IsPassing(parts[texts[j]].Graphic) && !IsCovered(common, parts, texts[i] + 1, texts[j]))
                    faults.Add($"{Name(label)} lies under {Name(parts[texts[j]].Graphic)}");
        }
        faults.AddRange(parts.Where(IsOutside).Select(part => $"{Name(part.Graphic)} is outside the {(FillsWindow(part) ? "window" : "canvas")}"));
        faults.AddRange(FindButtonFaults());
        return faults;
    }

    /// <summary>A list cuts what is scrolled half out of it; nothing else may.</summary>
    static bool IsCut(in SeenPart text) =>
        text.Graphic.GetInParents<ScrollView>() == null && IsWithout(text.Low, text.High, text.ClipLow, text.ClipHigh);

    /// <summary>The letters leave the button, the cell or the card that they stand on.</summary>
    static bool StandsOut(SeenPart text, List<SeenPart> parts)
    {
        for (var at = text.Graphic.Object.Parent; at != null; at = at.Parent)
            foreach (var part in parts)
                if (part.Graphic.Object == at && part.Alpha > Covering && part.Graphic is not Label)
                    return text.Low.X < part.Low.X - Tolerance || text.High.X > part.High.X + Tolerance;
        return false;
    }

    /// <summary>
    /// What hides a part of a text that is meant to be read. A popup may, since it darkens what lies behind it.
    /// </summary>
    static Graphic? FindCover(SeenPart text, List<SeenPart> parts, int from)
    {
        for (var i = from; i < parts.Count; i++)
        {
            var part = parts[i];
            if (part.Graphic is not (PanelFace or ButtonFace or WellFace or Image { Icon: null, Shape: QuadShape.Box }) || part.Alpha < Covering / 2) continue;
            if (part.High.X - part.Low.X >= Screen.WindowSize.X) return null;
            if (part.Alpha > Covering && Overlap(text, part, Tolerance) != null && !IsPassing(part.Graphic)) return part.Graphic;
        }
        return null;
    }

    /// <summary>Notes may lie over everything: they go away by themselves, or with the next tap.</summary>
    static bool IsPassing(Component part) => part.GetInParents<UIPopover>() != null || part.GetInParents<Popover>() != null
        || part.GetInParents<FloatingErrorText>() != null || part.GetInParents<FadingResourceCount>() != null;

    /// <summary>Whether something that was drawn between two texts hides the first one where the second one stands.</summary>
    static bool IsCovered((Vector2 Low, Vector2 High) place, List<SeenPart> parts, int from, int to)
    {
        for (var i = from; i < to; i++)
            if (parts[i] is { Alpha: > Covering, Graphic: not (Label or SignMark or Image { Icon: not null }) } part
                && !IsWithout(place.Low, place.High, part.Low, part.High)) return true;
        return false;
    }

    /// <summary>Rays, glows and models may go beyond; what is read or pressed may not.</summary>
    static bool IsOutside(SeenPart part) => part.Graphic is Label or { TakesPointer: true } && part.Graphic.GetInParents<ScrollView>() == null
        && (FillsWindow(part) ? IsWithout(part.Low, part.High, Screen.WindowLowest, Screen.WindowHighest)
            : IsWithout(part.Low, part.High, Vector2.Zero, Screen.Size));

    static bool FillsWindow(in SeenPart part)
    {
        for (var at = part.Graphic.Object.Get<Rect>(); at != null; at = at.Parent)
            if (at.FillsWindow) return true;
        return false;
    }

    static IEnumerable<string> FindButtonFaults()
    {
        foreach (var button in Scenes.Active.FindAll<Selectable>().Where(button => button.IsUsable && CanvasGroup.AlphaOf(button.Object) > Covering))
        {
            if (button is Button { HasCalls: false }) yield return $"{Name(button)} does nothing";
            var rect = button.Rect;
            var (reached, other) = (0, (Component?)null);
            for (var x = 1; x <= Looks; x++)
                for (var y = 1; y <= Looks; y++)
                {
                    var place = rect.ToScreen(Vector2.Lerp(rect.Min, rect.Max, 0.5f) + (new Vector2(x, y) / (Looks + 1) - new Vector2(0.5f)) * rect.Size);
                    if (InterfaceEvents.ElementAt(place) is not { } hit || hit.Get<Component>() is { } part && IsPassing(part)) continue;
                    if (hit.GetInParents<Selectable>() == button) reached++;
                    else other = hit.GetInParents<Selectable>() ?? hit.Get<Component>();
                }
            // A popup keeps the pointer from everything that lies behind it.
            if (reached > 0 && other != null) yield return $"{Name(button)} lies under {Name(other)}";
        }
    }

    static (Vector2 Low, Vector2 High)? Overlap(in SeenPart a, in SeenPart b, float atLeast)
    {
        var (low, high) = (Vector2.Max(a.VisibleLow, b.VisibleLow), Vector2.Min(a.VisibleHigh, b.VisibleHigh));
        return high.X - low.X > atLeast && high.Y - low.Y > atLeast ? (low, high) : null;
    }

    static bool IsWithout(Vector2 low, Vector2 high, Vector2 frameLow, Vector2 frameHigh) =>
        low.X < frameLow.X - Tolerance || low.Y < frameLow.Y - Tolerance || high.X > frameHigh.X + Tolerance || high.Y > frameHigh.Y + Tolerance;

    static string Name(Component part)
    {
        if ((part as Label ?? part.GetInChildren<Label>())?.Text is { Length: > 0 } text) return $"\"{text.ReplaceLineEndings(" ")}\"";
        var named = part.Object;
        while (named.Name.Length == 0 && named.Parent != null) named = named.Parent;
        return $"{part.GetType().Name} {named.Name}";
    }

    /// <summary>Small words held together by lines, or a place that nobody has filled.</summary>
    [GeneratedRegex(@"^[a-z0-9]+(_[a-z0-9]+)+$|\{\d")]
    private static partial Regex Key();
}
