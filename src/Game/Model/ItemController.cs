/*
 * Ties the player's inventory and equipment to the balance configuration. Load is the way in: it
 * clears the configuration, applies the agent overrides, and then sets up the inventory and the
 * equipment. It runs when the controller is created, and again whenever an ItemsOfScene component
 * is created. The methods that generate bonuses fill in an item that the caller has already given
 * an id and a rarity, drawing from the configured pools.
 */
namespace Game;

/// <summary>Owns the player's inventory and equipment, and rolls the bonuses of new items.</summary>
public sealed partial class ItemController : Singleton<ItemController>
{
    /// <summary>
    /// Static, so the inventory and equipment do not belong to one controller instance, and a new
    /// instance uses the same holder.
    /// </summary>
    static readonly PerProcess<State> state = new();
    static readonly FromBalance<ItemControllerConfig> config = new(ItemControllerConfig.Parse);

    sealed class State
    {
        public readonly Inventory inventory = new();
        public readonly Equipment equipment = new();
    }

    public Inventory inventory => state.Value.inventory;
    public Equipment equipment => state.Value.equipment;

    public static ItemControllerConfig GetConfig() => config.Value;

    protected override void Created() => Load();

    /// <summary>Loads the player's items, and the current prices and bonuses. Called each time the menu or a battle opens.</summary>
    public void Load()
    {
        // This must come first, because both ApplyOverrides and Inventory.Setup read the
        // configuration.
        config.Clear();
        ApplyOverrides();
        // The inventory comes before the equipment, because loadouts refer to items by uuid and
        // Inventory.Setup gives a uuid to items that lack one.
        inventory.Setup(this);
        equipment.Setup(this);
    }

    public static void ApplyOverrides()
    {
        // The numbers are written into the agents of the Database, so they hold for all code that
        // reads them there. Overrides for unknown agents are skipped.
        foreach (var numbers in GetConfig().agent_overrides)
            if (Database.GetAgentForId(numbers.agentid) is { } agent) numbers.ApplyTo(agent);
    }

    public void SaveAllData()
    {
        inventory.Save();
        equipment.Save();
    }

    public void ForceEmitAll()
    {
        // Raises both events whether or not anything has changed, so that listeners can refresh.
        inventory.RaiseInventoryChanged();
        equipment.RaiseEquipmentChanged();
    }

    public void GenerateBonusesForWeapon(ItemWeapon weapon)
    {
        if (Database.GetWeaponForId(weapon.weaponID) is not { } data) return;
        // The weapon's specific bonuses are left out of the pool because they fill the first slots
        // anyway; otherwise one could be drawn a second time. Except also removes duplicates from
        // the pool.
        List<BonusType> pool =
            [.. GetConfig().GetBonusPoolForWeapon(data.category).Except(data.weaponSpecificBonuses).Except(data.uselessBonuses)];
        if (pool.Count == 0) return;
        // The number of slots is the rarity's number plus one. With rarity number 2 and two
        // specific bonuses there are three slots: slots 0 and 1 take the specific ones, and slot 2
        // is drawn from the pool.
        weapon.bonuses = new ItemWeapon.Bonus[(int)weapon.rarity + 1];
        for (int slot = 0; slot < weapon.bonuses.Length; slot++)
        {
            weapon.bonuses[slot] = new()
            {
                type = slot < data.weaponSpecificBonuses.Count ? data.weaponSpecificBonuses[slot] : pool.TakeRandom(keepLast: true),
                weaponRarity = weapon.rarity,
            };
            weapon.bonuses[slot].Setup();
        }
    }

    public void GenerateBonusesForGear(ItemGear gear)
    {
        var config = GetConfig();
        var category = gear.GetGearData()?.category ?? GearCategory.UNSET;
        var taken = new List<GearBonusId>();
        var bonuses = new List<Gear.Bonus>();
        foreach (var rarity in GearUtils.PickBonusLayoutConfig(gear, config.gear_bonus_layout).layout ?? [])
        {
            var pool = config.GetBonusPoolForGear(category, rarity, taken);
            // A rarity without any available bonus is skipped, so the gear can end up with fewer
            // bonuses than its layout lists.
            if (pool.Count == 0) continue;
            var bonus = Gear.Bonus.Create(pool.RandomElement());
            bonus.rarity = rarity;
            bonuses.Add(bonus);
            // Passed to the next GetBonusPoolForGear call, to tell it which bonuses the gear
            // already has.
            taken.Add(bonus.id);
        }
        gear.bonuses = [.. bonuses];
    }

    /// <summary>Makes a weapon that the player does not own, for a preview or an enemy.</summary>
    public static ItemWeapon GenerateTemporaryItemWeapon(WeaponData data)
    {
        var weapon = new ItemWeapon { weaponID = data.id };
        weapon.SetWeaponData(data);
        return weapon;
    }

    /// <summary>
    /// Returns null if the weapon is no agent's own.
    /// </summary>
    public static AgentData? GetAgentForWeapon(WeaponData weapon) =>
        Database.ReferenceItems.agents.Find(agent => agent.weapon?.id == weapon.id);

    /// <summary>Returns the price, in gems, of enlarging the inventory to the given number of slots.</summary>
    public int GetInventoryExpandPrice(int newSlotCount, ItemKind kind)
    {
        if (kind is not (ItemKind.WEAPONS or ItemKind.GEAR))
        {
            Log.Error($"[ItemController.GetWeaponInventoryExpandPrice()] Unsupported inventory type <{kind}");
            return 0;
        }
        var config = GetConfig();
        var start = Math.Max(Corvane.gameConfig.player_starting_inventory_slot_count, 1);
        var price = 0;
        // Adds up the price of each new slot; newSlotCount is the total wanted, not the number to
        // add. The integer division raises the price in steps. Say the start is 30, the step size
        // 5, the slot price 10 and the increase 2. Going from 34 to 36 slots then costs 10 for
        // slot 34 (4 / 5 = 0) and 12 for slot 35 (5 / 5 = 1), 22 in all.
        for (int slot = kind == ItemKind.WEAPONS ? inventory.data.slotCount : inventory.data.slotCountGear; slot < newSlotCount; slot++)
        {
            // Older players may have fewer slots than new players start with.
            var step = Math.Max(slot - start, 0) / config.inventory_expand_step_size;
            price += config.inventory_expand_slot_price + step * config.inventory_expand_step_price_increase;
        }
        return price;
    }

    public static int GetPartsTypeMaxValue(Rarity rarity) => rarity switch
    {
        Rarity.COMMON => 1,
        Rarity.UNCOMMON => 2,
        _ => 3,
    };
}

public sealed class ItemsOfScene : Component
{
    /// <summary>
    /// Does nothing while there is no ItemController, which loads the items itself when it is
    /// created.
    /// </summary>
    protected override void Created() => ItemController.Instance?.Load();
}
