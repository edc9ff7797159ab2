namespace Game;

/// <summary>
/// An offer for real money that comes when the player can use it, stays for a time, and may come again after a pause. The offer has no timer: its
/// state is brought up to date whenever the state is read.
/// </summary>
public abstract class TimedOffer
{
    // The state of the offer. Subclasses say where the state is stored.

    /// <summary>When the offer last came, by the server's clock.</summary>
    protected abstract ref int TimeStart { get; }

    /// <summary>Whether the offer has come at least once.</summary>
    protected abstract ref bool Enabled { get; }

    /// <summary>Whether the player has bought the offer since it last came.</summary>
    protected abstract ref bool Purchased { get; }

    /// <summary>Whether the player has seen the offer's popup.</summary>
    protected abstract ref bool Seen { get; }

    /// <summary>In seconds.</summary>
    protected abstract int GetDuration();

    /// <summary>Seconds from the offer's end until it comes again; below 1 for an offer that never comes again.</summary>
    protected abstract int GetRecurInterval();

    /// <summary>Whether the player has a use for the offer now.</summary>
    protected abstract bool IsDue();

    /// <summary>The seconds to show while the offer is not available.</summary>
    protected virtual int SecondsWhileAway => 0;

    public virtual bool IsAvailable() => IsThere() && GetSecondsRemaining() > 0;

    /// <summary>0 or less when the offer's time is over.</summary>
    public int GetSecondsRemaining() => IsThere() ? GetDuration() - StoredTime.SecondsSince(TimeStart) : SecondsWhileAway;

    public bool WasSeen() => Seen;

    public void SetSeen() => Change(ref Seen);

    public virtual void SetPurchased() => Change(ref Purchased);

    /// <summary>Starts the offer now, whatever its state was.</summary>
    public virtual void Activate()
    {
        if (!ServerClock.IsSynchronised) return;
        TimeStart = Utils.GetTimestamp();
        Enabled = true;
        Purchased = false;
        ShopController.SaveData();
    }

    protected virtual void CheckForActivation()
    {
        if (Enabled ? HasBeenAway() && IsDue() : ShopController.AreAllOffersTested || IsDue()) Activate();
    }

    protected bool HasBeenAway() =>
        Enabled && GetRecurInterval() > 0 && StoredTime.SecondsSince(TimeStart) >= GetDuration() + GetRecurInterval();

    bool IsThere()
    {
        // While the server's time is unknown, the offer may have ended.
        if (!ShopController.IsShopUnlocked() || !ServerClock.IsSynchronised) return false;
        CheckForActivation();
        return Enabled && !Purchased;
    }

    /// <summary>Creates the offer's weapon if it does not exist yet. Later calls only raise its level.</summary>
    protected static ItemWeapon KeepWeapon(ref ItemWeapon? kept, Rarity rarity, WeaponId id, int level)
    {
        if (kept?.GetWeaponData() == null) kept = LootGenerator.CreateItemWeapon(rarity, id, level);
        else if (kept.itemLevel >= level) return kept;
        kept.itemLevel = Math.Max(kept.itemLevel, level);
        ShopController.SaveData();
        return kept;
    }

    static void Change(ref bool mark)
    {
        mark = true;
        ShopController.SaveData();
    }
}

/// <summary>An offer that stores its state in its own fields.</summary>
public abstract class OfferData : TimedOffer
{
    public int timeStart = -1;
    public bool enabled;
    public bool purchased;
    public bool seen;

    protected override ref int TimeStart => ref timeStart;
    protected override ref bool Enabled => ref enabled;
    protected override ref bool Purchased => ref purchased;
    protected override ref bool Seen => ref seen;

    public override void Activate()
    {
        if (ServerClock.IsSynchronised) seen = false;
        base.Activate();
    }
}
