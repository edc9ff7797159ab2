/*
 * Keeps the player's loadouts in Data and stores them through GameStorage. Setup must run first:
 * it sets the item controller that weapon and agent checks use, then loads or creates the data and
 * updates it. A change takes one path: GetActiveLoadout gives a copy, a Loadout method alters it,
 * WriteActiveLoadout stores and saves it, and RaiseEquipmentChanged marks the cloud state dirty
 * and tells listeners. Methods with a raise parameter skip that last step when it is false.
 */
namespace Game;

/// <summary>The player's three loadouts. The active one goes into the next fight.</summary>
public sealed partial class Equipment
{
    public const string KEY = "PLAYER_EQUIPMENT";
    public const int LoadoutCount = 3;

    public Data data = new();
    ItemController items = null!;

    public event Action? OnEquipmentChanged;

    public event Action<GearCategory>? OnEquipGear;
    public event Action? OnUnequipGear, OnUnequipWeapon;

    public event Action<ItemWeapon>? OnAutoEquippedWeapon;

    [StoredAs(KEY, WaitsForStageEnd = true)]
    public sealed class Data
    {
        public int activeLoadout;
        public List<Loadout>? loadouts;

        // Older versions had only one loadout, and saved it in these fields.
        public AgentId activeAgent;
        public List<string?>? equippedWeapons;
        public string? equippedHead;
        public string? equippedBody;
        public string? equippedAccessory;
        public string? equippedGadget;

        /// <summary>
        /// A null list gives false, because a comparison with null is false. Only the upper bound
        /// is checked here; EnsureLoadouts clamps a negative index.
        /// </summary>
        public bool HasValidActiveLoadout() => activeLoadout < loadouts?.Count;

        public Loadout GetActiveLoadout() => HasValidActiveLoadout() ? loadouts![activeLoadout] : GetOldLoadout();

        internal Loadout GetOldLoadout() => new()
        {
            weapons = equippedWeapons,
            gearHead = equippedHead,
            gearBody = equippedBody,
            gearAccessory = equippedAccessory,
            gearGadget = equippedGadget,
            agentId = activeAgent,
        };
    }

    public void Setup(ItemController controller)
    {
        // Must come first: SetActiveAgentById leads to ValidateWeaponSlots, which can look up
        // weapons through items.
        items = controller;
        if (GameStorage.HasKey(KEY)) data = GameStorage.LoadOrNew<Data>();
        else SetActiveAgentById(AgentId.VANGUARD, raise: false);
        Versioneer.RegisterUpdate(KEY, "1.2.2", UpdateVersion122);
        RemoveMissingWeapons();
        Save();
    }

    public void Save() => GameStorage.Save(data);

    /// <summary>Call this after each change that the player makes. The kit that the game gives at the first start is no such change.</summary>
    public void RaiseEquipmentChanged()
    {
        CloudController.SetDirtyOffline(true);
        OnEquipmentChanged?.Invoke();
    }

    /// <summary>
    /// Puts the single old loadout in place of the active one and leaves the others alone. It does
    /// nothing if the old fields hold no agent or no weapons.
    /// </summary>
    void UpdateVersion122()
    {
        if (data.activeAgent == AgentId.UNSET || data.equippedWeapons is not { Count: > 0 }) return;
        EnsureLoadouts();
        data.loadouts![data.activeLoadout] = data.GetOldLoadout();
        Save();
    }

    /// <summary>
    /// Empty entries stay, because they hold a slot open. Removing an entry moves later weapons
    /// down: if "a" is missing, ["a", "", "b"] becomes ["", "b"].
    /// </summary>
    void RemoveMissingWeapons()
    {
        foreach (var loadout in data.loadouts ?? [])
            loadout.weapons?.RemoveAll(uuid => !string.IsNullOrEmpty(uuid) && items.inventory.GetItemWeaponForUUID(uuid) == null);
    }

    public int ActiveLoadoutIndex() => data.activeLoadout;

    /// <summary>Returns a copy. To change the active loadout, change the copy and pass it to <see cref="WriteActiveLoadout"/>.</summary>
    public Loadout GetActiveLoadout()
    {
        EnsureLoadouts();
        // The copy is shallow: its weapon lists are the same objects as in the stored loadout, so
        // a change to their elements shows there at once.
        return data.GetActiveLoadout();
    }

