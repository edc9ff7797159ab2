using static Game.CloudController;

namespace Game;

/// <summary>Shows what was played here beside what was played elsewhere, and lets the player keep one of them.</summary>
public sealed class DataConflictPopup : Component
{
    /// <summary>Above the loading screen too: a game that begins may have to ask first.</summary>
    const int CanvasOrder = 2100;

    readonly TaskCompletionSource<bool> choiceResult = new();

    public Button keepLocalButton = null!;
    public Button useCloudButton = null!;

    static readonly Template<DataConflictPopup> template = new(nameof(DataConflictPopup), static () =>
    {
        var canvas = Canvas.Build(nameof(DataConflictPopup), CanvasOrder);
        var popup = canvas.Add<DataConflictPopup>();
        var root = canvas.Get<Rect>()!;
        root.Dim(0.92f);
        var card = root.Column(gap: 50).Sized(1180, 0).Padded(60, 60);
        card.Object.Add<PanelFace>().Corner = Theme.PopupCorner;
        card.Title("two_saves");
        popup.keepLocalButton = card.Button("keep_this_save", popup.OnButtonKeepLocal);
        popup.useCloudButton = card.Button("take_other_save", popup.OnButtonUseCloud);
        Recipe.NameElements(popup);
        return canvas;
    });

    /// <param name="local">this device's records</param>
    /// <param name="other">the cloud's, or another account's</param>
    /// <param name="isAccountSwitch">whether the other ones belong to another account</param>
    /// <returns>whether this device's are kept</returns>
    public static Task<bool> Ask(List<SaveEntry> local, List<SaveEntry> other, bool isAccountSwitch)
    {
        var popup = template.Create();
        popup.Object.Wake();
        AnalyticsEvents.SendEvent_data_conflict(CloudImplementation.GetAccountIdOrEmpty());
        return popup.choiceResult.Task;
    }

    public void OnButtonKeepLocal()
    {
        AnalyticsEvents.SendEvent_data_conflict_local(CloudImplementation.GetAccountIdOrEmpty());
        Close(keepsLocal: true);
    }

    public void OnButtonUseCloud()
    {
        AnalyticsEvents.SendEvent_data_conflict_cloud(CloudImplementation.GetAccountIdOrEmpty());
        Close(keepsLocal: false);
    }

    void Close(bool keepsLocal)
    {
        Object.Destroy();
        choiceResult.TrySetResult(keepsLocal);
    }
}
