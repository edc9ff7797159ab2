namespace Game;

public static class GameModels
{
    static readonly ContentPart<ModelLibrary> models = new("models", ModelLibrary.Read);
    static readonly ContentPart<PoseLibrary> poses = new("animation/poses", PoseLibrary.Read);

    public static ModelLibrary All => models.Value;

    public static PoseLibrary Poses => poses.Value;

    /// <param name="detail">1 in the battle, up to 2 for icons and near the camera</param>
    public static Model Get(string look, float detail = 1) => All.Get(look, detail);

    /// <summary>Builds an object that shows the model's body. The model's other parts become children of this object and keep their names.</summary>
    public static SceneObject Build(Model model, float outline = 1)
    {
        var root = new SceneObject(model.Name);
        foreach (var (name, mesh) in model.Parts)
        {
            var part = name == Model.Body ? root : new SceneObject(name) { Parent = root, LocalPosition = model.Point(name) };
            if (mesh.TriangleCount == 0) continue;
            var drawable = part.Add<Drawable>();
            (drawable.Mesh, drawable.Look.Outline) = (mesh, outline);
        }
        return root;
    }

    public static SceneObject Build(string look, float detail = 1, float outline = 1) => Build(Get(look, detail), outline);
}
