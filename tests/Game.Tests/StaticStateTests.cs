/*
 * Searches the assembly of a given type by reflection for static fields that could change, and
 * passes if none is left. Constants, compiler-generated and thread-static fields drop out first,
 * then readonly fields whose type StaysAsItIs accepts, and last the names in harmlessFields.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Game.Tests;

/// <summary>Several games run side by side in one program, so their static fields must not change.</summary>
public class StaticStateTests
{
    /// <summary>
    /// Entries are the plain type name and the field name, without a namespace. A renamed field
    /// must be renamed here too.
    /// </summary>
    static readonly string[] harmlessFields =
    [
        "PerProcessSlots.taken",                            // how many PerProcess fields the program has
        "StoredJson.Serializer", "PlainJson.Writer", "PlainJson.Reader",    // never changed after creation
        "HttpWeb.client",
        "BattleRules.usual",                                // only read
    ];

    /// <summary>
    /// Generic types stand here as open definitions, because StaysAsItIs reduces a field's type to
    /// its definition before the lookup.
    /// </summary>
    static readonly Type[] harmlessTypes =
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
        where !harmlessFields.Contains(name)
        select name);

    /// <summary>
    /// The last two lines belong together, since &amp;&amp; binds tighter than ||: a class from
    /// outside the core library passes if its instance fields are all readonly.
    /// </summary>
    static bool StaysAsItIs(Type type) =>
        type.IsValueType || type.IsArray || type == typeof(string) || type == typeof(Type) || typeof(Delegate).IsAssignableFrom(type)
        || harmlessTypes.Contains(type.IsGenericType ? type.GetGenericTypeDefinition() : type)
        || type.IsInterface && type.Name.StartsWith("IReadOnly", StringComparison.Ordinal)
        || type.Assembly != typeof(object).Assembly
        && type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).All(field => field.IsInitOnly);
}
