namespace Game;

/// <summary>Something that the shop sells as a whole: all that its card, its tile and its button at home must know.</summary>
/// <param name="Type">which it is</param>
/// <param name="TitleKey">of its name</param>
public sealed record Pack(LimitedOfferPopup.OfferType Type, string TitleKey)
{
    public Func<IReadOnlyList<PackGood>> Goods { get; init; } = static () => [];

    /// <summary>What the store calls it, and the kinds that it comes in; none for what costs gems.</summary>
    public string[] Products { get; init; } = [];

    /// <summary>Which of them is on sale now.</summary>
    public Func<int> Kind { get; init; } = static () => 0;

    public string? Product => Products.ElementAtOrDefault(Kind());

    /// <summary>For gems, so many a month.</summary>
    public MonthlyOfferId? Pile { get; init; }

    /// <summary>It is there for a time only.</summary>
    public Func<TimedOffer>? Offer { get; init; }

    /// <summary>One of several things that the player picks first; it comes on top of the goods.</summary>
    public PackChoice? Choice { get; init; }

    /// <summary>It was paid for with real money: the shop notes it, and opens its chests.</summary>
    public Action? Sold { get; init; }

    /// <summary>Where its goods come from in reports, and its cash in those of the kit; what has none is not reported.</summary>
    public string? Source { get; init; }
    public string? CashSource { get; init; }

    /// <summary>What was in its chests, once it is bought.</summary>
    public Func<ChestQuality, List<LootElement>?>? Opened { get; init; }

    /// <summary>For what is no parcel: its sign, and what opens in place of a card.</summary>
    public Func<Icon>? Sign { get; init; }
    public Action? Card { get; init; }

    public bool IsAvailable => Offer == null || Offer().IsAvailable();

    public string Title => LocalizedUIText.GetString(TitleKey);

    /// <param name="onBuy">called when the player has it</param>
    public void Open(Action onBuy)
    {
        if (Card != null) Card();
        else LimitedOfferPopup.Open(Type, onBuy);
    }

    /// <summary>An open parcel, and what is in it looks out.</summary>
    public Icon Picture
    {
        get
        {
            if (Sign != null) return Sign();
            if (Type == LimitedOfferPopup.OfferType.TRIPLE_OFFER_PACK) return TripleOfferColumn.PictureOf(TripleOfferSize.Large, ShopController.GetTripleOfferData().GetTheme());
            var things = Goods().Select(static good => good.Picture);
            return Icon.OfFilled("OpenParcel", [.. Choice == null ? things : Choice.From().Select(static choice => Icon.Of(choice))]);
        }
    }
}

/// <param name="From">what there is to choose from</param>
/// <param name="Pick">tells the shop what was chosen</param>
/// <param name="Picked">what was chosen last</param>
/// <param name="MissingKey">what is said before a choice</param>
public sealed record PackChoice(Func<IReadOnlyList<LootElement>> From, Action<LootElement> Pick, Func<LootElement> Picked, string MissingKey)
{
    /// <summary>The place of what the player has most use for; -1 for none.</summary>
    public Func<int> Recommended { get; init; } = static () => -1;
}

/// <summary>One thing in a pack: some of the player's goods, or a chest.</summary>
public readonly record struct PackGood(LootElement Loot, ChestQuality? Chest = null)
{
    public Icon Picture => Chest is { } chest ? ShopChestCell.PictureOf(chest) : Icon.Of(Loot);

    public PackGood(LootType type, int amount) : this(new LootElement { type = type, amount = amount }) { }

    /// <summary>A single thing needs no number.</summary>
    public void Show(ShopGoods goods, float pictureSize)
    {
        if (Chest == null) goods.Show(Loot, pictureSize);
        else goods.ShowPile(Picture, pictureSize, GoodsLook.Chests, 0);
        (goods.amount.Object.Active, goods.signs.Object.Active) = (Loot.amount > 1, false);
    }

    /// <summary>Where it comes from and what it is for.</summary>
    public void Tell()
    {
        if (Chest is { } chest) ShopChestInfoPopup.OpenNoPurchase(chest);
        else PopupCurrencyInfo.OpenFor(Loot);
    }
}
