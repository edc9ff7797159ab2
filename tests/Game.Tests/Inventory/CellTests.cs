/*
 * Builds inventory and reward cells from their templates on a bare canvas and checks what they
 * show, without going through the menu. Each test gets a fresh game and canvas, and the
 * constructor adds the canvas to the active scene before any cell is created. Some tests set up a
 * single cell, others a list or rows of cells, whose order is then read back from the loot in the
 * cells.
 */
namespace Game.Tests;

public sealed class CellTests : IDisposable
{
    /// <summary>
    /// Field initializers run from top to bottom, so the game exists before the canvas is built.
    /// </summary>
    readonly ItemsGame game = new();
    readonly SceneObject canvas = Canvas.Build("Cells");

    public CellTests() => Scenes.Active.Add(canvas);

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheBagHidesEquippedWeaponsAndMarksNewWeapons()
    {
        // The carried weapon must be picked before all slots are emptied. Afterwards it alone is
        // equipped again, so the spare one is certain to be in the bag.
        var (carried, spare) = (game.Equipment.GetWeapons().First(weapon => weapon != null)!, game.Give(WeaponId.UZI));
        game.Equipment.UnequipAllWeapons(raise: false);
        game.Equipment.EquipWeapon(carried, 0, raise: false);
        var changes = 0;
        game.Inventory.OnInventoryChanged += () => changes++;
        var cell = InventoryWeaponCell.Template.Create(canvas);

        cell.Setup(carried);
        Assert.False(cell.Object.Active);
        cell.Setup(spare);
        Assert.True(cell.Object.Active && cell.inventoryNew!.Object.Active);
        // The second call must do nothing: the event is expected once, not twice.
        for (var tap = 0; tap < 2; tap++) cell.SetNotNew();
        Assert.Equal((false, false, 1), (spare.isNew, cell.inventoryNew!.Object.Active, changes));
    }

    [Fact]
    public void EveryRewardExceptAgentsHasACell()
    {
        // Walking through the enum brings a newly added loot type under this test without a change
        // here.
        foreach (var type in Enum.GetValues<LootType>())
        {
            var cell = LootElementUICell.Template.Create(canvas);
            // Half the usual width at full height. The inner cell is expected at scale 0.5, so the
            // tighter side decides and the content is not stretched.
            cell.Rect.Size = new(LootCell.Width / 2, LootCell.Height);
            // One element carries data for all the types, so each type finds what it needs in it.
            cell.Setup(new()
            {
                type = type, amount = 1200, agentId = AgentId.COWBOY, rarity = Rarity.RARE, weapon = game.Give(WeaponId.AKM),
                gear = LootGenerator.CreateItemGear(Rarity.COMMON, GearId.CAP),
                wpIdentifier = new() { category = WeaponCategory.PISTOL, rarity = Rarity.EPIC, type = 1 },
            }, interactable: true);
            Assert.Equal(type != LootType.AGENT, cell.Object.Active);
            if (cell.innerCell == null) continue;
            Assert.Equal(0.5f, cell.innerCell.Object.LocalScale.X);
            if (cell.innerCell is UICurrencyElement goods) Assert.Equal("1 200", goods.amount.Text);
        }
    }

    [Fact]
    public void ALootListShowsTheRarestLootLastAndReportsTaps()
    {
        var list = SceneObject.New("List", canvas).Add<LootElementUIList>();
        list.cellParent = list.Object.GetOrAdd<Rect>();
        // The epic weapon is given before the cash, so the expected order can only come from
        // sorting.
        list.Setup([new() { type = LootType.WEAPON, weapon = game.Give(WeaponId.AKM, Rarity.EPIC) }, new() { type = LootType.CASH, amount = 5 }],
            showAmounts: false);
        LootType? tapped = null;
        list.OnCellClick += cell => tapped = cell.GetLootElement().type;
        var cells = list.Object.AllInChildren<LootElementUICell>();
        Assert.Equal([LootType.CASH, LootType.WEAPON], cells.Select(cell => cell.GetLootElement().type));
        Assert.False(((UICurrencyElement)cells[0].innerCell!).amount.Object.Active);
        cells[1].button.Click();
        Assert.Equal(LootType.WEAPON, tapped);
    }

    [Fact]
    public void RewardsAreShownInRowsWithMoneyFirst()
    {
        var rows = SceneObject.New("Bundle", canvas).Add<LootListLayoutRows>();
        rows.elementParent = rows.Object.GetOrAdd<Rect>();
        var list = new LootList();
        // The loot is added in nearly the reverse of the expected order, and the uncommon parts
        // before the exceptional ones, so an unsorted list would fail.
        list.AddWeapon(game.Give(WeaponId.AKM), skip: false);
        list.AddCash(1);
        list.AddGems(2);
        foreach (var rarity in (Rarity[])[Rarity.UNCOMMON, Rarity.EXCEPTIONAL])
            list.AddWeaponParts(new() { category = WeaponCategory.PISTOL, rarity = rarity, type = 1 }, 3);
        // The second Setup must replace the cells of the first. If it added to them, there would
        // be ten cells in place of five.
        for (var i = 0; i < 2; i++) rows.Setup(list);

        // Five rewards at four to a row give rows of 4 and 1.
        Assert.Equal([4, 1], rows.elementParent.Object.Children.Select(row => row.Children.Count));
        var cells = rows.Object.AllInChildren<LootElementUICell>();
        Assert.Equal([LootType.GEMS, LootType.CASH, LootType.WEAPON_PARTS, LootType.WEAPON_PARTS, LootType.WEAPON],
            cells.Select(cell => cell.GetLootElement().type));
        Assert.Equal(Rarity.EXCEPTIONAL, cells[2].GetLootElement().wpIdentifier.rarity);
        // The two gems show their amount, but the single unit of cash does not.
        Assert.Equal([true, false], cells.Take(2).Select(cell => ((UICurrencyElement)cell.innerCell!).amount.Object.Active));
        // Null is a valid argument and clears the rows.
        rows.Setup(null);
        Assert.Empty(rows.elementParent.Object.Children);
    }
}
