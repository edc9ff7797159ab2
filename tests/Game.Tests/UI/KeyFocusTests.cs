/*
 * Drives the KeyFocus component with key presses in a scene that starts empty except for the
 * director. Each test adds its own buttons with Add, whose handlers write their names to the
 * shared list heard, and then compares that list with the expected order of presses. While no
 * frame is showing, the first arrow key only shows it where the focus already is, and the next one
 * moves it, so many tests press an arrow twice before Enter. Game time passes only through Run,
 * Frame, Add and key or pointer input, so the waits between presses decide whether an Enter
 * counts.
 */
namespace Game.Tests;

public sealed class KeyFocusTests : IDisposable
{
    readonly InterfaceGame game = new(director => director.Object.Add<KeyFocus>());
    readonly List<string> heard = [];

    /// <summary>
    /// Null means that no frame is showing. SingleOrDefault throws if there are two frames, so
    /// reading this also checks that there is at most one.
    /// </summary>
    static SceneObject? Framed => Scenes.Active.FindAll<FocusFrame>().SingleOrDefault()?.Object;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ArrowKeysMoveTheFocusAndEnterPressesTheButton()
    {
        var go = Add("go", -300, 0);
        go.Object.Add<GoKey>();
        Add("right", 300, 100);
        var covered = Add("covered", 300, -300);
        game.Root.Get<Rect>()!.Child().Sized(500, 260).Pin(Align.Center, 300, -300).Object.Add<Image>().Object.Wake();
        Add("far", 320, -700);

        Press(Key.Enter);
        // Nothing lies to the left of "go", so Enter presses it again. From "right", Down then has
        // to pass the covered button and reach "far".
        Press(Key.Left, Key.Enter);
        Press(Key.Right, Key.Enter);
        Press(Key.Down, Key.Enter);
        Assert.Equal(["go", "go", "right", "far"], heard);

        covered.Object.Active = false;
        // A pointer that moves to 5 leaves the focus on "far", but at 50 the pointer takes over
        // and Enter goes back to the main button. The wait keeps each Enter from counting as the
        // second half of a double press.
        foreach (var (moved, pressed) in ((float, string)[])[(5, "far"), (50, "go")])
        {
            game.Post(PointerPhase.Move, new(moved, 0));
            game.Run(DoublePress.Seconds);
            Press(Key.Enter);
            Assert.Equal(pressed, heard[^1]);
        }
    }

    /// <summary>
    /// From "right", "lower" is only 300 away sideways but 190 down, while "left" is 900 away and
    /// 20 up. Sharing the row outweighs the shorter distance.
    /// </summary>
    [Fact]
    public void NeighboursInTheSameRowComeFirst()
    {
        Add("right", 450, 0).Object.Add<GoKey>();
        Add("lower", 150, -190);
        Add("left", -450, 20);
        Press(Key.Left, Key.Left, Key.Enter);
        Assert.Equal(["left"], heard);
    }

    /// <summary>
    /// "home" is to the right of "chest" but 600 lower, too far down to be a neighbour, so the
    /// second Right leaves the focus where it is.
    /// </summary>
    [Fact]
    public void TheSideKeysStayInTheRow()
    {
        Add("chest", -500, 0).Object.Add<GoKey>();
        Add("home", 150, -600);
        Press(Key.Right, Key.Right, Key.Enter);
        Assert.Equal(["chest"], heard);
    }

    /// <summary>
    /// Cells 400 high whose rows are 430 apart leave a gap of 30. Nothing stands to the right of
    /// "last" in its own row, so Right goes up to the closer of the two cells above.
    /// </summary>
    [Fact]
    public void TheSideKeysLeadFromAnUnfinishedRowToTheNearestCellAbove()
    {
        var cells = new[] { Add("last", -300, -430), Add("nearest", 0, 0), Add("farther", 300, 0) };
        foreach (var cell in cells) cell.Rect.Sized(280, 400);
        cells[0].Object.Add<GoKey>();
        Press(Key.Right, Key.Right, Key.Enter);
        Assert.Equal(["nearest"], heard);
    }

