/*
 * Checks single interface components outside the real menus: popup logs, covered buttons, notch
 * insets, timed movements, fill rows and the popover bubble. xUnit builds the class anew for each
 * test, so every test has its own InterfaceGame, which Dispose ends. A test puts components under
 * game.Root with Add, sets their fields, lets time pass with Run or Frame where the result needs
 * it, and then reads their state.
 */
namespace Game.Tests.Uncalled;

public sealed class UITests : IDisposable
{
    readonly InterfaceGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void MessagesInTheLog()
    {
        game.Director.LogPopups();
        Assert.True(game.Log.Has(LogLevel.Information, "[]"));
        Add<Note>();
        game.Director.CheckForMissingPopups();
        Assert.True(game.Log.Has(LogLevel.Information, "PopupsFound = 1"));
        Assert.True(game.Log.Has(LogLevel.Information, "<color=red>Note</color>"));

        // One increment must appear in the logged data as 1, and ResetAll must make WasShown false
        // again.
        PopupShowCounter.Increment("news");
        PopupShowCounter.LogData();
        Assert.True(game.Log.Has(LogLevel.Information, "{ \"news\":1 }"));
        PopupShowCounter.ResetAll();
        Assert.False(PopupShowCounter.WasShown("news"));
    }

    [Fact]
    public void ButtonsThatWorkWhereTheyAreCovered()
    {
        // The image is added last and is larger, 500 against 100, so it lies over the button that
        // the taps aim at.
        var (anywhere, covered, cover) = (Add<ClickAnywhereButton>(), Add<MaskIgnoringRectButton>(), Add<Image>());
        (covered.Rect.Size, cover.Rect.Size) = (new(100), new(500));
        var clicks = new List<string>();
        anywhere.onClick += () => clicks.Add("anywhere");
        covered.OnClick += () => clicks.Add("covered");
        game.Tap(covered);
        Assert.Equal(["anywhere", "covered"], clicks);
        // Without interaction the covered button stays silent, so the tap and the press at (5, 5)
        // each add just one more "anywhere".
        covered.Object.Add<CanvasGroup>().Interactable = false;
        game.Tap(covered);
        game.Post(PointerPhase.Down, new(5, 5));
        game.Post(PointerPhase.Up, new(5, 5));
        Assert.Equal(["anywhere", "covered", "anywhere", "anywhere"], clicks);
    }

    [Fact]
    public void ANotchAtTheTopOfTheScreen()
    {
        Screen.InsetTop = 100;
        var (sign, panel) = (Add<SafeArea>(), Add<SafeAreaPanel>());
        // Of the 100 inset, 40 is ignored, so both components must give way by 60.
        sign.ignoredSafeAreaSize = panel.ignoredSafeAreaSize = 40;
        game.Frame();
        Assert.Equal(-60, sign.Rect.AnchoredPosition.Y);
        Assert.Equal(0.5f - 60 / Screen.Height, panel.Rect.AnchorMax.Y, 0.0001f);
    }

    [Fact]
    public void Movements()
    {
        var group = Add<CanvasGroup>();
        var fading = group.Object.Add<AnimationFading>();
        game.Run(0.3f);
        Assert.InRange(group.Alpha, 0, 0.3f);
        fading.Restart();
        // Restart acts at once: alpha is 1 again before another frame runs.
        Assert.Equal(1, group.Alpha);

        var arrow = Add<UIMove>();
        (arrow.deltaMove, arrow.delay) = (new(2, 0, 0), 0.5f);
        game.Run(0.4f);
        Assert.Equal(0, arrow.Object.LocalPosition.X);
        // The delay of 0.5 s has passed. At 1.4 s in total the arrow is in the far half of its 2
        // units, and at 1.7 s it is back at the start.
        game.Run(1);
        Assert.InRange(arrow.Object.LocalPosition.X, 1, 2);
        game.Run(0.3f);
        Assert.Equal(0, arrow.Object.LocalPosition.X, 0.01f);

        var heard = "";
        var card = Add<CardAnimationListener>();
        card.OnAnimEnd += () => heard += "card ";
        card.OnCardAnimationEnded();
        var star = Add<DifficultyAnimListener>();
        (star.OnFly, star.OnComplete) = (() => heard += "fly ", () => heard += "complete");
        star.Fly();
        star.Complete();
        Assert.Equal("card fly complete", heard);
    }

