/*
 * Covers small interface widgets one by one: wheel, cell list, key hint, split bar, floating
 * element, bubble and the record of shown popups. Most tests add a widget beneath the game's root,
 * set its fields, then run time and compare sizes, angles or texts. The last one works on stored
 * integers instead and needs no widget.
 */
namespace Game.Tests;

public sealed class WidgetTests : IDisposable
{
    readonly InterfaceGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void SlicesOfAWheelAreAsWideAsTheirWeights()
    {
        var wheel = Add<CircularLayout>();
        wheel.elementTemplate = Recipe.Of<CircleSpriteElement>((_, _) => { });
        // The weights add up to 360, so each equals its slice's width in degrees.
        wheel.weights = [200, 100, 60];
        wheel.UpdateLayout();

        // Slices follow one another: the second covers 200 to 300 degrees, written as -160 to -60,
        // and the third the last 60.
        Assert.Equal([new(0, 200), new(-160, -60), new(-60, 0)], wheel.Elements.Select(slice => Round(slice.GetDegreeRange())));
        // A slice is put together from pieces of at most a quarter circle: 200 degrees become 90,
        // 90 and 20.
        Assert.Equal([0.25f, 0.25f, 20 / 360f], ((CircleSpriteElement)wheel.Elements[0]).Images.Select(piece => piece.FillAmount));
        wheel.weights = [1, 0];
        wheel.UpdateLayout();
        // A weight of zero gets an element but no image.
        Assert.Empty(((CircleSpriteElement)wheel.Elements[1]).Images);
    }

    [Fact]
    public void ExistingCellsAreReused()
    {
        var list = SceneObject.New("List", game.Root).Add<Rect>();
        var template = Recipe.Of<Label>((_, _) => { });
        void Show(params string[] words) => list.ShowCells(words, template, static (cell, word) => cell.Text = word);
        string[] Shown() => [.. list.Object.Children.Where(cell => cell.ActiveInTree).Select(cell => cell.Get<Label>()!.Text)];
        Show("a", "b", "c");
        // Surplus cells are switched off, not removed.
        Show("d");
        Assert.Equal(["d"], Shown());
        Show("e", "f", "g", "h");
        Assert.Equal(["e", "f", "g", "h"], Shown());
        // Three cells existed and four words were shown, so one was added; a list that rebuilt its
        // cells would hold more.
        Assert.Equal(4, list.Object.Children.Count);
    }

    [Fact]
    public void TheHintOnHowToRunShowsTheLettersOfThePlayersKeyboard()
    {
        var hint = new SceneObject("Hint") { Parent = game.Root };
        hint.Add<Rect>().RunHint();
        hint.Wake();
        // Joins the one-letter labels in tree order, which leaves out longer words in the hint.
        string Letters() => string.Concat(hint.AllInChildren<Label>().Select(static label => label.Text).Where(static text => text.Length == 1));
        Assert.Equal("WASD", Letters());
        Input.Letters = static key => key switch { Key.W => "Z", Key.A => "Q", _ => $"{key}" };
        // The hint reads the letters when it becomes active, so a new keyboard mapping shows after
        // it is switched off and on.
        hint.Active = false;
        hint.Active = true;
        Assert.Equal("ZQSD", Letters());
    }

    [Fact]
    public void AWheelComesToRestAtItsTarget()
    {
        var wheel = Add<WheelSpinner>();
        var finished = 0;
        wheel.OnSpinFinished += () => finished++;
        wheel.targetDegrees = 45;
        wheel.Spin();
        // The spin lasts between 2.9 and 4.1 seconds, and its event must come once.
        game.Run(2.9f);
        Assert.Equal(0, finished);
        game.Run(1.2f);

        Assert.Equal(1, finished);
        Assert.Equal(45, wheel.Object.LocalEulerAngles.Z, 0.05f);
    }

    /// <summary>A touchpad reports the press and the release of a tap almost at once.</summary>
    [Fact]
    public void AQuickTapHurriesAWheelAndClosesABubble()
    {
        var (wheel, bubble) = (Add<WheelSpinner>(), game.Root.Get<Rect>()!.Part(Popover.Template));
        bubble.Object.Wake();
        var hasStopped = false;
        wheel.OnSpinFinished += () => hasStopped = true;
        wheel.Spin();
        bubble.ShowPopover(500, 500, "A rare one");
        game.Frame();
        // Press and release are posted without a frame between them, so a widget that just looked
        // at whether the button is held would miss the tap. The point lies away from the bubble.
        Input.Post(new PointerEvent(PointerPhase.Down, PointerEvent.Mouse, new(5, 5)));
        Input.Post(new PointerEvent(PointerPhase.Up, PointerEvent.Mouse, new(5, 5)));
        game.Run(1);
        // An undisturbed spin lasts more than 2.9 s, so stopping within one second shows that the
        // tap hurried it.
        Assert.True(hasStopped && !bubble.bubble.Object.Active);
    }

