/*
 * Checks when screens become visible, take input and report that they are shown or hidden while
 * they fade. The game is built with two panels, one left header and one popover, which start
 * inactive beneath the director. Tests enter them through the director or show them directly, then
 * step time and compare alpha, sibling order and the list of events that Listen fills.
 */
namespace Game.Tests;

public sealed class ScreenFadeTests : IDisposable
{
    sealed class Home : UIPanel;
    sealed class Shop : UIPanel;
    sealed class Bar : UIHeader;
    sealed class Hint : UIPopover;

    readonly InterfaceGame game = new(director =>
    {
        director.panels = [Add<Home>(director), Add<Shop>(director)];
        director.headersLeft = [Add<Bar>(director)];
        director.popovers = [Add<Hint>(director)];
    });
    readonly List<string> heard = [];

    UIDirector Director => game.Director;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Builds an empty screen from a recipe, then deactivates it before attaching it to the
    /// director, so it starts hidden.
    /// </summary>
    static T Add<T>(UIDirector director) where T : UIScreen, new()
    {
        var screen = Recipe.Of<T>((_, _) => { }).Build();
        (screen.Active, screen.Parent) = (false, director.Object);
        return screen.Get<T>()!;
    }

    [Fact]
    public void APanelTakesInputWhileItFadesIn()
    {
        var home = Listen(Director.GetPanel<Home>()!);
        Director.EnterPanel<Home>();

        // Input is on at once although the panel is still fully transparent.
        Assert.True(home.IsInteractable && home.canvasGroup.Alpha == 0);
        // The fade waits before it starts: alpha is still 0 after 0.24 s, partial after 0.44 s,
        // and the shown event has come by 0.64 s.
        game.Run(0.24f);
        Assert.Equal(0, home.canvasGroup.Alpha);
        game.Run(0.2f);
        Assert.InRange(home.canvasGroup.Alpha, 0.1f, 0.99f);
        Assert.Empty(heard);
        game.Run(0.2f);
        Assert.Equal(["Home shown"], heard);

        Director.EnterPanel<Shop>();
        game.Run(0.3f);
        // The panel that is left loses input first and stays visible for part of its fade; it is
        // hidden by 0.4 s.
        Assert.True(home is { IsVisible: true, IsInteractable: false });
        game.Run(0.1f);
        Assert.Equal(["Home shown", "Home hidden"], heard);
        Assert.False(home.IsVisible);
    }

    [Fact]
    public void AScreenThatFadesOutCanBeShownAgainImmediately()
    {
        var home = Listen(Director.GetPanel<Home>()!);
        home.Show(withAnimation: false);
        home.Hide(withAnimation: true);
        game.Run(0.1f);
        home.Show(withAnimation: false);
        // Runs well past the end of the interrupted fade. If Show left that fade going, it would
        // hide the screen again and add "Home hidden".
        game.Run(1);

        Assert.True(home.IsInteractable && home.canvasGroup.Alpha == 1);
        Assert.Equal(["Home shown", "Home shown"], heard);
    }

    [Fact]
    public void AVisibleHeaderFadesInAgainOnlyIfItIsBroughtToTheFront()
    {
        var bar = Listen(Director.GetHeader<Bar>()!);
        Director.EnterHeader<Bar>(UIDirector.HeaderSide.LEFT, popover: false, withAnimation: true);
        game.Run(0.6f);
        Director.EnterHeader<Bar>(UIDirector.HeaderSide.ALL, popover: false, withAnimation: true);
        // Bar is visible already, so entering it without popover changes neither its alpha nor its
        // place.
        Assert.Equal((1, false), (bar.canvasGroup.Alpha, IsInFront(bar)));
        Director.EnterHeader<Bar>(UIDirector.HeaderSide.LEFT, popover: true, withAnimation: true);

        Assert.Equal((0, true), (bar.canvasGroup.Alpha, IsInFront(bar)));
        // No time has run since the second fade began, so its shown event is not in the list yet.
        Assert.Equal(["Bar shown"], heard);
    }

    [Fact]
    public void EnterHeaderIgnoresHeadersOnOtherSides()
    {
        // Bar is registered on the left, so a call for the right side must pass it by.
        Director.EnterHeader<Bar>(UIDirector.HeaderSide.RIGHT, popover: true, withAnimation: false);

        Assert.False(Director.GetHeader<Bar>()!.IsVisible);
    }

    [Fact]
    public void APopoverStaysInFrontOfAPanelThatIsEnteredLater()
    {
        var hint = Director.GetPopover<Hint>()!;
        hint.Show(withAnimation: false);
        // Puts Home in front of the popover first, so EnterPanel has to restore the order itself.
        Director.GetPanel<Home>()!.Object.MoveToFront();
        Director.EnterPanel<Home>(withAnimation: false);

        Assert.True(IsInFront(hint));
    }

    [Fact]
    public void AScreenWithoutACanvasGroupIsRefused()
    {
        // Adds the panel straight to an object instead of building it from a recipe, which leaves
        // it without a canvas group.
        var bare = SceneObject.New("Bare", game.Root).Add<Home>();

        Assert.Equal("UI Panel Bare doesn't have canvas group.", Assert.Throws<InvalidOperationException>(() => bare.Setup(Director)).Message);
    }

    /// <summary>
    /// Fits direct children of the game's root, because the index is compared with the root's child
    /// count.
    /// </summary>
    bool IsInFront(UIScreen screen) => screen.Object.SiblingIndex == game.Root.Children.Count - 1;

    /// <summary>
    /// Names come from the compile-time type, so pass a variable of the concrete screen type; one
    /// typed UIScreen would be recorded as "UIScreen".
    /// </summary>
    T Listen<T>(T screen) where T : UIScreen
    {
        screen.OnShown += () => heard.Add($"{typeof(T).Name} shown");
        screen.OnHidden += () => heard.Add($"{typeof(T).Name} hidden");
        return screen;
    }
}
