/*
 * Checks how a row of four pages, each as wide as the view, settles on one page after calls, drags
 * and touchpad swipes. The constructor builds the pages, starts on page 1 and then empties the
 * list of stops, so each test sees just the stops it causes. Pages out of view have their first
 * child switched off, which ShownPages reads. Input is posted as pointer events at the centre of
 * the view and needs frames to take effect.
 */
namespace Game.Tests;

public sealed class SteppedScrollTests : IDisposable
{
    const float PageWidth = 1000;

    readonly InterfaceGame game = new();
    readonly ScrollRectStepped scroll;
    readonly List<int> stops = [];

    public SteppedScrollTests()
    {
        var view = SceneObject.New("View", game.Root).Add<Rect>();
        view.Size = new(PageWidth, 800);
        view.Object.Add<Image>();
        scroll = view.Object.Add<ScrollRectStepped>();
        scroll.Content = view.Row(gap: 0);
        // The child "Things" is needed: ShownPages reads the first child of each page.
        for (var i = 0; i < 4; i++) scroll.Content.Child($"Page {i}").Sized(PageWidth, 800).Child("Things");
        scroll.onScrollStopped += stops.Add;
        scroll.ScrollToPage(1, animated: false);
        // Drops whatever the scroll to the starting page reported.
        stops.Clear();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void ScrollingTooFarWithClampEndsAtTheLastPage()
    {
        // Page 7 does not exist, so without clamp the call is ignored; with clamp it becomes 3,
        // the last index.
        scroll.ScrollToPage(7, animated: true);
        Assert.Empty(stops);
        scroll.ScrollToPage(7, animated: true, clamp: true);
        // The stop is reported when the scroll begins, before a frame has run.
        Assert.Equal([3], stops);
        // During the slide the pages from the start to the target are shown, here 1 to 3;
        // afterwards the target alone remains.
        Assert.Equal([false, true, true, true], ShownPages());
        game.Run(0.5f);
        Assert.Equal(3, scroll.GetClosestToCenterElement());
        Assert.Equal([false, false, false, true], ShownPages());
    }

    /// <summary>
    /// A negative way drags the content left, towards the next page. A quick 150 of 1000 turns a
    /// page, while a slow drag must pass the half: 400 falls back to page 1 and 700 goes on to page
    /// 2. A closed direction keeps the page but still reports a stop.
    /// </summary>
    [Theory]
    [InlineData(-150, 0.1f, true, true, 2)]   // a short swipe to the left
    [InlineData(150, 0.1f, true, true, 0)]
    [InlineData(-150, 0.1f, true, false, 1)]  // the next page is closed
    [InlineData(150, 0.1f, false, true, 1)]
    [InlineData(-400, 0.9f, true, true, 1)]   // slowly, not half way
    [InlineData(-700, 0.9f, true, true, 2)]
    public void ASwipeSettlesOnAPage(float way, float seconds, bool canScrollLeft, bool canScrollRight, int page)
    {
        (scroll.canScrollLeft, scroll.canScrollRight) = (canScrollLeft, canScrollRight);
        Drag(new(way, 0), seconds);
        Assert.Equal([page], stops);
        game.Run(0.5f);
        Assert.Equal(0, scroll.GetDistanceToCenter(page), 0.01f);
    }

    /// <summary>
    /// A null page means that no stop is expected. Positive x leads to the next page, and sixty
    /// wheel events in a row still turn a single page.
    /// </summary>
    [Theory]
    [InlineData(0.4f, 0, 60, 2)]       // a long swipe on a touchpad, which glides on for a second
    [InlineData(-0.4f, 0, 60, 0)]
    [InlineData(0.02f, 0, 10, null)]   // fingers that only touch the pad
    [InlineData(0.05f, -0.3f, 30, null)]
    public void ASwipeOnATouchpadTurnsOnePage(float x, float y, int steps, int? page)
    {
        // The first step may go astray.
        Turn(new(-x / 10, 0));
        for (var i = 0; i < steps; i++) Turn(new(x, y));
        game.Run(0.5f);
        Assert.Equal(page == null ? [] : [page.Value], stops);
        // A null page also differs from 2, so just the first row goes on. It shows that after half
        // a second of rest a new wheel event turns another page.
        if (page != 2) return;
        Turn(new(1, 0));
        Assert.Equal([2, 3], stops);

        void Turn(Vector2 wheel)
        {
            Input.Post(new PointerEvent(PointerPhase.Wheel, PointerEvent.Mouse, scroll.Rect.ToScreen(), wheel));
            game.Frame();
        }
    }

    [Fact]
    public void PagesDoNotMoveOnAVerticalDragOrWhileLocked()
    {
        // Far more vertical than horizontal, so the pages must ignore it and report no stop.
        Drag(new(-40, 300), 0.1f);
        scroll.SetManualScrollEnabled(false);
        Drag(new(-300, 0), 0.1f);
        Assert.Empty(stops);
        Assert.Equal(0, scroll.GetDistanceToCenter(1), 0.01f);
    }

    [Fact]
    public void HiddenThingsStayHiddenWhenTheirPageComesBack()
    {
        var things = scroll.GetPageTransform(1).Object.Children[0];
        // Hidden by the caller, not by the scroll, which must tell the two apart when page 1 comes
        // back into view.
        things.Active = false;
        scroll.ScrollToPage(3, animated: false);
        scroll.ScrollToPage(1, animated: false);
        Assert.False(things.Active);
    }

    [Fact]
    public void TheDotOfTheVisiblePageIsActive()
    {
        var dots = UIScrollPageTracker.AddTo(game.Root.Get<Rect>()!, scroll);
        dots.Object.Wake();
        dots.SetupPages(6);
        // Without a count the tracker follows the scroll, so the six dots shrink to its four
        // pages.
        dots.SetupPages();
        // Lists the indexes of the dots whose "Active" child is switched on.
        int[] Active() => [.. dots.Object.Children.Index().Where(dot => dot.Item.Find("Active")!.Active).Select(dot => dot.Index)];
        Assert.Equal((4, 1), (dots.Object.Children.Count, Active().Single()));
        scroll.ScrollToPage(2, animated: true);
        game.Run(0.5f);
        Assert.Equal([2], Active());
    }

    bool[] ShownPages() => [.. scroll.Content.Object.Children.Select(page => page.Children[0].Active)];

    /// <summary>
    /// Moves in five equal steps spread over the given seconds, so the scroll sees a steady speed.
    /// Short runs after the press and the release let both be handled.
    /// </summary>
    void Drag(Vector2 way, float seconds)
    {
        var from = scroll.Rect.ToScreen();
        Input.Post(new PointerEvent(PointerPhase.Down, PointerEvent.Mouse, from));
        game.Run(0.02f);
        for (var i = 1; i <= 5; i++)
        {
            Input.Post(new PointerEvent(PointerPhase.Move, PointerEvent.Mouse, from + way * i / 5));
            game.Run(seconds / 5);
        }
        Input.Post(new PointerEvent(PointerPhase.Up, PointerEvent.Mouse, from + way));
        game.Run(0.02f);
    }
}
