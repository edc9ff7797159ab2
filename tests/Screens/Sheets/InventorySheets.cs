/*
 * Brings the inventory view into states such as a chosen weapon, full slots or another agent's
 * loadout. The callbacks end in TapAt, which enters the view, lets Fill put items into the bag,
 * waits for the power to settle and then clicks the given buttons in order. Show adds its own
 * delay to Ready, because the clicks begin only then. Fill is deterministic in what it asks for:
 * kinds, rarities and levels follow from the loop index.
 */
namespace Screens;

sealed class MenuViewInventorySheet : Sheet<MenuViewInventory>
{
    /// <summary>Seconds until the total power on the screen stops changing.</summary>
    const float Ready = 4;

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("weapons", static () => Tap(), Ready) with { Shapes = Shape.All, Saved = WorkshopPanelSheet.hasPractice },
        State.InMenu("a rich player", static () => TapAt(level: 150), Ready),
        Show("a weapon is chosen", 1, static view => FindOther(view).buttonSelf!),
        Show("the same kind of weapon is already carried", 1, static view => FindOther(view, isCarried: true).buttonSelf!),
        Show("no slot is free", 1, static view => FindOther(view).buttonSelf!, static view => view.menuSelectedItem.buttonEquip),
        Show("the power changes", 1.4f, static view => view.GetItemCellByIndex(5)!.buttonSelf!, static view => view.menuSelectedItem.buttonEquip),
        Show("a carried weapon is chosen", 1, static view => view.GetEquipmentCells()[1].buttonSelf!),
        State.InMenu("two slots", static () => ChooseAgent(AgentId.ROBOT), Ready),
        State.InMenu("four slots", static () => ChooseAgent(AgentId.GADGET), Ready),
        Show("materials", 1, static view => view.inventoryDisplay.tabButtonResources),
        Show("gear", 1, static view => view.inventoryDisplay.tabButtonGear),
    ];

    /// <summary>
    /// The delay counts from the first click: 1.4 for the changing power means 4 + 1.4 = 5.4
    /// seconds in total. It must outlast the 0.2 second pauses between clicks.
    /// </summary>
    static State Show(string name, float after, params Func<MenuViewInventory, Button>[] taps) =>
        State.InMenu(name, () => Tap(taps), Ready + after);

    /// <summary>
    /// Level 3 is the highest that leaves the wallet's extra riches out, since TapAt adds them only
    /// above it.
    /// </summary>
    static void Tap(params Func<MenuViewInventory, Button>[] buttons) => TapAt(level: 3, buttons);

    /// <summary>
    /// As an async void method it returns to its caller at the first await and carries on by
    /// itself, so the state's delay has to cover its waits.
    /// </summary>
    static async void TapAt(int level, params Func<MenuViewInventory, Button>[] buttons)
    {
        var menu = Director.GetPanel<MenuViewer>()!;
        menu.EnterView<MenuViewInventory>(animated: false);
        await Wait.Seconds(0.6f);
        Fill(level);
        if (level > 3)
        {
            CurrencyWallet.Add(new CurrencyData { cash = 123456789, gems = 1234567, pistolParts = 1234567, submachinegunParts = 99999 },
                raiseEvent: true);
            CurrencyWallet.Save(raiseEvent: true);
        }
        // The 0.6 seconds already spent are taken off, so the clicks start at 0.6 + 3.4 = 4
        // seconds, which is Ready.
        await Wait.Seconds(Ready - 0.6f);
        foreach (var button in buttons)
        {
            // The button is looked up just before its click, not when the state is declared. A
            // second tap can therefore use the equip button of the item that the first tap
            // selected.
            button(menu.GetView<MenuViewInventory>()!).Click();
            // No pause follows the last tap. With no taps the loop body never runs, so the index
            // from the end is not evaluated on an empty array.
            if (button != buttons[^1]) await Wait.Seconds(0.2f);
        }
    }

    /// <summary>
    /// The agent is made active before Tap, and so before Fill equips anything, which lets the
    /// weapons go to this agent's slots.
    /// </summary>
    static void ChooseAgent(AgentId agent)
    {
        var items = ItemController.Instance!;
        items.inventory.UnlockAgent(agent, raise: false, isNew: false);
        items.equipment.SetActiveAgentById(agent, raise: true);
        Tap();
    }

    /// <summary>
    /// Depends on Fill having run, since it compares cells with what is equipped. First throws if
    /// no weapon of the wanted sort is there.
    /// </summary>
    static InventoryWeaponCell FindOther(MenuViewInventory view, bool isCarried = false) =>
        view.inventoryDisplay.GetTab<InventoryDisplayTabWeapons>()!.GetCells()
        .First(cell => ItemController.Instance!.equipment.IsWeaponSameIDEquipped(cell.data!.weaponID) == isCarried);

    /// <summary>Puts weapons, gear and materials into the bag, and equips some of the items.</summary>
    static void Fill(int level)
    {
        var items = ItemController.Instance!;
        WeaponId[] weapons = [WeaponId.AKM, WeaponId.UZI, WeaponId.M416, WeaponId.MP5, WeaponId.Magnum, WeaponId.Crossbow, WeaponId.The_Model_1887];
        for (var i = 0; i < 24; i++)
        {
            // The rarity runs through 0, 3, 1, 4, 2, the weapon repeats after 7 and the level
            // after 9, so neighbours differ. For level 3, i = 23 gives rarity 4, an M416 and level
            // 3 + 5 = 8.
            var weapon = LootGenerator.CreateItemWeapon((Rarity)(i * 3 % 5), weapons[i % weapons.Length], level + i % 9);
            weapon.isNew = i % 7 == 0;
            // New weapons and those at multiples of three stay without upgrades. The others ask
            // for four levels per index, so i = 23 asks for 92 and is cut to the weapon's maximum.
            if (!weapon.isNew && i % 3 > 0) weapon.SetUpgradeLevel(Math.Min(i * 4, weapon.GetMaxUpgradeLevel()), syncBonuses: true);
            items.inventory.AddItemWeapon(weapon, raise: false, save: false);
        }
        // The empty slot is asked for again on each pass, because the weapon before has just taken
        // one.
        foreach (var weapon in items.inventory.GetWeapons().TakeLast(2))
            items.equipment.EquipWeapon(weapon, items.equipment.GetFirstEmptyWeaponSlot(), raise: false);
        foreach (var id in (ReadOnlySpan<GearId>)[GearId.GOGGLES, GearId.RIG, GearId.WATCH, GearId.DRONE, GearId.CAP])
        {
            var gear = LootGenerator.CreateItemGear((Rarity)((int)id % 5), id);
            items.inventory.AddItemGear(gear, raise: false, save: false, sendGears: false);
            // The cap stays in the bag, so there is also gear that is not worn.
            if (id != GearId.CAP) items.equipment.EquipGear(gear, raise: false);
        }
        // Negative categories are skipped. The amount grows with the number, so category 2 gets 40
        // + 34 = 74 and the counts can be told apart.
        foreach (var category in Enum.GetValues<WeaponCategory>())
            if (category >= 0) CurrencyWallet.Add(category, 40 + 17 * (int)category, raiseEvent: false);
        CurrencyWallet.SetWrenches(84);
        CurrencyWallet.SetGearFragments(31);
        for (var type = 1; type <= 3; type++)
            foreach (var category in (ReadOnlySpan<WeaponCategory>)[WeaponCategory.PISTOL, WeaponCategory.SHOTGUN])
                CurrencyWallet.Add(new GameUtils.WeaponPartIdentifier { category = category, rarity = Rarity.RARE, type = type }, 2 + type,
                    raiseEvent: false);
        CurrencyWallet.AddAgentTags(Rarity.COMMON, 120, raiseEvent: false);
        CurrencyWallet.AddAgentTags(Rarity.RARE, 8, raiseEvent: false);
        // The calls above that take a raise flag pass false. Listeners are told once here, when
        // the bag and the equipment are both complete.
        items.inventory.RaiseInventoryChanged();
        items.equipment.RaiseEquipmentChanged();
    }
}
