namespace Game;

public enum TripleOfferId
{
    UNSET = 0,
    CRAFT = 1,
    LIMIT_BREAK = 2,
    TOOLS = 3,
}

public enum TripleOfferSize
{
    Small,
    Medium,
    Large,
}

/// <summary>A triple offer has a small, a medium and a large pack. All three have the same theme, such as crafting.</summary>
[ContentOf("offers")]
public sealed class TripleOfferConfig
{
    [FileName] public TripleOfferId id;
    public int purchaseCountSmall = 4;
    public int purchaseCountMedium = 2;
    public int purchaseCountLarge = 1;
    public LootIdentifierList smallOffer = new();
    public LootIdentifierList mediumOffer = new();
    public LootIdentifierList largeOffer = new();

    public List<LootElement> Roll(TripleOfferSize size)
    {
        var offer = size switch { TripleOfferSize.Small => smallOffer, TripleOfferSize.Medium => mediumOffer, _ => largeOffer };
        return offer.GenerateLootList().loot.ConvertAll(element => element with { source = $"TripleOffer-{size}" });
    }
}

public sealed partial class Reference
{
    /// <summary>The themes of the triple offer. They are offered one after the other in this order, again and again.</summary>
    public readonly List<TripleOfferConfig> tripleOffers = ContentLibrary.Game.All<TripleOfferConfig>();
}
