namespace Game;

public sealed partial class GameWin
{
    public static readonly Template<GameWin> Template = End<GameWin>("victory", dim: 0.2f, TextLook.ScreenTitle, (panel, behind, ways) =>
    {
        behind.Object.Add<Confetti>();
        panel.buttons = [ways.GoButton("on_we_go", panel.OnGoButton).Rect.Sized(960, 230)];
    });
}
