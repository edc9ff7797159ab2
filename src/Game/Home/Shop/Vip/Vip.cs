namespace Game;

/// <summary>How long a purchased VIP pass lasts. Saved records hold these numbers.</summary>
public enum VipPurchaseType
{
    WEEK = 0,
    MONTH = 1,
    YEAR = 2,
}

/// <summary>
/// The VIP pass gives the player outfits, raid tickets every day, and no ads. The remaining time is calculated from the list of purchases.
/// The clock can be wrong when the player buys a pass, so a saved end time would not be reliable.
/// </summary>
public static class Vip
{
    public const string KEY = "VIP_DATA_STORE_KEY";

    const int Day = 86400, DailyTickets = 3;

    static readonly PerProcess<Data> data = new(static () => GameStorage.LoadOrNew<Data>());

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>When the VIP pass ends, as calculated at the last purchase.</summary>
        public int endTimestamp;

        /// <summary>The purchases, the oldest first. Null before the first purchase, and in records of older versions.</summary>
        public List<Purchase>? purchases;
        public int lastDailyGrantedTimestamp;
        public VipPurchaseType biggestVipPurchase;

        /// <summary>New passes that do not count yet. They are added to the purchases once the server's time is known.</summary>
        public List<VipPurchaseType>? pending;
    }

    public struct Purchase
    {
        public int timestamp, seconds;
    }

    public struct Config
    {
        public int daily_ticket_count;
    }

    public static Data GetData() => data.Value;

    public static Config GetConfig() => new() { daily_ticket_count = DailyTickets };

    public static void Clear() => data.Clear();

    public static void SaveData() => GameStorage.Save(GetData());

    public static bool IsActive()
    {
        if (!ServerClock.IsSynchronised) return false;
        // Paid goods are saved even during a stage.
        if (GetData().pending is { Count: > 0 }) GameController.WithSaving(ApplyPending);
        return SecondsLeft > 0;
    }

    public static int GetSecondsRemaining() => IsActive() ? SecondsLeft : 0;

    static int SecondsLeft
    {
        get
        {
            if (GetData().purchases is not { } purchases) return GetData().endTimestamp - Utils.GetTimestamp();
            var (left, lastAge) = (0, int.MaxValue);
            foreach (var purchase in purchases)
            {
                // If the clock was wrong, a purchase can seem older than the previous one. Then both count as equally old.
                var age = Math.Min(StoredTime.LeastSecondsSince(purchase.timestamp), lastAge);
                left = Math.Max(left - (lastAge - age), 0) + purchase.seconds;
                lastAge = age;
            }
            return left - lastAge;
        }
    }

    public static bool HasVipBeenPurchased() => GetData().endTimestamp > 0;

    public static VipPurchaseType GetBiggestVipPurchaseType() => GetData().biggestVipPurchase;

    public static void Activate(VipPurchaseType type)
    {
        (GetData().pending ??= []).Add(type);
        if (ServerClock.IsSynchronised) ApplyPending();
        else SaveData();
    }

    static void ApplyPending()
    {
        var (data, now) = (GetData(), Utils.GetTimestamp());
        data.purchases ??= [new() { timestamp = now, seconds = Math.Max(SecondsLeft, 0) }];
        var startOfNewPasses = StoredTime.Latest;
        if (startOfNewPasses > now) data.purchases.Add(new() { timestamp = startOfNewPasses, seconds = 0 });
        foreach (var type in data.pending ?? [])
        {
            data.biggestVipPurchase = (VipPurchaseType)Math.Max((int)data.biggestVipPurchase, (int)type);
            data.purchases.Add(new() { timestamp = now, seconds = GetDuration(type) });
        }
        (data.pending, data.endTimestamp) = (null, now + SecondsLeft);
        if (IsActive()) UnlockVipSkins();
        GrantDailies();
        SaveData();
    }

    public static void GrantDailies()
    {
        if (!TryGrantDailies()) return;
        CurrencyWallet.Add(new() { raidTickets = DailyTickets }, raiseEvent: false);
        CurrencyWallet.Save(raiseEvent: true);
        FreeRaidTicketsPopup.Open();
    }

    /// <summary>Returns true once a day while the VIP pass is active. The caller must then give the player the day's raid tickets.</summary>
    public static bool TryGrantDailies()
    {
        if (!IsActive()) return false;
        var now = Utils.GetTimestamp();
        var last = now - StoredTime.LeastSecondsSince(GetData().lastDailyGrantedTimestamp);
        if (Utils.TimestampToDateTime(now).Date == Utils.TimestampToDateTime(last).Date) return false;
        GetData().lastDailyGrantedTimestamp = now;
        SaveData();
        return true;
    }

    public static void UnlockVipSkins()
    {
        if (ItemController.Instance?.inventory is not { } inventory) return;
        var skins = Database.ReferenceItems.agents.SelectMany(static agent => agent.skins)
            .Where(static skin => skin.unlockType == SkinUnlockType.VIP).ToList();
        if (skins.Count == 0) return;
        var isNew = false;
        foreach (var skin in skins) isNew |= inventory.UnlockSkin(skin.id, raise: true);
        var agent = Database.GetAgentForSkinId(skins[0].id)!;
        inventory.SelectSkin(agent.id, skins[0].id, raise: true);
        if (isNew) AgentSkinUnlockedPopup.Open(agent.id, skins[0].id);
    }

    static int GetDuration(VipPurchaseType type)
    {
        switch (type)
        {
            case VipPurchaseType.WEEK: return 7 * Day;
            case VipPurchaseType.MONTH: return 30 * Day;
            case VipPurchaseType.YEAR: return 365 * Day;
            default:
                Log.Error($"[VIP.Activate] Type <{type}> unsupported.");
                return 0;
        }
    }
}
