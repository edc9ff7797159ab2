namespace Game;

// Objects of the scene.
public static partial class Utils
{
    public static T GetOrAddComponent<T>(SceneObject target) where T : Component, new() => target.GetOrAdd<T>();

    public static SceneObject InstantiateAsTemplate(Template template, SceneObject? parent) => template.Create(parent);

    public static void ChangeObjectLayer(SceneObject go, int to, bool recursive = false)
    {
        if (recursive) go.SetLayerRecursively(to);
        else go.Layer = to;
    }

    /// <summary>Calls an action when this frame is over, if the component's object still lives then.</summary>
    public static void ExecuteAtFrameEnd(Component me, Action funk) => me.AtFrameEnd(funk);
}
