namespace Engine;

/// <summary>Short texts for the report of a crash.</summary>
public static class CrashMetadata
{
    public static void Set(string key, string value) => GameProcess.Current.CrashMetadata[key] = value;

    public static void Clear(string key) => GameProcess.Current.CrashMetadata.TryRemove(key, out _);
}
