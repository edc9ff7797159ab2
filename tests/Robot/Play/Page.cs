/*
 * Turns what is on the screen into lines of text, made anew at each call. Describe takes the
 * buttons first, then adds the uncovered texts and bars that belong to no button, and sorts both
 * together in reading order. During a fight, the battlefield's own description follows. Fumbler
 * appends the result to its failure messages.
 */
using System.Text;

namespace Robot;

/// <summary>Describes the screen in words, well enough to play without a picture.</summary>
static class Page
{
    public static string Describe()
    {
        var sight = new Sight();
        var text = new StringBuilder($"scene {Scenes.Active.Name}\n").AppendLine(DescribeScreens());
        text.Append($"positions (x y) go from {Place(Screen.WindowLowest)} in the window's lower left corner ")
            .AppendLine($"to {Place(Screen.WindowHighest)} in the upper right corner");
        // Buttons outside the view stay if they are in a list, because scrolling can reach them.
        var buttons = PageButton.FindAll().FindAll(button => button.IsInView || button.List != null);
        // Leaves out the graphics that a button holds, so that its caption is not listed twice.
        var others = sight.Uncovered.Where(part => !buttons.Exists(button => button.Holds(part.Graphic)))
            .Select(part => (Middle: (part.VisibleLow + part.VisibleHigh) / 2, Line: Describe(part)));
        // Rounding Y / 20 puts things of nearly equal height in one row: 405 and 395 both give 20,
        // and 389 gives 19. Rows go from top to bottom, as Y grows upwards, and X orders each row
        // from the left.
        var things = buttons.Select(button => (button.Middle, Line: (string?)Describe(button))).Concat(others)
            .Where(one => one.Line != null).OrderByDescending(one => MathF.Round(one.Middle.Y / 20)).ThenBy(one => one.Middle.X);
        foreach (var (_, line) in things) text.AppendLine(line);
        if (SceneReferences.Player != null) text.AppendLine(new Battlefield().Describe());
        return text.ToString().TrimEnd();
    }

    public static string DescribeScreens()
    {
        var sight = new Sight();
        var open = Scenes.Active.FindAll<UIScreen>().Where(screen => sight.Sees(screen.Object))
            .Select(screen => screen.GetType().Name).ToList();
        if (SceneLoader.IsShown) open.Add(nameof(SceneLoader));
        return open.Count == 0 ? "no open screen" : $"open screens: {string.Join(", ", open)}";
    }

    public static string Quote(IEnumerable<string> texts) =>
        string.Join(", ", texts.Select(text => $"\"{text}\"").DefaultIfEmpty("no text"));

    static string Describe(PageButton button)
    {
        // The first component that has a state decides; the others give null.
        var state = button.Element.Components.Select(component => component switch
        {
            Toggle toggle => toggle.IsOn ? "is on" : "is off",
            Slider slider => $"is set to {slider.Value:0.##}",
            TextInput input => $"contains \"{input.Text}\"",
            _ => null,
        }).FirstOrDefault(found => found != null);
        // A hindrance takes precedence over the hint to scroll.
        var hindrance = button.Hindrance() ?? (button.IsInView ? null : "must be scrolled into view");
        string?[] notes = [state, hindrance, .. button.Operations.Take(1).Select(operation => $"calls {operation}")];
        // OfType drops the notes that are null, so no empty commas appear.
        return $"  button  {button} at {Place(button.Middle)}{string.Concat(notes.OfType<string>().Select(note => $", {note}"))}";
    }

    static string? Describe(in SeenPart part)
    {
        var place = Place((part.VisibleLow + part.VisibleHigh) / 2);
        // The order matters: labels come before the test for canvases in the world, so texts there
        // are listed while bars are not.
        return part.Graphic switch
        {
            Label label when Wording.Of(label) is { Length: > 0 } text => $"  text    \"{text}\" at {place}",
            // Bars over heads are described together with the fighters.
            _ when part.Canvas.IsInWorld => null,
            FillBar bar => $"  bar     {Name(bar)} {Share(bar.FillAmount)} at {place}",
            Image { Fill: not ImageFill.None } bar => $"  bar     {Name(bar)} {Share(bar.FillAmount)} at {place}",
            _ => null,
        };
    }

    static string Name(Component part) => part.Object.FindUp(above => above.Name.Length > 0)?.Name ?? "";

    /// <summary>
    /// Amounts outside 0 to 1 are cut off: 1.3 reads as 100 %.
    /// </summary>
    static string Share(float amount) => $"{Math.Clamp(amount, 0, 1) * 100:0} %";

    static string Place(Vector2 point) => $"{point.X:0} {point.Y:0}";
}
