/*
 * Lets the player choose a new bag size and pay for it with gems. Open stores the item kind, Show
 * starts at the smallest possible step, and the plus and minus buttons move targetSize through
 * Choose, which redraws the texts. OnExpandButton takes the payment, writes the new size into the
 * inventory, saves it and announces the change. The places, item count and price are computed anew
 * at each use, so they follow inventoryType and targetSize.
 */
namespace Game;

/// <summary>Sells more slots for the player's weapons or gear.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class PurchaseInventorySpacePopup : DialogPopup
{
    ItemKind inventoryType;
    /// <summary>
    /// The whole size after the purchase, not the number of added places. It stays between Places +
    /// 1 and MostPlaces, or equals MostPlaces when the bag cannot grow.
    /// </summary>
    int targetSize;

    static ItemController Items => ItemController.Instance!;

    static int MostPlaces => ItemController.GetConfig().inventory_max_size;

    int Places => inventoryType == ItemKind.WEAPONS ? Items.inventory.data.slotCount : Items.inventory.data.slotCountGear;

    int ItemCount => inventoryType == ItemKind.WEAPONS ? Items.inventory.data.weapons!.Count : Items.inventory.data.gear!.Count;

    int Price => Items.GetInventoryExpandPrice(targetSize, inventoryType);

    public static void Open(ItemKind inventoryType)
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<PurchaseInventorySpacePopup>() is not { } popup) return;
        popup.inventoryType = inventoryType;
        director.PrependPopup<PurchaseInventorySpacePopup>();
    }

    public override void Show(bool withAnimation)
    {
        var isForWeapons = inventoryType == ItemKind.WEAPONS;
        inventoryTypeIcon.Icon = Icon.Of(isForWeapons ? "Kit" : "RIG");
        labelTitle.Text = LocalizedUIText.GetString(isForWeapons ? "title_expand_weapons" : "title_expand_gear");
        // With 50 places and a limit of 200 this starts at 51. With 200 places it stays at 200,
        // and the label shows +0.
        targetSize = Math.Min(Places + 1, MostPlaces);
        Refresh();
        base.Show(withAnimation);
        SceneReferences.MenuSounds.inventoryGetMorePopup?.Play(1);
    }

    public void OnIncreaseButton()
    {
        if (targetSize >= MostPlaces) FloatingErrorText.Show(buttonRight, LocalizedUIText.GetString("max_reached"));
        else Choose(targetSize + 1, SceneReferences.MenuSounds.increaseInventorySize);
    }

    public void OnDecreaseButton()
    {
        // With 50 places the smallest choice is 51, so minus at 51 shows the message and leaves
        // the size alone.
        if (targetSize <= Places + 1) FloatingErrorText.Show(buttonLeft, LocalizedUIText.GetString("min_reached"));
        else Choose(targetSize - 1, SceneReferences.MenuSounds.decreaseInventorySize);
    }

    public void OnExpandButton()
    {
        // Both values are taken before the purchase, because Places changes as soon as the new
        // size is stored, and the difference would then be 0.
        var (added, price) = (targetSize - Places, Price);
        // On a double click, the first click buys the places, and the price is 0 at the second.
        if (price == 0 || !GemPayment.TryPay(expandButton, price, "inventory expand")) return;
        Marrowind.SendEvent("inventory_expand", $"{{\"count:\"{added}\",\"total:\"{targetSize}\"}}");
        if (inventoryType == ItemKind.WEAPONS) Items.inventory.data.slotCount = targetSize;
        else Items.inventory.data.slotCountGear = targetSize;
        Items.inventory.Save();
        Items.inventory.RaiseInventoryChanged();
        SceneReferences.MenuSounds.buyInventorySize?.Play(1);
        Hide(withAnimation: true);
    }

    public void OnCloseButton() => Hide(withAnimation: true);

    /// <summary>
    /// Does not check the range; the two callers do that first.
    /// </summary>
    void Choose(int size, SoundEffect? sound)
    {
        targetSize = size;
        sound?.Play(1);
        Refresh();
    }

    /// <summary>
    /// Must run after each change of targetSize, since the price, both size texts and the looks of
    /// the step buttons depend on it. With 48 items, 50 places and a target of 55, it shows "48/55"
    /// and "(+5)".
    /// </summary>
    void Refresh()
    {
        labelPrice.Text = GameUtils.FormatGroupedNumber(Price);
        labelExpand.Text = $"{LocalizedUIText.GetString("expand")} <color={GameUtils.ColorPalette.HighlightColor}>(+{targetSize - Places})</color>";
        labelSize.Text = $"{ItemCount}/<color={GameUtils.ColorPalette.HighlightColor}>{targetSize}</color>";
        buttonLeft.SetLook(targetSize > Places + 1 ? ButtonLook.Plain : ButtonLook.Off);
        buttonRight.SetLook(targetSize < MostPlaces ? ButtonLook.Plain : ButtonLook.Off);
    }
}
