using static Game.CloudController;

namespace Game;

/// <summary>What the cloud save asks the player, and when it invites him.</summary>
public sealed partial class CloudImplementation
{
    public Task<bool> ResolveDataConflict(List<SaveEntry> cloudSave) => DataConflictPopup.Ask(CollectCloudSave(), cloudSave, isAccountSwitch: false);

    public Task<bool> ConfirmAccountSwitch(List<SaveEntry> otherSave) => DataConflictPopup.Ask(CollectCloudSave(), otherSave, isAccountSwitch: true);

    public void ShowUpdateVersionPopup(string version) => UpdateVersionPopup.Open();

    /// <summary>Once for each world that a player without an account reaches, from the third on. Asking counts as having invited him.</summary>
    public static bool ShouldShowSignInPopup()
    {
        var data = GetImplementationData();
        var world = WorldController.GetWorldConfigIndex(WorldController.GetSelectedWorldType());
        if (HaveAccountId() || world < Corvane.gameConfig.cloud_sign_in_popup_min_world || data.signInPopupLastShownWorldIndex >= world) return false;
        data.signInPopupLastShownWorldIndex = world;
        GameStorage.Save(data);
        return true;
    }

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

    /// <summary>The next question reads the record again.</summary>
    public static void Clear() => state.Value.data = null;
}