    [Fact]
    public void TheSideKeysLeadFromAFullScreenButtonToAnyOtherButtonAndBack()
    {
        var next = Add("next card", 0, 0);
        next.Object.Add<GoKey>();
        // The button now covers the window, so "skip" lies inside its area and not beside it. The
        // usual comparison of positions has no clear side here, yet Right must lead out and Left
        // must lead back.
        next.Rect.Stretch().FillsWindow = true;
        Add("skip", 600, -900);
        Press(Key.Right, Key.Right, Key.Enter);
        Press(Key.Left);
        game.Run(0.2f);
        Press(Key.Enter);
        Assert.Equal(["skip", "next card"], heard);
    }

    [Fact]
    public void AMainButtonTakesTheEnterKeyFromAFullScreenButtonOnceItIsInTheWindow()
    {
        var behind = Add("anywhere", 0, 0);
        behind.Object.Add<GoKey>();
        behind.Rect.Stretch().FillsWindow = true;
        Press(Key.Down, Key.Enter);

        // A whole screen height below the middle, this main button is outside the window, so Enter
        // must still go to the button behind it.
        var thanks = Add("thanks", 0, -Screen.Height);
        thanks.Object.Add<GoKey>();
        game.Run(DoublePress.Seconds);
        Press(Key.Enter);
        Assert.Equal(["anywhere", "anywhere"], heard);

        // At -600 the button is in the window, and the next Enter goes to it without any arrow
        // key.
        thanks.Rect.Pin(Align.Center, 0, -600);
        game.Run(DoublePress.Seconds);
        Press(Key.Enter);
        Assert.Equal(["anywhere", "anywhere", "thanks"], heard);
    }

    /// <summary>
    /// The rhythm is the number of seconds between two presses of Enter. Over 60 seconds, 0.25
    /// gives 240 presses and 1.5 gives 40, so both hurried and slow pressing are covered.
    /// </summary>
    [Theory]
    [InlineData(0.25f)]
    [InlineData(1.5f)]
    public void EnterPaysOnceForEachArrowKey(float rhythm)
    {
        var one = Add("one", 0, 0);
        one.Pays();
        Add("ten", 600, 0);
        PressForAMinute();
        Assert.Empty(heard);
        // Many presses leave one message on the screen, not a pile of them.
        Assert.Equal("This has a price. Press an arrow key, then Enter.", Assert.Single(Scenes.Active.FindAll<FloatingErrorText>()).label!.Text);

        Press(Key.Right);
        // The arrow key shows the frame at the price and also removes the message, which has done
        // its job.
        Assert.Equal(one.Object, Framed);
        Assert.Empty(Scenes.Active.FindAll<FloatingErrorText>());
        // One arrow key allows one payment. The payment hides the frame, and the remaining presses
        // of the minute do nothing until another arrow key comes.
        PressForAMinute();
        Assert.Equal(["one"], heard);
        Assert.Null(Framed);
        Press(Key.Right);
        PressForAMinute();
        Assert.Equal(["one", "one"], heard);

        // The frame goes to "ten" and back to "one", but moving the pointer cancels the permission
        // that the arrow keys gave.
        Press(Key.Right, Key.Right, Key.Left);
        game.Post(PointerPhase.Move, new(500, 500));
        PressForAMinute();
        // This arrow key was for "one". When that price disappears, the permission must not pass
        // to "five", which the player has not chosen.
        Press(Key.Right);
        Add("five", 0, -300).Pays();
        one.Object.Active = false;
        PressForAMinute();
        Assert.Equal(["one", "one"], heard);

        void PressForAMinute()
        {
            for (var time = 0f; time < 60; time += rhythm)
            {
                Press(Key.Enter);
                game.Run(rhythm);
            }
        }
    }

