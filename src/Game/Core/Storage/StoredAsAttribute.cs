using System.Reflection;

namespace Game;

/// <summary>The key under which a record is saved.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class StoredAsAttribute(string key) : Attribute
{
    public string Key => key;

    /// <summary>
    /// If true, changes made during a stage are saved when the stage ends. If the game crashes before that, the changes are lost.
    /// To save a change immediately, use <see cref="GameStorage.SaveNow"/>.
    /// </summary>
    public bool WaitsForStageEnd { get; init; }

    /// <summary>Whether the game deletes the record when a run ends. Any other record that is missing is restored from the last copy.</summary>
    public bool IsDeleted { get; init; }

    public static IReadOnlyDictionary<string, Type> Records => records.Value;

    static readonly Lazy<Dictionary<string, Type>> records = new(static () => typeof(StoredAsAttribute).Assembly.GetTypes()
        .Select(type => (type, stored: type.GetCustomAttribute<StoredAsAttribute>())).Where(one => one.stored != null)
        .ToDictionary(one => one.stored!.Key, one => one.type));

    public static StoredAsAttribute? Of<T>() => Of(typeof(T));

    public static StoredAsAttribute? Of(Type? type) => type?.GetCustomAttribute<StoredAsAttribute>();
}
