/*
 * Builds the purchase dialog from top to bottom: titles, the agent on its ground, the ultimate,
 * the shard count and the buy button. The Template stores the parts in the fields, and Setup in
 * the other half of the class fills them for one agent. The buttons are bound here to OnBuyButton
 * and OnCloseButton.
 */
namespace Game;

public sealed partial class BuyAgentNowPopup
{
    const float AgentHeight = 760, StageWidth = 1052, UltimateSize = 210;

    public Label labelTitle;
    public Label labelSubTitle;
    public RarityGround agentGround;
    public UIPlayerPreview agentPreview;

    public Image iconUltimate;
    public Label labelUltimateFlavor;
    public Label labelUltimateDescription;

    public Label labelOwned;
    /// <summary>
    /// Shows how many shards are missing, beside the count that the player holds.
    /// </summary>
    public Label labelReward;

    public Button buyButton;
    public Label labelGemPrice;

    public static readonly Template<BuyAgentNowPopup> Template = Dialog<BuyAgentNowPopup>((popup, card) =>
    {
        card.Object.Get<ColumnLayout>()!.Gap = 34;
        popup.labelTitle = card.Label(TextLook.PopupTitle);
        popup.labelSubTitle = card.Label(TextLook.QuietText);

        // The rarity is only a start value; Setup replaces it with the agent's own.
        popup.agentGround = card.RarityCell(Rarity.COMMON, StageWidth, AgentHeight);
        var stage = popup.agentGround.Rect;
        popup.agentPreview = stage.Child().Pin(Align.Bottom, 0, 56).Agent(AgentHeight * 0.74f);

        var ultimate = card.Row(gap: 34);
        popup.iconUltimate = ultimate.Icon(null, UltimateSize);
        var words = ultimate.Column(gap: 10, Align.Left);
        popup.labelUltimateFlavor = words.Label(TextLook.Number.Left with { Color = Theme.Power });
        popup.labelUltimateDescription = words.Label(TextLook.Text.Left with { Size = 52 });
        // The text takes what the icon and the gap leave: 1052 - 210 - 34 = 808. The 34 must match
        // the gap of the row above.
        popup.labelUltimateDescription.Rect.Sized(StageWidth - UltimateSize - 34, 0);

        var shards = card.Row(gap: 24);
        shards.Icon(Icon.Of("AgentShard"), 120);
        popup.labelOwned = shards.Label(TextLook.BigNumber);
        popup.labelReward = shards.Label(TextLook.BigNumber with { Color = Theme.Better });

        popup.buyButton = card.Button("hire", popup.OnBuyButton, ButtonLook.Gems, TextLook.GoButton with { Size = 110 }, height: 210);
        popup.buyButton.Pays();
        popup.buyButton.Rect.Icon(Icon.Of("Gems"), 130);
        popup.labelGemPrice = popup.buyButton.Rect.Label(TextLook.BigNumber with { Size = 110, OutlineColor = ButtonLook.Gems.Line });

        card.CloseButton(popup.OnCloseButton);
        popup.scaleLaterObjects = [stage, ultimate, shards, popup.buyButton.Rect];
    });
}
