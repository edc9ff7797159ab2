/*
 * Shows a row of stars with a button that opens the game's store page. PlayerMessages opens it
 * when ShouldShow agrees, and Show then raises the counter that ShouldShow reads. The stars are
 * pictures without a click handler, so no rating is read from them.
 */
namespace Game;

/// <summary>Asks the player once to rate the game.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class RateUs : DialogPopup
{
    /// <summary>The popup's key in <see cref="PopupShowCounter"/>.</summary>
    public const string Shown = "STORE_RATEUS_SHOWN";

    const int Stars = 5;
    const float StarSize = 210;

    public List<Rect> stars = [];
    public Button rateButton = null!;
    public Button closeButton = null!;

    public static readonly Template<RateUs> Template = Dialog<RateUs>(static (popup, card) =>
    {
        card.Title("rate_question");
        var row = card.Row(gap: 6);
        for (var i = 0; i < Stars; i++) popup.stars.Add(row.Icon(Icon.Of("RatingStar"), StarSize).Rect);
        card.Text("rate_explanation", TextLook.Text);
        popup.rateButton = card.Button("rate", popup.OnRateButton, ButtonLook.Pay, height: 180);
        popup.rateButton.Rect.Sized(620, 0);
        popup.rateButton.Object.Add<GoKey>();
        popup.closeButton = card.CloseButton(popup.OnCloseButton);
        popup.scaleLaterObjects = [.. popup.stars, popup.rateButton.Rect];
    });

    /// <summary>
    /// KnowsTheGame needs level index 9 completed, which is the tenth level, since levels are
    /// counted from 0.
    /// </summary>
    public static bool ShouldShow() => !PopupShowCounter.WasShown(Shown) && PlayerMessages.KnowsTheGame;

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        // Counts the opening and not the answer, so closing the popup without rating also stops
        // further requests.
        PopupShowCounter.Increment(Shown);
        Corvane.showCustomRateAppPopup();
        SceneReferences.MenuSounds.ratePupup?.Play();
    }

    public void OnRateButton()
    {
        InAppStore.Provider.ShowPage();
        Hide(withAnimation: true);
    }

    public void OnCloseButton() => Hide(withAnimation: true);
}