    /// <summary>The first arrow key only shows that the frame is at the price. The player may have expected it at the way back.</summary>
    [Fact]
    public void AnArrowTowardsTheWayBackAndAQuickEnterDoNotPay()
    {
        Add("train", 0, 0).Pays();
        Add("back", -600, 0).Object.Add<AndroidBackButton>();
        game.Run(1);
        // Left points at "back", but it only brings up the frame on "train". Both quick presses of
        // Enter are therefore ignored.
        Press(Key.Left, Key.Enter, Key.Enter);
        Assert.Empty(heard);
        game.Run(DoublePress.Seconds);
        // After the wait, the frame has been visible long enough and Enter pays. Up does not point
        // towards "back", so the Enter straight after it pays too.
        Press(Key.Enter, Key.Up, Key.Enter);
        Assert.Equal(["train", "train"], heard);
        // The last payment hid the frame, so the first Left shows it again and the second moves it
        // to "back".
        Press(Key.Left, Key.Left, Key.Enter);
        Assert.Equal(["train", "train", "back"], heard);
    }

    /// <summary>At home a player may go on pressing Enter after the last card of a chest.</summary>
    [Fact]
    public void AButtonThatWaitsReactsEvenIfThePlayerKeepsPressing()
    {
        var card = Add("card", 0, 0);
        card.Object.Add<GoKey>();
        card.Calls(() => card.Object.Active = false);
        // Both buttons share one place, so the card is moved to the front and hides this one until
        // it closes. Calm makes the button ignore Enter for a while after that.
        Add("go in", 0, 0).Object.Add<GoKey>().Calm = 1;
        card.Object.MoveToFront();
        game.Run(2);
        Press(Key.Enter);
        // Four presses, 0.2 seconds apart, end about 0.8 seconds after the card closed, still
        // inside the Calm of 1.
        for (var time = 0f; time < 0.8f; time += 0.2f) PressAgain();
        Assert.Equal(["card"], heard);
        // These two come at about 1.0 and 1.2 seconds. Only the last entry is checked, so it does
        // not matter which of them gets through.
        PressAgain();
        PressAgain();
        Assert.Equal("go in", heard[^1]);

        void PressAgain()
        {
            game.Run(0.2f);
            Press(Key.Enter);
        }
    }

    [Fact]
    public void NoMessageHidesThePriceAfterADoublePress()
    {
        Add("offer", 0, 0);
        Press(Key.Down, Key.Enter);
        Add("10 gems", 0, 0).Pays();
        // After only 0.2 seconds, this Enter belongs to the press on "offer". It must neither pay
        // nor bring up the message, which would cover the new price.
        game.Run(0.2f);
        Press(Key.Enter);
        Assert.Empty(Scenes.Active.FindAll<FloatingErrorText>());
        game.Run(DoublePress.Seconds);
        Press(Key.Enter);
        Assert.Single(Scenes.Active.FindAll<FloatingErrorText>());
        Assert.Equal(["offer"], heard);
    }

    [Fact]
    public void EnterOnACardDoesNotPayForWhatLiesBelowIt()
    {
        var card = Add("card", 0, 0);
        card.Object.Add<GoKey>();
        card.Calls(() => card.Object.Active = false);
        Add("10 gems", 0, 0).Pays();
        card.Object.MoveToFront();
        game.Run(2);
        Press(Key.Enter);
        // Even 0.7 seconds after the card has gone, Enter does not pay, because no arrow key has
        // pointed at the price that came into view.
        game.Run(0.7f);
        Press(Key.Enter);
        Assert.Equal(["card"], heard);
    }

    /// <summary>An offer that opens by itself has such a button: Enter closes the offer.</summary>
    [Fact]
    public void APriceThatIsNotTheMainButtonAlsoNeedsAnArrowKey()
    {
        // Switching off what Pays returns keeps the offer from being the main button, so "close"
        // has that role.
        Add("offer", 0, 0).Pays().IsEnabled = false;
        Add("close", 600, 900).Object.Add<GoKey>();
        Press(Key.Down, Key.Down, Key.Enter);
        // The payment used up the arrow keys. Another Enter presses neither the offer nor "close",
        // and no frame is left.
        game.Run(DoublePress.Seconds);
        Press(Key.Enter);
        Assert.Equal(["offer"], heard);
        Assert.Null(Framed);
    }

