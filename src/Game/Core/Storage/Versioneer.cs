namespace Game;

/// <summary>Updates the player's records for newer versions of the game. Each update runs once, and never for a new player.</summary>
public static class Versioneer
{
    const string VersionDataKey = "VERSIONEER_VERSION_DATA_STORE";
    const string AnyVersionSuffix = "_any_version";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Data data = new();
    }

    [StoredAs(VersionDataKey)]
    public sealed class Data
    {
        /// <summary>The first version that the player used, as far as it is known.</summary>
        public string? firstVersion;

        /// <summary>An update runs only if its version is higher than this one.</summary>
        public string? previousVersion = "";
        public List<RegisteredElement>? registeredElements = [];

        /// <summary>The version of the latest launch.</summary>
        public string? currentVersion;
    }

    /// <summary>The updates that have already run for one of the player's records.</summary>
    public sealed class RegisteredElement
    {
        public string? key;
        public List<string>? versions;
    }

    static Data Versions => state.Value.data;

    public static string? FirstVersion => Versions.firstVersion;

    public static void Init()
    {
        LoadData();
        UpdateVersions(Application.Version);
    }

    public static void Reset()
    {
        GameStorage.DeleteKey(VersionDataKey);
        Init();
    }

    /// <summary>Runs the update once, if the player's records are older than the version.</summary>
    public static void RegisterUpdate(string key, string version, Action? update)
    {
        if (!IsHigher(version, Versions.previousVersion)) return;
        var elements = Versions.registeredElements!;
        var number = ParseVersion(version);
        if (elements.Exists(element => element.key == key && element.versions!.Exists(ran => IsEqual(ParseVersion(ran), number)))) return;

        update?.Invoke();       // before it is recorded, so that an update that throws is tried again at the next launch

        var known = elements.Find(element => element.key == key);
        if (known == null) elements.Add(known = new() { key = key, versions = [] });
        known.versions!.Add(version);
        SaveData();
    }

    /// <summary>Runs the update once after each change of the game's version.</summary>
    public static void RegisterUpdateAnyVersion(string key, Action? update) =>
        RegisterUpdate(key + AnyVersionSuffix, Application.Version, update);

    /// <summary>1.2.1 is above 1.1.9, and 1.1.0 above 1.1.</summary>
    public static bool IsHigher(string? version, string? other)
    {
        var (numbers, others) = (ParseVersion(version), ParseVersion(other));
        for (int index = 0; index < Math.Min(numbers.Count, others.Count); index++)
            if (numbers[index] != others[index]) return numbers[index] > others[index];
        return numbers.Count > others.Count;
    }

    static bool IsEqual(List<int> version, List<int> other) => version.SequenceEqual(other);

    static List<int> ParseVersion(string? version) =>
        [.. (version ?? "").Split('.').Select(part => int.TryParse(part, out var number) ? number : 0)];

    static void LoadData()
    {
        var data = GameStorage.LoadOrNew<Data>();
        // If the record was damaged, all updates count as finished. Running one twice could spoil good data.
        if (GameStorage.ReplacesDamaged(VersionDataKey) && data.currentVersion == null)
            data.previousVersion = data.currentVersion = Application.Version;
        data.previousVersion ??= "";
        data.registeredElements ??= [];
        data.registeredElements.RemoveAll(element => element == null);
        foreach (var element in data.registeredElements)
        {
            element.versions ??= [];
            element.versions.RemoveAll(version => version == null);
        }
        state.Value.data = data;
        SaveData();
    }

    static void UpdateVersions(string running)
    {
        if (GameStorage.isFirstLaunch)
        {
            Versions.previousVersion = Versions.firstVersion = Versions.currentVersion = running;
            SaveData();
            return;
        }
        if (string.IsNullOrEmpty(Versions.firstVersion))
            Versions.firstVersion = string.IsNullOrEmpty(Versions.previousVersion) ? running : Versions.previousVersion;
        if (Versions.previousVersion == running) Versions.previousVersion = Versions.currentVersion;
        Versions.currentVersion = running;
    }

    static void SaveData() => GameStorage.Save(Versions);
}
