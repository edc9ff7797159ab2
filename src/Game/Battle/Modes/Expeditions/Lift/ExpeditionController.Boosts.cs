namespace Game;

public sealed partial class ExpeditionController
{
    /// <summary>The boosts that the wheel in the lift has given for the present floor.</summary>
    public static IReadOnlyList<BoostReference.BoostSlot> GetBoosts() =>
        GameController.GetData().playType == PlayType.EXPEDITION && GetData().instance?.boosts is { } boosts ? boosts : [];
}
