namespace Game;

/// <summary>
/// An offer for real money. It comes when the player has a use for it, stays for a limited time, and may come again after a pause.
/// <see cref="IsAvailable"/> and <see cref="GetSecondsRemaining"/> also start the offer if its time has come.
/// </summary>
public abstract class TimedOffer
{
    /// <summary>When the offer last came, by the server's clock.</summary>
    protected abstract ref int TimeStart { get; }

    /// <summary>Whether the offer has already come. This stays true after the offer has ended.</summary>
    protected abstract ref bool Enabled { get; }

    protected abstract ref bool Purchased { get; }

    protected abstract ref bool Seen { get; }

    /// <summary>Returns how long the offer stays, in seconds.</summary>
    protected abstract int GetDuration();

    /// <summary>Returns how long the offer stays away after its end, in seconds. If this is 0 or less, the offer does not come back.</summary>
    protected abstract int GetRecurInterval();

    /// <summary>Whether the player has a use for the offer.</summary>
    protected abstract bool IsDue();

    /// <summary>What <see cref="GetSecondsRemaining"/> returns before the offer first comes, and after the player has bought it.</summary>
    protected virtual int SecondsWhileAway => 0;

    public virtual bool IsAvailable() => IsThere() && GetSecondsRemaining() > 0;

    /// <summary>Returns the seconds until the offer ends. After the end, the result is 0 or less.</summary>
    public int GetSecondsRemaining() => IsThere() ? GetDuration() - StoredTime.SecondsSince(TimeStart) : SecondsWhileAway;

    public bool WasSeen() => Seen;

    public void SetSeen() => Set(ref Seen);

    public virtual void SetPurchased() => Set(ref Purchased);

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
        if (!ShopController.IsShopUnlocked() || !ServerClock.IsSynchronised) return false;
        CheckForActivation();
        return Enabled && !Purchased;
    }

    /// <summary>Returns the offer's weapon. The first call creates the weapon, and later calls only raise its level.</summary>
    protected static ItemWeapon KeepWeapon(ref ItemWeapon? kept, Rarity rarity, WeaponId id, int level)
    {
        if (kept?.GetWeaponData() == null) kept = LootGenerator.CreateItemWeapon(rarity, id, level);
        else if (kept.itemLevel >= level) return kept;
        kept.itemLevel = Math.Max(kept.itemLevel, level);
        ShopController.SaveData();
        return kept;
    }

    static void Set(ref bool flag)
    {
        flag = true;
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
