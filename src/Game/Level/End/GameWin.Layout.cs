namespace Game;

public sealed partial class GameWin
{
    public static readonly Template<GameWin> Template = End<GameWin>("victory", (panel, ways) =>
        panel.buttons = [ways.GoButton("on_we_go", panel.OnGoButton).Rect]);
}
