using Newtonsoft.Json;

namespace Game;

/// <summary>Saves the player's records and settings. Changes made in the same frame are saved together: either all of them or none.</summary>
public static class GameStorage
{
    const string FirstLaunchKey = "__FIRST__LAUNCH__";
    const string HapticKey = "HAPTIC";
    const string LeftHandedKey = "LEFT_HANDED_MODE";
    const string NotificationsKey = "DATA_KEY_NOTIFICATIONS";
    const string DamagedSuffix = "_DAMAGED";

    const string DamagedFolder = "damaged";
    const int DaysKept = 30;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool isFirstLaunch;
        public bool isStagePlayed;

        /// <summary>Saves the records that wait for the end of the stage.</summary>
        public Dictionary<string, Action> waiting = [];

        public HashSet<string> unreadKeys = [];

        /// <summary>Normally null. While <see cref="Collect"/> runs, <see cref="Save"/> puts the records here and does not store them.</summary>
        public Dictionary<string, SavedRecord>? collected;
    }

    sealed record SavedRecord(string Text, Func<string, string> Normalise);

    static KeyValueStore Store => GameProcess.Current.Store;

    public static bool isFirstLaunch => state.Value.isFirstLaunch;

    public static int GetInt(string key, int otherwise = 0) => Store.GetInt(key, otherwise);
    public static void SetInt(string key, int value) => Store.Set(key, value);
    public static string GetString(string key, string otherwise = "") => Store.GetText(key) ?? otherwise;
    public static void SetString(string key, string value) => Store.Set(key, value);

    /// <summary>The number 0 stands for a missing record. Unlike a deleted record, it is not restored from the last copy.</summary>
    public static bool HasKey(string key) => Store.GetText(key) != null || Store.GetInt(key) != 0;

    public static void DeleteKey(string key)
    {
        state.Value.waiting.Remove(key);
        Store.Delete(key);
    }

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

    /// <summary>Restores missing records from the last copy. A record is missing, for example, if a letter of its key was damaged.</summary>
    public static void RestoreMissingRecords()
    {
        if (Store.WasDamaged) SaveNotices.Add("notice_damaged_saves");
        foreach (var (key, text) in Store.GetMissingTexts())
        {
            if (StoredAsAttribute.Of(StoredAsAttribute.Records.GetValueOrDefault(key)) is { IsDeleted: true }) continue;
            Log.Error($"The record {key} was missing. It comes from the last copy.");
            SetString(key, text);
        }
    }

    public static JsonSerializerSettings SerializerSettings() => StoredJson.Settings();
    public static string Serialize<T>(T record) => StoredJson.Write(record);

    public static T Deserialize<T>(string json) =>
        StoredJson.Read<T>(json) ?? throw new JsonSerializationException($"The text holds no {typeof(T).Name}.");

    public static T LoadExisting<T>(string key) => Deserialize<T>(GetString(key, "{}"));

    /// <summary>The stored record, or a new one if none is stored. Throws if the record is damaged, unlike <see cref="LoadOrNew"/>.</summary>
    public static T Load<T>(string key) where T : new() => HasKey(key) ? LoadExisting<T>(key) : new();

    /// <summary>Loads a record. If the record is damaged, loads its last copy. If there is no readable copy, returns a new record.</summary>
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
            PutAside(key, error);
            record = LoadCopy<T>(key) ?? new T()!;
        }
        if (RecordMender.Mend(record) is { Count: > 0 } corrected)
        {
            KeepText(key, $"The record {key} had values that this version of the game does not know: {string.Join(", ", corrected)}.");
            SetString(key, Serialize((T)record));
        }
        return (T)record;
    }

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

    static void PutAside(string key, Exception error)
    {
        KeepText(key, $"The record {key} could not be read.", error);
        SetInt(key + DamagedSuffix, 1);
        DeleteKey(key);
    }

    static void KeepText(string key, string reason, Exception? error = null)
    {
        Log.Error($"{reason} Its old text is kept in the folder {DamagedFolder}.", error);
        GameProcess.Current.Data?.Keep(DamagedFolder, key + ".txt", GetString(key), DaysKept);
    }

    public static void Save<T>(T record, string? key = null)
    {
        key ??= KeyOf<T>();
        if (state.Value.unreadKeys.Contains(key)) return;
        if (state.Value.collected is { } collected) collected[key] = new(Serialize(record), static text => Serialize(Deserialize<T>(text)));
        else if (IsStagePlayed && StoredAsAttribute.Of<T>() is { WaitsForStageEnd: true }) state.Value.waiting[key] = () => Save(record, key);
        else SetString(key, Serialize(record));
    }

    /// <summary>
    /// Makes a change and saves it immediately, even during a stage. Loot found in the stage is saved later, when the stage ends.
    /// </summary>
    /// <param name="saveAll">must save every record that the change touches</param>
    public static void SaveNow(Action saveAll, Action change)
    {
        if (!IsStagePlayed)
        {
            change();
            saveAll();
            return;
        }
        var before = Collect(saveAll);
        change();
        foreach (var (key, after) in Collect(saveAll))
            SetString(key, after.Normalise(JsonChange.Apply(GetString(key), before.GetValueOrDefault(key)?.Text ?? "", after.Text)));
    }

    static Dictionary<string, SavedRecord> Collect(Action save)
    {
        var collected = state.Value.collected = [];
        try
        {
            save();
            return collected;
        }
        finally
        {
            state.Value.collected = null;
        }
    }

    /// <summary>
    /// Whether the player is in a stage. Records with <see cref="StoredAsAttribute.WaitsForStageEnd"/> are then saved when this becomes false.
    /// </summary>
    public static bool IsStagePlayed
    {
        get => state.Value.isStagePlayed;
        set
        {
            state.Value.isStagePlayed = value;
            if (value) return;
            foreach (var save in state.Value.waiting.Values) save();
            state.Value.waiting.Clear();
        }
    }

    /// <summary>
    /// Takes over records from another save; null is a record that the other save lacks. Until the next scene begins, <see cref="Save"/> can't
    /// overwrite them with old data.
    /// </summary>
    public static void Replace(List<(string Key, string? Text)> records)
    {
        foreach (var (key, text) in records)
        {
            if (text != null) SetString(key, text);
            else SetInt(key, 0);
            ForgetDamaged(key);
            state.Value.unreadKeys.Add(key);
        }
        // The new records may come from an older version of the game. Versioneer updates them only if this is not a first launch.
        state.Value.isFirstLaunch = false;
    }

    public static bool HoldsUnreadRecords => state.Value.unreadKeys.Count > 0;

    /// <summary>Call this before the new scene loads its records. What still waits for the end of a stage is lost.</summary>
    public static void BeginScene()
    {
        state.Value.unreadKeys.Clear();
        state.Value.waiting.Clear();
    }

    static string KeyOf<T>() => StoredAsAttribute.Of<T>()?.Key ?? throw new ArgumentException($"{typeof(T)} has no [StoredAs] that names its key.");

    /// <summary>Whether the record was damaged and has been reset. Such a record is not uploaded, because the cloud may have a good copy.</summary>
    public static bool ReplacesDamaged(string key) => HasKey(key + DamagedSuffix);

    public static void ForgetDamaged(string key) => DeleteKey(key + DamagedSuffix);
}
