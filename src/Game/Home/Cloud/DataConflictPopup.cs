/*
 * Puts this device's save beside another one and turns the player's choice into an answer with
 * three values. Ask creates a popup from the template, adapts its texts and its third button to
 * the question, fills both views and waits. The buttons end that wait through End, where true
 * stands for the other save and false for this device's. The third button also ends with false,
 * but first sets isOtherName, which Ask checks to return null.
 */
using static Game.CloudController;

namespace Game;

/// <summary>Shows two saves, and lets the player choose which to keep.</summary>
public sealed class DataConflictPopup : ServiceCard
{
    const float SidesApart = 50;

    public enum Question
    {
        /// <summary>The account also has progress from another computer.</summary>
        TwoComputers = 0,

        /// <summary>The entered name already has a save, perhaps another player's.</summary>
        NewName = 1,

        /// <summary>The player changes to another account.</summary>
        OtherAccount = 2,
    }

    public Label explanation = null!;
    public DataView localDataView = null!;
    public DataView cloudDataView = null!;
    public Button otherNameButton = null!;
    public Label otherName = null!;

    public string player = "";
    public List<SaveEntry> other = [];

    bool isOtherName;

    static readonly Template<DataConflictPopup> template = Card<DataConflictPopup>(static (popup, card) =>
    {
        card.Title("data_conflict");
        popup.explanation = card.Label(TextLook.Text);
        var sides = card.Row(SidesApart);
        popup.localDataView = AddSide(sides, popup.OnButtonKeepLocal);
        popup.cloudDataView = AddSide(sides, popup.OnButtonUseCloud);
        popup.otherNameButton = card.EmptyButton(ButtonLook.Quiet, popup.OnButtonOtherName, Theme.LeastButton);
        popup.otherName = popup.otherNameButton.Rect.Label(TextLook.Button);
        popup.otherNameButton.Object.Add<AndroidBackButton>();
    }, Theme.PopupWidth);

    /// <summary>
    /// Both sides have the same button text, so the action passed as keep is what tells them apart.
    /// </summary>
    static DataView AddSide(Rect sides, Action keep)
    {
        var side = sides.Column(gap: 40).Filled();
        var view = side.Part(DataView.Template);
        side.Button("keep_save", keep, ButtonLook.Plain, height: 180);
        return view;
    }

    /// <returns>whether this device's save is kept; null if the player says that the other save is not theirs</returns>
    public static async Task<bool?> Ask(Question question, List<SaveEntry> local, List<SaveEntry> other, Metadata? about, string player)
    {
        var popup = template.Create();
        (popup.player, popup.other) = (player, other);
        popup.explanation.Text = LocalizedUIText.GetString(question switch
        {
            Question.NewName => "new_name_explanation",
            Question.OtherAccount => "account_switch_explanation",
            _ => "data_conflict_explanation",
        }, player);
        // A change of account offers no third answer, so for that question the result is true or
        // false.
        popup.otherNameButton.Object.Active = question != Question.OtherAccount;
        // For a new name, the back key gives the same answer as the third button. For two
        // computers the button stays visible, but the back key is not tied to it.
        popup.otherNameButton.Object.Get<AndroidBackButton>()!.IsEnabled = question == Question.NewName;
        popup.otherName.Text = LocalizedUIText.GetString("not_that_player", player);
        // For a change of account the first side bears the name of the account in use now;
        // otherwise it says that the save was played here.
        popup.localDataView.Setup(question == Question.OtherAccount ? GetUsername() : LocalizedUIText.GetString("played_here"), local,
            GetData().playedTimestamp);
        // The ?? belongs to the last branch: for two computers the title is the other computer's
        // name, or a general text if there is no metadata or no name. A missing time becomes 0,
        // for which DataView shows no time.
        popup.cloudDataView.Setup(question != Question.TwoComputers ? player : about?.computer ?? LocalizedUIText.GetString("played_there"), other,
            about?.playedTimestamp ?? 0);
        AnalyticsEvents.SendEvent_data_conflict(GetAccountId());
        // If the popup is closed without an answer, this device's save is kept.
        var keepsLocal = !await popup.Ask();
        // keepsLocal is the reverse of End's value: End(true) gives false, and End(false) gives
        // true.
        return popup.isOtherName ? null : keepsLocal;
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

    public void OnButtonOtherName()
    {
        isOtherName = true;
        End(false);
    }
}
