namespace Robot;

/// <summary>Gives the player a kit with the combat power that the selected level recommends.</summary>
static class Outfit
{
    const float LastEnemyLevel = 156, LastAgentLevel = 48, Growth = 0.6f;

    static readonly int[] rarerFromEnemyLevel = [9, 23, 64];

    /// <summary>Changes the player's kit. The player carries the new kit from the next scene on.</summary>
    /// <param name="weaponChoice">decides which two of the allowed weapons the player gets; can be any number from 0 up</param>
    public static void Wear(int weaponChoice, Predicate<WeaponData>? isAllowed = null)
    {
        var (area, level) = (WorldController.GetSelectedAreaConfig(), WorldController.GetSelectedLevel());
        var enemyLevel = area.GetEnemyLevelForLevel(level);
        var items = ItemController.Instance!;
        items.equipment.GetActiveAgent()!.SetLevel((int)(LastAgentLevel * MathF.Pow(enemyLevel / LastEnemyLevel, Growth)));

        var all = Database.ReferenceItems.weapons.FindAll(weapon => weapon.droppable && (isAllowed?.Invoke(weapon) ?? true))
            .OrderBy(static weapon => weapon.id).ToList();
        ItemWeapon[] carried = [Copy(all[weaponChoice % all.Count], enemyLevel), Copy(all[(weaponChoice * 5 + 3) % all.Count], enemyLevel)];
        for (var slot = 0; slot < carried.Length; slot++)
        {
            items.inventory.AddItemWeapon(carried[slot], raise: false, save: false);
            items.equipment.EquipWeapon(carried[slot], slot, raise: false);
        }
        while (GameUtils.GetCombatPower() < area.GetRecommendedCP(level) && Array.Exists(carried, static weapon => weapon.CanUpgrade()))
            foreach (var weapon in carried) weapon.AddUpgradeLevels(1);
        // Saving is off during a stage, so it must be turned on first.
        GameController.SetSavingDisabled(false);
        items.SaveAllData();
    }

    static ItemWeapon Copy(WeaponData weapon, int enemyLevel) =>
        LootGenerator.CreateItemWeapon((Rarity)rarerFromEnemyLevel.Count(from => enemyLevel >= from), weapon.id, enemyLevel);
}