    [Fact]
    public void Parts()
    {
        var message = FloatingErrorText.Show(Add<Image>(), "No");
        message.SetColor(Color.Clear);
        Assert.Equal(Color.Clear, message.Object.GetInChildren<Label>()!.Color);

        var stars = Add<UIElementFill>();
        stars.FilledElement = stars.EmptyElement = new("Star", static () => new());
        stars.SetFill(1, 2);
        var kept = stars.GetElementByIterator(0);
        // A forgotten element stays in the scene but no longer belongs to the row, so SetFill(0,
        // 0) removes only the other one. Index 5 lies beyond the two elements and must do no harm.
        stars.ForgetElement(0);
        stars.ForgetElement(5);
        stars.SetFill(0, 0);
        Assert.Equal([kept], stars.Object.Children);

        var bar = Add<SplitBar>();
        bar.Rect.Size = new(200, 40);
        var part = SceneObject.New("Part", bar.Object).Add<LayoutElement>();
        bar.elements = [part];
        bar.SetSizes([0.5f]);
        bar.SetSize(0, 0.25f);
        // The bar has one element, so index 1 has no part to size and must be tolerated.
        bar.SetSize(1, 0.25f);
        Assert.Equal(100, part.PreferredWidth);
        bar.Rect.Size = new(400, 40);
        Assert.Equal(100, part.PreferredWidth);

        var cards = Add<PopoverCardElement>();
        var (common, rare) = (Add<Image>().Object, Add<Image>().Object);
        cards.rarities = [(Rarity.COMMON, common), (Rarity.RARE, rare)];
        cards.amountLabel = Add<Label>();
        cards.Setup(Rarity.RARE, 3);
        Assert.Equal((false, true, "x3"), (common.Active, rare.Active, cards.amountLabel.Text));
    }

    [Theory]
    [InlineData(0, 0, false, 0, 130)]            // above its object
    [InlineData(0, 1, true, 0, 114)]             // below an object in the upper half
    [InlineData(20, 0, false, 390, 130)]         // inside the area, though its object is outside
    public void ABubbleStaysInsideItsArea(float x, float y, bool isBelow, float bubbleX, float bubbleY)
    {
        var bubble = Add<PopoverBubble>();
        bubble.Rect.Size = new(200, 200);
        bubble.fitRect = Add<Image>().Rect;
        bubble.fitRect.Size = new(1000, 1000);
        bubble.arrow = SceneObject.New("Arrow", bubble.Object).Add<Image>().Rect;
        bubble.arrow.Size = new(40, 60);
        bubble.anchor = SceneObject.New("Anchor", game.Root);
        bubble.anchor.Position = new(x, y, 0);
        // The flag is a request for one flip: the bubble clears it while it runs, as the last
        // assertion checks.
        bubble.flipArrowOnce = true;
        game.Run(0.1f);
        Assert.Equal(isBelow, bubble.currentFaceBot);
        // Positions are compared in the area's own space, with a tolerance of 1. In the third case
        // the bubble could go to 500 - 100 = 400 before it left the area, and 390 keeps it 10
        // inside.
        Assert.Equal(new(bubbleX, bubbleY), bubble.fitRect.Object.InverseTransformPoint(bubble.Object.Position).ToXY(),
            static (a, b) => Vector2.Distance(a, b) < 1);
        Assert.False(bubble.flipArrowOnce);
        bubble.RepositionForce();
    }

    sealed class Note : UIPopup;

    /// <summary>
    /// The Rect comes before the component, so that the component finds one on its object and tests
    /// can size it right away.
    /// </summary>
    T Add<T>() where T : Component, new()
    {
        var root = SceneObject.New(typeof(T).Name, game.Root);
        root.GetOrAdd<Rect>();
        return root.Add<T>();
    }
}
