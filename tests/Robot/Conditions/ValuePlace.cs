/*
 * Evaluates a text such as Class.Member[0].Method(1) in the running game by reflection. The
 * constructor splits it into parts and checks the class and its first member; the types of later
 * parts are known only from the values found on the way, so errors there are StepFailures. Value
 * walks the parts from left to right on each call: Ask gets a member from the object before it,
 * and Index then applies the brackets.
 */
using System.Collections;
using System.Reflection;

namespace Robot;

/// <summary>A value in the running game, written as a class and a path, such as ItemController.inventory.data.slotCount.</summary>
sealed class ValuePlace
{
    const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance
        | BindingFlags.FlattenHierarchy | BindingFlags.IgnoreCase;

    /// <summary>
    /// Arguments is null without parentheses and empty for "()"; a method is called without
    /// arguments in both cases.
    /// </summary>
    readonly record struct Part(string Name, string[]? Arguments, string[] Indices);

    readonly string text;
    readonly Type type;
    readonly List<Part> parts;

    ValuePlace(string text)
    {
        this.text = text;
        // Only dots outside brackets and quotes separate parts: "Shop.Price(1.5).list[0]" gives
        // "Shop", "Price(1.5)" and "list[0]".
        var all = Split(text, '.').Select(ReadPart).ToList();
        if (all.Count < 2) throw new ScriptFault("Write a class, a dot and a member.");
        type = Types.Find(all[0].Name);
        parts = all[1..];
        if (!MembersOf(type, parts[0].Name).Any())
            throw new ScriptFault($"{type.Name} has no {parts[0].Name}.{Hint(type, parts[0].Name)}");
    }

    public static ValuePlace Read(string text) => new(text);

    public object? Value
    {
        get
        {
            object? at = null;
            for (var i = 0; i < parts.Count; i++)
            {
                // The first part has no object yet, so Ask starts from the class. Later parts use
                // the value's runtime type, which also finds members that the declared type lacks.
                at = i == 0 ? Ask(type, null, parts[0]) : Ask(at!.GetType(), at, parts[i]);
                foreach (var index in parts[i].Indices) at = Index(at, index);
                // A null ends the walk, so a null in the middle makes the whole value null. The
                // next round can thus rely on having an object.
                if (at == null) return null;
            }
            return at;
        }
    }

    public override string ToString() => text;

    object? Ask(Type type, object? target, Part part)
    {
        // Answers "count" directly, since arrays, for one, have no public member of that name.
        if (target is ICollection many && part.Name.Equals("count", StringComparison.OrdinalIgnoreCase)) return many.Count;
        // Names match in any case, so several members may fit. Public ones come first, then those
        // with the exact spelling: "data" finds a public property Data before a private field
        // data. The sort is stable, so a derived class otherwise comes before its base.
        var fitting = MembersOf(type, part.Name).Where(member => member is FieldInfo or PropertyInfo || Fits(member, part))
            .OrderByDescending(IsPublic).ThenByDescending(member => member.Name == part.Name).ToList();
        if (fitting.Count == 0) throw new StepFailure($"{type.Name} has no {part.Name}.{Hint(type, part.Name)}");
        var member = fitting[0];
        // An instance member at the start of the path needs an object, so the class's single one
        // is looked up.
        if (target == null && !IsStatic(member)) target = FindSingle(type);
        try
        {
            return member switch
            {
                FieldInfo field => field.GetValue(target),
                PropertyInfo property => property.GetValue(target),
                MethodInfo method => method.Invoke(target, ReadArguments(method.GetParameters(), part.Arguments ?? [])),
                _ => null,
            };
        }
        catch (TargetInvocationException thrown)
        {
            // Reflection wraps what the member threw; the inner exception is the one that tells
            // the script's author something.
            var error = thrown.InnerException!;
            throw new StepFailure($"{type.Name}.{member.Name} threw {error.GetType().Name}: {error.Message}");
        }
    }

    /// <summary>
    /// Goes up the base classes one by one, because reflection on a derived type leaves out private
    /// members of its bases.
    /// </summary>
    static IEnumerable<MemberInfo> MembersOf(Type? type, string name)
    {
        for (; type != null; type = type.BaseType)
            foreach (var member in type.GetMember(name, Any | BindingFlags.DeclaredOnly)) yield return member;
    }

