using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Game.Tests;

/// <summary>Games run side by side in one program. So nothing that a game changes may stand in a static field.</summary>
public class StaticStateTests
{
    /// <summary>Fields that all games may share, although the fields change or look changeable.</summary>
    static readonly string[] exceptions =
    [
        "PerProcessSlots.taken",                            // gives each PerProcess its number
        "StoredJson.Serializer", "PlainJson.Writer", "PlainJson.Reader",    // never changed after creation
        "HttpWeb.client",
        "Player.usualRules",                                // only read
    ];

    /// <summary>Static fields of these types do no harm when several games run in one program.</summary>
    static readonly Type[] shared =
        [typeof(PerProcess<>), typeof(FromBalance<>), typeof(ContentPart<>), typeof(Lazy<>), typeof(ConcurrentDictionary<,>), typeof(Template),
            typeof(Template<>), typeof(TweenProperty<,>)];

    [Theory]
    [InlineData(typeof(GameProcess))]
    [InlineData(typeof(Quellmark))]
    public void No_static_field_of_the_game_changes(Type of) => Assert.Empty(
        from type in of.Assembly.GetTypes()
        where !type.Name.Contains('<')
        from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where !field.IsLiteral && !field.IsDefined(typeof(CompilerGeneratedAttribute)) && !field.IsDefined(typeof(ThreadStaticAttribute))
        where !field.IsInitOnly || !StaysAsItIs(field.FieldType)
        let name = $"{type.Name}.{field.Name}"
        where !exceptions.Contains(name)
        select name);

    static bool StaysAsItIs(Type type) =>
        type.IsValueType || type.IsArray || type == typeof(string) || type == typeof(Type) || typeof(Delegate).IsAssignableFrom(type)
        || shared.Contains(type.IsGenericType ? type.GetGenericTypeDefinition() : type)
        || type.IsInterface && type.Name.StartsWith("IReadOnly", StringComparison.Ordinal)
        || type.Assembly != typeof(object).Assembly
        && type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).All(field => field.IsInitOnly);
}
