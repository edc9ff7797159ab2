/*
 * Covers which weapons and gear the player carries: the slots of a loadout, the three loadouts,
 * and what happens when an agent has fewer slots than the one before. The tests give weapons
 * through ItemsGame, equip them and compare the Slots view with the expected ids. Where a result
 * must outlast a scene, EnterScene reloads it from the saved records. The last test turns a
 * loadout into a combat power.
 */
namespace Game.Tests;

public sealed class LoadoutTests : IDisposable
{
    readonly ItemsGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Read from the game at each use, because EnterScene replaces the ItemController and a kept
    /// reference would point to the old scene's equipment.
    /// </summary>
    Equipment Equipment => game.Equipment;

    /// <summary>
    /// An empty slot shows as null. The list can be shorter than the number of slots: a new
    /// player's list has one entry.
    /// </summary>
    WeaponId?[] Slots => [.. Equipment.GetWeapons().Select(weapon => weapon?.weaponID)];

    [Fact]
    public void ANewPlayerHasTheFirstAgentAndHerPistol()
    {
        Assert.Equal((30, 30), (game.Inventory.data.slotCount, game.Inventory.data.slotCountGear));
        Assert.Equal([AgentId.VANGUARD], game.Inventory.data.agents!.Select(agent => agent.agentId));
        Assert.True(game.Inventory.IsSkinUnlocked(SkinId.VANGUARD_DEFAULT));
        Assert.Equal([WeaponId.agent_00_vanguard_gun], Slots);
        Assert.False(game.Inventory.AnyNewWeapons());
    }

    [Fact]
    public void ASecondWeaponOfAKindTakesThePlaceOfTheFirst()
    {
        var (one, other) = (game.Give(WeaponId.UZI), game.Give(WeaponId.UZI));
        Equipment.GetWeapons();
        Equipment.EquipWeapon(one, 1, raise: true);
        Equipment.EquipWeapon(other, 2, raise: true);
        Assert.Equal([WeaponId.agent_00_vanguard_gun, WeaponId.UZI], Slots);
        // The second UZI was meant for slot 2 but went to slot 1, where the first one was, so slot
        // 2 stays free for the Magnum.
        Assert.Same(other, Equipment.GetWeapons()[1]);
        // Refused although slot 2 is free, because a weapon of the same kind is already equipped.
        Assert.False(Equipment.TryAutoEquipWeapon(one));
        Assert.True(Equipment.TryAutoEquipWeapon(game.Give(WeaponId.Magnum)));
        Assert.False(Equipment.TryAutoEquipWeapon(game.Give(WeaponId.Pinky)));     // three slots are full
    }

    [Fact]
    public void TheLastWeaponCannotBeUnequipped()
    {
        var first = Equipment.GetWeapons()[0]!;
        // Has no effect, because the player would be left without a weapon.
        Equipment.UnequipWeapon(first);
        Assert.Equal([first.weaponID], Slots);
        Equipment.EquipWeapon(game.Give(WeaponId.UZI), 2, raise: true);
        Equipment.UnequipWeapon(first);
        // The remaining weapon keeps its position, so the slots before it become null instead of
        // closing up.
        Assert.Equal([null, null, WeaponId.UZI], Slots);
        Equipment.UnequipAllWeapons(raise: true);
        Assert.Equal([null, null, WeaponId.UZI], Slots);
    }

    [Fact]
    public void ThreeLoadoutsAreKept()
    {
        Equipment.GetWeapons();
        // Only indexes 0 to 2 exist, so 5 is brought down to 2.
        Equipment.SetActiveLoadout(5);
        Assert.Equal(2, Equipment.ActiveLoadoutIndex());
        Equipment.EquipWeapon(game.Give(WeaponId.Crossbow), 0, raise: true);
        game.EnterScene();
        Assert.Equal([WeaponId.Crossbow], Slots);
        Equipment.SetActiveLoadout(0);
        Assert.Equal([WeaponId.agent_00_vanguard_gun], Slots);
        Assert.Equal(3, Equipment.data.loadouts!.Count);
    }

