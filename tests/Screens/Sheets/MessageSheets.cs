/*
 * Shows short messages that lie over the menu or a fight: two popovers with warnings, an error
 * text, a fading count and a tip. The first two are asked of their own class or of Director. The
 * count and the tip are created from a template under Director's object and then set up. The
 * delays are mostly short, to catch messages before they fade.
 */
namespace Screens;

sealed class NoInternetPopoverSheet : Sheet<NoInternetPopover>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("over the menu", NoInternetPopover.Open, after: 0.6f),
        State.InLevel("over a fight", NoInternetPopover.Open, after: 0.6f),
    ];
}

sealed class UnsavedPopoverSheet : Sheet<UnsavedPopover>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("over the menu", Open, after: 0.6f),
        State.InLevel("over a fight", Open, after: 0.6f),
    ];

    /// <summary>
    /// The popover appears without its animation, so the delay does not have to match one.
    /// </summary>
    static void Open() => Director.GetPopover<UnsavedPopover>()!.Show(withAnimation: false);
}

sealed class FloatingErrorTextSheet : Sheet<FloatingErrorText>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("over a button", static () => Show("cloud_connection_error"), after: 0.4f),
        State.InMenu("a long message", static () => Show("data_conflict_explanation"), after: 0.4f),
    ];

    /// <summary>
    /// The text is anchored to the start button, so the menu panel and its home view must exist.
    /// The name is an argument for the localised text.
    /// </summary>
    static void Show(string key) =>
        FloatingErrorText.Show(Director.GetPanel<MenuViewer>()!.GetView<MenuViewStartGame>()!.startButton, LocalizedUIText.GetString(key, "Mara"));
}

sealed class FadingResourceCountSheet : Sheet<FadingResourceCount>
{
    public override IReadOnlyList<State> States => [State.InMenu("gems", Show, after: 0.2f)];

    static void Show() =>
        FadingResourceCount.Template.Create(Director.Object).Get<FadingResourceCount>()!.Setup(Icon.Of("Gems"), "+12");
}

sealed class PopoverSheet : Sheet<Popover>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("below the place it points at", () => Show(0.5f, 0.8f)),
        State.InMenu("in the corner", () => Show(0.02f, 0.05f)),
    ];

    /// <summary>
    /// Takes x and y as fractions of the screen, so the place fits any shape. On 1920 by 1080, 0.5
    /// and 0.8 give 960 and 864, while 0.02 and 0.05 give about 38 and 54, where the popover has
    /// little room.
    /// </summary>
    static void Show(float x, float y)
    {
        var popover = Popover.Template.Create(Director.Object).Get<Popover>()!;
        popover.ShowPopover(Screen.Width * x, Screen.Height * y, LocalizedUIText.GetString("tip_2"));
    }
}
