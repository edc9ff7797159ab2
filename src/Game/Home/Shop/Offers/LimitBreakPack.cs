namespace Game;

/// <summary>
/// A pack with gems and one weapon part. The player chooses the part from three.
/// Common parts are for a weapon's first limit break, uncommon parts for its second.
/// </summary>
public sealed class LimitBreakPack : TimedPack
{
    const int PartsToChooseFrom = 3;

    /// <summary>The rarity of the offered parts; -1 before the first pack.</summary>
    static ref int Tier => ref Data.limitbreakPack_lastRarity;

    protected override ref int TimeStart => ref Data.limitbreakPack_timeStart;
    protected override ref bool Enabled => ref Data.enabled_limitbreakPack;
    protected override ref bool Purchased => ref Data.purchased_limitbreakPack;
    protected override ref bool Seen => ref Data.seen_limitbreakPack;

    protected override int GetDuration() => Config.limitBreakPackAvailableInterval;
    protected override int GetRecurInterval() => Config.limitBreakPackRecurInterval;

    protected override bool IsDue() => CurrencyWallet.GetWeaponPartsList() is { Count: > 0 } && GetWaitingWeapons(Tier + 1).Any();

    protected override void CheckForActivation()
    {
        if (HasBeenAway())
        {
            // When the pack comes back, it offers the same rarity again. Tier++ below would raise the rarity, so lower it first.
            Tier--;
            (Enabled, Purchased) = (false, false);
        }
        var isNextOpen = Tier < 0 || Tier == 0 && (Purchased || !Enabled);
        if (!isNextOpen || !ShopController.AreAllOffersTested && !IsDue()) return;
        Tier++;
        Activate();
    }

    public Rarity GetPartsRarity() => (Rarity)Math.Max(0, Tier);

    public GameUtils.WeaponPartIdentifier[] GetWeaponParts()
    {
        var rarity = GetPartsRarity();
        if (Data.limitbreakOffer_WeaponParts is { Length: > 0 } offered
            && Array.TrueForAll(offered, part => part.rarity == rarity && part.type <= ItemController.GetPartsTypeMaxValue(rarity))) return offered;
        var needed = from category in GetWaitingWeapons(Tier).Select(static weapon => weapon.GetCategory()).Distinct()
                     where category != WeaponCategory.LIGHT_MACHINE_GUN
                     orderby CurrencyWallet.GetWeaponPartsList()?.Count(held => held.identifier.category == category) descending
                     from part in GameUtils.GetWeaponPartIdentifiers(category, rarity, 0)
                     where CurrencyWallet.Get(part) < 1
                     select part;
        var random = GameUtils.GetWeaponPartIdentifiers(WeaponCategory.UNSET, rarity, 0).Shuffle();
        Data.limitbreakOffer_WeaponParts = [.. needed.Union(random).Take(PartsToChooseFrom)];
        ShopController.SaveData();
        return Data.limitbreakOffer_WeaponParts;
    }

    /// <summary>Returns the index of the recommended part in <see cref="GetWeaponParts"/>, or -1 if no part is recommended.</summary>
    public int GetRecommended()
    {
        var (best, place) = ((Use: 0, Power: 0), -1);
        foreach (var (i, part) in GetWeaponParts().Index())
            if (GetUse(part) is var use && use.CompareTo(best) > 0) (best, place) = (use, i);
        return place;
    }

    static (int Use, int Power) GetUse(GameUtils.WeaponPartIdentifier part)
    {
        var weapon = ItemController.Instance!.inventory.GetWeapons()
            .Find(weapon => weapon.GetCategory() == part.category && weapon.IsLimitBreakNext() && weapon.CanLimitBreak());
        var power = weapon?.GetCombatPower() ?? 0;
        if (CurrencyWallet.Get(part) >= (part.rarity == Rarity.COMMON ? 1 : 2)) return (0, power);
        return ((weapon == null ? 1 : 2) + (ItemController.GetPartsTypeMaxValue(part.rarity) > 1 ? 1 : 0), power);
    }

    public GameUtils.WeaponPartIdentifier GetSelectedWeaponPart() => Data.limitbreakPack_selectedWeaponpart;

    /// <summary>Sets the weapon part that the pack contains. Must be called before the purchase.</summary>
    public void SetSelectedWeaponPart(GameUtils.WeaponPartIdentifier part)
    {
        Data.limitbreakPack_selectedWeaponpart = part;
        ShopController.SaveData();
    }

    static IEnumerable<ItemWeapon> GetWaitingWeapons(int limitBreaks) => ItemController.Instance!.inventory.GetWeapons()
        .Where(weapon => weapon.IsLimitBreakNext() && weapon.GetLimitBreakCount() == limitBreaks);
}
