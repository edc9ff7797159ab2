using Newtonsoft.Json;

namespace Game;

/// <summary>
/// What the game remembers from one run to the next: numbers and texts by key, whole records as JSON, and the player's settings.
/// All that one frame saves is kept together or not at all.
/// </summary>
public static class GameStorage
{
    const string FirstLaunchKey = "__FIRST__LAUNCH__";
    const string HapticKey = "HAPTIC";
    const string LeftHandedKey = "LEFT_HANDED_MODE";
    const string NotificationsKey = "DATA_KEY_NOTIFICATIONS";

    /// <summary>
    /// Marks the key of a record whose text could not be read, until the cloud's record or the new one has taken its place there.
    /// Until then the key is not uploaded, so that no good record in the cloud is lost.
    /// </summary>
    const string DamagedSuffix = "_DAMAGED";

    const string DamagedFolder = "damaged";
    const int DaysKept = 30;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool isFirstLaunch;
        public bool isStagePlayed;

        /// <summary>Keys of records that came from elsewhere, while some still hold the old ones.</summary>
        public HashSet<string> replaced = [];

        /// <summary>While <see cref="Catch"/> runs, saved records go here and not into the store.</summary>
        public Dictionary<string, SavedRecord>? caught;
    }

    /// <param name="Tidy">the text of the same record in the form in which it is stored</param>
    sealed record SavedRecord(string Text, Func<string, string> Tidy);

    static KeyValueStore Store => GameProcess.Current.Store;

    /// <summary>Whether this is the first run of the installation.</summary>
    public static bool isFirstLaunch => state.Value.isFirstLaunch;

    public static int GetInt(string key, int otherwise = 0) => Store.GetInt(key, otherwise);
    public static void SetInt(string key, int value) => Store.Set(key, value);
    public static string GetString(string key, string otherwise = "") => Store.GetText(key) ?? otherwise;
    public static void SetString(string key, string value) => Store.Set(key, value);
    public static bool HasKey(string key) => Store.Has(key);
    public static void DeleteKey(string key) => Store.Delete(key);

    /// <summary>The first run of an installation starts with haptics off.</summary>
    public static void CheckFirstLaunch()
    {
        if (GetInt(FirstLaunchKey, 1) != 1) return;
        SetHaptic(0);
        state.Value.isFirstLaunch = true;
        SetInt(FirstLaunchKey, 0);
    }

    public static void SetHaptic(int on) => SetInt(HapticKey, on);
    public static bool IsHapticOn() => GetInt(HapticKey, 1) == 1;
    public static void SetLeftHanded(int on) => SetInt(LeftHandedKey, on);
    public static bool IsLeftHanded() => GetInt(LeftHandedKey) == 1;
    public static void SetNotificationsSetting(int on) => SetInt(NotificationsKey, on);
    public static bool AreNotificationsOn() => GetInt(NotificationsKey) == 1;

    public static JsonSerializerSettings SerializerSettings() => StoredJson.Settings();
    public static string Serialize<T>(T record) => StoredJson.Write(record);

    /// <summary>The record of a text; throws when it is none.</summary>
    public static T Deserialize<T>(string json) =>
        StoredJson.Read<T>(json) ?? throw new JsonSerializationException($"The text holds no {typeof(T).Name}.");

    /// <summary>The stored record; without one a record whose members are all zero, false or none.</summary>
    public static T LoadExisting<T>(string key) => Deserialize<T>(GetString(key, "{}"));

    /// <summary>The stored record, or a new one. Throws when the stored text is damaged: owners use <see cref="LoadOrNew"/>.</summary>
    public static T Load<T>(string key) where T : new() => HasKey(key) ? LoadExisting<T>(key) : new();

    /// <summary>
    /// The stored record. A damaged one is put aside, and its last good copy takes its place, or a new one: then the key is free, as if
    /// nothing had ever been stored.
    /// </summary>
    /// <param name="key">Only for a record that does not say itself what it is <see cref="StoredAsAttribute">stored as</see>.</param>
    public static T LoadOrNew<T>(string? key = null) where T : new()
    {
        key ??= KeyOf<T>();
        object record;
        try
        {
            record = Load<T>(key)!;
        }
        catch (Exception error) when (IsDamage(error))
        {
            PutAside(key, GetString(key), error);
            record = LoadCopy<T>(key) ?? new T()!;
        }
        RecordMender.Mend(record);
        return (T)record;
    }

    /// <summary>Whether reading a record failed because of its text.</summary>
    public static bool IsDamage(Exception error) => error is JsonException or FormatException or OverflowException or InvalidCastException;

    static object? LoadCopy<T>(string key)
    {
        if (Store.GetCopiedText(key) is not { } text) return null;
        try
        {
            var record = Deserialize<T>(text);
            SetString(key, text);
            ForgetDamaged(key);
            return record;
        }
        catch (Exception error) when (IsDamage(error))
        {
            return null;
        }
    }

    static void PutAside(string key, string text, Exception error)
    {
        Log.Error($"The record {key} could not be read. Its text is kept in the folder {DamagedFolder}.", error);
        GameProcess.Current.Data?.Keep(DamagedFolder, key + ".txt", text, DaysKept);
        SetInt(key + DamagedSuffix, 1);
        DeleteKey(key);
    }

    public static void Save<T>(T record, string? key = null)
    {
        key ??= KeyOf<T>();
        if (state.Value.replaced.Contains(key)) return;
        if (state.Value.caught is { } caught) caught[key] = new(Serialize(record), static text => Serialize(Deserialize<T>(text)));
        else if (!IsStagePlayed || StoredAsAttribute.Of<T>() is not { WaitsForStageEnd: true }) SetString(key, Serialize(record));
    }

    /// <summary>
    /// Keeps a change at once, also while a stage is played: what was paid and bought is written, what was found in the stage is not.
    /// </summary>
    /// <param name="saveAll">saves every record that the change may touch</param>
    public static void SaveNow(Action saveAll, Action change)
    {
        if (!IsStagePlayed)
        {
            change();
            saveAll();
            return;
        }
        var before = Catch(saveAll);
        change();
        foreach (var (key, after) in Catch(saveAll))
            SetString(key, after.Tidy(JsonChange.Apply(GetString(key), before.GetValueOrDefault(key)?.Text ?? "", after.Text)));
    }

    static Dictionary<string, SavedRecord> Catch(Action save)
    {
        var caught = state.Value.caught = [];
        try
        {
            save();
            return caught;
        }
        finally
        {
            state.Value.caught = null;
        }
    }

    /// <summary>Whether records that wait for a stage's end are held back. The code that ends the stage saves them.</summary>
    public static bool IsStagePlayed
    {
        get => state.Value.isStagePlayed;
        set => state.Value.isStagePlayed = value;
    }

    /// <summary>
    /// Puts records that were played elsewhere in the place of what is stored. No controller can write over them what it still remembers until the
    /// next scene begins, which reads them.
    /// </summary>
    public static void Replace(IEnumerable<(string Key, string Text)> records)
    {
        foreach (var (key, text) in records)
        {
            SetString(key, text);
            ForgetDamaged(key);
            state.Value.replaced.Add(key);
        }
        // The player of these records is not new, and older records may need the updates of newer versions.
        state.Value.isFirstLaunch = false;
    }

    /// <summary>Whether records of another save wait for the next scene to read them.</summary>
    public static bool HoldsUnreadRecords => state.Value.replaced.Count > 0;

    /// <summary>A scene begins: from now on every controller has read the records as they are.</summary>
    public static void BeginScene() => state.Value.replaced.Clear();

    static string KeyOf<T>() => StoredAsAttribute.Of<T>()?.Key ?? throw new ArgumentException($"{typeof(T)} has no [StoredAs] that names its key.");

    /// <summary>Whether the record is a new one in place of a damaged one: the cloud's is to be preferred.</summary>
    public static bool ReplacesDamaged(string key) => HasKey(key + DamagedSuffix);

    /// <summary>The stored record is the same as the cloud's again.</summary>
    public static void ForgetDamaged(string key) => DeleteKey(key + DamagedSuffix);
}
