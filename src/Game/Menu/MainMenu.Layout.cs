/*
 * Builds the logo and the play button, which calls OnPlayButton; the chip on it starts empty and
 * gets its text from Show.
 */
namespace Game;

public sealed partial class MainMenu
{
    public Button playButton;

    /// <summary>Where the button leads.</summary>
    public Label nextLevel;

    public static readonly Template<MainMenu> Template = Recipe.Of<MainMenu>((menu, root) =>
    {
        root.Logo().Pin(Align.Top, 0, 200).Wide(Theme.WindowMargin);
        menu.playButton = root.GoButton("go_in", menu.OnPlayButton);
        menu.playButton.Rect.Sized(1060, 240).Pin(Align.Bottom, 0, 250);
        menu.nextLevel = menu.playButton.Rect.Chip("");
    });
}
