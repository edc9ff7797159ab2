namespace Game;

/// <summary>Updates the player's records for newer versions of the game. Each update runs once, and never for a new player.</summary>
public static class Versioneer
{
    public const string KEY = "VERSIONEER_VERSION_DATA_STORE";
    const string AnyVersionSuffix = "_any_version";

    /// <summary>Read on first use, because a record may be loaded before <see cref="Init"/>. Otherwise all updates would run once more.</summary>
    static readonly PerProcess<Data> versions = new(Load);

    [StoredAs(KEY)]
    public sealed class Data
    {
        public string? firstVersion;

        /// <summary>Updates for this version and older ones are skipped.</summary>
        public string? previousVersion = "";
        public List<RegisteredElement>? registeredElements = [];
        public string? currentVersion;
    }

    /// <summary>Tells which updates of a record have already run.</summary>
    public sealed class RegisteredElement
    {
        public string? key;
        public List<string>? versions;
    }

    static Data Versions => versions.Value;

    public static string? FirstVersion => Versions.firstVersion;

    public static void Init()
    {
        versions.Value = Load();
        SaveData();
        UpdateVersions(Application.Version);
    }

    public static void Reset()
    {
        GameStorage.DeleteKey(KEY);
        Init();
    }

    /// <summary>Runs the update once. Skips players whose first version was <paramref name="version"/> or a later one.</summary>
    public static void RegisterUpdate(string key, string version, Action? update)
    {
        if (!IsHigher(version, Versions.previousVersion)) return;
        var elements = Versions.registeredElements!;
        var number = ParseVersion(version);
        if (elements.Exists(element => element.key == key && element.versions!.Exists(ran => IsEqual(ParseVersion(ran), number)))) return;

        update?.Invoke();       // if this throws, the update runs again at the next launch

        var known = elements.Find(element => element.key == key);
        if (known == null) elements.Add(known = new() { key = key, versions = [] });
        known.versions!.Add(version);
        SaveData();
    }

    /// <summary>Runs the update once in each new version of the game.</summary>
    public static void RegisterUpdateAnyVersion(string key, Action? update) =>
        RegisterUpdate(key + AnyVersionSuffix, Application.Version, update);

    /// <summary>1.1.0 is higher than 1.1.</summary>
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

    static Data Load()
    {
        var data = GameStorage.LoadOrNew<Data>();
        // A damaged record no longer tells which updates have run. All count as done, because a second run could spoil other records.
        if (GameStorage.ReplacesDamaged(KEY) && data.currentVersion == null)
            data.previousVersion = data.currentVersion = Application.Version;
        data.previousVersion ??= "";
        data.registeredElements ??= [];
        data.registeredElements.RemoveAll(element => element == null);
        foreach (var element in data.registeredElements)
        {
            element.versions ??= [];
            element.versions.RemoveAll(version => version == null);
        }
        return data;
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
        if (Versions.currentVersion == running) return;
        // This version drops everything that it does not know from the save of a newer version, so the save is copied first.
        if (IsHigher(Versions.currentVersion, running) && GameProcess.Current.Store.CopyFile("newer") is { } copy)
            SaveNotices.Add("notice_newer_save", copy);
        Versions.currentVersion = running;
        SaveData();
    }

    static void SaveData() => GameStorage.Save(Versions);
}
