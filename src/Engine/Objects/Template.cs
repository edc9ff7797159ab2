using System.Numerics;

namespace Engine;

/// <summary>Builds one kind of object tree.</summary>
/// <param name="recipe">builds the tree asleep</param>
public class Template(string name, Func<SceneObject> recipe)
{
    SceneObject? sample;

    public string Name => name;

    public virtual Type ComponentType => typeof(Component);

    /// <summary>A tree that never wakes, for code that reads the template's numbers.</summary>
    public SceneObject Sample => sample ??= Build();

    /// <summary>Called when the template's record has changed.</summary>
    internal void ForgetSample() => sample = null;

    public SceneObject Create(SceneObject? parent = null)
    {
        var root = Build();
        root.Parent = parent;
        return root.Wake();
    }

    public SceneObject Create(SceneObject? parent, Vector3 position, Quaternion? rotation = null)
    {
        var root = Build();
        root.Parent = parent;
        root.Position = position;
        if (rotation is { } turned) root.Rotation = turned;
        return root.Wake();
    }

    /// <summary>Returns the tree asleep, for callers that must set something first. They then call <see cref="SceneObject.Wake"/>.</summary>
    public SceneObject Build()
    {
        var root = recipe();
        if (root.Name.Length == 0) root.Name = name;
        return root;
    }

    public override string ToString() => name;
}

/// <summary>A template whose root has this component.</summary>
public sealed class Template<T>(string name, Func<SceneObject> recipe) : Template(name, recipe)
    where T : Component
{
    public override Type ComponentType => typeof(T);

    public new T Sample => base.Sample.Get<T>()!;

    public new T Create(SceneObject? parent = null) => base.Create(parent).Get<T>()!;

    public new T Create(SceneObject? parent, Vector3 position, Quaternion? rotation = null) =>
        base.Create(parent, position, rotation).Get<T>()!;
}
