namespace Game;

/// <summary>An offer whose state is stored in <see cref="ShopController.Data"/>.</summary>
public abstract class TimedPack : TimedOffer
{
    protected static ShopController.Data Data => ShopController.GetData();

    protected static ShopConfig Config => ShopController.GetConfig();

    protected override int SecondsWhileAway => 1;
}

/// <summary>A pack with a weapon, cash, gems and scrap. It is offered once, after the player's first visit to the shop.</summary>
public sealed class StarterPack : TimedPack
{
    const int WeaponLevel = 10;

    protected override ref int TimeStart => ref Data.startPack_timeStart;
    protected override ref bool Enabled => ref Data.enabled_starterPack;
    protected override ref bool Purchased => ref Data.purchased_starterPack;
    protected override ref bool Seen => ref Data.seen_starterPack;

    protected override int GetDuration() => Config.starterPackAvailableInterval;
    protected override int GetRecurInterval() => 0;
    protected override bool IsDue() => ShopPackOffers.WereSeen;

    public ItemWeapon GetWeapon() => KeepWeapon(ref Data.starterPackWeapon, Rarity.UNCOMMON, WeaponId.M416, WeaponLevel);

    public override void SetPurchased()
    {
        Data.starterPackWeapon = null;
        base.SetPurchased();
    }
}

/// <summary>A pack with tools, gems and a chest. It is offered when the player needs tools for the next upgrade of a weapon.</summary>
public sealed class ToolsPack : TimedPack
{
    protected override ref int TimeStart => ref Data.toolsPack_timeStart;
    protected override ref bool Enabled => ref Data.enabled_toolsPack;
    protected override ref bool Purchased => ref Data.purchased_toolsPack;
    protected override ref bool Seen => ref Data.seen_toolsPack;

    protected override int GetDuration() => Config.toolsPackAvailableInterval;
    protected override int GetRecurInterval() => Config.toolsPackRecurInterval;
    protected override bool IsDue() => ItemController.Instance!.inventory.GetWeapons().Exists(static weapon => weapon.IsRankUpNext());

    public List<LootElement>? GetChestRewards() => Data.toolsPack_rewards_upgradeChest;

    public override void SetPurchased()
    {
        Data.toolsPack_rewards_upgradeChest = ShopController.GetUpgradeChestRewards(1).loot;
        base.SetPurchased();
    }
}

/// <summary>A pack with gems and both chests of the shop: the weapon chest and the upgrade chest.</summary>
public sealed class ChestPack : TimedPack
{
    protected override ref int TimeStart => ref Data.chestPack_timeStart;
    protected override ref bool Enabled => ref Data.enabled_chestPack;
    protected override ref bool Purchased => ref Data.purchased_chestPack;
    protected override ref bool Seen => ref Data.seen_chestPack;

    protected override int GetDuration() => Config.chestPackAvailableInterval;
    protected override int GetRecurInterval() => Config.chestPackRecurInterval;
    protected override bool IsDue() => Account.IsRaidsUnlocked();

    public List<LootElement>? GetChestRewards(ChestQuality quality) =>
        quality == ChestQuality.SHOP_UPGRADE ? Data.chestPack_rewards_upgradeChest : Data.chestPack_rewards_weaponChest;

    public override void SetPurchased()
    {
        Data.chestPack_rewards_weaponChest = ShopController.GetWeaponChestRewards(Account.GetMaxClearedEnemyLevel(), 1).loot;
        Data.chestPack_rewards_upgradeChest = ShopController.GetUpgradeChestRewards(1).loot;
        base.SetPurchased();
    }
}

/// <summary>A pack with cash, gems and gear fragments.</summary>
public sealed class MaterialsMegaBundle : TimedPack
{
    const int LeastWorkshopLevel = 2, LeastPurchases = 2;

    protected override ref int TimeStart => ref Data.materialsMegaBundle_timeStart;
    protected override ref bool Enabled => ref Data.enabled_materialsMegaBundle;
    protected override ref bool Purchased => ref Data.purchased_materialsMegaBundle;
    protected override ref bool Seen => ref Data.seen_materialsMegaBundle;

    protected override int GetDuration() => Config.materialsMegaBundleAvailableInterval;
    protected override int GetRecurInterval() => Config.materialsMegaBundleRecurInterval;
    protected override bool IsDue() =>
        Workshop.GetCurrentWorkshopLevel() >= LeastWorkshopLevel && PurchaseController.GetPurchaseCount() >= LeastPurchases;
}

public sealed class AgentShardsPack : TimedPack
{
    const int Fewest = 3, Most = 9;

    protected override ref int TimeStart => ref Data.agentsshardsPack_timeStart;
    protected override ref bool Enabled => ref Data.enabled_agentshardsPack;
    protected override ref bool Purchased => ref Data.purchased_agentsshardsPack;
    protected override ref bool Seen => ref Data.seen_agentshardsPack;

    protected override int GetDuration() => Config.agentShardsPackAvailableInterval;
    protected override int GetRecurInterval() => Config.agentShardsPackRecurInterval;
    protected override bool IsDue() => Array.Exists(Enum.GetValues<AgentId>(), static agent =>
        CurrencyWallet.GetAgentShards(agent) is >= Fewest and <= Most && !ItemController.Instance!.inventory.HasAgent(agent));

    /// <summary>Always returns false, because this pack is not on sale at present.</summary>
    public override bool IsAvailable() => false;

    public AgentId GetSelectedAgentId() => Data.agentShardsPack_selectedAgent;

    /// <summary>Sets the agent whose shards the pack contains. Must be called before the purchase.</summary>
    public void SetSelectedAgentId(AgentId agent)
    {
        Data.agentShardsPack_selectedAgent = agent;
        ShopController.SaveData();
    }
}
