namespace Game;

// The files of this folder hold the place of what is being built. Whoever lands the real one deletes the file here.

[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class StoredAsAttribute(string key) : Attribute
{
    public string Key => key;
}

public static class GameStorage
{
    static KeyValueStore Store => GameProcess.Current.Store;

    public static int GetInt(string key, int otherwise = 0) => Store.GetInt(key, otherwise);
    public static void SetInt(string key, int value) => Store.Set(key, value);
    public static bool HasKey(string key) => Store.Has(key);
    public static T LoadOrNew<T>(string key) where T : new() => Store.GetText(key) is { } text ? StoredJson.Read<T>(text)! : new T();
    public static void Save<T>(T record, string key) => Store.Set(key, StoredJson.Write(record));
}
