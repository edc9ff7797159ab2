using Newtonsoft.Json;

namespace Game;

/// <summary>
/// The data that remains when the game is closed: numbers and texts by key, whole records as JSON, and the player's settings. All changes
/// of one frame are stored together or not at all.
/// </summary>
public static class GameStorage
{
    const string FirstLaunchKey = "__FIRST__LAUNCH__";
    const string HapticKey = "HAPTIC";
    const string LeftHandedKey = "LEFT_HANDED_MODE";
    const string NotificationsKey = "DATA_KEY_NOTIFICATIONS";

    /// <summary>
    /// Marks the key of a damaged record that was replaced by a new one. While the mark is there, the key is not uploaded, so that a good record in
    /// the cloud is not lost.
    /// </summary>
    const string DamagedSuffix = "_DAMAGED";

    const string DamagedFolder = "damaged";
    const int DaysKept = 30;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool isFirstLaunch;
        public bool isStagePlayed;

        /// <summary>Keys of records that came from another save, until the next scene has read them.</summary>
        public HashSet<string> replaced = [];

        /// <summary>While <see cref="Catch"/> runs, saved records go here and not into the store.</summary>
        public Dictionary<string, SavedRecord>? caught;
    }

    /// <param name="Tidy">brings a changed JSON text into the form of <see cref="StoredJson"/></param>
    sealed record SavedRecord(string Text, Func<string, string> Tidy);

    static KeyValueStore Store => GameProcess.Current.Store;

    public static bool isFirstLaunch => state.Value.isFirstLaunch;

    public static int GetInt(string key, int otherwise = 0) => Store.GetInt(key, otherwise);
    public static void SetInt(string key, int value) => Store.Set(key, value);
    public static string GetString(string key, string otherwise = "") => Store.GetText(key) ?? otherwise;
    public static void SetString(string key, string value) => Store.Set(key, value);
    public static bool HasKey(string key) => Store.Has(key);
    public static void DeleteKey(string key) => Store.Delete(key);

    /// <summary>Switches haptics off when the game is started for the first time.</summary>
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

    /// <summary>Throws if the text holds no record.</summary>
    public static T Deserialize<T>(string json) =>
        StoredJson.Read<T>(json) ?? throw new JsonSerializationException($"The text holds no {typeof(T).Name}.");

    /// <summary>Without a stored record, all members are zero, false or null.</summary>
    public static T LoadExisting<T>(string key) => Deserialize<T>(GetString(key, "{}"));

    /// <summary>
    /// The stored record, or a new one. Throws when the stored text is damaged, so the owners of records use <see cref="LoadOrNew"/>.
    /// </summary>
    public static T Load<T>(string key) where T : new() => HasKey(key) ? LoadExisting<T>(key) : new();

    /// <summary>
    /// The stored record. A damaged record is put aside, and its last good copy takes its place. Without a copy a new record is
    /// returned, and nothing is stored under the key.
    /// </summary>
    /// <param name="key">Only for a record without a <see cref="StoredAsAttribute"/>.</param>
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
    /// Makes a change and saves it immediately. During a stage, only this change is saved, not the loot found so far.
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

    /// <summary>
    /// Whether a stage is being played. Meanwhile, records with <see cref="StoredAsAttribute.WaitsForStageEnd"/> are not stored.
    /// The code that ends the stage saves them.
    /// </summary>
    public static bool IsStagePlayed
    {
        get => state.Value.isStagePlayed;
        set => state.Value.isStagePlayed = value;
    }

    /// <summary>
    /// Replaces stored records by the records of another save. Until the next scene reads the new records, no controller can overwrite them with its
    /// old data.
    /// </summary>
    public static void Replace(IEnumerable<(string Key, string Text)> records)
    {
        foreach (var (key, text) in records)
        {
            SetString(key, text);
            ForgetDamaged(key);
            state.Value.replaced.Add(key);
        }
        // The new records may need updates, which a first launch skips.
        state.Value.isFirstLaunch = false;
    }

    /// <summary>Whether records of another save wait for the next scene to read them.</summary>
    public static bool HoldsUnreadRecords => state.Value.replaced.Count > 0;

    /// <summary>Called when a scene begins. The scene's controllers read the new records, and may save them from now on.</summary>
    public static void BeginScene() => state.Value.replaced.Clear();

    static string KeyOf<T>() => StoredAsAttribute.Of<T>()?.Key ?? throw new ArgumentException($"{typeof(T)} has no [StoredAs] that names its key.");

    public static bool ReplacesDamaged(string key) => HasKey(key + DamagedSuffix);

    /// <summary>Removes the mark of a damaged record.</summary>
    public static void ForgetDamaged(string key) => DeleteKey(key + DamagedSuffix);
}
