namespace Engine;

/// <summary>Where the game was, for the log that a crash leaves: short texts by key.</summary>
public static class CrashMetadata
{
    public static void Set(string key, string value) => GameProcess.Current.CrashMetadata[key] = value;

    public static void Clear(string key) => GameProcess.Current.CrashMetadata.TryRemove(key, out _);
}
