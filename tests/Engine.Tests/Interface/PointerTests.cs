/*
 * Checks how pointer and text events reach buttons, scroll views and text inputs. The tests post
 * events through the game helper or Input.Post, and frames then deliver them to the elements. Most
 * buttons come from the Button helper, which adds a name to the shared list heard on each click,
 * so the order of names in heard shows which button took which tap. Run lets time pass between
 * taps, and several results depend on that time.
 */
namespace Engine.Tests;

public sealed class PointerTests : IDisposable
{
    readonly InterfaceGame game = new();
    readonly List<string> heard = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void ATapGoesToTheTopmostElementThatBlocksThePointer()
    {
        // Boxes are placed by their centre and are 200 wide: this one covers x from 400 to 600,
        // the next from 450 to 650, so a tap at 520 hits both.
        var below = Button(500, 500, "below");
        var above = Button(550, 500, "above");
        game.Tap(520, 500);
        Assert.Equal(["above"], heard);

        below.Object.MoveToFront();
        // After each change of what lies on top the test waits, because an element that has just
        // come under a resting pointer does not take a click at once.
        game.Run(0.6f);
        game.Tap(520, 500);
        // An order of its own lifts the button above its sibling, although that one was moved to
        // the front.
        above.Object.Add<OwnOrder>().Order = 3;
        game.Run(0.6f);
        game.Tap(520, 500);
        var group = above.Object.Add<CanvasGroup>();
        // A group that is not interactable still blocks: this tap adds no name, and it does not
        // fall through to the button below.
        group.Interactable = false;
        game.Tap(520, 500);
        // Once the group no longer blocks the pointer, taps pass through it to the button below.
        group.BlocksPointer = false;
        game.Run(0.6f);
        game.Tap(520, 500);
        // A button of scale 0 takes no taps.
        Button(500, 500, "to come").Object.LocalScale = default;
        game.Tap(520, 500);

        Assert.Equal(["above", "below", "above", "below", "below"], heard);
    }

    [Fact]
    public void ADoubleClickPressesOnlyTheButtonThatTookItsFirstClick()
    {
        var below = Button(500, 500, "below");
        var above = Button(500, 500, "above");
        // Calls adds to the handler that the helper has set, so a click both notes "above" and
        // hides the button, which uncovers the one below.
        above.Calls(() => above.Object.Active = false);

        game.Tap(500, 500);
        game.Run(0.2f);
        // This is the second half of a double click, 0.2 s after the first. The uncovered button
        // must not even look pressed.
        game.Press(502, 500);
        Assert.False(below.IsPressed);
        game.Release(502, 500);
        Assert.Equal(["above"], heard);

        // After the longer wait the button takes both taps of a quick pair, as the first of them
        // was its own.
        game.Run(0.5f);
        game.Tap(500, 500);
        game.Tap(500, 500);
        Assert.Equal(["above", "below", "below"], heard);

        // The wait of 0.2 s outlasts the pause of 0.15 s. Of the next two taps the first counts
        // and the second falls into the pause, so heard grows from 3 to 4.
        below.PauseAfterPress = 0.15f;
        game.Run(0.2f);
        game.Tap(500, 500);
        game.Tap(500, 500);
        Assert.Equal(4, heard.Count);
    }

    [Theory]
    [InlineData(0.25f)]
    [InlineData(0.7f)]
    public void AButtonThatAppearsUnderThePointerTakesClicksOnceThePlayerHasSeenIt(float betweenClicks)
    {
        game.Box(500, 500, 200, 100);
        // The tap on a plain box leaves the pointer resting at the place where the button will
        // appear.
        game.Tap(500, 500);
        game.Run(betweenClicks);
        Button(500, 500, "new").NeedsReading = true;
        // With 0.25 the loop taps at 0, 0.25, 0.5 and 0.75; with 0.7 it taps at 0 and 0.7. None of
        // these may count, whether the player clicks fast or slowly.
        for (var time = 0f; time < 0.9f; time += betweenClicks)
        {
            game.Tap(505, 500);
            game.Run(betweenClicks);
        }
        Assert.Empty(heard);

        game.Run(0.2f);
        game.Tap(505, 500);
        Assert.Equal(["new"], heard);
    }

