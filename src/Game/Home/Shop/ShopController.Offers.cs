/*
 * Holds the shop's limited-time offers: six shared pack objects, and the saved fields that record
 * their state and contents. The pack objects are created once, whereas ResetData and Clear discard
 * the Data object. Code should therefore fetch the state through GetData each time, because a kept
 * reference would go on changing discarded data.
 */
namespace Game;

// Offers that are available for a limited time.
public static partial class ShopController
{
    public static readonly StarterPack StarterPack = new();
    public static readonly ToolsPack ToolsPack = new();
    public static readonly ChestPack ChestPack = new();
    public static readonly LimitBreakPack LimitBreakPack = new();
    public static readonly AgentShardsPack AgentShardsPack = new();
    public static readonly MaterialsMegaBundle MaterialsMegaBundle = new();

    public sealed partial class Data
    {
        public OfferDataLMG? lmgOffer;
        public OfferDataRaidTickets? raidTicketOffer;
        public OfferDataTripleOffer? tripleOffer;

        // The state of each pack. TimedOffer explains these values.
        public int startPack_timeStart = -1;
        public int limitbreakPack_timeStart = -1;
        public int chestPack_timeStart = -1;
        /// <summary>
        /// The spelling varies between agentsshards and agentshards in these fields, so search for
        /// both when changing this pack.
        /// </summary>
        public int agentsshardsPack_timeStart = -1;
        public int toolsPack_timeStart = -1;
        public int materialsMegaBundle_timeStart = -1;

        public bool enabled_starterPack;
        public bool enabled_limitbreakPack;
        public bool enabled_toolsPack;
        public bool enabled_chestPack;
        public bool enabled_agentshardsPack;
        public bool enabled_materialsMegaBundle;

        public bool purchased_starterPack;
        public bool purchased_chestPack;
        public bool purchased_limitbreakPack;
        public bool purchased_agentsshardsPack;
        public bool purchased_toolsPack;
        public bool purchased_materialsMegaBundle;
        public bool seen_starterPack;
        public bool seen_limitbreakPack;
        public bool seen_toolsPack;
        public bool seen_chestPack;
        public bool seen_agentshardsPack;
        public bool seen_materialsMegaBundle;

        // What the offers contain, and what the player has chosen in them.
        public ItemWeapon? starterPackWeapon;
        public List<LootElement>? chestPack_rewards_weaponChest;
        public List<LootElement>? chestPack_rewards_upgradeChest;
        public List<LootElement>? toolsPack_rewards_upgradeChest;
        public int limitbreakPack_lastRarity = -1;
        public GameUtils.WeaponPartIdentifier[]? limitbreakOffer_WeaponParts;
        /// <summary>
        /// Not nullable, unlike the array above, so it holds a default value even before a part is
        /// selected.
        /// </summary>
        public GameUtils.WeaponPartIdentifier limitbreakPack_selectedWeaponpart;
        public AgentId agentShardsPack_selectedAgent;
    }

    /// <summary>
    /// These three getters create the offer's state on first use and attach it to Data, so later
    /// calls return the same object until the data is reset or cleared. They do not call SaveData
    /// themselves.
    /// </summary>
    public static OfferDataLMG GetLMGOfferData() => GetData().lmgOffer ??= new();
    public static OfferDataRaidTickets GetRaidTicketsOffer() => GetData().raidTicketOffer ??= new();
    public static OfferDataTripleOffer GetTripleOfferData() => GetData().tripleOffer ??= new();
}
