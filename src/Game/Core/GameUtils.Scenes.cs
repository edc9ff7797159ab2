/*
 * Names the game's scenes and reports a pause while time stands still.
 */
namespace Game;

public static partial class GameUtils
{
    public const string FirstSceneName = "Loading";
    public const string GameSceneName = "GameScene";
    public const string MenuSceneName = "MainMenu";

    public static bool IsPaused => Time.Scale == 0;
}
