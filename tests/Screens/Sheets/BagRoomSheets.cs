/*
 * Shows the popups about bag space and about currencies. Most states call a popup's own opening
 * method directly. The states that buy more space also press the popup's buttons, as a player
 * would, to reach a larger amount or a refused payment.
 */
namespace Screens;

sealed class PopupInventoryFullSheet : Sheet<PopupInventoryFull>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("weapons", () => PopupInventoryFull.Open(static () => { }, ItemKind.WEAPONS), after: 2.5f) with { Shapes = Shape.All },
        State.InMenu("gear", () => PopupInventoryFull.Open(null, ItemKind.GEAR), after: 1.2f) with
        {
            Shapes = [Shape.Wide], Saved = WorkshopPanelSheet.hasPractice,
        },
    ];
}

sealed class PurchaseInventorySpacePopupSheet : Sheet<PurchaseInventorySpacePopup>
{
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("one more slot", () => PurchaseInventorySpacePopup.Open(ItemKind.WEAPONS)) with { Shapes = Shape.All },
        State.InMenu("five more slots", () => Open(ItemKind.GEAR, 4)) with { Shapes = [Shape.Wide] },
        State.InMenu("costs too much", CannotPay, after: 1.9f) with { Shapes = [Shape.Wide] },
    ];

    /// <summary>
    /// The popup starts at one slot, so `more` counts the extra presses: 4 presses give the state
    /// with five slots.
    /// </summary>
    static void Open(ItemKind kind, int more)
    {
        PurchaseInventorySpacePopup.Open(kind);
        for (var i = 0; i < more; i++) Director.GetPopup<PurchaseInventorySpacePopup>()!.OnIncreaseButton();
    }

    /// <summary>
    /// Twenty presses raise the price before the purchase is tried. The button is pressed after 1.5
    /// and the state waits 1.9, which leaves 0.4 for the popup's answer to appear.
    /// </summary>
    static void CannotPay()
    {
        Open(ItemKind.WEAPONS, 20);
        Director.After(1.5f, Director.GetPopup<PurchaseInventorySpacePopup>()!.OnExpandButton);
    }
}

sealed class PopupCurrencyInfoSheet : Sheet<PopupCurrencyInfo>
{
    /// <summary>
    /// The last two entries are wrapped in lambdas because their methods need an argument, while
    /// the others fit Action as they are.
    /// </summary>
    static readonly (string Name, Action Open)[] goods =
    [
        ("cash", PopupCurrencyInfo.OpenForCash), ("gems", PopupCurrencyInfo.OpenForGems), ("tools", PopupCurrencyInfo.OpenForTools),
        ("tickets", PopupCurrencyInfo.OpenForRaidTicket), ("fragments", PopupCurrencyInfo.OpenForGearFragmets),
        ("tokens", PopupCurrencyInfo.OpenForWeaponChestTokens), ("cards", () => PopupCurrencyInfo.OpenForAgentTags(Rarity.EPIC)),
        ("scrap", () => PopupCurrencyInfo.OpenForScrap(WeaponCategory.SUBMACHINE_GUN)),
    ];

    /// <summary>
    /// The spread at the end adds one state for each entry of `goods`, so a new currency needs just
    /// a new entry there.
    /// </summary>
    public override IReadOnlyList<State> States =>
    [
        State.InMenu("parts", () => PopupCurrencyInfo.OpenForParts(new() { category = WeaponCategory.SHOTGUN, rarity = Rarity.EPIC, type = 3 }))
            with { Shapes = Shape.All },
        .. goods.Select(one => State.InMenu(one.Name, one.Open) with { Shapes = [Shape.Wide] }),
    ];
}
