/*
 * Turns a description of loot into three answers: whether an element fits it, which of the
 * player's holdings fit it, and what new loot to make for it. LootIdentifier switches on its type
 * in all three methods, so a new type needs a case in each. The Fits overloads hold the rarity and
 * category rules that matching shares with the search for owned weapons and gear.
 * LootIdentifierList generates loot entry by entry and passes one growing skip list along, so the
 * order of its entries affects the result. Generated loot is only returned; LootElement.Claim
 * gives it to the player.
 */
namespace Game;

public enum LootIdentifierType
{
    UNSET = 0,

    // The NS_ types describe a kind of loot, such as weapon parts. S_LOOT_ELEMENT means exactly the loot in LootIdentifier.lootElement.
    NS_WEAPON_PART = 1,
    NS_WEAPON_SCRAP = 2,
    S_LOOT_ELEMENT = 3,
    NS_WEAPON = 4,
    NS_GEAR = 5,
}

/// <summary>Describes loot, such as "rare pistol parts". The workshop accepts any loot that fits; an offer contains random loot that fits.</summary>
public partial struct LootIdentifier
{
    public LootIdentifierType type;

    // Only for NS_WEAPON_PART, NS_WEAPON and NS_GEAR: the rarity and the category that the loot must have. UNSET allows all.
    public Rarity rarity;
    public WeaponCategory weaponCategory;
    public GearCategory gearCategory;

    /// <summary>
    /// Read only for S_LOOT_ELEMENT. Its own amount does not count: matching ignores it,
    /// GetOwnedLoot replaces it with what the player holds, and GenerateLootList overwrites it with
    /// the requested amount.
    /// </summary>
    public LootElement lootElement;

    public readonly bool DoesLootElementMatch(LootElement element)
    {
        // UNSET has no case here, so it logs an error and matches nothing, while the other two
        // methods quietly return an empty list for it.
        switch (type)
        {
            case LootIdentifierType.NS_WEAPON_PART:
                return element.type == LootType.WEAPON_PARTS && Fits(element.wpIdentifier.rarity) && Fits(element.wpIdentifier.category);
            case LootIdentifierType.NS_WEAPON_SCRAP:
                return element.type == LootType.WEAPON_SCRAP;
            case LootIdentifierType.S_LOOT_ELEMENT:
                // A stack of 5 matches a wanted stack of 20, so a caller that needs enough of
                // something must compare the amounts itself.
                return element.Equals(lootElement, compareAmounts: false);
            case LootIdentifierType.NS_WEAPON:
                return element is { type: LootType.WEAPON, weapon: not null } && Fits(element.weapon);
            case LootIdentifierType.NS_GEAR:
                return element is { type: LootType.GEAR, gear: not null } && Fits(element.gear);
            default:
                Log.Error($"[WorkshopRecipeRequirement.DoesLootElementMatch] Unsupported requirement type <{type}>");
                return false;
        }
    }

    /// <summary>
    /// The rarity must be equal, it is not a minimum: a description with COMMON rejects an EPIC
    /// part.
    /// </summary>
    readonly bool Fits(Rarity other) => rarity == Rarity.UNSET || rarity == other;
    readonly bool Fits(WeaponCategory other) => weaponCategory == WeaponCategory.UNSET || weaponCategory == other;
    readonly bool Fits(ItemWeapon weapon) => Fits(weapon.GetCategory()) && Fits(weapon.rarity);
    /// <summary>
    /// Gear without gear data has a null category, so it fits only when gearCategory is UNSET.
    /// </summary>
    readonly bool Fits(ItemGear gear) =>
        (gearCategory == GearCategory.UNSET || gearCategory == gear.GetGearData()?.category) && Fits(gear.rarity);

    /// <summary>Returns the player's loot that fits this description, without the weapons and gear in a loadout.</summary>
    public readonly List<LootElement> GetOwnedLoot()
    {
        // A lambda in a struct cannot capture this, so the queries below use a copy.
        var self = this;
        var (inventory, equipment) = (ItemController.Instance!.inventory, ItemController.Instance.equipment);
        switch (type)
        {
            case LootIdentifierType.UNSET:
                return [];
            case LootIdentifierType.NS_WEAPON_PART:
                // Lists each part that the category and rarity allow with its wallet amount; Held
                // then drops those the player has none of.
                return Held(GameUtils.GetWeaponPartIdentifiers(weaponCategory, rarity, 0).Select(part =>
                    new LootElement { type = LootType.WEAPON_PARTS, wpIdentifier = part, amount = CurrencyWallet.Get(part) }));
            case LootIdentifierType.NS_WEAPON_SCRAP:
                return Held(Utils.GetEnumList<WeaponCategory>().Where(category => category != WeaponCategory.UNSET).Select(category =>
                    new LootElement { type = LootType.WEAPON_SCRAP, scrapType = category, amount = CurrencyWallet.Get(category) }));
            case LootIdentifierType.S_LOOT_ELEMENT:
                // Gives one element or none. Agents and weapons have a held amount of 0, so they
                // end up as an empty list.
                return Held([GetHeld(lootElement)]);
            case LootIdentifierType.NS_WEAPON:
                return [.. inventory.GetWeapons().Where(weapon => !equipment.IsItemWeaponEquipped(weapon) && self.Fits(weapon))
                    .Select(weapon => new LootElement { type = LootType.WEAPON, weapon = weapon, amount = 1 })];
            case LootIdentifierType.NS_GEAR:
                return [.. inventory.GetGear().Where(gear => !equipment.IsItemGearEquipped(gear) && self.Fits(gear))
                    .Select(gear => new LootElement { type = LootType.GEAR, gear = gear, amount = 1 })];
            default:
                Log.Error($"[LootIdentifier.GetOwnedLoot()] Unsupported type <{type}>");
                return [];
        }
    }

