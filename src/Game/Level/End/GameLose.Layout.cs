namespace Game;

public sealed partial class GameLose
{
    public static readonly Template<GameLose> Template = End<GameLose>("defeat", (panel, ways) =>
        panel.buttons = [ways.GoButton("once_more", panel.ExitScreenRestart).Rect]);
}
