namespace Game;

public static partial class GameUtils
{
    /// <summary>The weapons whose scrap and parts can be found: all but machine guns.</summary>
    internal static readonly IReadOnlyList<WeaponCategory> MaterialCategories = [.. Utils.GetEnumList<WeaponCategory>()
        .Where(category => category is not (WeaponCategory.UNSET or WeaponCategory.LIGHT_MACHINE_GUN))];

    /// <summary>What the player would take into a fight now.</summary>
    public static int GetCombatPower() => SceneReferences.ItemController is { } controller
        ? CalculatePlayerCombatPowerForInventory(controller.inventory.data, controller.equipment.GetActiveLoadout())
        : 0;

    /// <summary>The weapons, the strongest counting most; then the agent's skill and the gear on top.</summary>
    public static int CalculatePlayerCombatPowerForInventory(Inventory.Data inventory, Loadout loadout)
    {
        var powers = (loadout.weapons ?? []).Select(uuid => inventory.weapons?.Find(weapon => weapon.uuid == uuid))
            .OfType<ItemWeapon>().Select(weapon => weapon.GetCombatPower()).OrderDescending();
        var weapons = powers.Select((power, place) =>
            (int)MathF.Round(CombatPowerWeaponWeights[Math.Min(place, CombatPowerWeaponWeights.Count - 1)] * power)).Sum();
        var agent = inventory.agents?.Find(agent => agent.agentId == loadout.agentId)?.GetCombatPowerMultiplier() ?? 1;
        var gear = new[] { loadout.gearHead, loadout.gearBody, loadout.gearAccessory, loadout.gearGadget }
            .Sum(uuid => inventory.gear?.Find(piece => piece.uuid == uuid)?.GetCpMultiplier() ?? 0);
        return (int)MathF.Round(agent * weapons * (gear / 100 + 1));
    }

    /// <summary>One part; -1 stands for any category, and a type below 1 for any type.</summary>
    public static WeaponPartIdentifier GetRandomWeaponPartIdentifier(WeaponCategory category, Rarity rarity, int type)
    {
        if (category == WeaponCategory.UNSET) category = MaterialCategories.RandomElement();
        if (rarity == Rarity.UNSET) rarity = Rarity.COMMON;
        if (type < 1) type = RandomSource.Range(1, ItemController.GetPartsTypeMaxValue(rarity) + 1);
        return new() { category = category, rarity = rarity, type = type };
    }

    /// <summary>All parts that fit; -1 and 0 stand for any. There are none above EPIC unless one is named.</summary>
    public static List<WeaponPartIdentifier> GetWeaponPartIdentifiers(WeaponCategory category, Rarity rarity, int type)
    {
        var parts = new List<WeaponPartIdentifier>();
        foreach (var ofCategory in category == WeaponCategory.UNSET ? MaterialCategories : [category])
        {
            var (first, last) = rarity == Rarity.UNSET ? (Rarity.COMMON, Rarity.EPIC) : (rarity, rarity);
            for (var ofRarity = first; ofRarity <= last; ofRarity++)
            {
                var (from, to) = type < 1 ? (1, ItemController.GetPartsTypeMaxValue(ofRarity)) : (type, type);
                for (int ofType = from; ofType <= to; ofType++)
                    parts.Add(new() { category = ofCategory, rarity = ofRarity, type = ofType });
            }
        }
        return parts;
    }
}
