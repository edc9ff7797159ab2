/*
 * Shows the comparison of two weapons at several points of one sequence, in which Open gives the
 * player weapons, enters the inventory and schedules the steps of the comparison.
 */
namespace Screens;

sealed class InventoryCompareOverlaySheet : Sheet<InventoryCompareOverlay>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("no second weapon is chosen", () => Open(0), after: 2) with { Shapes = [Shape.Wide, Shape.Upright] },
        State.InMenu("two weapons without upgrades", () => Open(1), after: 3) with { Shapes = Shape.All },
        State.InMenu("two weapons with all upgrades", () => Open(2), after: 3.5f) with { Shapes = [Shape.Wide] },
        State.InMenu("the second weapon flies to its stand", () => Open(1), after: 1.72f) with { Shapes = [Shape.Wide] },
    ];

    /// <summary>
    /// `steps` says how far to go: 0 opens the comparison at 0.5, 1 also picks the second weapon at
    /// 1.5, and 2 also shows full upgrades at 2.5. The wait of 1.72 catches the weapon 0.22 after
    /// it was picked.
    /// </summary>
    static void Open(int steps)
    {
        var found = Arsenal.Give(WeaponId.MP5, Rarity.EPIC, 7, isCarried: false);
        var own = Arsenal.Give(WeaponId.AKM, Rarity.EXCEPTIONAL, 20);
        Arsenal.Give(WeaponId.M416, Rarity.RARE, 4);
        ItemController.Instance!.inventory.RaiseInventoryChanged();
        Director.GetPanel<MenuViewer>()!.EnterView<MenuViewInventory>(animated: false);
        var view = Director.GetPanel<MenuViewer>()!.GetView<MenuViewInventory>()!;
        Director.After(0.5f, () => view.OpenCompareView(found));
        if (steps > 0) Director.After(1.5f, () => view.CompareWithWeapon(own));
        if (steps > 1) Director.After(2.5f, view.compareOverlay.OnCompareMax);
    }
}
