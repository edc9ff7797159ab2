/*
 * Stages the panel where weapons are turned into scrap, its confirmation popup and its tutorial.
 * Open fills the inventory with a fixed set of weapons, enters the panel and then runs the given
 * steps on it in order. Choose is such a step and selects weapons by clicking their cells.
 * ScrapAreYouSureSheet reuses both and adds a press on the scrap button.
 */
namespace Screens;

sealed class InventoryScrapPanelSheet : Sheet<InventoryScrapPanel>
{
    /// <summary>Seconds until the message about the new combat power has gone.</summary>
    const float Ready = 4;

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("nothing chosen", static () => Open(), Ready) with { Shapes = Shape.All },
        State.InMenu("a newcomer's common weapons", static () => Open(isNewcomer: true, static panel => panel.scrap1Star.IsOn = true), Ready),
        State.InMenu("some chosen", static () => Open(static panel => panel.scrap1Star.IsOn = panel.scrap2Star.IsOn = true), Ready)
        with { Shapes = Shape.All },
        State.InMenu("gems buy extra rewards", static () => Open(static panel =>
        {
            // The star toggle selects first, and Choose then adds the highly upgraded weapons. Of
            // the upgrades that Fill sets, 22 and 38 pass the test and 6 does not.
            panel.scrap1Star.IsOn = true;
            Choose(panel, static weapon => weapon.UpgradeLevel() > 20);
        }), Ready),
        State.InMenu("only shotguns", static () => Open(static panel => panel.OnTabClicked(WeaponCategory.SHOTGUN)), Ready),
        State.InMenu("all chosen", static () => Open(static panel => Choose(panel, static _ => true)), Ready),
    ];

    public static void Open(params Action<InventoryScrapPanel>[] steps) => Open(isNewcomer: false, steps);

    static void Open(bool isNewcomer, params Action<InventoryScrapPanel>[] steps)
    {
        // The inventory is filled before the panel is entered, so the panel finds the weapons when
        // it builds its cells.
        Fill(isNewcomer);
        Director.EnterPanel<InventoryScrapPanel>();
        foreach (var step in steps) step(Director.GetPanel<InventoryScrapPanel>()!);
    }

    public static void Choose(InventoryScrapPanel panel, Predicate<ItemWeapon> choice)
    {
        // Cells that are already selected are skipped, so a selection made by a star toggle is not
        // clicked a second time. Locked weapons are passed over too.
        foreach (var cell in panel.Cells)
            if (!cell.IsLocked && !cell.IsSelected && choice(cell.Weapon)) panel.OnCellClicked(cell);
    }

    static void Fill(bool isNewcomer)
    {
        var items = ItemController.Instance!;
        WeaponId[] weapons = [WeaponId.AKM, WeaponId.UZI, WeaponId.M416, WeaponId.MP5, WeaponId.Magnum, WeaponId.Crossbow, WeaponId.The_Model_1887];
        for (var i = 0; i < (isNewcomer ? 5 : 24); i++)
        {
            // The remainders spread the weapons evenly without chance. A newcomer's rarities
            // alternate between 0 and 1, while the others run 0, 3, 1, 4, 2 and repeat. Levels go
            // from 3 to 11.
            var weapon = LootGenerator.CreateItemWeapon(isNewcomer ? (Rarity)(i % 2) : (Rarity)(i * 3 % 5), weapons[i % weapons.Length], 3 + i % 9);
            // This holds for i = 3, 11 and 19, which get the upgrade levels 6, 22 and 38.
            if (!isNewcomer && i % 8 == 3) weapon.SetUpgradeLevel(i * 2, syncBonuses: true);
            // A newcomer has five weapons, so i stops at 4 and none of them is locked.
            weapon.locked = i == 6;
            items.inventory.AddItemWeapon(weapon, raise: false, save: false);
        }
        foreach (var weapon in items.inventory.GetWeapons().TakeLast(2))
            items.equipment.EquipWeapon(weapon, items.equipment.GetFirstEmptyWeaponSlot(), raise: false);
        CurrencyWallet.SetGems(isNewcomer ? 50 : 1140);
        // The steps above are silent, and this one event announces the finished inventory.
        items.inventory.RaiseInventoryChanged();
    }
}

sealed class ScrapAreYouSureSheet : Sheet<ScrapAreYouSure>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("three reasons to keep a weapon", static () => Ask(static _ => true)),
        State.InMenu("a reason to keep a weapon", static () => Ask(static weapon => weapon is { rarity: Rarity.EPIC } && weapon.UpgradeLevel() == 0)),
    ];

    /// <summary>
    /// The weapons must be chosen before the button is pressed, since the question depends on the
    /// selection.
    /// </summary>
    static void Ask(Predicate<ItemWeapon> choice) =>
        InventoryScrapPanelSheet.Open(panel => InventoryScrapPanelSheet.Choose(panel, choice), static panel => panel.OnScrapButton());
}

sealed class ScrapTutorialPopupSheet : Sheet<ScrapTutorialPopup>
{
    public override IReadOnlyList<State> States => [State.InMenu("at first", Open), State.InMenu("with its button", Open, after: 3)];

    static void Open() => Director.AppendPopup<ScrapTutorialPopup>();
}
