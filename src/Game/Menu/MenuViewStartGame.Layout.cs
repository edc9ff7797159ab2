/*
 * Builds the logo and the start button, which calls OnStartButton; the chip on it starts empty and
 * gets its text from OnEntered.
 */
namespace Game;

public sealed partial class MenuViewStartGame
{
    public Button startButton;

    /// <summary>Where the button leads.</summary>
    public Label nextLevel;

    public static readonly Template<MenuViewStartGame> Template = Recipe.Of<MenuViewStartGame>((home, root) =>
    {
        root.Logo().Pin(Align.Top, 0, 200).Wide(Theme.WindowMargin);
        home.startButton = root.GoButton("go_in", home.OnStartButton);
        home.startButton.Rect.Sized(1060, 240).Pin(Align.Bottom, 0, 330);
        home.nextLevel = home.startButton.Rect.Chip("");
    });
}
