namespace Game;

/// <summary>A pack of goods in the shop, with everything that its card, its tile and its button at home must know.</summary>
public sealed record Pack(LimitedOfferPopup.OfferType Type, string TitleKey)
{
    public Func<IReadOnlyList<PackGood>> Goods { get; init; } = static () => [];

    /// <summary>
    /// The pack's product name in the store. The parts pack has one name for each rarity of its parts.
    /// A pack that costs gems has none.
    /// </summary>
    public string[] Products { get; init; } = [];

    /// <summary>The index of the product that is on sale now.</summary>
    public Func<int> Kind { get; init; } = static () => 0;

    public string? Product => Products.ElementAtOrDefault(Kind());

    /// <summary>Null if the pack is not a monthly offer.</summary>
    public MonthlyOfferId? Pile { get; init; }

    /// <summary>Set for a pack that is only offered for some time.</summary>
    public Func<TimedOffer>? Offer { get; init; }

    public PackChoice? Choice { get; init; }

    /// <summary>Called after the pack was paid for with real money.</summary>
    public Action? Sold { get; init; }

    /// <summary>The source of the goods in analytics; null if the goods are not reported.</summary>
    public string? Source { get; init; }

    /// <summary>The source of the cash in the reports of the publisher's kit; null if the cash is not reported.</summary>
    public string? CashSource { get; init; }

    /// <summary>Returns what is in one of the pack's chests. Call it only after the purchase.</summary>
    public Func<ChestQuality, List<LootElement>?>? Opened { get; init; }

    public Func<Icon>? Sign { get; init; }

    /// <summary>Opens another screen in place of the pack's card.</summary>
    public Action? Card { get; init; }

    public bool IsAvailable => Offer == null || Offer().IsAvailable();

    public string Title => LocalizedUIText.GetString(TitleKey);

    public void Open(Action onBuy)
    {
        if (Card != null) Card();
        else LimitedOfferPopup.Open(Type, onBuy);
    }

    public Icon Picture
    {
        get
        {
            if (Sign != null) return Sign();
            if (Type == LimitedOfferPopup.OfferType.TRIPLE_OFFER_PACK)
                return TripleOfferColumn.PictureOf(TripleOfferSize.Large, ShopController.GetTripleOfferData().GetTheme());
            var things = Goods().Select(static good => good.Picture);
            return Icon.OfFilled("OpenParcel", [.. Choice == null ? things : Choice.From().Select(static choice => Icon.Of(choice))]);
        }
    }
}

/// <param name="From">the goods to choose from</param>
/// <param name="Pick">stores the choice</param>
/// <param name="Picked">the last choice</param>
/// <param name="MissingKey">the key of the text that asks the player to choose first</param>
public sealed record PackChoice(Func<IReadOnlyList<LootElement>> From, Action<LootElement> Pick, Func<LootElement> Picked, string MissingKey)
{
    /// <summary>The index of the goods that are most useful to the player; -1 for none.</summary>
    public Func<int> Recommended { get; init; } = static () => -1;
}

/// <summary>One thing in a pack: an amount of one kind of loot, or a chest.</summary>
public readonly record struct PackGood(LootElement Loot, ChestQuality? Chest = null)
{
    public Icon Picture => Chest is { } chest ? ShopChestCell.PictureOf(chest) : Icon.Of(Loot);

    public PackGood(LootType type, int amount) : this(new LootElement { type = type, amount = amount }) { }

    public void Show(ShopGoods goods, float pictureSize)
    {
        if (Chest == null) goods.Show(Loot, pictureSize);
        else goods.ShowPile(Picture, pictureSize, GoodsLook.Chests, 0);
        (goods.amount.Object.Active, goods.signs.Object.Active) = (Loot.amount > 1, false);
    }

    /// <summary>Shows where the goods come from and what they are for.</summary>
    public void Tell()
    {
        if (Chest is { } chest) ShopChestInfoPopup.OpenNoPurchase(chest);
        else PopupCurrencyInfo.OpenFor(Loot);
    }
}
