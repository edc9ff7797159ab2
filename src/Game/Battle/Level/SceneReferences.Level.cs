/*
 * Gives the level's code one place to reach its controllers: each property calls Find when it is
 * read and may return null, so callers must check for null or be sure that the component exists.
 */
namespace Game;

public static partial class SceneReferences
{
    public static Audio? Audio => Find<Audio>();
    public static LevelController? LevelController => Find<LevelController>();
    public static DropController? DropController => Find<DropController>();
    public static GameController? GameController => Find<GameController>();
    public static EpisodeController? EpisodeController => Find<EpisodeController>();
    public static WorldController? WorldController => Find<WorldController>();
    public static SeeThrough? SeeThrough => Find<SeeThrough>();
    public static TimeScaleController? TimeScale => Find<TimeScaleController>();
    public static DebugUI? DebugUI => Find<DebugUI>();
}
