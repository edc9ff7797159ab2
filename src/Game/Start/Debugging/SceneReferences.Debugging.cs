/*
 * Each read calls Find again, and may give null.
 */
namespace Game;

public static partial class SceneReferences
{
    public static DebugUI? DebugUI => Find<DebugUI>();

    public static DebugMenuUI? DebugMenuUI => Find<DebugMenuUI>();
}
