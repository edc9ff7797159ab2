/*
 * Builds the victory screen on the frame of End, with a flash and confetti behind the words.
 */
namespace Game;

public sealed partial class GameWin
{
    /// <summary>Hides the change from the battle to the picture.</summary>
    public Image flash;

    public static readonly Template<GameWin> Template = End<GameWin>("victory", dim: 0.06f, TextLook.ScreenTitle, (panel, behind, ways) =>
    {
        panel.flash = behind.Cover().Object.Add<Image>();
        // The image still covers the window after it has faded, so it must let taps through.
        panel.flash.TakesPointer = false;
        behind.Cover().Object.Add<Confetti>();
        panel.buttons = [ways.GoButton("on_we_go", panel.OnGoButton).Rect.Sized(960, 230)];
    });
}
