namespace Game;

public sealed partial class ExpeditionController
{
    /// <summary>What the wheel in the lift has given for the floor that is being played.</summary>
    public static IReadOnlyList<BoostReference.BoostSlot> GetBoosts() =>
        GameController.GetData().playType == PlayType.EXPEDITION && GetData().instance?.boosts is { } boosts ? boosts : [];
}