    [Fact]
    public void AWeaponWithoutASlotReturnsWithTheNextAgentWhoHasRoom()
    {
        Equipment.GetWeapons();
        Equipment.EquipWeapon(game.Give(WeaponId.UZI), 1, raise: true);
        Equipment.EquipWeapon(game.Give(WeaponId.Magnum), 2, raise: true);
        // Pinky is owned but not equipped. It is there to show that the slot which becomes free
        // later goes back to the Magnum and not to any spare weapon.
        game.Give(WeaponId.Pinky);
        game.Inventory.UnlockAgent(AgentId.NINJA, raise: true, isNew: true);
        Equipment.SetActiveAgentById(AgentId.NINJA, raise: true);
        // The ninja cannot use the third slot, so the Magnum disappears from view, and a swap with
        // that slot is refused below.
        Assert.Equal([WeaponId.agent_00_vanguard_gun, WeaponId.UZI, null], Slots);
        Assert.False(Equipment.SwapWeaponSlots(0, 2, raise: true));
        Assert.True(Equipment.SwapWeaponSlots(0, 1, raise: true));
        game.EnterScene();
        Equipment.SetActiveAgentById(AgentId.GADGET, raise: true);
        // The Magnum returns to its slot even though a scene change came between, so its place is
        // part of the saved data. The swapped order of the other two is kept as well.
        Assert.Equal([WeaponId.UZI, WeaponId.agent_00_vanguard_gun, WeaponId.Magnum], Slots);
    }

    [Fact]
    public void AWeaponMovesToAFreeSlotWhenItsOwnSlotIsGone()
    {
        var first = Equipment.GetWeapons()[0]!;
        Equipment.EquipWeapon(game.Give(WeaponId.UZI), 2, raise: true);
        Equipment.UnequipWeapon(first);
        game.Inventory.UnlockAgent(AgentId.NINJA, raise: true, isNew: true);
        Equipment.SetActiveAgentById(AgentId.NINJA, raise: true);
        // Slot 2 does not exist for the ninja and slot 0 is free, so the UZI moves there and the
        // agent is not left unarmed.
        Assert.Equal([WeaponId.UZI, null, null], Slots);
    }

    [Fact]
    public void AnItemWithoutAUuidDoesNotCountAsEquipped()
    {
        Equipment.EquipWeapon(game.Give(WeaponId.UZI), 2, raise: true);
        // Slot 1 has to be empty for this test: comparing a missing uuid with the missing weapon
        // of an empty slot would wrongly count as a match.
        Assert.Null(Equipment.GetWeapons()[1]);
        Assert.False(Equipment.IsItemWeaponEquipped(Equipment.GetWeapons()[2]!.Clone()));
        Equipment.UnequipGear(new() { id = GearId.CAP }, raise: true);
        Assert.False(Equipment.IsItemGearEquipped(new ItemGear { id = GearId.CAP }));
    }

    [Theory]
    [InlineData(1, 450)]
    [InlineData(int.MaxValue / 300, int.MaxValue)]       // an impossible balance from a server
    public void TheStrongestWeaponCountsMostForTheCombatPower(int factor, int total)
    {
        var weapons = new[] { 100 * factor, 300 * factor, 200 * factor }.Select(power =>
        {
            var weapon = game.Give(WeaponId.UZI);
            weapon.SetWeaponData(new() { baseCombatPower = power });
            // The rolled bonuses would change the power at random, so they are removed and the
            // base power decides.
            weapon.bonuses = null;
            return weapon.uuid;
        }).ToList();
        var loadout = new Loadout { weapons = [.. weapons], agentId = AgentId.UNSET };
        Assert.Equal(total, GameUtils.CalculatePlayerCombatPowerForInventory(game.Inventory.data, loadout));
        Assert.Equal(72, GameUtils.GetWeaponPartIdentifiers(WeaponCategory.UNSET, Rarity.UNSET, 0).Count);
    }
}
