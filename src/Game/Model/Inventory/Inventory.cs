/*
 * Keeps the player's items in one saved Data object and announces changes through events. Setup
 * comes first: it loads the data, fills in the slot counts, the first agent and missing uuids, and
 * saves the result. The methods that add and remove items take raise and save flags, so a caller
 * can make several changes and save or announce them once. Clearing items ends in Reload, which
 * runs Setup again.
 */
namespace Game;

/// <summary>The player's weapons, gear, agents and outfits. Items can be added even if all slots are taken.</summary>
public sealed partial class Inventory
{
    public const string KEY = "PLAYER INVENTORY";

    const int AgentWeaponLevelsAhead = 3;

    public Data data = new();
    /// <summary>
    /// Null until Setup runs. ClearWeapons and ClearGear need it to ask the equipment which items
    /// are in use.
    /// </summary>
    ItemController items = null!;

    [StoredAs(KEY, WaitsForStageEnd = true)]
    public sealed class Data
    {
        public List<ItemWeapon>? weapons = [];
        public List<ItemGear>? gear = [];
        public List<Agent>? agents = [];
        public List<SkinId>? unlockedSkins = [];
        public int slotCount;
        public int slotCountGear;
    }

    public event Action? OnInventoryChanged;
    public event Action<AgentId>? OnAgentUnlocked;

    public event Action<string>? OnItemReceived;
    public event Action<string>? OnItemLost;
    public event Action<SkinId>? OnSkinUnlocked;
    public event Action<AgentId, SkinId>? OnSkinChanged;

    /// <summary>
    /// Loaded data can hold null instead of a list. These properties then store an empty list in
    /// data, so that items added through them are kept.
    /// </summary>
    List<ItemWeapon> Weapons => data.weapons ??= [];
    List<ItemGear> GearItems => data.gear ??= [];
    List<Agent> Agents => data.agents ??= [];
    List<SkinId> Skins => data.unlockedSkins ??= [];

    public void Setup(ItemController controller)
    {
        items = controller;
        data = GameStorage.LoadOrNew<Data>();
        var (rules, most) = (Corvane.gameConfig, ItemController.GetConfig().inventory_max_size);
        // A count of 0 means that the player has no slot count yet. The configured start is held
        // between 1 and the maximum, so a configured 0 still gives 1 slot. The maximum itself must
        // be at least 1, or Math.Clamp throws.
        if (data.slotCount == 0) data.slotCount = Math.Clamp(rules.player_starting_inventory_slot_count, 1, most);
        if (data.slotCountGear == 0) data.slotCountGear = Math.Clamp(rules.player_starting_inventory_slot_count_gear, 1, most);
        // A player without agents gets the first one silently. This comes before the uuid loop, so
        // the loop also covers the weapon that the agent brings.
        if (Agents.Count == 0) UnlockAgent(AgentId.VANGUARD, raise: false, isNew: false);
        foreach (var item in Weapons.Concat<Item>(GearItems))
            if (string.IsNullOrEmpty(item.uuid)) item.uuid = GenerateUUID();
        // The update works on the agents in data, so it is registered only after the data is
        // loaded.
        Versioneer.RegisterUpdate(KEY, "1.1.6", UpdateVersion116);
        Save();
    }

    public void Save() => GameStorage.Save(data);

    public void RaiseInventoryChanged() => OnInventoryChanged?.Invoke();

    public void RaiseItemLost(string uuid) => OnItemLost?.Invoke(uuid);

    /// <summary>
    /// The list is a copy but the items are not: a caller may remove items from the inventory while
    /// looping over it, but a change to an item changes the player's own.
    /// </summary>
    public List<ItemWeapon> GetWeapons() => [.. Weapons];
    public List<ItemGear> GetGear() => [.. GearItems];
    public ItemWeapon? GetItemWeaponForUUID(string? uuid) => Weapons.Find(weapon => weapon.uuid == uuid);
    public ItemGear? GetItemGearForUUID(string? uuid) => GearItems.Find(gear => gear.uuid == uuid);
    public List<ItemWeapon> GetAllWeaponsWithId(WeaponId id) => Weapons.FindAll(weapon => weapon.weaponID == id);

    public bool AnyNewWeapons() => Weapons.Exists(weapon => weapon.isNew);
    public bool AnyNewGear() => GearItems.Exists(gear => gear.isNew);

