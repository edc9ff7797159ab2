namespace Game;

/// <summary>A pack of goods in the shop. <see cref="Packs"/> has a row for each.</summary>
public sealed record Pack(LimitedOfferPopup.OfferType Type, string TitleKey)
{
    public Func<IReadOnlyList<PackGood>> Goods { get; init; } = static () => [];

    /// <summary>The ids of the pack in the platform's store. Some packs have several, but only one is on sale at a time.</summary>
    public string[] Products { get; init; } = [];

    /// <summary>The index of the product on sale.</summary>
    public Func<int> Kind { get; init; } = static () => 0;

    public string? Product => Products.ElementAtOrDefault(Kind());

    /// <summary>The monthly offer that sells the pack for gems. Null if the pack costs real money.</summary>
    public MonthlyOfferId? Pile { get; init; }

    public Func<TimedOffer>? Offer { get; init; }

    public PackChoice? Choice { get; init; }

    /// <summary>Called after the payment with real money.</summary>
    public Action? Sold { get; init; }

    /// <summary>Reported to analytics as the source of the goods.</summary>
    public string? Source { get; init; }

    /// <summary>Reported by <see cref="Corvane.trackSoftIncome"/> as the source of the cash.</summary>
    public string? CashSource { get; init; }

    /// <summary>Reported to analytics as the source of the weapon.</summary>
    public string? WeaponSource { get; init; }

    /// <summary>Returns the contents of a chest in a pack that the player has bought. They were chosen at random during the purchase.</summary>
    public Func<ChestQuality, List<LootElement>?>? Opened { get; init; }

    /// <summary>Returns a special icon for the pack. If null, <see cref="Picture"/> shows the pack's goods.</summary>
    public Func<Icon>? Sign { get; init; }

    /// <summary>Opens a special screen that sells the pack. If null, <see cref="LimitedOfferPopup"/> sells it.</summary>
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

/// <summary>Goods of which the player must choose one before paying.</summary>
/// <param name="MissingKey">the key of the text that appears if the player tries to pay without a choice</param>
public sealed record PackChoice(Func<IReadOnlyList<LootElement>> From, Action<LootElement> Pick, Func<LootElement> Picked, string MissingKey)
{
    /// <summary>Returns the index of the recommended goods in <see cref="From"/>, or -1 if none are recommended.</summary>
    public Func<int> Recommended { get; init; } = static () => -1;
}

/// <summary>One thing in a pack: loot or a chest.</summary>
public readonly record struct PackGood(LootElement Loot, ChestQuality? Chest = null)
{
    public Icon Picture => Chest is { } chest ? ShopChestCell.PictureOf(chest) : Icon.Of(Loot);

    public PackGood(LootType type, int amount) : this(new LootElement { type = type, amount = amount }) { }

    public void Show(ShopGoods goods, float pictureSize)
    {
        if (Chest == null) goods.Show(Loot, pictureSize);
        else goods.ShowPile(Picture, pictureSize, GoodsLook.Chests, 0);
        (goods.amount.Object.Active, goods.signs.Object.Active) = (Loot.amount > 1, false);
        if (Loot.type == LootType.WEAPON_PARTS) goods.ShowName(Loot.GetTitle());
    }

    public void Tell()
    {
        if (Chest is { } chest) ShopChestInfoPopup.OpenNoPurchase(chest);
        else PopupCurrencyInfo.OpenFor(Loot);
    }
}
