/*
 * Defines a timed offer whose weapon is created on first request and kept in reward until the
 * purchase, while durations and amounts come from the shop's config.
 */
namespace Game;

/// <summary>A light machine gun with scrap and cash to improve it. At present only testers can start this offer.</summary>
public sealed class OfferDataLMG : OfferData
{
    const Rarity WeaponRarity = Rarity.EXCEPTIONAL;

    public ItemWeapon? reward;

    protected override int GetDuration() => ShopController.GetConfig().lmgPackDuration;

    protected override int GetRecurInterval() => ShopController.GetConfig().lmgPackRecurInterval;

    /// <summary>
    /// With false here, the base class starts the offer only under AreAllOffersTested, and does not
    /// repeat it even after the recur interval.
    /// </summary>
    protected override bool IsDue() => false;

    public ItemWeapon GetRewardWeapon() => KeepWeapon(ref reward, WeaponRarity, WeaponId.LMG,
        LootGenerator.RollItemLevel(Account.GetMaxClearedEnemyLevel(), WeaponRarity));

    public override void SetPurchased()
    {
        // Cleared first, so that the save in the base method includes it.
        reward = null;
        base.SetPurchased();
    }

    public static LootElement GetScrapReward() => new()
    {
        type = LootType.WEAPON_SCRAP, scrapType = WeaponCategory.LIGHT_MACHINE_GUN, amount = ShopController.GetConfig().lmgPackScrapAmount,
    };

    public static LootElement GetCashReward() => new() { type = LootType.CASH, amount = ShopController.GetConfig().lmgPackCashAmount };
}
