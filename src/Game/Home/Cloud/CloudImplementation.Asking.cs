using static Game.CloudController;

namespace Game;

// Questions to the player about saves and signing in.
public sealed partial class CloudImplementation
{
    public Task<bool?> ResolveDataConflict(List<SaveEntry> cloudSave, Metadata cloud, string? name = null) =>
        DataConflictPopup.Ask(name == null ? DataConflictPopup.Question.TwoComputers : DataConflictPopup.Question.NewName, CollectCloudSave(),
            cloudSave, cloud, name ?? GetUsername());

    public async Task<bool> ConfirmAccountSwitch(List<SaveEntry> otherSave, Metadata other, string name) =>
        await DataConflictPopup.Ask(DataConflictPopup.Question.OtherAccount, CollectCloudSave(), otherSave, other, name) != false;

    public void ShowUpdateVersionPopup(string version) => UpdateVersionPopup.Open();

    /// <summary>Returns whether to ask the player to sign in now. The player is asked at most once in each world of the story.</summary>
    public static bool ShouldShowSignInPopup()
    {
        var data = GetImplementationData();
        var world = WorldController.GetWorldConfigIndex(WorldController.GetSelectedWorldType());
        if (HaveAccountId() || world < Corvane.gameConfig.cloud_sign_in_popup_min_world || data.signInPopupLastShownWorldIndex >= world) return false;
        data.signInPopupLastShownWorldIndex = world;
        GameStorage.Save(data);
        return true;
    }

    /// <summary>Whether the player has completed at least the first level in this save.</summary>
    public bool HasBeenPlayed(List<SaveEntry> save) =>
        DataView.Read<TutorialFlow.Data>(save, TutorialFlow.KEY).step > TutorialStep.TUTORIAL_LEVEL
        || DataView.Read<Account.Data>(save, Account.KEY).level > 1
        // A damaged record may have told of progress.
        || save.Exists(static entry => entry.key is TutorialFlow.KEY or Account.KEY && !IsRecord(entry));

    static ImplementationData GetImplementationData()
    {
        if (state.Value.data is { } known) return known;
        var data = state.Value.data = GameStorage.LoadOrNew<ImplementationData>();
        var devices = data.deviceIds ??= [];
        if (devices.Contains(RuntimeInfoManager.info.deviceId)) return data;
        devices.Add(RuntimeInfoManager.info.deviceId);
        GameStorage.Save(data);
        return data;
    }

    /// <summary>Removes the loaded data from memory. The saved data stays.</summary>
    public static void Clear() => state.Value.data = null;
}
