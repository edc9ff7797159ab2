/*
 * Lists the states in which the VIP popup and the free raid tickets popup are drawn, with a
 * purchase written into the VIP data just before the popup opens where a state needs one.
 */
namespace Screens;

sealed class VipPopupSheet : Sheet<VipPopup>
{
    static async void Open(VipPurchaseType? bought = null, bool isOver = false)
    {
        await Wait.Until(static () => ServerClock.IsSynchronised);
        if (bought is { } type)
        {
            Vip.GetData().biggestVipPurchase = type;
            // Timestamp 1 is long past, so that purchase has ended. Without a purchase this block
            // is skipped, and the data stays as it was loaded.
            Vip.GetData().endTimestamp = isOver ? 1 : Utils.GetTimestamp() + 500000;
        }
        VipPopup.Open();
    }

    public override IReadOnlyList<State> States =>
    [
        State.InMenu("the first week", static () => Open(), after: 2.5f) with { Saved = Caller.AtLevel(5), Shapes = Shape.All },
        State.InMenu("another month", static () => Open(VipPurchaseType.MONTH, isOver: true), after: 2.5f) with { Saved = Caller.AtLevel(5) },
        State.InMenu("it is active", static () => Open(VipPurchaseType.WEEK), after: 2.5f) with { Saved = Caller.AtLevel(5) },
    ];
}

sealed class FreeRaidTicketsPopupSheet : Sheet<FreeRaidTicketsPopup>
{
    public override IReadOnlyList<State> States => [State.InMenu("three for today", FreeRaidTicketsPopup.Open) with { Saved = Caller.AtLevel(5) }];
}
