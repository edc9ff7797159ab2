/*
 * Looks up the chest controller through Find at each access; it may be null.
 */
namespace Game;

public static partial class SceneReferences
{
    public static ChestController? ChestController => Find<ChestController>();
}
