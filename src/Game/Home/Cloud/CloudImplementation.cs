using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Game.CloudController;

namespace Game;

/// <summary>Chooses the records that are saved in the cloud, and can replace the records on this device with those from the cloud.</summary>
public sealed partial class CloudImplementation : ICloudImplementation
{
    public const string IMPL_KEY = "IMPL_CLOUD_DATA";
    const string DisabledKey = "CLOUD_SAVE_DISABLED";

    const int LevelWorthAsking = 3;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public ImplementationData? data;
        public string? restoreSource;
    }

    [StoredAs(IMPL_KEY)]
    public sealed class ImplementationData
    {
        public int signInPopupLastShownWorldIndex;

        /// <summary>The ids of the devices that played this save while using a shared <see cref="CloudFolder"/>.</summary>
        public List<string>? deviceIds = [];
    }

    static readonly string[] syncedKeys =
    [
        Account.KEY, Account.STATS_KEY, AgentUnlockedPopup.KEY_SHOWN_POPUPS, ChestController.KEY, IMPL_KEY, DropController.KEY,
        EpisodeController.KEY, ExpeditionController.KEY, ExpeditionPanel.KEY, GameController.DATA_KEY,
        LootGenerator.KEY, MenuViewStartGame.KEY, NewsPopup.KEY, NotificationManager.KEY,
        OperationController.KEY, PassController.KEY, PassXpChangedReactor.KEY, RaidController.KEY, ShopController.KEY, DailyOffers.KEY,
        TutorialFlow.KEY, Versioneer.KEY, Vip.KEY, Workshop.KEY, WorldController.KEY, XpChangedReactor.KEY,
        CurrencyWallet.KEY, Equipment.KEY, Inventory.KEY, PopupShowCounter.KEY, Purchaser.KEY, StoredTime.KEY,
        "INVENTORY_DISPLAY_DATA_STORE",     // this version stores nothing under this key
    ];

    /// <summary>The screen on which the player last pressed "sign in".</summary>
    public static string restoreSource
    {
        get => state.Value.restoreSource ?? "";
        set => state.Value.restoreSource = value;
    }

    public Data LoadCloudData()
    {
        var data = GameStorage.LoadOrNew<Data>();
        data.checksums ??= [];
        return data;
    }

    public void SaveCloudData(Data data) => GameStorage.Save(data);

    public List<string> GetSyncedKeys() => [.. syncedKeys];

    /// <summary>
    /// Returns the records on this device that belong in the cloud. A record that was damaged is left out, because the cloud may have a good copy.
    /// </summary>
    public List<SaveEntry> CollectCloudSave() =>
        [.. from key in syncedKeys
            let text = GameStorage.GetString(key)
            where text.Length > 0 && !GameStorage.ReplacesDamaged(key)
            select new SaveEntry { key = key, data = text }];

    public bool Repair(List<SaveEntry> save)
    {
        var damaged = save.FindAll(static entry => !IsRecord(entry));
        save.RemoveAll(damaged.Contains);
        save.AddRange(damaged.Select(static entry => entry with { data = NewRecord(StoredAsAttribute.Records.GetValueOrDefault(entry.key)) }));
        return damaged.Count > 0;
    }

    static string NewRecord(Type? type) => type == null ? "{}" : GameStorage.Serialize(Activator.CreateInstance(type));

    public void ApplyCloudSave(List<SaveEntry> save)
    {
        var known = save.FindAll(static entry => syncedKeys.Contains(entry.key));
        if (known.Exists(static entry => !IsRecord(entry))) throw new ServerException("A record of the cloud save is damaged.");
        // Records that the save lacks are removed here too: they may be another player's. Only the record of past updates stays, because without it
        // all updates would run again.
        var lacking = syncedKeys.Where(key => GameStorage.HasKey(key) && key != Versioneer.KEY && !known.Exists(entry => entry.key == key));
        GameStorage.Replace([.. known.Select(static entry => (entry.key, entry.data)), .. lacking.Select(static key => (key, (string?)null))]);
        ForgetAll();
    }

    static bool IsRecord(SaveEntry entry)
    {
        try
        {
            if (StoredAsAttribute.Records.GetValueOrDefault(entry.key) is { } type)
                return JsonConvert.DeserializeObject(entry.data, type, GameStorage.SerializerSettings()) != null;
            return JToken.Parse(entry.data) != null;
        }
        catch (Exception error) when (GameStorage.IsDamage(error))
        {
            return false;
        }
    }

    /// <summary>Makes the game read all records again, and deletes the progress of an unfinished run.</summary>
    static void ForgetAll()
    {
        var owners = syncedKeys.Select(static key => StoredAsAttribute.Records.GetValueOrDefault(key)?.DeclaringType).Distinct();
        foreach (var owner in owners) owner?.GetMethod("Clear", BindingFlags.Public | BindingFlags.Static, [])?.Invoke(null, null);
        PopupShowCounter.Clear();
        LevelController.ClearData();
        Player.ClearData();
    }

    public void ReloadGame()
    {
        if (!Scenes.IsLoaded(GameUtils.FirstSceneName)) Scenes.Load(GameUtils.FirstSceneName);
    }

    public int GetTimestamp() => Utils.GetLikelyTimestamp();

    public bool CompareVersions(string? cloud, string app) => Versioneer.IsHigher(cloud, app);

    public bool IsCloudSaveDisabled() => GameStorage.GetInt(DisabledKey) == 1;

    public static void SetCloudSaveDisabled(int disabled) => GameStorage.SetInt(DisabledKey, disabled);

    public bool HasLittleLocalProgress() => !GameStorage.HasKey(Account.KEY) || Account.GetLevel() < LevelWorthAsking;

    /// <summary>Whether the game can ask a question or restart now. It cannot during a fight, or while a scene is being loaded.</summary>
    public bool MayInterrupt() => !Scenes.IsLoaded(GameUtils.GameSceneName) && !SceneLoader.IsUnderway;

    public void TrackRestore(string user) => AnalyticsEvents.SendEvent_restore(user, ServerController.LoginType.Social, restoreSource);
}
