namespace Game;

public enum DailyOfferType
{
    UNSET = 0,
    WEAPON_PART = 1,
    WEAPON = 2,
    CURRENCY = 3,
    AGENT_CARDS = 4,
    RAID_TICKET = 5,
}

/// <summary>The shop's offers of the day: a free gift, and a few things to buy.</summary>
public static partial class DailyOffers
{
    public const string KEY = "SHOP_SPECIAL_OFFERS_STORE";

    const int Hour = 3600;

    const string Source = "daily_offer", PriceSource = "daily offer";

    static readonly PerProcess<Data> data = new(Load);

    [StoredAs(KEY)]
    public sealed class Data
    {
        public int lastResetTimestamp;

        /// <summary>The current offers. The first one is the free gift.</summary>
        public Offer[]? currenShopOffers;

        public bool hasNewDailyOffers;
    }

    public sealed class Offer
    {
        public bool purchased;
        public PriceCurrency priceType;

        /// <summary>0 for the free gift.</summary>
        public int price;
        public DailyOfferType type;

        public CurrencyData currencies;
        public ItemWeapon? weapon;

        public LootElement GetGoods() => type switch
        {
            DailyOfferType.WEAPON => new() { type = LootType.WEAPON, weapon = weapon, amount = 1, source = Source },
            DailyOfferType.AGENT_CARDS => new()
            {
                type = LootType.AGENT_CARDS, rarity = currencies.agentTags![0].rarity, amount = currencies.agentTags[0].amount, source = Source,
            },
            DailyOfferType.RAID_TICKET => new() { type = LootType.RAID_TICKET, amount = currencies.raidTickets, source = Source },
            _ when currencies.cash > 0 => new() { type = LootType.CASH, amount = currencies.cash, source = Source },
            _ => new() { type = LootType.GEMS, amount = currencies.gems, source = Source },
        };
    }

    public static Data GetData() => data.Value;

    /// <summary>Loads the saved offers. If any offer contains something that no longer exists, all offers are dropped.</summary>
    static Data Load()
    {
        var data = GameStorage.LoadOrNew<Data>();
        return data.currenShopOffers?.All(HasGoods) == false ? new() : data;
    }

    static bool HasGoods(Offer? offer) => offer?.type switch
    {
        null => false,
        DailyOfferType.WEAPON => offer.weapon?.GetWeaponData() != null,
        DailyOfferType.AGENT_CARDS => offer.currencies.agentTags is { Count: > 0 },
        _ => !offer.currencies.IsEmpty(),
    };

    public static void Clear() => data.Clear();

    public static int GetOfferResetInterval() => Math.Max(Corvane.gameConfig.timers_shop_daily_reset, 1) * Hour;

    /// <summary>Returns the seconds until new offers replace the present ones, or -1 while the server's time is unknown.</summary>
    public static int GetSecondsTillNextReset() =>
        ServerClock.IsSynchronised ? GetOfferResetInterval() - StoredTime.SecondsSince(GetData().lastResetTimestamp) : -1;

    public static IReadOnlyList<Offer> GetActiveOffers()
    {
        var data = GetData();
        if (ServerClock.IsSynchronised && Utils.TestResetTimestampSequential(ref data.lastResetTimestamp, GetOfferResetInterval()))
        {
            (data.currenShopOffers, data.hasNewDailyOffers) = (GenerateNewOffers(), true);
            Save();
        }
        return data.currenShopOffers ?? [];
    }

    public static bool AreUnlocked => ShopController.IsShopUnlocked() && Account.IsShopDailiesUnlocked();

    public static bool HasNewDailyOffers() => AreUnlocked && GetActiveOffers().Count > 0 && GetData().hasNewDailyOffers;

    public static void SetDailyOffersSeen()
    {
        if (!GetData().hasNewDailyOffers) return;
        GetData().hasNewDailyOffers = false;
        Save();
    }

    /// <summary>Takes the price from the player and gives the goods, both in one frame, so that they are saved together.</summary>
    public static void Buy(Offer offer)
    {
        if (offer.purchased) return;
        if (offer.price > 0)
            LootElement.Remove(new() { type = offer.priceType == PriceCurrency.CASH ? LootType.CASH : LootType.GEMS, amount = offer.price,
                source = PriceSource });
        LootElement.Claim(offer.GetGoods());
        offer.purchased = true;
        Save();
        ItemController.Instance!.inventory.RaiseInventoryChanged();
        CloudController.SetDirtyOffline(true);
    }

    static void Save() => GameStorage.Save(GetData());

    public static void PrintData() => Log.Info(PlainJson.Write(GetData()));
}
