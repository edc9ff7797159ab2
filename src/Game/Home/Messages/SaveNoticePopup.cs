/*
 * Shows the text from SaveNotices with one button to play on. PlayerMessages opens it, ahead of
 * its other messages, while a notice is waiting.
 */
namespace Game;

/// <summary>Tells the player what has happened to their saves.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class SaveNoticePopup : DialogPopup
{
    public Label text = null!;
    public Button closeButton = null!;

    public static readonly Template<SaveNoticePopup> Template = Dialog<SaveNoticePopup>(static (popup, card) =>
    {
        card.Title("notice_saves");
        popup.text = card.Label(TextLook.Text);
        popup.closeButton = card.Button("play_on", popup.OnCloseButton, ButtonLook.Pay, height: 180);
        popup.closeButton.Rect.Sized(620, 0);
        popup.closeButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        popup.closeButton.Object.Add<GoKey>();
        popup.scaleLaterObjects = [popup.closeButton.Rect];
    });

    public override void Show(bool withAnimation)
    {
        // Fetches the text before the base class shows the popup, so that the label is filled when
        // it appears.
        text.Text = SaveNotices.Take();
        base.Show(withAnimation);
        SceneReferences.MenuSounds.defaultPopup?.Play();
    }

    public void OnCloseButton() => Hide(withAnimation: true);
}