    /// <summary>
    /// Makes the active index point at an existing loadout, and saves only if something had to
    /// change. With an index of 7 and no list, the index becomes 2 and three default loadouts are
    /// added. A list that is short but already covers the index is not filled up.
    /// </summary>
    void EnsureLoadouts()
    {
        var index = Math.Clamp(data.activeLoadout, 0, LoadoutCount - 1);
        if (index == data.activeLoadout && data.HasValidActiveLoadout()) return;
        data.activeLoadout = index;
        data.loadouts ??= [];
        if (!data.HasValidActiveLoadout())
            while (data.loadouts.Count < LoadoutCount) data.loadouts.Add(Loadout.CreateDefault());
        Save();
    }

    public LoadoutWithData GetActiveLoadoutWithData() => GetActiveLoadout().GetLoadoutWithData(items);

    public void WriteActiveLoadout(Loadout loadout)
    {
        EnsureLoadouts();
        data.loadouts![data.activeLoadout] = loadout;
        Save();
    }

    public void SetActiveLoadout(int index)
    {
        index = Math.Clamp(index, 0, LoadoutCount - 1);
        if (index == data.activeLoadout) return;
        data.activeLoadout = index;
        RefreshActiveLoadout();
        Save();
        RaiseEquipmentChanged();
    }

    /// <summary>Makes sure that the loadout has a weapon, and an agent that the player owns.</summary>
    public void RefreshActiveLoadout()
    {
        // Called for its side effect: it equips a weapon if the loadout has none.
        GetWeapons();
        if (!items.inventory.HasAgent(GetActiveLoadout().agentId)) SetActiveAgentById(AgentId.VANGUARD, raise: true);
    }

    public void SetActiveAgent(Agent agent, bool raise) => SetActiveAgentById(agent.agentId, raise);

    public void SetActiveAgentById(AgentId id, bool raise)
    {
        var loadout = GetActiveLoadout();
        loadout.SetAgent(id);
        // The agent must be stored before the slots are checked, because ValidateWeaponSlots reads
        // the slot count from the stored loadout's agent.
        WriteActiveLoadout(loadout);
        ValidateWeaponSlots();
        if (raise) RaiseEquipmentChanged();
    }

    public Agent? GetActiveAgent()
    {
        var id = GetActiveLoadout().agentId;
        return id == AgentId.UNSET ? Database.GetAgentForId(AgentId.VANGUARD)?.CreateAgent() : items.inventory.GetAgentForId(id);
    }

    public bool IsAgentInActiveLoadout(AgentId id) => GetActiveLoadout().HasAgent(id);

    public void NotifyAgentChanged(Agent agent)
    {
        if (IsAgentInActiveLoadout(agent.agentId)) RaiseEquipmentChanged();
    }

    public void EquipGear(ItemGear gear, bool raise)
    {
        var loadout = GetActiveLoadout();
        // True means that the gear data exists and has a category, so the lookup cannot be null
        // here. The event comes before the write, so a handler that reads the active loadout still
        // finds the previous gear.
        if (loadout.EquipGear(gear)) OnEquipGear?.Invoke(gear.GetGearData()!.category);
        WriteActiveLoadout(loadout);
        AnalyticsEvents.SendEvent_gear_equipped(gear);
        if (raise) RaiseEquipmentChanged();
    }

    public void UnequipGear(ItemGear gear, bool raise)
    {
        OnUnequipGear?.Invoke();
        var loadout = GetActiveLoadout();
        loadout.UnequipGear(gear);
        WriteActiveLoadout(loadout);
        if (raise) RaiseEquipmentChanged();
    }

    public bool IsItemGearEquipped(ItemGear gear) => data.loadouts?.Exists(loadout => loadout.IsItemGearEquipped(gear)) ?? false;
    public bool IsGearInActiveLoadout(ItemGear gear) => GetActiveLoadout().IsItemGearEquipped(gear);

    public ItemGear? GetGearInSlot(GearCategory slot) => items.inventory.GetItemGearForUUID(GetActiveLoadout().GetGear(slot));

    /// <summary>
    /// Empty slots are left out, so a position in the list does not tell the slot.
    /// </summary>
    public List<ItemGear> GetEquippedGear() => [.. new[] { GearCategory.HEAD, GearCategory.BODY, GearCategory.WRIST, GearCategory.GADGET }
        .Select(GetGearInSlot).OfType<ItemGear>()];
}