    [Fact]
    public void APlayerWhoMovesThePointerAwayAndBackHasSeenTheNewButton()
    {
        game.Tap(500, 500);
        Button(500, 500, "new");
        // Leaving the place and coming back is enough for a plain button; no time has to pass.
        game.Move(900, 500);
        game.Tap(500, 500);
        Assert.Equal(["new"], heard);

        // A price takes longer to read.
        Button(900, 500, "sold").NeedsReading = true;
        // The pointer has just arrived from 500, which would do for a plain button, but
        // NeedsReading asks for time as well. After another 0.5 s the same tap counts.
        game.Tap(900, 500);
        Assert.Equal(["new"], heard);
        game.Run(0.5f);
        game.Tap(900, 500);
        Assert.Equal(["new", "sold"], heard);
    }

    [Fact]
    public void AClickNeedsThePressAndTheReleaseOnTheSameButton()
    {
        var button = Button(500, 500, "first");
        Button(900, 500, "second");

        game.Press(500, 500);
        Assert.True(button.IsPressed);
        game.Move(900, 500);
        game.Release(900, 500);
        Assert.False(button.IsPressed);
        Assert.Empty(heard);

        game.Press(500, 500);
        game.Move(900, 500);
        // Leaving the button during a press does not spoil the click if the pointer is back on it
        // at the release.
        game.Move(510, 510);
        game.Release(510, 510);
        Assert.Equal(["first"], heard);

        // The button shrinks away from a press at its edge.
        var edge = 500 + button.Rect.Size.X / 2 - 1;
        game.Press(edge, 500);
        // At scale 0.9 the button reaches only to 590 while the pointer stays at 599. The release
        // still counts for the button that was pressed.
        button.Object.LocalScale = new(0.9f);
        game.Release(edge, 500);
        button.Object.LocalScale = Vector3.One;
        Assert.Equal(["first", "first"], heard);

        // A cancelled press is not a click.
        game.Press(500, 500);
        Input.Post(new PointerEvent(PointerPhase.Cancel, PointerEvent.Mouse, new(500, 500)));
        game.Frame();
        game.Release(500, 500);
        Assert.Equal(["first", "first"], heard);
    }

    [Fact]
    public void DraggingAListMovesItAndClicksNothing()
    {
        var view = game.Box(600, 1000, 400, 400);
        view.Object.Add<Mask>();
        var list = view.Object.Add<ScrollView>();
        // The content hangs from the top edge of the view and is 600 higher than it, so its Y runs
        // from 0 at the top of the list to 600 at the end.
        list.Content = game.Rect(view.Object).Anchor(0.5f, 1);
        (list.Content.Pivot, list.Content.Size) = (new(0.5f, 1), new(400, 1000));
        var button = SceneObject.New("Button", list.Content.Object).Add<Rect>();
        button.Size = list.Content.Size;
        button.Object.Add<Image>();
        button.Object.Add<Button>().Calls(() => heard.Add("cell"));

        // The view reaches down to 800. The button in the content goes on to 200, but the mask
        // cuts it off there, also for taps.
        game.Tap(600, 700);             // outside the mask
        game.Press(600, 900);
        for (var y = 900; y <= 1100; y += 20) game.Move(600, y);
        game.Release(600, 1100);

        Assert.Empty(heard);
        Assert.Equal(200, list.Content.AnchoredPosition.Y, 5f);
        game.Run(3);
        // VerticalPosition is 1 at the top and 0 at the end. A drag of 200 alone would leave it at
        // 1 - 200 / 600 = 0.67, so a value up to 0.6 proves that the list went on by itself.
        Assert.InRange(list.VerticalPosition, -0.01f, 0.6f);      // the list moves on after the release

        list.VerticalPosition = 1;
        game.Press(600, 900);
        for (var y = 900; y <= 1100; y += 20) game.Move(600, y);
        game.Run(0.5f);
        game.Release(600, 1100);
        game.Run(3);
        // The pointer moved 200 in steps of 20, but the list moved 180: the step that begins the
        // drag is not passed on. After half a second of rest no speed is left to carry it further.
        Assert.Equal(180, list.Content.AnchoredPosition.Y, 1f);   // the player held the list still before the release

        list.VerticalPosition = 1;
        game.Post(PointerPhase.Wheel, 600, 1000, new(0, -1));
        Assert.Equal(240, list.Content.AnchoredPosition.Y);
        game.Press(600, 1000);
        for (var y = 1000; y > 100; y -= 50) game.Move(600, y);
        // Following the pointer freely, the content would go from 240 to about -560. It may be
        // pulled past its top, but with resistance, and it returns to the top after the release.
        Assert.InRange(list.Content.AnchoredPosition.Y, -400, -50);
        game.Release(600, 100);
        game.Run(1);
        Assert.Equal(1, list.VerticalPosition, 0.01f);
    }

