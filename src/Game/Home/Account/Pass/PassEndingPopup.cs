/*
 * Reminds a player without the elite pass that the season is about to end. ShowIfDue waits for the
 * server's clock and asks ShouldShow; if that agrees, it appends the popup to the director, and
 * Show then marks the reminder as seen and fills in the texts. The season card's timer and the
 * close button share one handler, while the elite button hides this popup and opens PassPopup.
 */
namespace Game;

/// <summary>Shortly before the season ends, reminds the player of rewards that wait, and offers the elite pass.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class PassEndingPopup : DialogPopup
{
    public SeasonCard seasonCard = null!;
    public Label title = null!;
    public Label info = null!;
    public PassTopRewards topRewards = null!;
    public Button getElitePassButton = null!;

    public static readonly Template<PassEndingPopup> Template = Dialog<PassEndingPopup>(static (popup, card) =>
    {
        popup.title = card.Label(TextLook.PopupTitle);
        popup.seasonCard = PassPopup.AddHead(card);
        // Once the time is up, the title and the level in the text would belong to a season that
        // is over, so the popup closes itself.
        popup.seasonCard.timer.OnTimeUp += popup.OnCloseButton;
        popup.info = card.Label(TextLook.Text);
        popup.topRewards = card.Part(PassTopRewards.Template);
        popup.getElitePassButton = card.Button("go_elite", popup.OnGetElitePassButton, ButtonLook.Go, TextLook.GoButton);
        popup.getElitePassButton.Rect.Sized(Theme.PopupWidth - 200, PassPopup.ButtonHeight);
        var closeButton = card.CloseButton(popup.OnCloseButton);
        // The popup opens by itself, so Enter closes it.
        closeButton.Object.Add<GoKey>();
        popup.scaleLaterObjects = [popup.topRewards.Rect, popup.getElitePassButton.Rect];
    }, Theme.PopupWidth);

    public static async Task ShowIfDue()
    {
        // Until the clock is synchronised GetSeasonIndex returns -1, and the title would show that
        // number.
        await Wait.Until(static () => ServerClock.IsSynchronised);
        if (ShouldShow()) SceneReferences.UIDirector?.AppendPopup<PassEndingPopup>();
    }

    public static bool ShouldShow() =>
        PassController.IsPassAvailable() && !PassController.IsPassPurchased() && !PassController.IsSeasonEndingPopupSeen()
        && PassController.IsPassEndingSoon() && !PassController.IsPassCompleted();

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        PassController.SetEndNotificationShown();
        seasonCard.Setup();
        title.Text = LocalizedUIText.GetString("elite_pass_ending", PassController.GetSeasonIndex());
        // Levels are stored from 0 but shown from 1, so a stored level 4 reads as 5.
        info.Text = LocalizedUIText.GetString("elite_pass_notification_info", PassController.GetLevel() + 1);
        if (PassController.AnyUnclaimedRewardsForLevel(PassController.GetLevel()))
            info.Text = $"{LocalizedUIText.GetString("take_before_season_ends")}\n{info.Text}";
        topRewards.Configure();
        SceneReferences.MenuSounds.defaultPopup?.Play();
    }

    public void OnGetElitePassButton()
    {
        Hide(withAnimation: true);
        PassPopup.Open();
    }

    public void OnCloseButton()
    {
        // The timer can call this as well as the button, so the popup may not be in the queue at
        // that moment; the call then does nothing.
        if (IsInQueue) Hide(withAnimation: true);
    }
}
