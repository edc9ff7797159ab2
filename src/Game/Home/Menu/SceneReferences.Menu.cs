/*
 * Each property runs its Find again on access and can yield null.
 */
namespace Game;

public static partial class SceneReferences
{
    public static PortraitView? PortraitView => Find<PortraitView>();
    public static DebugMenuUI? DebugMenuUI => Find<DebugMenuUI>();
}
