/*
 * Open fills the popup with the size's title and the rewards, puts it in front of the others and
 * starts the animation of the cells, and the button then hides it.
 */
namespace Game;

/// <summary>Shows the contents of the pack that the player has just bought.</summary>
[KnownIn(SceneKind.Menu)]
public sealed class TripleOfferClaimPopup : DialogPopup
{
    const float CellsAfter = 0.35f;

    public Label title = null!;
    public LootListLayoutRows lootVisuals = null!;
    public Button okButton = null!;

    public static readonly Template<TripleOfferClaimPopup> Template = Dialog<TripleOfferClaimPopup>(static (popup, card) =>
    {
        popup.title = card.Label(TextLook.PopupTitle);
        var rows = card.Column();
        popup.lootVisuals = rows.Object.Add<LootListLayoutRows>();
        (popup.lootVisuals.elementParent, popup.lootVisuals.elementsPerRow) = (rows, 3);
        popup.okButton = card.GoButton("right", popup.OnOkButton);
        popup.okButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        popup.scaleLaterObjects = [popup.okButton.Rect];
    }, width: 1240);

    public static void Open(List<LootElement> rewards, TripleOfferSize size)
    {
        // Without a director or this popup, the method ends quietly. It only displays the rewards
        // and does not give them, so nothing but the display is skipped.
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<TripleOfferClaimPopup>() is not { } popup) return;
        popup.title.Text = LocalizedUIText.GetString("n_pack_purchased", TripleOfferColumn.TitleOf(size));
        popup.lootVisuals.Setup(new() { loot = rewards });
        director.PrependPopup<TripleOfferClaimPopup>(hideOthers: false);
        // Comes last, because the cells to animate are set up from the rewards above.
        popup.lootVisuals.Animate(CellsAfter);
    }

    public void OnOkButton() => Hide(withAnimation: true);
}
