namespace Robot;

/// <summary>Something on the page that answers a click.</summary>
sealed class PageButton
{
    const int PointsAcross = 5;
    const float LeastAlpha = 0.05f;

    readonly List<SeenPart> parts;

    PageButton(SceneObject element, List<SeenPart> parts) => (Element, this.parts) = (element, parts);

    /// <summary>Finds all buttons of the interface, including those to which the player must scroll first.</summary>
    public static List<PageButton> FindAll() =>
    [
        .. new Sight().Parts.Where(part => part.IsShown || part.Graphic.TakesPointer)
            .GroupBy(part => part.Graphic.Object.FindUp(IsClickable))
            .Where(group => group.Key != null && CanvasGroup.AlphaOf(group.Key) > LeastAlpha)
            .Select(group => new PageButton(group.Key!, [.. group])),
    ];

    public SceneObject Element { get; }

    public IEnumerable<string> Texts => parts.Where(part => part.IsShown).WordsOf();

    public bool Holds(Graphic graphic) => parts.Exists(part => part.Graphic == graphic);

    public string Text => string.Join(' ', Texts);

    /// <summary>Finds the label with this text beside the button, and returns its distance. Returns null if there is no such label.</summary>
    public float? DistanceTo(string text) => Element.Parent?.Children.Select(child => child.Get<Label>()).OfType<Label>()
        .Where(label => Wording.Same(Wording.Of(label), text))
        .Select(label => (float?)Vector3.Distance(label.Rect.Center, Element.Get<Rect>()!.Center)).Min();

    public IEnumerable<string> Operations =>
        Element.Components.OfType<Button>().SelectMany(button => button.Operations).Where(operation => !operation.Contains('<'));

    public Vector2 Middle => IsInView ? (LargestPart.VisibleLow + LargestPart.VisibleHigh) / 2 : (LargestPart.Low + LargestPart.High) / 2;

    public ScrollView? List => Element.GetInParents<ScrollView>();

    public bool IsInView => LargestPart.IsVisible;

    public bool IsIn(string name) => Element.FindUp(above => above.IsCalled(name)) != null;

    /// <summary>Returns why the player can't press the button, or null if the player can press it now or after scrolling.</summary>
    public string? Hindrance()
    {
        if (Element.Get<Selectable>() is { IsUsable: false } || !CanvasGroup.AllowUse(Element)) return "cannot be used now";
        if (!IsInView) return List == null ? "is outside the window" : null;
        return FindPoint() == null ? $"is covered by {Describe(InterfaceEvents.ElementAt(Middle))}" : null;
    }

    /// <summary>Where a click reaches the button.</summary>
    public Vector2? FindPoint()
    {
        if (!IsInView) return null;
        if (Reaches(Middle)) return Middle;
        var (low, high) = (LargestPart.VisibleLow, LargestPart.VisibleHigh);
        for (var x = 1; x <= PointsAcross; x++)
            for (var y = 1; y <= PointsAcross; y++)
                if (low + (high - low) * new Vector2(x, y) / (PointsAcross + 1) is var point && Reaches(point)) return point;
        return null;
    }

    /// <summary>The button's text, name and screen. Scripts refer to buttons by these.</summary>
    public override string ToString()
    {
        var text = Text.Length > 0 ? $"\"{Text}\"" : null;
        var kind = Element.Components.First(IsClickable).GetType().Name;
        var name = Element.Name.Length > 0 ? Element.Name : text == null ? kind : null;
        var screen = Element.FindUp(above => above.Get<UIScreen>() != null)?.Get<UIScreen>()!.GetType().Name;
        return string.Join(' ', new[] { text, name, screen == null ? null : $"in {screen}" }.OfType<string>());
    }

    public static string Describe(SceneObject? element)
    {
        var button = element.FindUp(IsClickable);
        var named = (button ?? element).FindUp(above => above.Name.Length > 0);
        var root = element.FindUp(above => above.Get<UIScreen>() != null) ?? element.FindUp(above => above.Get<Canvas>() != null);
        return named == root || root == null ? named?.Name ?? "nothing" : $"{named?.Name} of {root.Name}";
    }

    /// <summary>The part with the largest visible area. If some parts take clicks, only these are compared.</summary>
    SeenPart LargestPart => (parts.Exists(TakesClicks) ? parts.Where(TakesClicks) : parts).MaxBy(part =>
        part.IsVisible ? (part.VisibleHigh.X - part.VisibleLow.X) * (part.VisibleHigh.Y - part.VisibleLow.Y) : 0);

    static bool TakesClicks(SeenPart part) => part.Graphic.TakesPointer && part.IsVisible;

    bool Reaches(Vector2 point) => InterfaceEvents.ElementAt(point).FindUp(IsClickable) == Element;

    static bool IsClickable(SceneObject element) => element.Components.Any(IsClickable);

    static bool IsClickable(Component component) => component.IsActive
        && component is IPointerClick or IPointerDown or MaskIgnoringRectButton
        && component is not (ScrollView or JoystickController or UIButtonScaleAnim);
}

static class NameExtensions
{
    /// <summary>True if the element has this name, or a component whose class or base class has this name.</summary>
    public static bool IsCalled(this SceneObject element, string name)
    {
        if (element.Name == name) return true;
        foreach (var component in element.Components)
            for (var type = component.GetType(); type != null && type != typeof(Component); type = type.BaseType)
                if (type.Name == name) return true;
        return false;
    }
}
