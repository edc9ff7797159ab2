using System.Text.RegularExpressions;

namespace Screens;

sealed partial class ScreenCheck
{
    void LookAtTexts()
    {
        for (var i = 0; i < parts.Count; i++)
        {
            if (parts[i].Graphic is not Label { Text.Length: > 0 } label) continue;
            if (IsCut(parts[i])) faults.Add($"{Name(label)} is cut off");
            if (IsTooLong(parts[i])) faults.Add($"{Name(label)} reaches beyond its button, cell or card");
            if (MissingText().IsMatch(label.Text)) faults.Add($"{Name(label)} is a key without a text, or has an unfilled placeholder");
            if (FindCover(i) is { } cover) faults.Add($"{Name(label)} is covered by {Name(cover)}");
        }
    }

    /// <summary>True if the text is cut off. Texts in a list don't count, because the player can scroll them into view.</summary>
    static bool IsCut(in SeenPart text) =>
        text.Graphic.GetInParents<ScrollView>() == null && ReachesBeyond(text.Low, text.High, text.ClipLow, text.ClipHigh);

    /// <summary>True if the text is too wide for its button, cell or card, or has too many lines for it.</summary>
    bool IsTooLong(in SeenPart text)
    {
        for (var at = text.Graphic.Object.Parent; at != null; at = at.Parent)
            foreach (var part in parts)
                if (part.Graphic.Object == at && part.Alpha > LeastCoveringAlpha && part.Graphic is not Label)
                    return text.Low.X < part.Low.X - Tolerance || text.High.X > part.High.X + Tolerance
                        || text.Graphic is Label { Wraps: true } && (text.Low.Y < part.Low.Y - Tolerance || text.High.Y > part.High.Y + Tolerance);
        return false;
    }

    Graphic? FindCover(int text)
    {
        for (var i = text + 1; i < parts.Count; i++)
        {
            var part = parts[i];
            // A dimmed text lies in the background, for example behind a popup. There it may be covered.
            if (IsVeil(part, parts[text])) return null;
            var isFace = part.Graphic is PanelFace or ButtonFace or WellFace or Image { Icon: null, Shape: QuadShape.Box };
            if (!isFace && part.Graphic is not Label { Text.Length: > 0 } || part.Alpha < LeastCoveringAlpha) continue;
            if (Overlap(parts[text], part) != null && !MayCoverOthers(part.Graphic.Object) && !CanUncoverByScrolling(parts[text], part))
                return part.Graphic;
        }
        return null;
    }

    static bool CanUncoverByScrolling(in SeenPart text, in SeenPart cover)
    {
        var isTextInList = text.Graphic.GetInParents<ScrollView>() != null;
        var isCoverAtListEdge = ReachesBeyond(cover.Low, cover.High, text.ClipLow, text.ClipHigh);
        return isTextInList && isCoverAtListEdge;
    }

    static bool IsVeil(in SeenPart part, in SeenPart text) => part.High.X - part.Low.X >= Screen.WindowSize.X
        ? part.Graphic.TakesPointer && part.Alpha > LeastCoveringAlpha / 2
        : part is { Graphic: Image { Icon: null, Shape: QuadShape.Box }, Alpha: > LeastCoveringAlpha and < 0.9f }
            && !ReachesBeyond(text.Low, text.High, part.Low, part.High);

    /// <summary>Matches a label that shows a key, such as shop_title, or still has a placeholder, such as {0}.</summary>
    [GeneratedRegex(@"^[a-z0-9]+(_[a-z0-9]+)+$|\{\d")]
    private static partial Regex MissingText();
}