    /// <summary>When the agent falls, the player may still press the keys of the fight: one leads to the price of a revival.</summary>
    [Fact]
    public void TheSpaceBarNeverPays()
    {
        Add("40 gems", 0, 0).Pays();
        // D works as a direction key and shows the frame, but Space must not pay even then. Enter
        // can, after the wait.
        Press(Key.D, Key.Space);
        Assert.Empty(heard);
        Press(Key.D);
        game.Run(DoublePress.Seconds);
        Press(Key.Enter);
        Assert.Equal(["40 gems"], heard);
    }

    [Fact]
    public void EnterDoesNotMoveASlider()
    {
        var slider = game.Root.Get<Rect>()!.Slider(500);
        slider.Rect.Pin(Align.Center);
        slider.Object.Wake();
        game.Frame();
        (slider.Value, slider.Max) = (1, 1);
        // The value starts at its maximum, so a press that landed elsewhere on the slider would
        // lower it and show up here.
        Press(Key.Down, Key.Enter);
        Assert.Equal((slider.Object, 1), (Framed, slider.Value));
    }

    [Fact]
    public void AGreyButtonSaysAtOnceWhyItCannotBePaid()
    {
        var dear = Add("not enough gems", 0, 0);
        dear.Pays();
        // A grey button takes no payment, so its handler may run without an arrow key and tell the
        // player the reason.
        dear.SetLook(ButtonLook.Off);
        Press(Key.Enter);
        Assert.Equal(["not enough gems"], heard);
        // Nothing was paid, so the frame stays, unlike after a real payment.
        Press(Key.Down, Key.Enter);
        Assert.Equal(dear.Object, Framed);
    }

    /// <summary>While a wheel turns, only its prizes can be pressed, and each opens a card.</summary>
    [Fact]
    public void EnterWaitsForAMainButtonThatIsStillAppearing()
    {
        var first = Add("spin", 0, 0);
        first.Object.Add<GoKey>();
        Press(Key.Down, Key.Enter);
        first.Object.Active = false;
        Add("prize", 0, 0);
        // Even after two seconds the focus does not settle on the prize, which is no main button.
        game.Run(2);
        Assert.Null(Framed);
        // This Enter finds no main button and must not fall on the prize. Once "enough" is there,
        // it is pressed exactly once.
        Press(Key.Enter);
        Add("enough", 0, -300).Object.Add<GoKey>();
        game.Run(0.2f);
        Press(Key.Enter);
        Assert.Equal(["spin", "enough"], heard);
    }

    [Fact]
    public void TheFocusMovesToANewCardAndReturnsWhenTheCardCloses()
    {
        Add("home", 0, 0).Object.Add<GoKey>();
        Add("door", 600, 0);
        Press(Key.Right, Key.Right, Key.Enter);

        var card = game.Root.Get<Rect>()!.Child().Stretch();
        card.Object.Add<Image>();
        card.Object.Wake();
        Add("close", 200, 300, card).Object.Add<AndroidBackButton>();
        // The first frame of a large card is slow.
        game.Frame(seconds: 1);
        game.Run(0.1f);
        Add("answer", 0, -500, card).Object.Add<GoKey>();
        game.Run(0.2f);
        // The second half of a double press of Enter must neither press the answer nor open the card again.
        Press(Key.Enter);
        Assert.Equal(["door"], heard);
        game.Run(0.2f);
        Press(Key.Enter);

        card.Object.Active = false;
        game.Run(0.2f);
        Press(Key.Enter);
        Assert.Equal(["door", "answer"], heard);
        // The focus went back to "door", where it was before the card opened, and not to the main
        // button "home". Enter works there only after a further wait.
        game.Run(0.5f);
        Press(Key.Enter);
        Assert.Equal(["door", "answer", "door"], heard);
    }

