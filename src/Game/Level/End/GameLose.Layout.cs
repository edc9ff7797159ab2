/*
 * Builds the defeat screen on the common frame of End, with the restart as its main button.
 */
namespace Game;

public sealed partial class GameLose
{
    static readonly TextLook titleLook = TextLook.ScreenTitle with { Foot = ButtonLook.Close.Top, OutlineColor = ButtonLook.Close.Line };

    /// <summary>
    /// Replacing the whole list loses nothing, because End adds its leave button afterwards.
    /// </summary>
    public static readonly Template<GameLose> Template = End<GameLose>("defeat", dim: 0.55f, titleLook, (panel, _, ways) =>
        panel.buttons = [ways.GoButton("once_more", panel.ExitScreenRestart).Rect.Sized(960, 230)]);
}
