namespace Game;

/// <summary>A product of a recipe: a fixed thing, or random weapon parts or gear.</summary>
public sealed class WorkshopRecipeReward
{
    static readonly GearCategory[] slots = [GearCategory.HEAD, GearCategory.BODY, GearCategory.WRIST, GearCategory.GADGET];

    public RecipeRewardType type;

    /// <summary>How many random things are made. The amount of a fixed thing is in <see cref="lootElement"/>.</summary>
    public int amount = 1;

    /// <summary>The rarity of random products. If UNSET, parts are common, and gear has a random rarity.</summary>
    public Rarity rarity = Rarity.UNSET;

    /// <summary>Not used: the category of weapon parts is always random.</summary>
    public WeaponCategory weaponCategory = WeaponCategory.UNSET;

    /// <summary>The slot of random gear; UNSET for a random slot.</summary>
    public GearCategory gearCategory;

    public LootElement lootElement;

    public WorkshopRecipeReward Times(int crafts)
    {
        var copy = (WorkshopRecipeReward)MemberwiseClone();
        copy.amount *= crafts;
        copy.lootElement.amount *= crafts;
        return copy;
    }

    /// <summary>Makes the products, but does not give them to the player.</summary>
    public List<LootElement> GetClaimList(IReadOnlyList<LootElement> used)
    {
        switch (type)
        {
            case RecipeRewardType.LOOT_ELEMENT:
                return [lootElement];
            case RecipeRewardType.RANDOM_WEAPON_PART:
                return Make(() => new()
                {
                    type = LootType.WEAPON_PARTS,
                    wpIdentifier = GameUtils.GetRandomWeaponPartIdentifier(WeaponCategory.UNSET, rarity, 0),
                    amount = 1,
                });
            case RecipeRewardType.RANDOM_GEAR:
                return Make(() => MakeGear(slots, Workshop.RollGearRarity, isNew: true));
            case RecipeRewardType.RELATIVE_GEAR:
                var pieces = used.Where(static element => element is { type: LootType.GEAR, gear: not null }).Select(static element => element.gear!)
                    .ToList();
                GearCategory[] categories = pieces.Count == 0 ? slots : [.. pieces.Select(static gear => gear.GetGearData()!.category)];
                Rarity[] rarities = pieces.Count == 0 ? [.. Workshop.Rarities] : [.. pieces.Select(static gear => gear.rarity)];
                return Make(() => MakeGear(categories, () => rarities.RandomElement(), isNew: false));
            default:
                Log.Error($"[WorkshopRecipeReward.Claim] Unsupported Reward Type <{type}>");
                return [];
        }
    }

    List<LootElement> Make(Func<LootElement?> make) => [.. Enumerable.Range(0, amount).Select(_ => make()).OfType<LootElement>()];

    LootElement? MakeGear(GearCategory[] categories, Func<Rarity> roll, bool isNew)
    {
        var category = gearCategory == GearCategory.UNSET ? categories.RandomElement() : gearCategory;
        if (LootGenerator.CreateItemGear(rarity == Rarity.UNSET ? roll() : rarity, category) is not { } gear) return null;
        gear.isNew = isNew;
        return new() { type = LootType.GEAR, gear = gear, amount = 1 };
    }
}
