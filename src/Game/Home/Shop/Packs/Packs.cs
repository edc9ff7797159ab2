/*
 * Holds one table row per pack, which ties an offer type to its store products, its goods and the
 * callbacks around a sale. Shop tiles ask for rows through InShop and the two Current properties,
 * the monthly section uses Of, and PurchaseController turns ForMoney into one action per product.
 * Goods and the other callbacks are delegates, so amounts and offers are read when a caller
 * invokes them and not when the table is built. The elite pass stands outside the table, so Of and
 * InShop do not find it.
 */
using static Game.LimitedOfferPopup;

namespace Game;

/// <summary>All packs of goods that the shop sells. To add a pack, add a row to the list in this class.</summary>
public static class Packs
{
    /// <summary>The random seed for the agents in the shards pack. It is fixed, so that a new visit to the shop does not change the agents.</summary>
    const int AgentsSeed = 169369528;

    /// <summary>
    /// Both numbers go to AgentUtils.PickAgentIds together with the seed each time the options are
    /// built. Changing any of the three can change the agents on offer, even for a player who is
    /// looking at the same pack.
    /// </summary>
    const int AgentsToChooseFrom = 3, MostNewAgents = 2;

    /// <summary>
    /// The position in this list is the pack's size. It also picks the product, the cash and gem
    /// amounts and the argument of PurchaseResourcePack, so all those lists must keep the same
    /// order and length. The two lists must stand above the table, because static fields are
    /// initialised from top to bottom and the table reads them.
    /// </summary>
    static readonly OfferType[] resourcePacks =
        [OfferType.RESOURCE_PACK_1, OfferType.RESOURCE_PACK_2, OfferType.RESOURCE_PACK_3, OfferType.RESOURCE_PACK_4];
    /// <summary>
    /// SCRAP_PACK_3 has position 2, so it sells UpgradePacks[2] and gives scrapPackScrap[2] scrap
    /// for each weapon category except UNSET. CurrentScrapPack clamps the stored index to this
    /// list: with four packs, an index of 4 still gives the last one, which the tile can then show
    /// as sold out.
    /// </summary>
    static readonly OfferType[] scrapPacks = [OfferType.SCRAP_PACK_1, OfferType.SCRAP_PACK_2, OfferType.SCRAP_PACK_3, OfferType.SCRAP_PACK_4];

