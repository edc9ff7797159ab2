using static Game.CloudController;

namespace Game;

/// <summary><see cref="CloudController"/> uses this interface to read and replace the player's records, and to ask the player questions.</summary>
public interface ICloudImplementation
{
    Data LoadCloudData();
    void SaveCloudData(Data data);

    List<string> GetSyncedKeys();

    /// <summary>Returns this device's copies of the records that the cloud keeps.</summary>
    List<SaveEntry> CollectCloudSave();

    /// <summary>Replaces the damaged records of a save by new ones.</summary>
    /// <returns>whether there were damaged records</returns>
    bool Repair(List<SaveEntry> save);

    /// <summary>Replaces this device's records. If a new record is damaged, all old ones stay.</summary>
    void ApplyCloudSave(List<SaveEntry> save);

    /// <summary>Returns to the loading screen with which the game starts.</summary>
    void ReloadGame();

    int GetTimestamp();

    /// <summary>Whether the cloud save was written by a newer version of the game than this one.</summary>
    bool CompareVersions(string? cloud, string app);

    bool IsCloudSaveDisabled();

    bool HasLittleLocalProgress();

    /// <summary>Whether the game can ask a question or restart now.</summary>
    bool MayInterrupt();

    bool HasBeenPlayed(List<SaveEntry> save);

    /// <summary>Asks the player which records to keep.</summary>
    /// <param name="name">the name that the player has entered to sign in; null if the device already has an account</param>
    /// <returns>whether this device's records are kept; null if the player says that the records from the cloud are not theirs</returns>
    Task<bool?> ResolveDataConflict(List<SaveEntry> cloudSave, Metadata cloud, string? name = null);

    /// <summary>Asks the player whether to keep the present account or change to another one.</summary>
    /// <returns>true to keep the present account; false to change to the other one</returns>
    Task<bool> ConfirmAccountSwitch(List<SaveEntry> otherSave, Metadata other, string name);

    void ShowUpdateVersionPopup(string version);

    void TrackRestore(string user);
}
