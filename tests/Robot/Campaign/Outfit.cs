namespace Robot;

/// <summary>The kit of a player at a level of the campaign. It has the combat power that the level recommends, and no more.</summary>
static class Outfit
{
    const float LastFoes = 156, LastAgentLevel = 48, Growth = 0.6f;

    /// <summary>At each of these enemy levels the agent's weapons become one step rarer.</summary>
    static readonly int[] rarerFrom = [9, 23, 64];

    /// <summary>Gives this kit to the player, from the next scene on.</summary>
    /// <param name="turn">a number that chooses the weapons</param>
    /// <param name="suits">which weapons are allowed; null allows all</param>
    public static void Wear(int turn, Predicate<WeaponData>? suits = null)
    {
        var (area, level) = (WorldController.GetSelectedAreaConfig(), WorldController.GetSelectedLevel());
        var foes = area.GetEnemyLevelForLevel(level);
        var items = SceneReferences.ItemController!;
        items.equipment.GetActiveAgent()!.SetLevel((int)(LastAgentLevel * MathF.Pow(foes / LastFoes, Growth)));

        var all = Database.ReferenceItems.weapons.FindAll(weapon => weapon.droppable && (suits?.Invoke(weapon) ?? true))
            .OrderBy(static weapon => weapon.id).ToList();
        ItemWeapon[] carried = [Copy(all[turn % all.Count], foes), Copy(all[(turn * 5 + 3) % all.Count], foes)];
        for (var slot = 0; slot < carried.Length; slot++)
        {
            items.inventory.AddItemWeapon(carried[slot], raise: false, save: false);
            items.equipment.EquipWeapon(carried[slot], slot, raise: false);
        }
        while (GameUtils.GetCombatPower() < area.GetRecommendedCP(level) && Array.Exists(carried, static weapon => weapon.CanUpgrade()))
            foreach (var weapon in carried) weapon.AddUpgradeLevels(1);
        // Saving is off during a stage.
        GameController.SetSavingDisabled(false);
        items.SaveAllData();
    }

    static ItemWeapon Copy(WeaponData weapon, int foes) =>
        LootGenerator.CreateItemWeapon((Rarity)rarerFrom.Count(from => foes >= from), weapon.id, foes);
}