    /// <summary>
    /// A new row must fit what PurchaseController.GivePack does with it. A row with a chest among
    /// its goods needs Opened, and a row with a weapon needs WeaponSource, because both are used
    /// there without a null check. Sold replaces the usual SetPurchased call on the offer. A row
    /// with a Pile is kept out of InShop. The triple offer names no products here, because
    /// PurchaseController registers those by theme and size.
    /// </summary>
    static readonly Pack[] all =
    [
        .. resourcePacks.Select(static (type, size) => new Pack(type, "resource_pack")
        {
            Products = [ProductIds.ResourcePacks[size]],
            Sold = () => ShopController.PurchaseResourcePack(size),
            Source = "shop resource pack", CashSource = "resource pack",
            Goods = () => [new(LootType.CASH, Config.resourcePackCash[size]), new(LootType.GEMS, Config.resourcePackGems[size])],
        }),
        .. scrapPacks.Select(static (type, size) => new Pack(type, "scrap_pack")
        {
            Products = [ProductIds.UpgradePacks[size]],
            Sold = () => ShopController.PurchaseUpgradePack(size),
            Source = "shop upgrade pack",
            Goods = () => [.. Enum.GetValues<WeaponCategory>().Where(static category => category != WeaponCategory.UNSET)
                .Select(category => Scrap(category, Config.scrapPackScrap[size]))],
        }),
        new(OfferType.STARTER_PACK, "starter_pack")
        {
            Offer = static () => ShopController.StarterPack,
            Products = [ProductIds.StarterPack],
            Source = "starter pack", CashSource = "starterpack", WeaponSource = "starter_pack",
            Goods = static () =>
            [
                Weapon(ShopController.StarterPack.GetWeapon()), new(LootType.CASH, Config.starterPackCash),
                new(LootType.GEMS, Config.starterPackGems),
                Scrap(WeaponCategory.ASSAULT_RIFLE, Config.starterPackScrap),
            ],
        },
        new(OfferType.TRIPLE_OFFER_PACK, "triple_offer") { Offer = ShopController.GetTripleOfferData },
        new(OfferType.LMG_PACK, "lmg_pack")
        {
            Offer = ShopController.GetLMGOfferData,
            Products = [ProductIds.LmgPack],
            Source = "lmg pack", CashSource = "lmg pack", WeaponSource = "lmg pack",
            Goods = static () =>
            [
                Weapon(ShopController.GetLMGOfferData().GetRewardWeapon()), new(OfferDataLMG.GetCashReward()), new(OfferDataLMG.GetScrapReward()),
            ],
        },
        new(OfferType.CHEST_PACK, "chest_pack")
        {
            Offer = static () => ShopController.ChestPack,
            Products = [ProductIds.ChestPack],
            Source = "shop chest pack",
            Goods = static () => [new(default, ChestQuality.SHOP_WEAPONS), new(default, ChestQuality.SHOP_UPGRADE),
                new(LootType.GEMS, Config.chestPackGemCount)],
            Opened = static chest => ShopController.ChestPack.GetChestRewards(chest),
        },
        new(OfferType.LIMITBREAK_PACK, "parts_pack")
        {
            Offer = static () => ShopController.LimitBreakPack,
            Products = ProductIds.LimitBreakPacks,
            Kind = static () => (int)ShopController.LimitBreakPack.GetPartsRarity(),
            Source = "shop limit break pack",
            Goods = static () => [new(LootType.GEMS, Config.limitBreakPackGemCount)],
            Choice = new(
                static () => Array.ConvertAll(ShopController.LimitBreakPack.GetWeaponParts(), Part),
                static part => ShopController.LimitBreakPack.SetSelectedWeaponPart(part.wpIdentifier),
                static () => Part(ShopController.LimitBreakPack.GetSelectedWeaponPart()), "no_part_selected")
            {
                // A choice works without this: the shards pack leaves it out. Like the options and
                // the pick, it is read from LimitBreakPack at each call, so all of them follow the
                // current state of the offer.
                Recommended = static () => ShopController.LimitBreakPack.GetRecommended(),
            },
        },
        new(OfferType.AGENTS_SHARDS_PACK, "shards_pack")
        {
            Offer = static () => ShopController.AgentShardsPack,
            Products = [ProductIds.AgentShardsPack],
            Choice = new(
                static () => AgentUtils.PickAgentIds(AgentsToChooseFrom, MostNewAgents, AgentsSeed).ConvertAll(Shards),
                static shards => ShopController.AgentShardsPack.SetSelectedAgentId(shards.agentId),
                static () => Shards(ShopController.AgentShardsPack.GetSelectedAgentId()), "no_shard_selected"),
        },
        new(OfferType.TOOLS_PACK, "tools_pack")
        {
            Offer = static () => ShopController.ToolsPack,
            Products = [ProductIds.ToolsPack],
            Source = "tools pack",
            Goods = static () => [new(LootType.TOOLS, Config.toolsPackToolsCount), new(default, ChestQuality.SHOP_UPGRADE),
                new(LootType.GEMS, Config.toolsPackGemsCount)],
            Opened = static _ => ShopController.ToolsPack.GetChestRewards(),
        },
        new(OfferType.MATERIALS_MEGA_BUNDLE, "mega_pack")
        {
            Offer = static () => ShopController.MaterialsMegaBundle,
            Products = [ProductIds.MaterialsMegaBundle],
            Source = "shop resource pack",
            Goods = static () =>
            [
                new(LootType.GEAR_FRAGMENTS, Config.materialsMegaBundleMaterialsAmount), new(LootType.CASH, Config.materialsMegaBundleCashAmount),
                new(LootType.GEMS, Config.materialsMegaBundleGemsAmount),
            ],
        },
        new(OfferType.RAID_TICKET_PACK, "ticket_pack")
        {
            Offer = ShopController.GetRaidTicketsOffer,
            Products = [ProductIds.TicketsPack],
            Source = "",
            Goods = static () => [new(OfferDataRaidTickets.GetTicketReward())],
        },
        new(OfferType.PILE_OF_MATERIALS, "pile_of_materials")
        {
            Pile = MonthlyOfferId.PILE_OF_MATERIALS,
            Goods = static () => [new(LootType.GEAR_FRAGMENTS, Config.monthlyPileOfMaterialsAmount)],
        },
        new(OfferType.PILE_OF_TOOLS, "pile_of_tools")
        {
            Pile = MonthlyOfferId.PILE_OF_TOOLS,
            Goods = static () => [new(LootType.TOOLS, Config.monthlyPileOfToolsAmount)],
        },
    ];

