namespace Game;

public static partial class GameUtils
{
    /// <summary>How much each weapon of a loadout counts in the combat power, from the strongest weapon to the weakest.</summary>
    public static readonly IReadOnlyList<float> CombatPowerWeaponWeights = [1, 0.5f, 0.5f, 0.5f];

    const float ClearlyBetter = 1.5f;

    /// <summary>At this ratio of power or below, a skull warns the player. Such enemies also hit harder.</summary>
    public const float ClearlyWorse = 0.8f;

    /// <summary>The strength of the player's active loadout, in one number.</summary>
    public static int GetCombatPower() => ItemController.Instance is { } controller
        ? CalculatePlayerCombatPowerForInventory(controller.inventory.data, controller.equipment.GetActiveLoadout())
        : 0;

    public static int CalculatePlayerCombatPowerForInventory(Inventory.Data inventory, Loadout loadout)
    {
        var powers = (loadout.weapons ?? []).Select(uuid => inventory.weapons?.Find(weapon => weapon.uuid == uuid))
            .OfType<ItemWeapon>().Select(weapon => weapon.GetCombatPower()).OrderDescending();
        var weapons = powers.Select((power, place) =>
            MathF.Round(CombatPowerWeaponWeights[Math.Min(place, CombatPowerWeaponWeights.Count - 1)] * power)).Sum();
        var agent = inventory.agents?.Find(agent => agent.agentId == loadout.agentId)?.GetCombatPowerMultiplier() ?? 1;
        var gear = new[] { loadout.gearHead, loadout.gearBody, loadout.gearAccessory, loadout.gearGadget }
            .Sum(uuid => inventory.gear?.Find(piece => piece.uuid == uuid)?.GetCpMultiplier() ?? 0);
        return (int)MathF.Round(agent * weapons * (gear / 100 + 1));
    }

    /// <param name="ratio">the player's combat power, divided by the power needed</param>
    public static string GetComparisonColor(float ratio) => ratio switch
    {
        >= ClearlyBetter => ColorPalette.CompareBetterColor,
        <= ClearlyWorse => ColorPalette.CompareWorseColor,
        _ => ColorPalette.CompareEqualColor,
    };
}
