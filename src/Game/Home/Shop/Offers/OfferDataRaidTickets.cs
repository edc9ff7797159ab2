namespace Game;

/// <summary>A bundle of raid tickets, offered when the player has won a raid.</summary>
public sealed class OfferDataRaidTickets : OfferData
{
    const int LeastAccountLevel = 7;

    protected override int GetDuration() => ShopController.GetConfig().raidOfferDuration;

    protected override int GetRecurInterval() => ShopController.GetConfig().raidOfferRecurInterval;

    protected override bool IsDue() =>
        Account.GetLevel() >= LeastAccountLevel && Account.GetStats().GetGameplayType(PlayType.RAID).maxClearedEnemyLevel > 0;

    public static LootElement GetTicketReward() => new() { type = LootType.RAID_TICKET, amount = ShopController.GetConfig().raidOfferTicketAmount };
}