    [Fact]
    public void EnterDoesNotCloseACardThatHasJustOpenedByItself()
    {
        var door = Add("door", 0, 0);
        Press(Key.Down);
        door.Object.Active = false;
        Add("close", 200, 300).Object.Add<AndroidBackButton>();
        game.Run(0.1f);
        // A frame of a large card is slow.
        game.Frame(seconds: 1);
        // Over a second has passed by the clock, but nearly all of it in one slow frame, which
        // gave the player no time to see the card. Enter therefore stays blocked for a little
        // longer.
        Press(Key.Enter);
        Assert.Empty(heard);
        game.Run(0.5f);
        Press(Key.Enter);
        Assert.Equal(["close"], heard);
    }

    [Fact]
    public void TheFocusIsWhereItWasAfterThePlayerHasWrittenOnACard()
    {
        Add("play", 0, 0).Object.Add<GoKey>();
        Add("sign in", 600, 0);
        Press(Key.Right, Key.Right);

        var card = Canvas.Build("Card", order: 1);
        // The card is a canvas of its own with its own KeyFocus, so the focus of the scene below
        // has to survive until the card is destroyed.
        card.Add<KeyFocus>();
        card.Get<Rect>()!.Dim(0.9f);
        var name = card.Get<Rect>()!.TextInput("your_name", 1000);
        Scenes.Keep(card);
        card.Wake();
        name.Begin();
        game.Run(1);
        card.Destroy();
        game.Run(1);
        Press(Key.Enter);
        Assert.Equal(["sign in"], heard);
    }

    [Fact]
    public void TheFocusDoesNotReturnToAControlThatThePlayerHasLeft()
    {
        var gems = Add("gems", -600, 0);
        var offer = Add("offer", 0, 0);
        var door = Add("door", 600, 0);
        Press(Key.Left, Key.Left);
        game.Root.Get<KeyFocus>()!.PointTo(offer);
        Press(Key.Right);
        offer.Object.Active = door.Object.Active = false;
        Add("train", 0, -500).Object.Add<GoKey>();
        game.Run(0.2f);
        Press(Key.Enter);
        // "gems" could still be pressed, which shows that the focus passed it over because the
        // player had left it, not because it was unusable.
        Assert.True(gems.IsUsable);
        Assert.Equal(["train"], heard);
    }

    /// <summary>In the kit, the frame moves from a weapon of the bag to a slot, and the slot opens a card that leaves the bag visible.</summary>
    [Fact]
    public void TheFocusEntersACardAlthoughAnEarlierControlIsStillVisible()
    {
        Add("weapon", 0, -500);
        Press(Key.Down);
        // Both share one place, and "improve" lies above the slot once it is active. The second
        // Enter must reach it and not fall back to the visible "weapon".
        var (slot, improve) = (Add("slot", 0, 500), Add("improve", 0, 500));
        improve.Object.Add<GoKey>();
        improve.Object.Active = false;
        slot.Calls(() => improve.Object.Active = true);
        game.Root.Get<KeyFocus>()!.PointTo(slot);
        for (var i = 0; i < 2; i++)
        {
            Press(Key.Enter);
            game.Run(1);
        }
        Assert.Equal(["slot", "improve"], heard);
    }

    /// <summary>When the agent dies and the revive screen opens, the player may still be holding an arrow key.</summary>
    [Fact]
    public void AnArrowKeyThatIsAlreadyHeldDoesNotShowTheFocusFrame()
    {
        Add("get up", 0, 0);
        // A repeat event stands for a key that was already down. It shows no frame, so Space has
        // nothing to press until a fresh Up arrives.
        Input.Post(new KeyEvent(Key.Up, IsDown: true, IsRepeat: true));
        game.Frame();
        Press(Key.Space);
        Assert.Empty(heard);
        Press(Key.Up, Key.Space);
        Assert.Equal(["get up"], heard);
    }

