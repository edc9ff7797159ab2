/*
 * Checks that the back key reaches the right button, and that popups react properly to it and to
 * clicks beside them. Add creates buttons that write their name to heard, so the list shows which
 * button was pressed and in which order. The buttons form a stack in the order of their
 * activation: the newest gets the key and then leaves the stack, unless dontPopOnPush keeps it
 * there.
 */
namespace Game.Tests;

public sealed class BackButtonTests : IDisposable
{
    readonly InterfaceGame game = new(director => director.popups = [ExitPopup.Template]);
    readonly List<string> heard = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheBackKeyPressesTheNewestButton()
    {
        var (older, newer) = (Add("older"), Add("newer"));
        game.PressBackKey();
        Assert.Equal(["newer"], heard);
        Assert.Equal(1, AndroidBackButton.GetButtonCount());

        // Switching the object off and on puts the button back on the stack, now to stay: two
        // presses reach it twice. Once it is off, the third press reaches the older button, and
        // the fourth finds an empty stack.
        newer.Object.Active = false;
        newer.Object.Active = true;
        newer.dontPopOnPush = true;
        game.PressBackKey();
        game.PressBackKey();
        newer.Object.Active = false;
        game.PressBackKey();
        game.PressBackKey();

        Assert.Equal(["newer", "newer", "newer", "older"], heard);
        Assert.Equal(0, AndroidBackButton.GetButtonCount());
        Assert.False(older.dontPopOnPush);
    }

    [Fact]
    public void ABackKeyThatBouncesCountsOnce()
    {
        Add("pause").dontPopOnPush = true;
        // Three quick presses and releases, one frame each, must count as one. The button stays on
        // the stack, so it could have been heard three times.
        for (var bounce = 0; bounce < 3; bounce++)
        {
            Input.Post(new KeyEvent(Key.Escape, IsDown: true));
            game.Frame();
            Input.Post(new KeyEvent(Key.Escape, IsDown: false));
            game.Frame();
        }
        Assert.Equal(["pause"], heard);
    }

    [Fact]
    public void AClosingScreenIgnoresTheBackKey()
    {
        var screen = game.Root.Get<Rect>()!.Child("screen").Object;
        screen.Add<CanvasGroup>();
        var panel = screen.Add<Panel>();
        panel.Setup(game.Director);
        panel.Show(withAnimation: false);
        Add("back", panel.Rect).dontPopOnPush = true;

        // The tutorial disables the whole interface like this, but the back key still works.
        game.Root.Add<CanvasGroup>().Interactable = false;
        game.PressBackKey();
        Assert.Equal(["back"], heard);

        // During the closing animation the button still exists, but the list must not grow.
        panel.Hide(withAnimation: true);
        game.PressBackKey();
        Assert.Equal(["back"], heard);
    }

    [Fact]
    public void LeavingTheGameNeedsAConfirmation()
    {
        var director = game.Director;
        director.AppendPopup<ExitPopup>();
        // The opening animation must be over before the card has its full size and takes input.
        game.Run(1.2f);
        var exit = director.GetPopup<ExitPopup>()!;
        Assert.Equal(1, exit.popup.Object.LocalScale.X, 0.01f);

        game.PressBackKey();
        Assert.False(exit.IsVisible);

        director.AppendPopup<ExitPopup>();
        game.Run(1.2f);
        game.Tap(exit.yesButton);
        Assert.True(GameProcess.Current.HasEnded);
    }

    [Fact]
    public void AClickBesideACardClosesIt()
    {
        game.Director.popups = [Card.Template];
        game.Director.PrependPopup<Card>();
        var card = game.Director.GetPopup<Card>()!;
        // The first frame of a large card is slow.
        game.Frame(seconds: 1);
        game.Run(0.1f);
        // Little time has passed for the player, although the slow frame lasted a second, so a
        // click beside the card must not close it yet.
        ClickAt(0.1f);
        Assert.True(card.IsVisible, "The card closed too early.");
        game.Run(1);
        // The middle of the screen lies on the card, so this click leaves it open; the next one,
        // near the edge, closes it.
        ClickAt(0.5f);
        Assert.True(card.IsVisible);
        ClickAt(0.1f);
        Assert.False(card.IsVisible);

        void ClickAt(float height)
        {
            foreach (var phase in (PointerPhase[])[PointerPhase.Down, PointerPhase.Up])
            {
                game.Post(phase, Screen.Size * new Vector2(0.5f, height));
                game.Frame();
            }
        }
    }

    sealed class Panel : UIPanel;

    sealed class Card : DialogPopup
    {
        public static readonly Template<Card> Template = Dialog<Card>(static (popup, card) =>
        {
            // The empty space makes the card tall enough to cover the middle of the screen.
            card.Space(600);
            card.CloseButton(() => popup.Hide(withAnimation: true));
        });
    }

    /// <summary>
    /// The button goes on the given rectangle, or on the root if there is none. The order of the
    /// calls decides which button is the newest.
    /// </summary>
    AndroidBackButton Add(string says, Rect? on = null)
    {
        var button = (on ?? game.Root.Get<Rect>()!).Button("ok").Calls(() => heard.Add(says));
        button.Object.Wake();
        return button.Object.Add<AndroidBackButton>();
    }
}
