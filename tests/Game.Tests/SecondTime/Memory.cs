using System.Collections;
using System.Reflection;

namespace Game.Tests;

/// <summary>Reads everything that an object and its children remember, as a list of names and values.</summary>
sealed class Memory
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;

    /// <summary>Deeper inside a component are only things that other objects know, too.</summary>
    const int Depth = 4;

    readonly Dictionary<string, object> values = [];
    readonly SceneObject root;
    readonly bool seenOnly;

    /// <param name="seenOnly">leaves out what is switched off</param>
    public Memory(SceneObject root, bool seenOnly = false)
    {
        (this.root, this.seenOnly) = (root, seenOnly);
        Read(root, "");
    }

    /// <summary>Lists where two new objects agree with each other, but not with this used one. What differs between new ones is chance.</summary>
    /// <param name="slack">how much numbers may differ, as a share of the number</param>
    public IEnumerable<string> Compare(Memory created, Memory other, float slack = 0.001f)
    {
        foreach (var name in values.Keys.Union(created.values.Keys))
        {
            var (found, wanted) = (values.GetValueOrDefault(name), created.values.GetValueOrDefault(name));
            if (!AreEqual(found, wanted) && AreEqual(wanted, other.values.GetValueOrDefault(name)))
                yield return $"{name} is {found ?? "nothing"} instead of {wanted ?? "nothing"}";
        }

        bool AreEqual(object? one, object? two) =>
            one is float number && two is float next ? number == next || MathF.Abs(number - next) <= slack * (1 + MathF.Abs(next)) : Equals(one, two);
    }

    void Read(SceneObject part, string path)
    {
        if (seenOnly && !part.Active) return;
        Read(part.Active, $"{path}.Active", 0);
        // The place of the whole object counts in the world: a used one may still belong to another parent.
        Read(part == root ? part.Position : part.LocalPosition, $"{path}.Position", 0);
        Read(part == root ? part.Rotation : part.LocalRotation, $"{path}.Rotation", 0);
        Read(part == root ? part.Scale : part.LocalScale, $"{path}.Scale", 0);
        foreach (var component in part.Components)
        {
            var name = $"{path}.{component.GetType().Name}";
            Read(component.IsEnabled, $"{name}.IsEnabled", 0);
            ReadFields(component, name, 0);
        }
        // A figure takes its pose anew in each frame, so only what it holds is read.
        var children = part.Get<Figure>() == null ? part.Children : part.AllInChildren<Weapon>().Select(static weapon => weapon.Object);
        foreach (var child in children) Read(child, $"{path}/{child.Name}");
    }

    /// <summary>Of the game's own things, all fields count. Of the engine's parts, only what the game can set.</summary>
    void ReadFields(object thing, string path, int depth)
    {
        for (var type = thing.GetType(); type != null && type != typeof(Component) && type != typeof(object); type = type.BaseType)
        {
            var isOwn = type.Assembly == typeof(Quellmark).Assembly;
            foreach (var field in type.GetFields(isOwn ? Own | BindingFlags.NonPublic : Own))
                Read(field.GetValue(thing), $"{path}.{field.Name}", depth + 1);
            if (isOwn) continue;
            foreach (var property in type.GetProperties(Own))
                if (property is { CanRead: true, SetMethod.IsPublic: true } && property.GetIndexParameters().Length == 0)
                    Read(property.GetValue(thing), $"{path}.{property.Name}", depth + 1);
        }
    }

    /// <summary>Gives the game the same random numbers again.</summary>
    public static void RepeatChance()
    {
#pragma warning disable RS0030 // these random numbers belong to the test
        typeof(GameProcess).GetField("<Random>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic)!
            .SetValue(GameProcess.Current, new Random(1));
#pragma warning restore RS0030
    }

    void Read(object? value, string path, int depth)
    {
        switch (value)
        {
            case null: break;
            case SceneObject or Component:
                var known = value as SceneObject ?? ((Component)value).Object;
                if (!IsPart(known)) values[path] = known.IsDestroyed ? "gone" : $"{value}";
                break;
            case Color { A: 0 }: break;
            case float or bool or int or Enum or string: values[path] = value; break;
            case Template template: values[path] = template.Name; break;
            case Tween tween: values[path] = tween.IsAlive; break;
            case Delegate call:
                values[path] = string.Join(", ", call.GetInvocationList().Select(static one => $"{one.Method.DeclaringType?.Name}.{one.Method.Name}"));
                break;
            case IEnumerable list:
                var index = 0;
                foreach (var element in list) Read(element, $"{path}[{index++}]", depth);
                break;
            default:
                if (depth < Depth && value.GetType().Assembly != typeof(Jitter2.World).Assembly) ReadFields(value, path, depth);
                break;
        }
    }

    /// <summary>Objects may look up their own parts when they first need them.</summary>
    bool IsPart(SceneObject? known)
    {
        for (; known != null; known = known.Parent)
            if (known == root) return true;
        return false;
    }
}