    /// <summary>The season's elite pass. The shop shows it among the packs.</summary>
    public static readonly Pack ElitePass = new(OfferType.UNSET, "elite_season_pass")
    {
        Products = [ProductIds.ElitePass],
        Sold = PassController.OnPassPurchased,
        Sign = static () => Icon.Of(PassController.GetActivePass().look),
        Card = PassPopup.Open,
    };

    /// <summary>The packs that the shop shows while they are available. Resource packs and scrap packs are not in this list.</summary>
    public static IEnumerable<Pack> InShop =>
        all.Where(static pack => pack.Pile == null && !resourcePacks.Contains(pack.Type) && !scrapPacks.Contains(pack.Type));

    /// <summary>
    /// Asks the controller at each use. A static field would keep the config from the moment this
    /// class was initialised, and the Goods callbacks would go on showing and giving those amounts.
    /// </summary>
    static ShopConfig Config => ShopController.GetConfig();

    /// <summary>
    /// Yields packs and not products: the limit break pack appears once but brings two products.
    /// The triple offer and the two piles drop out because they set no products. The elite pass has
    /// to be appended, since it is not in the table.
    /// </summary>
    public static IEnumerable<Pack> ForMoney => all.Append(ElitePass).Where(static pack => pack.Products.Length > 0);

    /// <summary>
    /// Gives null for a type without a row, and that includes UNSET, the type of the elite pass.
    /// Callers that use the result without a check must pass a type from the table. Types are not
    /// repeated there, so the first match is the only one.
    /// </summary>
    public static Pack? Of(OfferType type) => Array.Find(all, pack => pack.Type == type);

    /// <summary>The resource pack that the shop shows. After a purchase, the shop shows the next larger pack.</summary>
    public static Pack CurrentResourcePack => Of(resourcePacks[Math.Clamp(ShopController.GetResourcePackIndex(), 0, resourcePacks.Length - 1)])!;

    /// <summary>The scrap pack that the shop shows. After a purchase, the shop shows the next larger pack.</summary>
    public static Pack CurrentScrapPack => Of(scrapPacks[Math.Clamp(ShopController.GetUpgradePackIndex(), 0, scrapPacks.Length - 1)])!;

    /// <summary>
    /// GivePack recognises a weapon by the filled weapon field and adds it to the inventory instead
    /// of the currencies. The amount of 1 also keeps it out of the line of words on a PackTile,
    /// which shows only amounts above 1.
    /// </summary>
    static PackGood Weapon(ItemWeapon weapon) => new(new LootElement { type = LootType.WEAPON, weapon = weapon, amount = 1 });

    /// <summary>
    /// Scrap has neither a chest nor a weapon, so GivePack adds it to the currency amounts. The
    /// category must be set, because it alone tells one kind of scrap from another in a pack that
    /// holds several.
    /// </summary>
    static PackGood Scrap(WeaponCategory category, int amount) =>
        new(new LootElement { type = LootType.WEAPON_SCRAP, scrapType = category, amount = amount });

    /// <summary>
    /// Returns bare loot, as the options of a choice are loot elements. The pick callback reads
    /// wpIdentifier back from the chosen element, so the identifier must be carried along
    /// unchanged.
    /// </summary>
    static LootElement Part(GameUtils.WeaponPartIdentifier part) => new() { type = LootType.WEAPON_PARTS, wpIdentifier = part, amount = 1 };

    /// <summary>
    /// The agent id travels with the loot so that the pick callback can store it. The amount is the
    /// same for each agent, and the config is read when the options or the picked shards are
    /// requested.
    /// </summary>
    static LootElement Shards(AgentId agent) => new() { type = LootType.AGENT_SHARDS, agentId = agent, amount = Config.agentShardsPackShardsCount };
}
