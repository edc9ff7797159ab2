/*
 * Tells the player that the weapon or gear bag is full and offers ways out: scrap items, buy
 * places or go on regardless. Open stores the item kind and the callback in the popup and then
 * queues it; Show reads both to choose texts, counts and buttons. Each button's handler hides the
 * popup, and those for scrapping and expanding then open the screen where the player can make
 * room.
 */
namespace Game;

[KnownIn(SceneKind.Menu)]
public sealed partial class PopupInventoryFull : DialogPopup
{
    const string Screen = "weapon_full";

    const float IgnoreDelay = 1.5f, SpringSeconds = 0.5f;

    Action? onContinue;
    ItemKind inventoryType;

    static Inventory Inventory => ItemController.Instance!.inventory;

    /// <param name="onContinue">called when the player chooses to go on with the full bag; null if the popup must not offer this</param>
    public static bool Open(Action? onContinue, ItemKind inventoryType)
    {
        // On false nothing was opened and onContinue will not be called, so the caller has to go
        // on by itself.
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<PopupInventoryFull>() is not { } popup) return false;
        (popup.onContinue, popup.inventoryType) = (onContinue, inventoryType);
        // The fields must be set before this call, since Show depends on them.
        director.PrependPopup<PopupInventoryFull>(hideOthers: false);
        return true;
    }

    public override void Show(bool withAnimation)
    {
        var (held, places, isForWeapons) = inventoryType == ItemKind.WEAPONS
            ? (Inventory.data.weapons!.Count, Inventory.data.slotCount, true) : (Inventory.data.gear!.Count, Inventory.data.slotCountGear, false);
        title.Text = LocalizedUIText.GetString(isForWeapons ? "weapons_full" : "gear_full");
        explanation.Text = LocalizedUIText.GetString(isForWeapons ? "weapons_full_explanation" : "gear_full_explanation");
        labelCount.Text = $"{held}/{places}";
        scrapWeaponsButton.Object.Active = isForWeapons;
        // Gear is taken apart in the workshop, so the button appears only once the workshop is
        // unlocked.
        scrapGearButton.Object.Active = !isForWeapons && Account.IsWorkshopUnlocked();
        expandButton.Object.Active = Inventory.CanExpand(inventoryType);
        ignoreButton.Object.Active = onContinue != null;
        base.Show(withAnimation);
        SceneReferences.MenuSounds.inventoryExpandPopup?.Play(1);
        Corvane.trackScreen("weapon full");
    }

    public override void ShowAnimation(bool withAnimation)
    {
        base.ShowAnimation(withAnimation);
        // A tween left from an earlier showing would go on changing the scale that is set below.
        Tween.Kill(ignoreButton.Rect);
        ignoreButton.Object.LocalScale = new(withAnimation ? 0 : 1);
        // The button stays at scale 0 for 1.5 seconds and then grows for 0.5, so it has its full
        // size about 2 seconds after the popup appears.
        if (withAnimation) ignoreButton.Rect.ScaleTo(1, SpringSeconds).After(IgnoreDelay).With(Theme.Spring).RealTime();
    }

    public void OnScrapWeaponsButton()
    {
        Report("inventory_full_salvage");
        Corvane.trackClick(Screen, "salvage");
        Hide(withAnimation: true);
        director.EnterPanel<InventoryScrapPanel>();
    }

    public void OnScrapGearButton()
    {
        Corvane.trackClick(Screen, "salvage");
        Hide(withAnimation: true);
        WorkshopPanel.OpenAt(RecipeId.GEAR_DISSASSEMBLE);
    }

    public void OnExpandButton()
    {
        if (inventoryType == ItemKind.WEAPONS) Report("inventory_full_expand");
        Corvane.trackClick(Screen, "expand");
        Hide(withAnimation: true);
        PurchaseInventorySpacePopup.Open(inventoryType);
    }

    public void OnIgnoreButton()
    {
        Report("inventory_full_ignore");
        onContinue?.Invoke();
        Hide(withAnimation: true);
        Corvane.trackClick(Screen, "ignore");
    }

    public void OnHideButton() => Hide(withAnimation: true);

    static void Report(string what) => Marrowind.SendEvent(what, $"{{\"total:\"{Inventory.data.slotCount}\"}}");
}
