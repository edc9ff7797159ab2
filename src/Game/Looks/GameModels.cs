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

    /// <summary>Builds the model and stands it on this place of the parent.</summary>
    /// <param name="turn">the angle around the vertical axis, in degrees</param>
    public static SceneObject Place(SceneObject parent, Model model, Vector3 at, float turn, float size = 1, float outline = 1)
    {
        var thing = Build(model, outline);
        (thing.Parent, thing.LocalPosition, thing.LocalEulerAngles, thing.LocalScale) = (parent, at, new(0, turn, 0), new(size));
        return thing;
    }
}
