/*
 * Switches the inventory screen between the bag and the weapon comparison. The overlay's own
 * active state tells which mode is on, so the overlay and the bag have to change together.
 */
namespace Game;

public sealed partial class MenuViewInventory
{
    public bool IsInComparisonMode() => compareOverlay.Object.Active;

    public void OpenCompareView(ItemWeapon weapon)
    {
        Corvane.trackScreen("guns comparison");
        menuSelectedItem.Close();
        compareOverlay.Open(weapon);
        ShowBag(false);
        SceneReferences.WeighingScales?.Weigh(weapon);
        GetInParents<KeyFocus>()?.PointTo(equipmentCells.Find(static cell => cell.data != null)!.Get<Button>()!);
    }

    public void CompareWithWeapon(ItemWeapon weapon) => compareOverlay.SetSecondary(weapon);

    public void CloseCompareView()
    {
        // Outside the comparison nothing happens, so a caller may close without asking first.
        if (!IsInComparisonMode()) return;
        compareOverlay.Hide();
        ShowBag(true);
        SceneReferences.WeighingScales?.PutAway();
    }

    void ShowBag(bool isShown) =>
        inventoryDisplay.Object.Active = loadoutButtons[0].Rect.Parent!.Object.Active = doors.Object.Active = isShown;
}
