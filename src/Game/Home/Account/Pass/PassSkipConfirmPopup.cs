/*
 * Asks for confirmation before a pass level is skipped for gems. Open stores the caller's callback
 * and level, writes the texts and shows the popup. The buy button checks the gems, hides the popup
 * and runs the callback, which has to carry out the skip; closing runs nothing.
 */
namespace Game;

/// <summary>Asks before gems are paid for a level of the season pass.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class PassSkipConfirmPopup : DialogPopup
{
    public Label labelTitle = null!;
    public Button buyButton = null!;
    public Label labelPrice = null!;

    Action? onConfirm;
    int level;

    public static readonly Template<PassSkipConfirmPopup> Template = Dialog<PassSkipConfirmPopup>(static (popup, card) =>
    {
        popup.labelTitle = card.Label(TextLook.PopupTitle);
        var words = card.Column(gap: 10);
        words.Text("skip_current_lvl_get_rewards", TextLook.Text);
        words.Text("skip_collected_stars_remain_same", TextLook.QuietText);
        popup.buyButton = card.EmptyButton(ButtonLook.Gems, popup.OnBuyButton, height: 200);
        popup.buyButton.NeedsReading = true;
        popup.buyButton.Rect.Sized(700, 200);
        popup.buyButton.Rect.Icon(Icon.Of("Gems"), 140);
        popup.labelPrice = popup.buyButton.Rect.Label(TextLook.GoButton with { OutlineColor = ButtonLook.Gems.Line });
        var closeButton = card.CloseButton(popup.OnCloseButton);
        // The key component sits on the close button rather than the buy button, so Enter does not
        // confirm the payment.
        closeButton.Object.Add<GoKey>();
        popup.scaleLaterObjects = [popup.buyButton.Rect];
    });

    /// <summary>
    /// The level counts from 0 and is shown plus 1, so level 4 reads as 5. A callback left from a
    /// closed popup is overwritten here.
    /// </summary>
    public static void Open(Action onConfirm, int level)
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<PassSkipConfirmPopup>() is not { } popup) return;
        (popup.onConfirm, popup.level) = (onConfirm, level);
        popup.labelTitle.Text = LocalizedUIText.GetString("skip_level_n", $"<color={GameUtils.ColorPalette.HighlightColor}>{level + 1}</color>");
        popup.labelPrice.Text = $"{PassController.GetLevelSkipPrice()}";
        director.PrependPopup<PassSkipConfirmPopup>();
        SceneReferences.MenuSounds.elitePassPopup?.Play();
    }

    public void OnBuyButton()
    {
        // With too few gems the popup stays open and keeps its callback for another attempt.
        if (!GemPayment.HasEnough(buyButton, PassController.GetLevelSkipPrice())) return;
        Marrowind.SendEvent("elite_pass_skip", $"pass_level: {level}");
        SceneReferences.MenuSounds.elitePassSkip?.Play();
        Hide(withAnimation: true);
        onConfirm?.Invoke();
        // Cleared so that another tap during the hiding animation cannot run the same callback
        // twice.
        onConfirm = null;
    }

    public void OnCloseButton() => Hide(withAnimation: true);
}
