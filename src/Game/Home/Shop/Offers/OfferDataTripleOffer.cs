namespace Game;

/// <summary>Sells packs in three sizes. Each time the offer comes back, it has another theme.</summary>
public sealed class OfferDataTripleOffer : OfferData
{
    // How many packs of each size the player can still buy.
    public int smallPurchases;
    public int mediumPurchases;
    public int largePurchases;

    public TripleOfferId offerConfigId;

    // The contents of the next pack of each size.
    public List<LootElement>? rewardsSmall;
    public List<LootElement>? rewardsMedium;
    public List<LootElement>? rewardsLarge;

    public int currentOfferIndex = -1;

    protected override int GetDuration() => ShopController.GetConfig().tripleOfferDuration;

    protected override int GetRecurInterval() => ShopController.GetConfig().tripleOfferRecurInterval;

    protected override bool IsDue() => PurchaseController.GetPurchaseCount() > 0 && Account.IsWorkshopUnlocked();

    bool IsSoldOut => smallPurchases + mediumPurchases + largePurchases == 0;

    public override bool IsAvailable() => base.IsAvailable() && !IsSoldOut;

    protected override void CheckForActivation()
    {
        if (ShopController.AreAllOffersTested && IsSoldOut) Activate();
        else base.CheckForActivation();
    }

    public override void Activate()
    {
        if (!ServerClock.IsSynchronised) return;
        var themes = Database.Reference.tripleOffers;
        var theme = themes[++currentOfferIndex % themes.Count];
        offerConfigId = theme.id;
        smallPurchases = theme.purchaseCountSmall;
        mediumPurchases = theme.purchaseCountMedium;
        largePurchases = theme.purchaseCountLarge;
        rewardsSmall = null;
        rewardsMedium = null;
        rewardsLarge = null;
        base.Activate();
    }

    public string GetProduct(TripleOfferSize size) => ProductIds.GetTripleOffer(offerConfigId, size);

    public int GetPurchasesLeft(TripleOfferSize size) => Left(size);

    /// <summary>The reward that the offer's picture shows.</summary>
    public LootElement GetTheme() =>
        Enum.GetValues<TripleOfferSize>().Select(GetRewards).OfType<List<LootElement>>().First(static rewards => rewards.Count > 0)[0];

    public List<LootElement>? GetRewards(TripleOfferSize size)
    {
        ref var rewards = ref Rewards(size);
        if (rewards != null || Left(size) == 0) return rewards;
        rewards = GetConfig(offerConfigId).Roll(size);
        ShopController.SaveData();
        return rewards;
    }

    /// <summary>Takes a paid pack out of the offer, and returns its contents.</summary>
    public List<LootElement> Take(TripleOfferId theme, TripleOfferSize size)
    {
        // The player gets a pack even if the offer changed or sold out during the payment.
        if (theme != offerConfigId || GetRewards(size) is not { } rewards) return GetConfig(theme).Roll(size);
        Rewards(size) = null;
        Left(size)--;
        ShopController.SaveData();
        return rewards;
    }

    static TripleOfferConfig GetConfig(TripleOfferId theme) =>
        Database.Reference.tripleOffers.Find(config => config.id == theme) ?? Database.Reference.tripleOffers[0];

    ref int Left(TripleOfferSize size)
    {
        if (size == TripleOfferSize.Small) return ref smallPurchases;
        if (size == TripleOfferSize.Medium) return ref mediumPurchases;
        return ref largePurchases;
    }

    ref List<LootElement>? Rewards(TripleOfferSize size)
    {
        if (size == TripleOfferSize.Small) return ref rewardsSmall;
        if (size == TripleOfferSize.Medium) return ref rewardsMedium;
        return ref rewardsLarge;
    }
}