    [Fact]
    public void AListScrollsWithTheArrowKeys()
    {
        var list = game.Root.Get<Rect>()!.ScrollList();
        list.Rect.Pin(Align.Center).Sized(500, 700);
        for (var i = 0; i < 12; i++)
        {
            // Each handler needs its own copy, because the handlers share the loop variable and
            // would all report 12 after the loop.
            var row = i;
            list.Content.Button("ok", height: 200).Calls(() => heard.Add($"{row}"));
        }
        list.Object.Wake();
        game.Run(0.1f);
        list.VerticalPosition = 1;

        // The first Up shows the frame and the others climb to row 0. Eleven presses of Down then
        // end at row 11, with the list scrolled to its bottom, position 0.
        Press(Key.Up, Key.Up, Key.Up, Key.Up);
        for (var i = 0; i < 11; i++) Press(Key.Down);
        Press(Key.Enter);

        Assert.Equal(["11"], heard);
        Assert.Equal(0, list.VerticalPosition, 0.01f);

        // Down must not lead from this button to a hidden row of the list.
        Add("below", 0, -500);
        Press(Key.Down, Key.Enter);
        list.VerticalPosition = 1;
        game.Run(0.1f);
        Press(Key.Down, Key.Enter);
        Assert.Equal(["11", "below", "below"], heard);
    }

    /// <summary>
    /// "back" is straight below the weapon and "shred" is 750 to the side, yet Down prefers the
    /// main button.
    /// </summary>
    [Fact]
    public void TheDownKeyLeadsFromABagToTheMainButton()
    {
        Add("weapon", -550, 0, AddBag());
        Add("back", -550, -500);
        Add("shred", 200, -500).Object.Add<GoKey>();

        Press(Key.Up, Key.Up, Key.Down, Key.Enter);
        Assert.Equal(["shred"], heard);
    }

    [Fact]
    public void TheSideKeysLeadToNoCellThatTheMainButtonCovers()
    {
        Add("cell", -100, -340, AddBag());
        Add("back", -550, -290);
        var build = Add("build", 100, -290);
        // A width of 1000 around x = 100 covers everything from -400 to 600, the cell included, so
        // Left has to skip the cell and reach "back".
        build.Rect.Sized(1000, 150);
        build.Object.Add<GoKey>();

        Press(Key.Left, Key.Left, Key.Enter);
        Assert.Equal(["back"], heard);
    }

    /// <summary>
    /// "slot" is straight above the tab, but the bag lies between them. Up must enter the bag
    /// although its only cell is far to the side.
    /// </summary>
    [Fact]
    public void TheUpKeyLeadsFromATabIntoANearlyEmptyBag()
    {
        Add("slot", 0, 330);
        Add("only thing", -550, 0, AddBag());
        Add("tab", 0, -500).Object.Add<GoKey>();

        Press(Key.Up, Key.Up, Key.Enter);
        Assert.Equal(["only thing"], heard);
    }

    /// <returns>the bag's only row</returns>
    Rect AddBag()
    {
        var bag = game.Root.Get<Rect>()!.ScrollList();
        bag.Rect.Pin(Align.Center).Sized(1400, 400);
        var row = bag.Content.Child().Sized(1400, 200);
        bag.Object.Wake();
        return row;
    }

    /// <summary>
    /// Positions count from the middle of the parent, with y growing upwards. A button added later
    /// lies above an earlier one at the same place. Each call also runs one frame, so adding
    /// buttons moves game time on.
    /// </summary>
    Button Add(string says, float x, float y, Rect? on = null)
    {
        var button = (on ?? game.Root.Get<Rect>()!).Button("ok").Calls(() => heard.Add(says));
        button.Rect.Pin(Align.Center, x, y);
        button.Object.Wake();
        game.Frame();
        return button;
    }

    void Press(params ReadOnlySpan<Key> keys) => game.Press(keys);
}
