/*
 * Drives the director's popup queue through taps on close buttons and checks which popup is
 * visible, which takes input and how long the queue is. Three popups that differ just in type are
 * registered as templates when the game is built, and the constructor then subscribes to the queue
 * length before a test acts. Closing is animated, so tests look both right after a tap and after
 * more time has run.
 */
namespace Game.Tests;

public sealed class PopupQueueTests : IDisposable
{
    class Notice : UIPopup
    {
        /// <summary>
        /// Counts calls of EnterView, which tells a popup that came back to the front from one that
        /// was merely visible.
        /// </summary>
        public int entered;
        public Button close = null!;

        public override void EnterView() => entered++;

        public void OnClose() => Hide(withAnimation: true);

        public static Template<T> Make<T>() where T : Notice, new() => Recipe.Of<T>((notice, root) =>
        {
            root.Dim();
            notice.close = root.Button("ok", notice.OnClose);
        });
    }

    sealed class First : Notice;
    sealed class Second : Notice;
    sealed class Third : Notice;

    readonly InterfaceGame game = new(director => director.popups = [Notice.Make<First>(), Notice.Make<Second>(), Notice.Make<Third>()]);
    readonly List<int> lengths = [];

    UIDirector Director => game.Director;

    public PopupQueueTests() => Director.OnPopupQueueUpdate += lengths.Add;

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheNextPopupComesWhenThePlayerClosesTheFirst()
    {
        var (first, second) = (Director.GetPopup<First>()!, Director.GetPopup<Second>()!);
        Director.AppendPopup<First>();
        Director.AppendPopup<Second>();
        Director.AppendPopup<First>();     // First is in the queue already
        game.Run(1);

        // Two lengths for three appends: the repeated First neither grows the queue nor raises an
        // update.
        Assert.Equal([1, 2], lengths);
        Assert.True(first.IsInteractable && !second.IsVisible);

        game.Tap(first.close);
        // Input passes to the second popup at the tap, while the first is still fading out.
        Assert.True(first is { IsVisible: true, IsInteractable: false } && second.IsInteractable);
        game.Run(1);
        Assert.True(!first.IsVisible && !first.IsInQueue && Director.IsPopupFirst<Second>());

        game.Tap(second.close);
        Assert.Equal(0, Director.GetOpenPopupCount());
    }

    [Fact]
    public void ClosingThePopupInFrontShowsTheOneBehind()
    {
        Director.AppendPopup<First>(withAnimation: false, hideOthers: false);
        Director.PrependPopup<Second>(withAnimation: false, hideOthers: false);
        var (first, second) = (Director.GetPopup<First>()!, Director.GetPopup<Second>()!);
        // With hideOthers off both stay visible, and the prepended one gets the higher sibling
        // index, which puts it in front.
        Assert.True(first.IsVisible && second.IsVisible && second.Object.SiblingIndex > first.Object.SiblingIndex);

        Director.PrependPopup<Third>(withAnimation: false);
        // Without hideOthers: false the new front popup hides the others, but they keep their
        // place in the queue.
        Assert.True(!first.IsVisible && !second.IsVisible && first.IsInQueue);
        game.Frame();
        game.Tap(Director.GetPopup<Third>()!.close);
        Assert.True(second.IsInteractable && !first.IsVisible);

        // Read before the tap, so the comparison covers nothing but the return of First.
        var entered = first.entered;
        game.Run(0.5f);
        game.Tap(second.close);
        Assert.True(first.IsInteractable);
        Assert.Equal(entered + 1, first.entered);
    }

    [Fact]
    public void CloseAllPopupsAlsoRemovesWaitingPopups()
    {
        Director.AppendPopup<First>();
        Director.AppendPopup<Second>();

        Director.CloseAllPopups(withAnimation: false);

        Assert.Equal(0, Director.GetOpenPopupCount());
        // Second was still waiting behind First, so an empty queue shows that closing also drops
        // popups not yet shown.
        Assert.DoesNotContain(Director.VisibleScreens, screen => screen is Notice);
    }

    [Fact]
    public void AppendingAnUnknownPopupDoesNothing()
    {
        Director.AppendPopup<ExitPopup>();

        Assert.Null(Director.GetPopup<ExitPopup>());
        // ExitPopup is not among the registered templates, so the append raises no queue update.
        Assert.Empty(lengths);
    }
}
