/*
 * Finds the drop and chest controllers at each access; either may be null.
 */
namespace Game;

public static partial class SceneReferences
{
    public static DropController? DropController => Find<DropController>();
    public static ChestController? ChestController => Find<ChestController>();
}