    [Fact]
    public void OneFingerDragsAListUntilItIsLiftedAndThenTheOther()
    {
        var list = game.Box(600, 1000, 400, 400).Object.Add<ScrollView>();
        // Without inertia the list moves by the fingers alone, so the positions can be checked
        // closely.
        list.Inertia = false;
        list.Content = game.Rect(list.Object).Anchor(0.5f, 1);
        (list.Content.Pivot, list.Content.Size) = (new(0.5f, 1), new(400, 2000));
        foreach (var finger in (int[])[1, 2]) Post(PointerPhase.Down, finger, 900);
        for (var way = 10; way <= 100; way += 10)
        {
            Post(PointerPhase.Move, 1, 900 + 2 * way);
            // The second finger moves half as far as the first. The list must ignore it for now
            // and follow the first: 200 less the first step of 20.
            Post(PointerPhase.Move, 2, 900 + way);
        }
        Assert.Equal(180, list.Content.AnchoredPosition.Y, 1f);
        Post(PointerPhase.Up, 1, 1100);
        // Now the second finger leads. It goes on from 1000 to 1100 and adds 100 less its first
        // step of 10, so 180 becomes 270.
        for (var y = 1000; y <= 1100; y += 10) Post(PointerPhase.Move, 2, y);
        Assert.Equal(270, list.Content.AnchoredPosition.Y, 1f);

        void Post(PointerPhase phase, int finger, float y)
        {
            Input.Post(new PointerEvent(phase, finger, new(600, y)));
            game.Frame();
        }
    }

    [Fact]
    public void AButtonListsTheMethodsThatItCalls()
    {
        var button = game.Box(500, 500, 200, 100).Object.Add<Button>().Calls(Answer, "constant");

        // Calls gets the method and its argument separately, so the button can name the method
        // with its type. The argument is handed over at the click.
        Assert.Equal(["PointerTests.Answer"], button.Operations);
        game.Tap(500, 500);
        Assert.Equal(["constant"], heard);
    }

    [Fact]
    public void ATapStartsTextInputAndATapElsewhereEndsIt()
    {
        TextInput Line(float y)
        {
            var line = game.Box(500, y, 400, 100).Object.Add<TextInput>();
            line.Edited += heard.Add;
            return line;
        }
        var (name, code) = (Line(500), Line(800));
        game.Tap(500, 500);
        Input.PostText("Ann");
        game.Frame();
        game.Tap(500, 800);
        // Writing passes from one line to the other with a single tap, and the game wants text
        // throughout.
        Assert.Equal((false, true, true), (name.IsWriting, code.IsWriting, Input.WantsText));
        Input.PostText("77");
        game.Frame();
        // The second line ends at 850, so this tap hits nothing and ends the input.
        game.Tap(500, 1100);
        Assert.False(Input.WantsText);
        Assert.Equal(["Ann", "77"], heard);
    }

    [Fact]
    public void DrawingTheInterfaceAllocatesNoMemory()
    {
        for (var i = 0; i < 30; i++)
        {
            var row = game.Box(300, 300 + i * 40, 500, 60);
            row.Object.Add<RowLayout>();
            game.Rect(row.Object).Object.Add<Label>().Text = $"Row {i}";
        }
        var painter = new CanvasPainter(new());
        void Picture()
        {
            game.Frame();
            painter.Paint();
        }
        // The pointer rests on the rows, so finding the element under it is part of the measured
        // work.
        game.Move(400, 400);
        // The first pictures may still allocate, for example while buffers grow, so they are drawn
        // before the measurement.
        for (var i = 0; i < 40; i++) Picture();

        WarmLoop.AllocatesNothing(() =>
        {
            for (var i = 0; i < 100; i++) Picture();
        });
    }

    Button Button(float x, float y, string says) => game.Box(x, y, 200, 100).Object.Add<Button>().Calls(() => heard.Add(says));

    void Answer(string what) => heard.Add(what);
}
