/*
 * Passes on the current ItemController.Instance at each read, without keeping it.
 */
namespace Game;

public static partial class SceneReferences
{
    public static ItemController? ItemController => ItemController.Instance;
}
