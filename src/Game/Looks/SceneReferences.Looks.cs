/*
 * Finds parts of the current scene by their type at each access, so callers must expect null.
 */
namespace Game;

public static partial class SceneReferences
{
    public static UIPlayerPreview? PodiumAgent => Podium?.preview;

    public static PodiumAgent? Podium => Find<PodiumAgent>();

    public static WeighingScales? WeighingScales => Find<WeighingScales>();

    public static RoofFriends? RoofFriends => Find<RoofFriends>();

    public static RoofStage? RoofStage => Find<RoofStage>();
}
