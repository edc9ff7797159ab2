using System.Numerics;

namespace Engine;

/// <summary>Builds objects of one kind, such as a bullet with all its parts.</summary>
public class Template(string name, Func<SceneObject> recipe)
{
    SceneObject? sample;

    public string Name => name;

    public virtual Type ComponentType => typeof(Component);

    /// <summary>An example object, only for reading its values. It never wakes.</summary>
    public SceneObject Sample => sample ??= Build();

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

    /// <summary>Builds an object, but does not wake it. The caller can change it first, and must then wake it.</summary>
    public SceneObject Build()
    {
        var root = recipe();
        if (root.Name.Length == 0) root.Name = name;
        return root;
    }

    public override string ToString() => name;
}

/// <summary>A template for objects whose root has a component of type <typeparamref name="T"/>.</summary>
public sealed class Template<T>(string name, Func<SceneObject> recipe) : Template(name, recipe)
    where T : Component
{
    public override Type ComponentType => typeof(T);

    public new T Sample => base.Sample.Get<T>()!;

    public new T Create(SceneObject? parent = null) => base.Create(parent).Get<T>()!;

    public new T Create(SceneObject? parent, Vector3 position, Quaternion? rotation = null) =>
        base.Create(parent, position, rotation).Get<T>()!;
}
