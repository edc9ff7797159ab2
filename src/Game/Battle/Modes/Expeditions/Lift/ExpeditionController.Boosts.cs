/*
 * Hands out the boosts won in the current expedition; outside an expedition, or before a win, the
 * list is empty.
 */
namespace Game;

public sealed partial class ExpeditionController
{
    public static IReadOnlyList<BoostReference.BoostSlot> GetBoosts() =>
        GameController.GetData().playType == PlayType.EXPEDITION && GetData().instance?.boosts is { } boosts ? boosts : [];
}
