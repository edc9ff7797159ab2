namespace Engine;

/// <summary>The objects that are loaded and unloaded together.</summary>
public sealed partial class Scene(string name)
{
    internal readonly List<SceneObject> roots = [];
    readonly Queue<Action> later = [];

    public string Name { get; } = name;

    public IReadOnlyList<SceneObject> Roots => roots;

    public bool IsUnloaded { get; private set; }

    /// <summary>Makes the object a root of this scene, but does not wake it.</summary>
    public SceneObject Add(SceneObject root)
    {
        if (root.Scene == this && root.Parent == null) return root;
        if (root.Parent != null) root.Parent = null;
        root.Scene?.roots.Remove(root);
        roots.Add(root);
        root.EnterScene(this);
        return root;
    }

    /// <summary>Adds a part that is built later. While the scene loads in the background, the game builds only one part per frame.</summary>
    public void Later(Action part) => later.Enqueue(part);

    internal bool IsBuilt => later.Count == 0;

    internal void BuildPart() => later.Dequeue()();

    /// <summary>
    /// Returns the first component of this type on an active object. Searches this scene, then the objects that are kept over scene changes.
    /// </summary>
    public T? FindFirst<T>() where T : class => First<T>(roots) ?? First<T>(GameProcess.Current.Scenes.Kept.roots);

    public List<T> FindAll<T>(bool inactiveToo = false) where T : class
    {
        var found = new List<T>();
        foreach (var root in roots) root.AllInChildren(found, inactiveToo);
        if (GameProcess.Current.Scenes.Kept is var kept && kept != this)
            foreach (var root in kept.roots) root.AllInChildren(found, inactiveToo);
        return found;
    }

    internal void Wake()
    {
        while (!IsBuilt) BuildPart();
        foreach (var root in roots.ToArray()) root.Wake();
    }

    internal void Unload()
    {
        while (roots.Count > 0) roots[^1].DestroyNow();
        IsUnloaded = true;
    }

    static T? First<T>(List<SceneObject> roots) where T : class
    {
        foreach (var root in roots)
            if (root.GetInChildren<T>() is { } found) return found;
        return null;
    }
}
