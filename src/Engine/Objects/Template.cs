using System.Numerics;

namespace Engine;

/// <summary>Builds one kind of object tree. The tree is whole before any of its hooks runs.</summary>
/// <param name="name">The name of its record.</param>
/// <param name="recipe">Builds the tree asleep and sets the references inside it.</param>
public class Template(string name, Func<SceneObject> recipe)
{
    SceneObject? sample;

    public string Name => name;

    /// <summary>The component at its root that callers work with.</summary>
    public virtual Type ComponentType => typeof(Component);

    /// <summary>A tree that never wakes, for code that reads the template's own numbers.</summary>
    public SceneObject Sample => sample ??= Build();

    /// <summary>Called when the numbers of the template's record have changed.</summary>
    internal void ForgetSample() => sample = null;

    public SceneObject Create(SceneObject? parent = null)
    {
        var root = Build();
        root.Parent = parent;
        return root.Wake();
    }

    /// <summary>Creates the tree at a place in the world.</summary>
    public SceneObject Create(SceneObject? parent, Vector3 position, Quaternion? rotation = null)
    {
        var root = Build();
        root.Parent = parent;
        root.Position = position;
        if (rotation is { } turned) root.Rotation = turned;
        return root.Wake();
    }

    /// <summary>The tree asleep, for callers that still have something to set before it lives; call <see cref="SceneObject.Wake"/>.</summary>
    public SceneObject Build()
    {
        var root = recipe();
        if (root.Name.Length == 0) root.Name = name;
        return root;
    }

    public override string ToString() => name;
}

/// <summary>A template whose root carries a component that callers work with.</summary>
public sealed class Template<T>(string name, Func<SceneObject> recipe) : Template(name, recipe)
    where T : Component
{
    public override Type ComponentType => typeof(T);

    public new T Sample => base.Sample.Get<T>()!;

    public new T Create(SceneObject? parent = null) => base.Create(parent).Get<T>()!;

    public new T Create(SceneObject? parent, Vector3 position, Quaternion? rotation = null) =>
        base.Create(parent, position, rotation).Get<T>()!;
}
