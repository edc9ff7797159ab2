namespace Engine;

/// <summary>Short texts for the log that a crash leaves.</summary>
public static class CrashMetadata
{
    public static void Set(string key, string value) => GameProcess.Current.CrashMetadata[key] = value;

    public static void Clear(string key) => GameProcess.Current.CrashMetadata.TryRemove(key, out _);
}
