/*
 * Keeps one dot for each page and highlights the dot of the page nearest the middle. SetupPages
 * creates or removes dots, and while the component is enabled, each Moved event of the scroll view
 * leads to ActivatePage. The field currentPage filters out movements that do not change the page.
 */
namespace Game;

/// <summary>A row of dots that shows the present page of a <see cref="ScrollRectStepped"/>.</summary>
public sealed class UIScrollPageTracker : Component
{
    const float ActiveScale = 1.15f, InactiveScale = 0.95f, ScaleSeconds = 0.25f, DotSize = 44, Gap = 28;

    static readonly Template<Rect> pageTemplate = new("Dot", () =>
    {
        var dot = new SceneObject("Dot") { Layer = Visual.CanvasLayer };
        var rect = dot.Add<Rect>().Sized(DotSize, DotSize);
        foreach (var (name, color) in ((string, Color)[])[("Inactive", Theme.LockedTop), ("Active", Color.White)])
        {
            rect.Child(name).Stretch().Ground(color, DotSize / 2);
        }
        return dot;
    });

    /// <summary>
    /// Must be set before Enabled runs, because that subscribes to its Moved event.
    /// </summary>
    public ScrollRectStepped scroll = null!;

    /// <summary>
    /// -1 stands for no page, so the next ActivatePage with a real index does its work.
    /// </summary>
    int currentPage = -1;

    public static UIScrollPageTracker AddTo(Rect rect, ScrollRectStepped scroll)
    {
        var tracker = rect.Row(Gap).Object.Add<UIScrollPageTracker>();
        tracker.scroll = scroll;
        return tracker;
    }

    /// <param name="count">the number of dots; if below 0, one for each page</param>
    public void SetupPages(int count = -1)
    {
        if (count < 0) count = scroll.GetPageCount();
        if (Object.Children.Count == count) return;
        while (Object.Children.Count > count) Object.Children[0].DestroyNow();
        while (Object.Children.Count < count) pageTemplate.Create(Object);
        // New dots start with both of their pictures on. Without this reset, growing from 3 to 5
        // dots on an unchanged page would make ActivatePage return early and leave them so.
        currentPage = -1;
        ActivatePage(scroll.GetClosestToCenterElement());
    }

    public void ActivatePage(int index)
    {
        // Scrolling calls this again and again, and restarting the tweens each time would keep the
        // dots from reaching their size.
        if (index == currentPage) return;
        currentPage = index;
        for (var i = 0; i < Object.Children.Count; i++)
        {
            var dot = Object.Children[i];
            dot.Find("Active")!.Active = i == index;
            dot.Find("Inactive")!.Active = i != index;
            Tween.Kill(dot);
            dot.ScaleTo(i == index ? ActiveScale : InactiveScale, ScaleSeconds).With(Ease.OutQuad).RealTime();
        }
    }

    protected override void Enabled() => scroll.Moved += OnScroll;

    protected override void Disabled() => scroll.Moved -= OnScroll;

    void OnScroll(Vector2 position) => ActivatePage(scroll.GetClosestToCenterElement());
}