    public void AddItemWeapon(ItemWeapon weapon, bool raise, bool save)
    {
        // A weapon whose uuid is already in the inventory is ignored: nothing is saved or raised.
        if (Weapons.Exists(own => own.uuid == weapon.uuid)) return;
        Account.GetStats().AddWeaponSeen(weapon);
        // The statistics are saved even if save is false, as that flag covers only the inventory.
        Account.SaveStats();
        Weapons.Add(weapon);
        if (save) Save();
        if (!raise) return;
        OnItemReceived?.Invoke(weapon.uuid!);
        RaiseInventoryChanged();
    }

    public void AddItemGear(ItemGear? gear, bool raise, bool save, bool sendGears)
    {
        // Null, or gear whose uuid is already in the inventory, is ignored, and no analytics event
        // is sent even if sendGears is true.
        if (gear == null || GearItems.Exists(own => own.uuid == gear.uuid)) return;
        GearItems.Add(gear);
        if (save) Save();
        if (raise)
        {
            OnItemReceived?.Invoke(gear.uuid!);
            RaiseInventoryChanged();
        }
        if (sendGears) AnalyticsEvents.SendEvent_gears();
    }

    public void RemoveItemWeapon(ItemWeapon weapon, bool raise, bool save)
    {
        // The weapon leaves the list before the events are raised, so listeners can no longer find
        // it by its uuid.
        Weapons.Remove(weapon);
        if (save) Save();
        if (!raise) return;
        RaiseInventoryChanged();
        RaiseItemLost(weapon.uuid!);
    }

    public void RemoveItemGear(ItemGear gear, bool raise, bool save, bool sendGears)
    {
        GearItems.Remove(gear);
        if (save) Save();
        if (raise)
        {
            RaiseItemLost(gear.uuid!);
            RaiseInventoryChanged();
        }
        if (sendGears) AnalyticsEvents.SendEvent_gears();
    }

    public void ClearWeapons(bool unequippedOnly, bool raise, bool save)
    {
        // With unequippedOnly, weapons that are equipped stay; without it, the whole list is
        // emptied.
        Weapons.RemoveAll(weapon => !unequippedOnly || !items.equipment.IsItemWeaponEquipped(weapon));
        Reload(raise, save);
    }

    public void ClearGear(bool unequippedOnly, bool raise, bool save)
    {
        GearItems.RemoveAll(gear => !unequippedOnly || !items.equipment.IsItemGearEquipped(gear));
        Reload(raise, save);
    }

    /// <summary>Loads the saved inventory again.</summary>
    /// <param name="save">whether to save the inventory first; otherwise all changes since the last save are lost</param>
    void Reload(bool raise, bool save)
    {
        if (save) Save();
        // Setup assigns data anew, so callers should fetch items again instead of keeping those
        // from before.
        Setup(items);
        if (raise) RaiseInventoryChanged();
    }

    public bool IsFull(ItemKind kind)
    {
        switch (kind)
        {
            // Items can be added beyond the slots, so the test is not for equality: 32 weapons in
            // 30 slots also count as full.
            case ItemKind.WEAPONS: return Weapons.Count >= data.slotCount;
            case ItemKind.GEAR: return GearItems.Count >= data.slotCountGear;
            default:
                Log.Error($"[Inventory.IsFull] Unsupported inventory type <{kind}>");
                return false;
        }
    }

    public bool CanExpand(ItemKind kind)
    {
        switch (kind)
        {
            // Looks only at the slot limit; the price comes from
            // ItemController.GetInventoryExpandPrice.
            case ItemKind.WEAPONS: return data.slotCount < ItemController.GetConfig().inventory_max_size;
            case ItemKind.GEAR: return data.slotCountGear < ItemController.GetConfig().inventory_max_size;
            default:
                Log.Error($"[Inventory.CanExpand()] Unsupported inventory type <{kind}>");
                return false;
        }
    }

    public static string GenerateUUID()
    {
        while (true)
        {
            var uuid = RandomSource.NewGuid().ToString();
            // Draws again until no item has the id. While there is no ItemController, there is no
            // inventory to check against, and the first id is taken.
            if (ItemController.Instance?.inventory.IsUUIDUnique(uuid) ?? true) return uuid;
        }
    }

    /// <summary>
    /// Weapons and gear share one set of ids, so both lists must be searched.
    /// </summary>
    public bool IsUUIDUnique(string uuid) => GetItemWeaponForUUID(uuid) == null && GetItemGearForUUID(uuid) == null;
}
