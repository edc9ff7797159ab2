/*
 * Looks up a mode's controller at each read; callers must allow for null outside that mode.
 */
namespace Game;

public static partial class SceneReferences
{
    public static OperationController? OperationController => Find<OperationController>();
    public static ExpeditionController? ExpeditionController => Find<ExpeditionController>();
    public static RaidController? RaidController => Find<RaidController>();
}