    [Fact]
    public void PartsOfABarAreAsWideAsTheirShares()
    {
        var bar = SceneObject.New("Bar", game.Root);
        bar.Add<Rect>().Size = new(200, 40);
        var parts = Enumerable.Range(0, 3).Select(_ => SceneObject.New("Part", bar).Add<LayoutElement>()).ToArray();
        var word = SceneObject.New("Word", parts[1].Object);
        var split = bar.Add<SplitBar>();
        split.SetSizes([0.5f, 0.01f]);

        // Shares of the 200 wide bar: 0.5 gives 100 and 0.01 gives 2. The third part has no share,
        // so it gets width 0 and is switched off.
        Assert.Equal([100, 2, 0], parts.Select(part => part.PreferredWidth));
        Assert.Equal([true, true, false], parts.Select(part => part.Object.Active));
        // Content of a very narrow part is scaled down along X.
        Assert.Equal(0.5f, word.LocalScale.X, 0.001f);
        split.DOSizes([0.5f, 0.01f, 0.4f], 1);
        game.Run(1.1f);
        // The third part, inactive until now, grows to 0.4 of 200.
        Assert.Equal(80, parts[2].PreferredWidth, 0.01f);
    }

    [Fact]
    public void WidgetsMayBeSetUpBeforeTheFirstLayout()
    {
        var row = SceneObject.New("Row", game.Root).Add<ColumnLayout>();
        row.Rect.Size = new(1000, 400);
        row.Fills = true;
        row.Align = Align.Top;
        var neighbour = SceneObject.New("Neighbour", row.Object).Add<Rect>();
        neighbour.Size = new(100, 60);
        var bar = SceneObject.New("Bar", row.Object);
        bar.Add<RowLayout>().Rect.Size = new(100, 60);
        var part = SceneObject.New("Part", bar).Add<LayoutElement>().Rect;
        part.Size = new(10);
        // The bar is still 100 wide here and the layout later stretches it to 1000, so the part
        // must end at 500 and not at 50.
        bar.Add<SplitBar>().SetSizes([0.5f]);
        var floating = bar.Add<AnimationFloating>();
        floating.offsetY = 20;
        floating.Restart();

        game.Run(0.36f);
        Assert.Equal(500, part.Width, 1f);
        // The layout puts the bar's centre at -90, the neighbour's 60 plus half of its own 60, and
        // the floating offset of 20 is added on top.
        Assert.Equal(-90 + 20, bar.Get<Rect>()!.AnchoredPosition.Y, 1f);
        neighbour.Object.Active = false;
        game.Run(0.35f);
        // With the neighbour gone the layout moves the bar to -30. The float must follow that new
        // place, not return to the one it started from.
        Assert.Equal(-30, bar.Get<Rect>()!.AnchoredPosition.Y, 1f);
    }

    [Fact]
    public void PopupsShownByOlderGameVersionsCountAsShown()
    {
        Assert.False(PopupShowCounter.WasShown("STORE_RATEUS_SHOWN"));
        GameStorage.SetInt("STORE_RATEUS_SHOWN", 1);
        GameStorage.SetInt("OTHER", 2);
        // An integer stored under the popup's own key counts as shown, while the one stored under
        // "OTHER" does not.
        Assert.True(PopupShowCounter.WasShown("STORE_RATEUS_SHOWN"));
        Assert.False(PopupShowCounter.WasShown("OTHER"));

        GameStorage.SetInt("STORE_RATEUS_SHOWN", 0);
        PopupShowCounter.Clear();
        // The integer is 0 by now, so the answer comes from the counter's own record, made earlier
        // and kept through Clear. Reset is what removes it.
        Assert.True(PopupShowCounter.WasShown("STORE_RATEUS_SHOWN"));
        PopupShowCounter.Reset("STORE_RATEUS_SHOWN");
        Assert.False(PopupShowCounter.WasShown("STORE_RATEUS_SHOWN"));
    }

    /// <summary>
    /// The Rect gets its size before the widget is added, so the widget finds it in place.
    /// </summary>
    T Add<T>() where T : Component, new()
    {
        var element = SceneObject.New("Widget", game.Root);
        element.Add<Rect>().Size = new(400);
        return element.Add<T>();
    }

    /// <summary>
    /// Takes away float error, so that the degree ranges can be compared exactly.
    /// </summary>
    static Vector2 Round(Vector2 value) => new(MathF.Round(value.X), MathF.Round(value.Y));
}
