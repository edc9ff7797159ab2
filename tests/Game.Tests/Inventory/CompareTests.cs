/*
 * Checks the comparison of two weapons in the inventory view: the texts it shows, the way through
 * it with keys or taps, and that it leaves the weapons and the scene as they were. Each test runs
 * in its own game with seed 1, and the constructor keeps the view for all of them. Give supplies
 * weapons in the bag or in a slot, and Choose steers the keyboard focus to a target and presses
 * Enter. Comparison starts from the compare button on a weapon's card and ends with Escape.
 */
namespace Game.Tests;

public sealed class CompareTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);
    readonly MenuViewInventory kit;

    public CompareTests()
    {
        game.EnterMenu();
        var menu = SceneReferences.UIDirector!.GetPanel<MenuViewer>()!;
        kit = menu.GetView<MenuViewInventory>()!;
    }

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Puts the weapon into the inventory first and then, if asked, into the first empty slot, so
    /// callers must leave a slot free. The upgrade level 3 is what the last test expects to find
    /// unchanged.
    /// </summary>
    static ItemWeapon Give(WeaponId id, bool isCarried)
    {
        var items = ItemController.Instance!;
        var weapon = LootGenerator.CreateItemWeapon(Rarity.RARE, id, 5);
        weapon.SetUpgradeLevel(3);
        items.inventory.AddItemWeapon(weapon, raise: true, save: true);
        if (isCarried) items.equipment.EquipWeapon(weapon, items.equipment.GetFirstEmptyWeaponSlot(), raise: true);
        return weapon;
    }

    /// <summary>
    /// The power difference is divided by the smaller power: 1200 against 1000 gives 200 / 1000 =
    /// +20%, and 1000 against 1200 gives -200 / 1000 = -20%. If the smaller power is 0, the text is
    /// 0.00%, but the colour still shows which weapon is stronger. Bonuses are simply subtracted:
    /// 35.5 - 40 = -4.5.
    /// </summary>
    [Theory]
    [InlineData(1200, 1000, 35.5f, 40, "<color=#55fd43>+20.00%</color>", "<color=#ff5252>-4.50%</color>")]
    [InlineData(1000, 1200, 40, 40, "<color=#ff5252>-20.00%</color>", "<color=white>0.00%</color>")]
    [InlineData(100, 200, 1, 0, "<color=#ff5252>-100.00%</color>", "<color=#55fd43>+1.00%</color>")]
    [InlineData(5, 0, 0, 0, "<color=#55fd43>0.00%</color>", "<color=white>0.00%</color>")]
    public void ComparingShowsHowTwoWeaponsDiffer(int power, int otherPower, float bonus, float otherBonus, string expectedPower,
        string expectedBonus)
    {
        var overlay = kit.compareOverlay;
        overlay.SetupVisuals(power, otherPower, bonus, otherBonus);
        Assert.Equal((expectedPower, expectedBonus), (overlay.primary.labelPower.Text, overlay.primary.labelAttribute.Text));
        // With equal powers the second weapon shows no sign. The first one's sign points up
        // exactly when its power is greater.
        Assert.Equal((power != otherPower, Sign.Up == overlay.primary.signPower.Sign),
            (overlay.secondary.signPower.Object.Active, power > otherPower));
    }

    /// <summary>The player chooses a weapon in the bag, then "compare" on its card, then a carried weapon.</summary>
    [Fact]
    public void TwoWeaponsCanBeComparedWithoutAMouse()
    {
        var (found, own) = (Give(WeaponId.MP5, false), Give(WeaponId.AKM, true));
        SceneReferences.UIDirector!.GetPanel<MenuViewer>()!.EnterView<MenuViewInventory>(animated: false);
        game.Run(1);
        Choose(kit.inventoryDisplay.GetTab<InventoryDisplayTabWeapons>()!.GetCell(found)!.buttonSelf!);
        Choose(kit.menuSelectedItem.buttonInfo);
        Choose(SceneReferences.UIDirector.GetPopup<MenuItemPopup>()!.compareButton);
        // Cells are matched by the weapon they hold, so the test does not depend on the slot that
        // Give found.
        Choose(kit.GetEquipmentCells().First(cell => cell.data == own).buttonSelf!);
        Assert.True(kit.compareOverlay.secondary.Object.Active);
        Choose(kit.compareOverlay.maxButton);
        game.Press(Key.Escape);
        Assert.False(kit.IsInComparisonMode());
    }

    /// <summary>The card of a new weapon can open on any page, for example after a purchase.</summary>
    [Fact]
    public void FromAnyPageTheFrameGoesToTheCarriedWeapons()
    {
        // The inventory view is not entered here, so the compare button has to lead to the carried
        // weapons by itself.
        MenuItemPopup.Open(Give(WeaponId.MP5, false));
        game.Run(1);
        Choose(SceneReferences.UIDirector!.GetPopup<MenuItemPopup>()!.compareButton);
        Assert.Equal(kit.GetEquipmentCells()[0].buttonSelf, SceneReferences.UIDirector.Get<KeyFocus>()!.Chosen);
    }

    /// <summary>
    /// Presses arrow keys until the target has the focus, then Enter. It fails after 15 presses, so
    /// an unreachable target cannot loop forever.
    /// </summary>
    void Choose(Selectable target)
    {
        var focus = SceneReferences.UIDirector!.Get<KeyFocus>()!;
        for (var presses = 0; focus.Chosen != target; presses++)
        {
            Assert.True(presses < 15, $"{target} is not reached from {focus.Chosen}");
            var way = target.Rect.ToScreen() - (focus.Chosen?.Rect.ToScreen() ?? default);
            // Three presses of four follow the axis with the longer distance, and the fourth takes
            // the other axis to get past a place where the focus is stuck. For a target 100 to the
            // right and 30 up, the keys are Right, Right, Right, Up.
            var isAside = MathF.Abs(way.X) > MathF.Abs(way.Y) == presses % 4 < 3;
            game.Press(isAside ? way.X > 0 ? Key.Right : Key.Left : way.Y > 0 ? Key.Up : Key.Down);
        }
        game.Press(Key.Enter);
        game.Run(1);
    }

    [Fact]
    public void ComparingWeaponsDoesNotChangeThem()
    {
        var (found, first, second) = (Give(WeaponId.MP5, false), Give(WeaponId.AKM, true), Give(WeaponId.M416, true));
        MenuItemPopup.Open(found);
        game.Run(1);
        game.Tap(SceneReferences.UIDirector!.GetPopup<MenuItemPopup>()!.compareButton);
        game.Run(1.5f);
        Assert.True(kit.IsInComparisonMode());
        // Searches again at each call, so it does not rely on a cell found before the view
        // changed.
        EquipmentItemCell Slot(ItemWeapon weapon) => kit.GetEquipmentCells().First(cell => cell.data == weapon);
        game.Tap(Slot(first));
        Assert.False(Slot(first).item.Object.Active);
        game.Tap(Slot(second));
        // The weapon being compared is missing from its slot. Choosing the second one must bring
        // back the first, so only one slot is empty at a time.
        Assert.True(Slot(first).item.Object.Active && !Slot(second).item.Object.Active);
        game.Run(0.5f);
        // This button must not touch the real weapons, which keep the upgrade level 3 from Give.
        game.Tap(kit.compareOverlay.maxButton);
        Assert.Equal((3, 3), (found.UpgradeLevel(), second.UpgradeLevel()));
        game.Press(Key.Escape);
        Assert.True(!kit.IsInComparisonMode() && Slot(second).item.Object.Active && kit.inventoryDisplay.Object.Active);
        // Leaving the comparison must also tidy the scene: nothing remains on the scales, and the
        // things usually there are active again.
        Assert.True(SceneReferences.WeighingScales!.Object.Children.Count == 0
            && SceneReferences.WeighingScales.usual.TrueForAll(thing => thing.Active));
        Assert.DoesNotContain(game.Log.Entries, entry => entry.Level == LogLevel.Error);
    }
}
