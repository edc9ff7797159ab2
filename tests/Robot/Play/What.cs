/*
 * Turns a script's description of a button into the buttons on screen that fit it. Read parses the
 * words, FindButtons narrows all buttons by screen, then by text or name, and last by number.
 * FindMiddle and Explain build on that search: one yields a point, the other a message for the
 * script's writer. Nothing is cached, so each call searches again.
 */
namespace Robot;

/// <summary>
/// How a script names a button: by its text in quotes, its name, its class, or the method that a click calls.
/// If several buttons fit, the script also names the screen or gives a number.
/// </summary>
sealed record What(string Name, bool IsText, string? Screen, int? Number)
{
    public const string Mark = "WHAT";
    public const string Form =
        ". WHAT is a text in quotes, a name, or the method that a click calls; if several buttons fit, add \"in SCREEN\" or a number.";

    public static What Read(Words words)
    {
        var isText = words.IsNextQuoted;
        var name = words.Take("a button");
        var (screen, number) = ((string?)null, (int?)null);
        // The screen and the number may come in either order, each at most once: both "in Shop 2"
        // and "2 in Shop" give the screen Shop and the number 2. Words that fit neither stay
        // unread for the caller.
        while (words.AreLeft)
        {
            if (screen == null && words.TryTake("in")) screen = words.Take("a screen");
            else if (number == null && words.IsNextNumber) number = (int)words.TakeNumber("a number");
            else break;
        }
        // Without a number the comparison with null is false, so the check lets it pass.
        if (number < 1) throw new ScriptFault("The first button has the number 1.");
        return new(name, isText, screen, number);
    }

    public override string ToString() =>
        (IsText ? $"\"{Name}\"" : Name) + (Screen == null ? "" : $" in {Screen}") + (Number == null ? "" : $" {Number}");

    public List<PageButton> FindButtons()
    {
        var all = PageButton.FindAll();
        var inside = Screen == null ? all : all.FindAll(button => button.IsIn(Screen));
        var fitting = IsText ? FindByText(inside) : FindByName(inside);
        // Numbers count from 1 within the buttons that already fit. A number beyond the last gives
        // an empty list, not an exception.
        return Number == null ? fitting : [.. fitting.Skip(Number.Value - 1).Take(1)];
    }

    /// <summary>Returns the middle of the named element, or null if it isn't visible. The element need not be a button.</summary>
    public Vector2? FindMiddle()
    {
        // A single fitting button in view wins. With none, several or a hidden one, the search
        // goes on over all visible graphics.
        if (FindButtons() is [{ IsInView: true } button]) return button.Middle;
        // One element can own several visible graphics. Grouping makes the number count elements,
        // not graphics: if a panel shows three images, it is still one choice.
        var elements = from part in new Sight().Visible
                       where Screen == null || part.Graphic.Object.FindUp(above => above.IsCalled(Screen)) != null
                       let element = IsText ? FindText(part.Graphic) : part.Graphic.Object.FindUp(above => above.IsCalled(Name))
                       where element != null
                       group part by element;
        if (elements.ElementAtOrDefault((Number ?? 1) - 1) is not { } found) return null;
        var first = found.First();
        return (first.VisibleLow + first.VisibleHigh) / 2;
    }

    public string Explain()
    {
        // A single match is described even if it can't be used, so that the hindrance is reported.
        // Lists follow only when the description leaves a choice or finds nothing.
        var fitting = FindButtons();
        if (fitting.Count == 1) return $"{fitting[0]} {fitting[0].Hindrance() ?? "can be used"}.";
        var usable = fitting.FindAll(button => button.Hindrance() == null);
        if (usable.Count > 1) return $"Several buttons fit {this}; choose one with \"in SCREEN\" or a number:{List(usable)}";
        if (fitting.Count > 0) return $"No button that fits {this} can be used:{List(fitting)}";
        var all = PageButton.FindAll().FindAll(button => button.Hindrance() == null);
        return $"There is no {this}. {(all.Count == 0 ? "No button can be used." : $"These buttons can be used:{List(all)}")}";
    }

    SceneObject? FindText(Graphic graphic) =>
        graphic is Label label && Wording.Same(Wording.Of(label), Name) ? label.Object : null;

    static string List(List<PageButton> buttons) =>
        string.Concat(buttons.Select(button => $"\n      {button} {button.Hindrance()}".TrimEnd()));

    /// <summary>Looks first for the button's whole text, then for a part of it, then for a text beside the button.</summary>
    List<PageButton> FindByText(List<PageButton> buttons)
    {
        // Each stage runs only if the one before found nothing, so a button "Play" is not confused
        // with "Play again".
        var whole = buttons.FindAll(button => button.Texts.Append(button.Text).Any(text => Wording.Same(text, Name)));
        if (whole.Count > 0) return whole;
        var part = buttons.FindAll(button => Wording.Has(button.Text, Name));
        if (part.Count > 0) return part;
        // Many buttons can have the text at some distance, so only the nearest counts.
        return [.. buttons.Where(button => button.DistanceTo(Name) != null).OrderBy(button => button.DistanceTo(Name)).Take(1)];
    }

    List<PageButton> FindByName(List<PageButton> buttons)
    {
        // The dot keeps the match to a whole method name: "Buy" fits "Shop.Buy" but not
        // "Shop.Rebuy".
        var own = buttons.FindAll(button => button.Element.IsCalled(Name) || button.Operations.Any(
            operation => operation == Name || operation.EndsWith("." + Name, StringComparison.Ordinal)));
        return own.Count > 0 ? own : buttons.FindAll(button => button.IsIn(Name));
    }
}