    /// <summary>
    /// Looks for a component in the active scene first, even an inactive one, and then for a static
    /// property Instance.
    /// </summary>
    static object FindSingle(Type type)
    {
        if (Scenes.Active.FindAll<Component>(inactiveToo: true).Find(type.IsInstanceOfType) is { } found) return found;
        if (type.GetProperty("Instance", Any) is { GetMethod.IsStatic: true } single && single.GetValue(null) is { } one)
            return one;
        throw new StepFailure($"There is no {type.Name} in {Scenes.Active.Name}.");
    }

    /// <summary>
    /// Dictionaries must be tested first, as they are enumerable too. Their keys are compared as
    /// text, without case or outer quotes, so enum keys can be written by name. A missing key and
    /// an index past the end both give null, not a failure.
    /// </summary>
    static object? Index(object? target, string index) => target switch
    {
        null => null,
        IDictionary map => map.Keys.Cast<object>()
            .Where(key => key.ToString()!.Equals(index.Trim('"'), StringComparison.OrdinalIgnoreCase))
            .Select(key => map[key]).FirstOrDefault(),
        IEnumerable many when int.TryParse(index, out var number) => many.Cast<object?>().ElementAtOrDefault(number),
        _ => throw new StepFailure($"{target.GetType().Name} has no entry [{index}]."),
    };

    /// <summary>
    /// The method may have more parameters than arguments given, if the others are optional. For
    /// Get(int a, int b = 2), "Get(1)" fits but "Get()" does not.
    /// </summary>
    static bool Fits(MemberInfo member, Part part) => member is MethodInfo { IsGenericMethod: false } method
        && method.GetParameters() is var wanted && wanted.Length >= (part.Arguments?.Length ?? 0)
        && wanted.Skip(part.Arguments?.Length ?? 0).All(parameter => parameter.IsOptional);

    /// <summary>
    /// Given texts are converted to the types of their parameters; the rest get their default
    /// values. Fits has made sure that these exist.
    /// </summary>
    static object?[] ReadArguments(ParameterInfo[] wanted, string[] given) =>
        [.. wanted.Select((one, i) => i < given.Length ? Values.Read(given[i], one.ParameterType) : one.DefaultValue)];

    static bool IsPublic(MemberInfo member) => member switch
    {
        FieldInfo field => field.IsPublic,
        PropertyInfo property => property.GetMethod is { IsPublic: true },
        MethodInfo method => method.IsPublic,
        _ => false,
    };

    static bool IsStatic(MemberInfo member) => member switch
    {
        FieldInfo field => field.IsStatic,
        PropertyInfo property => property.GetMethod is { IsStatic: true },
        MethodInfo method => method.IsStatic,
        _ => false,
    };

    /// <summary>
    /// Leaving out names with an underscore keeps property accessors such as get_Name out of the
    /// suggestions.
    /// </summary>
    static string Hint(Type type, string name) =>
        Nearest.Hint(name, type.GetMembers(Any).Select(member => member.Name).Where(known => !known.Contains('_')));

    /// <summary>
    /// Takes a part apart from its end. "Get(1, 2)[3][a]" first loses [a], then [3], and each index
    /// is inserted at the front to restore the order; then "1" and "2" are read as arguments, and
    /// "Get" remains as the name.
    /// </summary>
    static Part ReadPart(string text)
    {
        var indices = new List<string>();
        while (text.EndsWith(']') && text.LastIndexOf('[') is > 0 and var open)
        {
            indices.Insert(0, text[(open + 1)..^1]);
            text = text[..open];
        }
        if (!text.EndsWith(')') || text.IndexOf('(') is not (> 0 and var start)) return new(text, null, [.. indices]);
        var arguments = text[(start + 1)..^1].Trim();
        string[] given = arguments.Length == 0 ? [] : [.. Split(arguments, ',').Select(one => one.Trim())];
        return new(text[..start], given, [.. indices]);
    }

    /// <summary>Splits the text at each <paramref name="separator"/>, except inside brackets and quotes.</summary>
    static List<string> Split(string text, char separator)
    {
        var parts = new List<string>();
        var (start, depth, isQuoted) = (0, 0, false);
        for (var i = 0; i < text.Length; i++)
        {
            // Quotes come first, so that brackets and separators inside them don't count. The
            // depth then hides separators within nested brackets.
            if (text[i] == '"') isQuoted = !isQuoted;
            else if (isQuoted) continue;
            else if (text[i] is '(' or '[') depth++;
            else if (text[i] is ')' or ']') depth--;
            else if (text[i] == separator && depth == 0)
            {
                parts.Add(text[start..i]);
                start = i + 1;
            }
        }
        // The last part has no separator after it. A text without separators thus comes back as
        // one part.
        parts.Add(text[start..]);
        return parts;
    }
}
