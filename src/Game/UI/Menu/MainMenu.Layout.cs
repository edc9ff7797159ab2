/*
 * Builds the menu's screen from a logo and a button that calls this same menu's OnPlayButton.
 */
namespace Game;

public sealed partial class MainMenu
{
    public Button playButton;

    public static readonly Template<MainMenu> Template = Recipe.Of<MainMenu>((menu, root) =>
    {
        root.Logo();
        menu.playButton = root.GoButton("go_in", menu.OnPlayButton);
        menu.playButton.Rect.Sized(860, 0).Pin(Align.Bottom, 0, 300);
    });
}
