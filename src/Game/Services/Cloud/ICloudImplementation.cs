using static Game.CloudController;

namespace Game;

/// <summary>What the cloud save has to know of the game, and what only the game can do for it.</summary>
public interface ICloudImplementation
{
    Data LoadCloudData();
    void SaveCloudData(Data data);

    /// <summary>The keys of all records that are kept in the cloud.</summary>
    List<string> GetSyncedKeys();

    /// <summary>Those records as they are stored now.</summary>
    List<SaveEntry> CollectCloudSave();

    /// <summary>Puts the records in the place of this device's: all or, when one of them is damaged, none.</summary>
    void ApplyCloudSave(List<SaveEntry> save);

    /// <summary>Begins the game anew, with the records as they are now.</summary>
    void ReloadGame();

    /// <summary>In seconds.</summary>
    int GetTimestamp();

    /// <summary>Whether the first version is the higher one.</summary>
    bool CompareVersions(string? cloud, string app);

    bool IsCloudSaveDisabled();

    /// <summary>Nobody would miss what was played here.</summary>
    bool HasLittleLocalProgress();

    /// <summary>Whether this is a moment in which the player can be asked, and the game begin anew.</summary>
    bool MayInterrupt();

    /// <summary>Lets the player choose between this device's records and the cloud's.</summary>
    /// <returns>whether this device's are kept</returns>
    Task<bool> ResolveDataConflict(List<SaveEntry> cloudSave);

    /// <summary>Lets the player choose between this device's account and another one.</summary>
    /// <returns>whether this device's is kept</returns>
    Task<bool> ConfirmAccountSwitch(List<SaveEntry> otherSave);

    /// <summary>The cloud save comes from a newer version of the game.</summary>
    void ShowUpdateVersionPopup(string version);

    void TrackRestore(string user);
}
