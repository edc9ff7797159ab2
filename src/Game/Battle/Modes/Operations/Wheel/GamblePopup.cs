/*
 * Shows a wheel of prizes and leads the player through a first spin and the offer of another.
 * OpenAppend fills the wheel, sets the buttons back and queues the popup. The spin button starts
 * the first spin, after which SpinAgain comes in. Its OnAgain starts a further spin that ends with
 * the close button, and its OnEnough closes the popup at once. The caller follows along through
 * two callbacks, one for the first spin and one for the end.
 */
using GambleReward = Game.OperationController.GambleReward;

namespace Game;

/// <summary>A wheel of prizes. The player can't close the popup without a prize.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class GamblePopup : DialogPopup
{
    const float LeastWideWindow = 2000, WideCard = 1820, NarrowCard = 1300, Margin = 50, PointerComes = 1.1f, ButtonSeconds = 0.275f;

    public OperationGamble gamble = null!;
    public Button spinButton = null!;
    public SpinAgain spinAgain = null!;
    public Button closeButton = null!;

    Action? onFirstSpin, onClose;

    public static readonly Template<GamblePopup> Template = Dialog<GamblePopup>((popup, card) =>
    {
        // The player can click anywhere to speed up the wheel, so a click beside the card must not close the popup.
        popup.background.Object.Get<ClickBeside>()!.Remove();
        card.Title("tower_wheel");
        popup.gamble = card.Part(OperationGamble.Template);
        popup.gamble.clickableCells = true;
        card.Fit(LeastWideWindow, wide: _ => popup.SetWidth(WideCard), narrow: _ => popup.SetWidth(NarrowCard));
        // Takes its width from the narrow card, 1300 - 2 * 50 = 1200, so the same foot fits both
        // layouts.
        var foot = card.Child("Foot").Sized(NarrowCard - 2 * Margin, SpinAgain.Height);
        popup.spinButton = Go("spin", popup.OnSpinButton);
        popup.closeButton = Go("on_we_go", popup.OnCloseButton);
        popup.closeButton.Object.Add<AndroidBackButton>();
        popup.spinAgain = SpinAgain.AddTo(foot, AdPlacements.RewardedExpeditionGambleAgain, OperationController.GetSpinAgainGemPrice());
        popup.spinAgain.Rect.Wide();
        popup.spinAgain.screen = "gamble_popup";
        popup.spinAgain.source = "spin again";
        popup.spinAgain.OnAgain += popup.SpinOnceMore;
        popup.spinAgain.OnEnough += popup.OnCloseButton;

        Button Go(string key, Action operation)
        {
            var button = foot.GoButton(key, operation);
            button.Rect.Sized(900, 210);
            return button;
        }
    });

    void SetWidth(float width)
    {
        popup.Sized(width, 0);
        gamble.Rect.Sized(width - 2 * Margin, OperationGamble.Height);
    }

    /// <param name="onClose">also called if the popup can't open</param>
    public static void OpenAppend(IEnumerable<GambleReward> rewards, Action onFirstSpin, Action onClose)
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<GamblePopup>() is not { } popup)
        {
            // The caller still gets its onClose and can go on, but onFirstSpin is not called.
            onClose();
            return;
        }
        (popup.onFirstSpin, popup.onClose) = (onFirstSpin, onClose);
        popup.gamble.Setup([.. rewards]);
        // Only the spin button may show at the start, whatever an earlier wheel left visible.
        popup.spinButton.Object.Active = true;
        popup.closeButton.Object.Active = false;
        popup.spinAgain.Object.Active = false;
        director.AppendPopup<GamblePopup>();
    }

    public override void ShowAnimation(bool withAnimation)
    {
        base.ShowAnimation(withAnimation);
        SceneReferences.Sounds.gambleLayoutAppear?.Play();
        // The idle animation belongs to the time before the first spin, which the visible spin
        // button marks.
        if (spinButton.Object.Active) gamble.PlayIdleAnimation(PointerComes);
    }

    /// <summary>
    /// The button goes first, so that a second click can't start another spin. The caller hears of
    /// the spin right after its start and does not wait for the wheel to stop.
    /// </summary>
    public void OnSpinButton()
    {
        spinButton.Object.Active = false;
        gamble.PlayGambleAnimAndGetReward(() => spinAgain.Come());
        onFirstSpin?.Invoke();
    }

    /// <summary>
    /// Does not call onFirstSpin again, and brings the close button instead of one more offer.
    /// </summary>
    void SpinOnceMore() => gamble.PlayGambleAnimAndGetReward(() =>
    {
        closeButton.Object.Active = true;
        closeButton.Object.GrowIn(ButtonSeconds);
    });

    public void OnCloseButton()
    {
        Hide(withAnimation: true);
        onClose?.Invoke();
    }
}
