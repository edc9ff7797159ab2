namespace Robot;

/// <summary>Gives the player a kit with the combat power that the selected level recommends.</summary>
static class Outfit
{
    /// <summary>The power of a kit for comparing weapons, as a multiple of the recommended power. Most players have so much.</summary>
    const float UsualPower = 1.2f;

    const float LastEnemyLevel = 156, LastAgentLevel = 48, Growth = 0.6f;

    static readonly int[] rarerFromEnemyLevel = [9, 23, 64];

    /// <summary>Changes the player's kit. The player carries the new kit from the next scene on.</summary>
    /// <param name="weaponChoice">decides which two of the allowed weapons the player gets; can be any number from 0 up</param>
    public static void Wear(int weaponChoice, Predicate<WeaponData>? isAllowed = null)
    {
        var all = Database.ReferenceItems.weapons.FindAll(weapon => weapon.droppable && (isAllowed?.Invoke(weapon) ?? true))
            .OrderBy(static weapon => weapon.id).ToList();
        Wear(all[weaponChoice % all.Count].id, all[(weaponChoice * 5 + 3) % all.Count].id, secondShare: 1, power: 1);
    }

    /// <summary>Gives the player this weapon, and a plain pistol with half of its power.</summary>
    public static void Wear(WeaponId weapon)
    {
        const WeaponId pistol = WeaponId.agent_00_vanguard_gun;
        Wear(weapon, weapon == pistol ? WeaponId.Berretta : pistol, secondShare: 0.5f, UsualPower);
    }

    /// <param name="secondShare">the power of the second weapon, as a share of the first one's</param>
    /// <param name="power">the power of the whole kit, as a multiple of the recommended power</param>
    static void Wear(WeaponId first, WeaponId second, float secondShare, float power)
    {
        var (area, level) = (WorldController.GetSelectedAreaConfig(), WorldController.GetSelectedLevel());
        var enemyLevel = area.GetEnemyLevelForLevel(level);
        var items = ItemController.Instance!;
        items.equipment.GetActiveAgent()!.SetLevel((int)(LastAgentLevel * MathF.Pow(enemyLevel / LastEnemyLevel, Growth)));
        ItemWeapon[] carried = [Copy(first, enemyLevel), Copy(second, enemyLevel)];
        for (var slot = 0; slot < carried.Length; slot++)
        {
            items.inventory.AddItemWeapon(carried[slot], raise: false, save: false);
            items.equipment.EquipWeapon(carried[slot], slot, raise: false);
        }
        while (GameUtils.GetCombatPower() < power * area.GetRecommendedCP(level)
            && carried.Where(static weapon => weapon.CanUpgrade()).MinBy(Share) is { } weakest) weakest.AddUpgradeLevels(1);
        // Saving is off during a stage, so it must be turned on first.
        GameController.SetSavingDisabled(false);
        items.SaveAllData();

        float Share(ItemWeapon weapon) => weapon.GetCombatPower() / (weapon == carried[0] ? 1 : secondShare);
    }

    static ItemWeapon Copy(WeaponId weapon, int enemyLevel) =>
        LootGenerator.CreateItemWeapon((Rarity)rarerFromEnemyLevel.Count(from => enemyLevel >= from), weapon, enemyLevel);
}
