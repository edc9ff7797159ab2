/*
 * Offers the update, but not in every session. ShouldShowUp compares the versions, and Open counts
 * the skipped sessions in storage and queues the popup when enough have passed. Open does not
 * compare versions itself, so ShouldShowUp has to be asked first. Both buttons report an event and
 * close the dialog.
 */
namespace Game;

/// <summary>Tells the player that the store has a newer version of the game.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class NewVersionPopup : DialogPopup
{
    const string SkippedKey = "NEW_VERSION_POPUP_COOLDOWN";

    const string Event = "new_update_popup";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool openedInSession;
    }

    public Button updateButton = null!;
    public Button closeButton = null!;

    public static readonly Template<NewVersionPopup> Template = Dialog<NewVersionPopup>(static (popup, card) =>
    {
        card.Title("new_version");
        card.Icon(Icon.Of("OpenParcel"), 420);
        card.Text("new_version_explanation", TextLook.Text);
        popup.updateButton = card.Button("new_version_get", popup.OnUpdateButton, ButtonLook.Pay, height: 180);
        popup.updateButton.Rect.Sized(620, 0);
        popup.updateButton.Object.Add<GoKey>();
        // Without a store page to open, only the close button remains.
        popup.updateButton.Object.Active = InAppStore.Provider.HasUpdatePage;
        popup.closeButton = card.CloseButton(popup.OnCloseButton);
        popup.scaleLaterObjects = [popup.updateButton.Rect];
    });

    public static bool ShouldShowUp() => !state.Value.openedInSession && Versioneer.IsHigher(Corvane.gameConfig.newest_version, Application.Version);

    public static void Open()
    {
        if (state.Value.openedInSession) return;
        // Set even if the popup is not due, so that a session counts as one skip at most.
        state.Value.openedInSession = true;
        var skipped = GameStorage.GetInt(SkippedKey);
        // With a cooldown of 2, a stored 0 becomes 1, then 2, and the next session opens the popup
        // and stores 0, so it comes every third time. A cooldown of 0 makes it due each time.
        var isDue = skipped >= Corvane.gameConfig.newest_version_cooldown;
        GameStorage.SetInt(SkippedKey, isDue ? 0 : skipped + 1);
        if (isDue) SceneReferences.UIDirector!.AppendPopup<NewVersionPopup>();
    }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        SceneReferences.MenuSounds.defaultPopup?.Play();
    }

    public void OnUpdateButton()
    {
        InAppStore.Provider.ShowPage();
        Marrowind.SendEvent(Event, "update");
        Hide(withAnimation: true);
    }

    public void OnCloseButton()
    {
        Marrowind.SendEvent(Event, "close");
        Hide(withAnimation: true);
    }
}
