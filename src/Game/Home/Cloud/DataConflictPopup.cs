using static Game.CloudController;

namespace Game;

/// <summary>Shows what was played here beside what was played elsewhere, and lets the player keep one of them.</summary>
public sealed class DataConflictPopup : ServiceCard
{
    const float CardWidth = 1290, SidesApart = 50;

    public Label title = null!;
    public Label explanation = null!;
    public DataView localDataView = null!;
    public DataView cloudDataView = null!;
    public Button keepLocalButton = null!;
    public Button useCloudButton = null!;

    static readonly Template<DataConflictPopup> template = Card<DataConflictPopup>(static (popup, card) =>
    {
        popup.title = card.Label(TextLook.PopupTitle);
        popup.explanation = card.Label(TextLook.Text);
        var sides = card.Row(SidesApart);
        (popup.localDataView, popup.keepLocalButton) = AddSide(sides, popup.OnButtonKeepLocal);
        (popup.cloudDataView, popup.useCloudButton) = AddSide(sides, popup.OnButtonUseCloud);
    }, CardWidth);

    static (DataView View, Button Button) AddSide(Rect sides, Action keep)
    {
        var side = sides.Column(gap: 40).Filled();
        return (side.Part(DataView.Template), side.Button("keep_save", keep, ButtonLook.Plain, height: 180));
    }

    /// <param name="local">this device's records</param>
    /// <param name="other">the cloud's, or another account's</param>
    /// <param name="isAccountSwitch">whether the other ones belong to another account</param>
    /// <returns>whether this device's are kept</returns>
    public static async Task<bool> Ask(List<SaveEntry> local, List<SaveEntry> other, bool isAccountSwitch)
    {
        var popup = template.Create();
        popup.Setup(local, other, isAccountSwitch ? "account_switch" : "data_conflict");
        // Whatever puts the card away, nothing is replaced unless the player says so.
        return !await popup.Ask();
    }

    void Setup(List<SaveEntry> local, List<SaveEntry> other, string texts)
    {
        title.Text = LocalizedUIText.GetString(texts);
        explanation.Text = LocalizedUIText.GetString($"{texts}_explanation");
        localDataView.title.Text = LocalizedUIText.GetString($"{texts}_local");
        cloudDataView.title.Text = LocalizedUIText.GetString($"{texts}_other");
        localDataView.Setup(local);
        cloudDataView.Setup(other);
        AnalyticsEvents.SendEvent_data_conflict(GetAccountId());
    }

    public void OnButtonKeepLocal()
    {
        AnalyticsEvents.SendEvent_data_conflict_local(GetAccountId());
        End(false);
    }

    public void OnButtonUseCloud()
    {
        AnalyticsEvents.SendEvent_data_conflict_cloud(GetAccountId());
        End(true);
    }
}
