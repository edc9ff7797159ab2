/*
 * Lets the player pay gems for the missing shards and hires the agent at a raised level. Open
 * keeps the callback, and Setup fixes the price and fills the dialog before it is queued.
 * OnBuyButton charges that price, unlocks and levels the agent, empties its shards and then calls
 * the callback. Closing the dialog without buying never calls it.
 */
namespace Game;

/// <summary>Sells an agent for gems when the player lacks shards.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class BuyAgentNowPopup : DialogPopup
{
    /// <summary>
    /// Used both for the promise in the subtitle and for the levelling in OnBuyButton, so the two
    /// agree.
    /// </summary>
    const int InstantLevel = 10;

    AgentId agentId = AgentId.UNSET;
    int gemPrice;
    Action<AgentId>? hired;

    static Inventory Inventory => ItemController.Instance!.inventory;

    public static void Open(AgentId agentId, Action<AgentId>? hired = null)
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<BuyAgentNowPopup>() is not { } popup) return;
        popup.hired = hired;
        popup.Setup(agentId);
        director.PrependPopup<BuyAgentNowPopup>();
        SceneReferences.MenuSounds.defaultPopup?.Play();
    }

    /// <summary>
    /// Only missing shards are charged. At 5 gems each, 30 of 80 shards cost 50 × 5 = 250 gems, and
    /// 80 or more cost 0.
    /// </summary>
    public static int GetPrice(AgentId id) =>
        ShopController.GetConfig().agentShardsSinglePrice * Math.Max(AgentUtils.GetShardsToUnlock(id) - CurrencyWallet.GetAgentShards(id), 0);

    public void Setup(AgentId id)
    {
        agentId = id;
        // Kept in a field, so that the player pays the price that the label shows.
        gemPrice = GetPrice(id);
        var data = Database.GetAgentForId(id)!;
        agentGround.Rarity = data.rarity;
        agentPreview.Setup(data.CreateAgent(), loadWeapon: false);
        if (data.weapon is { } weapon) agentPreview.LoadWeapon(ItemController.GenerateTemporaryItemWeapon(weapon));

        labelTitle.Text = data.title;
        labelSubTitle.Text = LocalizedUIText.GetString("get_this_instant_boost", InstantLevel);
        iconUltimate.Icon = Icon.OfUltimate(id);
        labelUltimateFlavor.Text = data.ultimateTitle;
        labelUltimateDescription.Text = EnhancementUtils.GetUltimateDescription(id);

        var (held, needed) = (CurrencyWallet.GetAgentShards(id), AgentUtils.GetShardsToUnlock(id));
        labelOwned.Text = $"<color={GameUtils.ColorPalette.HighlightColor}>{held}</color>/{needed}";
        labelReward.Text = LocalizedUIText.GetString("get_n", needed - held);
        labelGemPrice.Text = GameUtils.FormatGroupedNumber(gemPrice);
    }

    /// <summary>Takes the gems and gives the player the agent, both in one frame, so that they are saved together.</summary>
    public void OnBuyButton()
    {
        // A price of 0 means that no shards are missing, so there is nothing to sell. TryPay
        // stands last, because it may take gems only when the other checks have passed.
        if (Inventory.HasAgent(agentId) || gemPrice == 0 || !GemPayment.TryPay(buyButton, gemPrice, $"agent_purchase_shards:{agentId}")) return;
        Inventory.UnlockAgent(agentId, raise: true, isNew: true);
        // The loop below stops at level 10, or earlier if the agent can't be upgraded further.
        var agent = Inventory.GetAgentForId(agentId)!;
        while (agent.GetDisplayLevel() < InstantLevel && agent.CanUpgrade()) agent.LevelUp(notify: true);
        Inventory.Save();
        // Adding the negative of the whole balance leaves zero shards.
        CurrencyWallet.AddAgentShards(agentId, -CurrencyWallet.GetAgentShards(agentId), raiseEvent: true);
        CurrencyWallet.Save(raiseEvent: true);
        Hide(withAnimation: true);
        hired?.Invoke(agentId);
    }

    public void OnCloseButton() => Hide(withAnimation: true);
}