    static List<LootElement> Held(IEnumerable<LootElement> elements) => [.. elements.Where(element => element.amount > 0)];

    /// <summary>
    /// Copies only the fields that tell stackable loot apart and takes the amount from the wallet.
    /// The identifier, source, weapon and gear of the wanted element are left behind.
    /// </summary>
    static LootElement GetHeld(LootElement wanted)
    {
        var held = LootKind.Of(wanted.type)?.Held;
        // Kinds without a Held function, such as gear and weapon chest tokens, are logged and
        // count as 0.
        if (held == null) Log.Error($"[LootIdentifier.GetOwnedLoot()] Loot type unsuppported <{wanted.type}>");
        return new()
        {
            type = wanted.type,
            agentId = wanted.agentId,
            rarity = wanted.rarity,
            wpIdentifier = wanted.wpIdentifier,
            scrapType = wanted.scrapType,
            amount = held?.Invoke(wanted) ?? 0,
        };
    }

    /// <summary>
    /// Returns loot of this type: one weapon, one piece of gear, or the given amount of anything else.
    /// The loot is random, unless the type is <see cref="LootIdentifierType.S_LOOT_ELEMENT"/>.
    /// </summary>
    public readonly LootList GenerateLootList(int amount, List<GameUtils.WeaponPartIdentifier> skip)
    {
        // A new list has its default settings, so it accepts currency and does not scale cash. Its
        // Add methods still leave out amounts of 0 or less, which can make the result empty.
        var list = new LootList();
        switch (type)
        {
            case LootIdentifierType.UNSET:
                break;
            case LootIdentifierType.NS_WEAPON_PART:
                var parts = GameUtils.GetWeaponPartIdentifiers(weaponCategory, rarity, 0).Except(skip).ToList();
                // When skip already covers all fitting parts, a repeated part is preferred to
                // none.
                list.AddWeaponParts(
                    parts.Count > 0 ? parts.RandomElement() : GameUtils.GetRandomWeaponPartIdentifier(weaponCategory, rarity, 0), amount);
                break;
            case LootIdentifierType.NS_WEAPON_SCRAP:
                list.AddWeaponScrap(GameUtils.MaterialCategories.RandomElement(), amount);
                break;
            case LootIdentifierType.S_LOOT_ELEMENT:
                list.AddElement(lootElement with { amount = amount });
                break;
            case LootIdentifierType.NS_WEAPON:
                // weaponCategory is ignored here.
                list.AddWeapon(LootGenerator.GenerateItemWeapon(GetRarity(), Account.GetMaxClearedEnemyLevel()), skip: false);
                break;
            case LootIdentifierType.NS_GEAR:
                // The upper bound of the draw is exclusive, so the + 1 lets GADGET be drawn too.
                var slot = gearCategory == GearCategory.UNSET
                    ? (GearCategory)RandomSource.Range((int)GearCategory.HEAD, (int)GearCategory.GADGET + 1)
                    : gearCategory;
                // CreateItemGear returns null for a slot without obtainable gear, and AddGear
                // ignores null, so the list stays empty then.
                list.AddGear(LootGenerator.CreateItemGear(GetRarity(), slot));
                break;
            default:
                Log.Error($"[LootIdentifier.GenerateLootList] unknown type : <{type}>");
                break;
        }
        return list;
    }

    /// <summary>
    /// UNSET means a draw from COMMON to EPIC. A fixed rarity passes unchanged, and LootGenerator
    /// lowers it to EPIC if it is higher.
    /// </summary>
    readonly Rarity GetRarity() =>
        rarity == Rarity.UNSET ? (Rarity)RandomSource.Range((int)Rarity.COMMON, (int)Rarity.EPIC + 1) : rarity;
}

public sealed class LootIdentifierList
{
    public List<GameUtils.LootIdentifierAmount> lootIdentifiers = [];

    /// <summary>Returns random loot for each entry of this list. Avoids giving the same weapon part twice.</summary>
    public LootList GenerateLootList()
    {
        var all = new LootList();
        var skip = new List<GameUtils.WeaponPartIdentifier>();
        foreach (var entry in lootIdentifiers)
        {
            var list = entry.id.GenerateLootList(entry.amount, skip);
            // Later entries avoid these parts. If two entries describe the same parts and the
            // first yields part A, the second draws from the others. An S_LOOT_ELEMENT entry adds
            // its part here but ignores skip itself.
            skip.AddRange(list.loot.Where(element => element.type == LootType.WEAPON_PARTS).Select(element => element.wpIdentifier));
            all.Append(list);
        }
        return all;
    }
}

public static partial class GameUtils
{
    public struct LootIdentifierAmount
    {
        public LootIdentifier id;
        public int amount;
    }

    public struct LootIdentifierWeight
    {
        public LootIdentifier id;
        public int weight;
    }

    /// <summary>
    /// Overlapping descriptions list the same loot repeatedly: with one for all parts and one for
    /// COMMON parts, a held COMMON part appears twice.
    /// </summary>
    public static List<LootElement> LootIdentifierToOwnedLoot(IEnumerable<LootIdentifier> identifiers) =>
        [.. identifiers.SelectMany(static identifier => identifier.GetOwnedLoot())];
}
