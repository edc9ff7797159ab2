namespace Game;

/// <summary>Keeps a copy of the saves on the game's server. It remembers what this device still has to send.</summary>
public sealed partial class CloudController : Singleton<CloudController>
{
    const string KEY = "CLOUD_DATA";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Data? data;
    }

    /// <summary>What this device knows of its copy.</summary>
    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>Something changed since the last upload that the server confirmed.</summary>
        public bool dirtyOffline;
    }

    public static Data GetData() => state.Value.data ??= GameStorage.LoadOrNew<Data>();

    public static bool IsDirtyOffline() => GetData().dirtyOffline;

    public static void SetDirtyOffline(bool value)
    {
        if (GetData().dirtyOffline == value) return;
        GetData().dirtyOffline = value;
        GameStorage.Save(GetData());
    }
}
