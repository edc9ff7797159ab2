/*
 * Checks how long short messages and the offline note stay, what removes them early, and that they
 * ignore the game's pause. The constructor gives the director one popover, already built but
 * inactive, and one popup as a recipe. This happens before the scene is entered, so the director
 * has both from its first frame.
 */
namespace Game.Tests;

public sealed class MessageTests : IDisposable
{
    readonly InterfaceGame game = new(director =>
    {
        var popover = NoInternetPopover.Template.Build();
        (popover.Active, popover.Parent) = (false, director.Object);
        director.popovers = [popover.Get<NoInternetPopover>()!];
        director.popups = [Recipe.Of<Question>((_, _) => { })];
    });

    public void Dispose() => game.Dispose();

    [Fact]
    public void AMessageStaysUntilItsTimeIsOverOrAnotherOneOrAPopupComes()
    {
        var cause = SceneObject.New("Cause", game.Root).Add<Rect>();
        // The square touches the left edge of the screen and its pivot is its lower left corner,
        // so (100, 100) is its middle.
        cause.Anchor(0, 0.5f);
        (cause.Size, cause.Pivot) = (new(200), default);
        var message = FloatingErrorText.Show(cause, "Not enough gems");
        var start = message.Rect.ToScreen().Y;
        game.Frame();

        var label = message.label!;
        // A label 300 wide centred at x = 100 would begin at -50, so the message has to shift to
        // stay on the screen.
        Assert.True(message.Rect.ToScreen().X - label.PreferredWidth / 2 >= 0);
        Assert.Equal(80, start - cause.ToScreen(new(100)).Y, 0.5f);
        game.Run(1.5f);
        Assert.Equal((true, 1), (message.Rect.ToScreen().Y > start, label.Color.A));
        var place = message.Rect.ToScreen();
        cause.AnchoredPosition += new Vector2(500, 100);
        game.Frame();
        // The message follows its cause. With 500 more to the left there is room, so it is now
        // centred exactly. The tolerance allows for its own slow rise.
        Assert.Equal(100, message.Rect.ToScreen().Y - place.Y, 0.5f);
        Assert.Equal(cause.ToScreen(new(100)).X, message.Rect.ToScreen().X, 0.5f);
        var longer = FloatingErrorText.Show(cause, "Finish this one first, then leave");
        game.Frame();
        Assert.True(message.IsDestroyed);
        // A longer text stays longer: this one is still fully opaque after 3 seconds and gone
        // after 5.
        game.Run(3);
        Assert.Equal(1, longer.label!.Color.A);
        game.Run(2);
        Assert.True(longer.IsDestroyed);
        var last = FloatingErrorText.Show(cause, "Not enough gems");
        game.Director.PrependPopup<Question>();
        // No frame runs in between, so the popup has to remove the message at once.
        Assert.True(last.IsDestroyed);
    }

    [Fact]
    public void ShowingTheOfflineNoteAgainRestartsItsTwoSeconds()
    {
        var note = game.Director.GetPopover<NoInternetPopover>()!;
        note.Show(withAnimation: true);
        game.Run(1.5f);
        note.Show(withAnimation: true);
        Assert.Equal(1, note.canvasGroup.Alpha);
        // Three seconds after the first Show, but only 1.5 after the second, the note is still up.
        // One more second makes 2.5 and ends it.
        game.Run(1.5f);
        Assert.True(note.IsInteractable);
        game.Run(1);
        Assert.False(note.IsVisible);
    }

    [Fact]
    public void MessagesComeAndGoWhileTheGameIsPaused()
    {
        // With a scale of 0, scaled game time stands still, so the fades and waits below must run
        // on real time.
        Time.Scale = 0;
        var message = FloatingErrorText.Show(game.Director, "Not enough gems");
        var note = game.Director.GetPopover<NoInternetPopover>()!;
        note.Show(withAnimation: true);
        game.Director.AppendPopup<Question>(hideOthers: false);
        var question = game.Director.GetPopup<Question>()!;
        game.Run(1);
        Assert.Equal((1, 1), (note.canvasGroup.Alpha, question.canvasGroup.Alpha));
        question.Hide(withAnimation: true);
        game.Run(2);
        Assert.True(message.IsDestroyed);
        Assert.False(note.IsVisible || question.IsVisible);
    }

    sealed class Question : UIPopup;
}
