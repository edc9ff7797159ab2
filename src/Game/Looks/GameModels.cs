namespace Game;

/// <summary>All models and poses of the game, read when first asked for.</summary>
public static class GameModels
{
    static readonly Lazy<ModelLibrary> models = new(() => ModelLibrary.Read(Path.Combine(ContentLibrary.Game.Root, "models")));
    static readonly Lazy<PoseLibrary> poses =
        new(() => PoseLibrary.Read(Path.Combine(ContentLibrary.Game.Root, "animation", "poses")));

    public static ModelLibrary All => models.Value;

    public static PoseLibrary Poses => poses.Value;

    /// <param name="detail">1 in the battle; 2 for what stands near the eye: the menu, the icons.</param>
    public static Model Get(string look, float detail = 1) => All.Get(look, detail);
}
