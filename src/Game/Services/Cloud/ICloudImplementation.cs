using static Game.CloudController;

namespace Game;

/// <summary>The part of the cloud save that depends on the game.</summary>
public interface ICloudImplementation
{
    Data LoadCloudData();
    void SaveCloudData(Data data);

    /// <summary>The keys of all records that are kept in the cloud.</summary>
    List<string> GetSyncedKeys();

    List<SaveEntry> CollectCloudSave();

    /// <summary>Replaces all of this device's records, or none if one of the new records is damaged.</summary>
    void ApplyCloudSave(List<SaveEntry> save);

    /// <summary>Begins the game anew, with the records as they are now.</summary>
    void ReloadGame();

    /// <summary>The present time in Unix seconds.</summary>
    int GetTimestamp();

    /// <summary>Whether the cloud save's version is higher than the game's.</summary>
    bool CompareVersions(string? cloud, string app);

    bool IsCloudSaveDisabled();

    /// <summary>Whether the progress on this device is too small to be worth keeping.</summary>
    bool HasLittleLocalProgress();

    /// <summary>Whether the player can be asked a question now, and the game can restart.</summary>
    bool MayInterrupt();

    /// <summary>Whether the save holds progress that is worth keeping.</summary>
    bool HasBeenPlayed(List<SaveEntry> save);

    /// <summary>Lets the player choose between this device's records and the cloud's.</summary>
    /// <param name="name">the name that the player has just entered; null if the device already has an account</param>
    /// <returns>whether this device's records are kept; null if the account is another player's</returns>
    Task<bool?> ResolveDataConflict(List<SaveEntry> cloudSave, Metadata cloud, string? name = null);

    /// <summary>Lets the player choose between this device's account and the account of that name.</summary>
    /// <returns>whether this device's account is kept</returns>
    Task<bool> ConfirmAccountSwitch(List<SaveEntry> otherSave, Metadata other, string name);

    void ShowUpdateVersionPopup(string version);

    void TrackRestore(string user);
}
