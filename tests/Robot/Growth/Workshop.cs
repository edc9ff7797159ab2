/*
 * Turns gear fragments, spare gear, scrap and spare weapon parts into gear, wrenches and parts,
 * and pays for them with cash from CurrencyWallet. Work tries its makers in a fixed order and
 * stops at the first that succeeds, so one call makes at most one thing. A maker checks its
 * materials before it calls Pay, because Pay takes the cash at once; only then are the materials
 * removed. Level and experience live in the instance, so they grow only while the same Workshop is
 * used, and the level decides the rarity odds in MakeGear.
 */
namespace Robot;

/// <summary>
/// What can be made of things that nobody needs. Its prices are those that the campaign is balanced for; the game's own workshop takes
/// its place when it opens.
/// </summary>
sealed class Workshop
{
    const int GearCash = 500, RarerGearPieces = 4, RarerGearCash = 1000, ToolScrap = 60, ToolCash = 500;
    const int GearExperience = 25, OtherExperience = 10;

    static readonly GearCategory[] slots = [GearCategory.HEAD, GearCategory.BODY, GearCategory.WRIST, GearCategory.GADGET];

    static readonly WeaponCategory[] scrapClasses =
        [.. Enum.GetValues<WeaponCategory>().Where(static category => category is not (WeaponCategory.UNSET or WeaponCategory.LIGHT_MACHINE_GUN))];

    /// <summary>How much rarer the new part is than those it is made of, how many that takes, and its price.</summary>
    static readonly (int Rarer, int Parts, int Cash)[] partRecipes = [(0, 2, 500), (1, 3, 1000)];

    readonly int[][] rarities = Utils.JsonWrap2<int>.FromJson(Corvane.gameConfig.workhshop_gear_rarity_craft_weights);
    readonly int[] goals = Utils.JsonWrap<int>.FromJson(Corvane.gameConfig.workshop_xp_requirements);
    int level = 1, experience;

    static ItemController Items => ItemController.Instance!;

    /// <summary>Makes one thing: gear first, then what the next step of a weapon lacks.</summary>
    /// <returns>false when there is nothing to make, or nothing to make it of</returns>
    public bool Work(List<string> news) => Account.IsWorkshopUnlocked() && (MakeGear(news) || MakeRarerGear(news) || MakeMissing());

    /// <summary>
    /// Takes the cash and adds the experience in one go, or changes nothing and returns false.
    /// Callers put it last in their condition, so that nothing is paid when the materials are
    /// missing.
    /// </summary>
    bool Pay(int cash, int gained)
    {
        if (CurrencyWallet.GetCash() < cash) return false;
        CurrencyWallet.SetCash(CurrencyWallet.GetCash() - cash);
        // Experience above a goal carries over. If goals[0] were 100, 90 + 25 would give level 2
        // with 15 left. The level stops rising at goals.Length + 1, as no goal is left to read.
        for (experience += gained; level <= goals.Length && experience >= goals[level - 1]; level++) experience -= goals[level - 1];
        return true;
    }

    bool MakeGear(List<string> news)
    {
        if (CurrencyWallet.GetGearFragments() < 1 || !Pay(GearCash, GearExperience)) return false;
        CurrencyWallet.SetGearFragments(CurrencyWallet.GetGearFragments() - 1);
        // Each row holds the weights for one workshop level, and the column number becomes the
        // Rarity. Levels beyond the last row keep using that row.
        var weights = rarities[Math.Min(level, rarities.Length) - 1];
        return Wear(Utils.WeightedRandom([.. weights], [.. Enumerable.Range(0, weights.Length)]), news);
    }

    bool MakeRarerGear(List<string> news)
    {
        for (var rarity = Rarity.COMMON; rarity < Rarity.EPIC; rarity++)
        {
            var spare = Items.inventory.GetGear().FindAll(gear => gear.rarity == rarity && !Items.equipment.IsItemGearEquipped(gear));
            if (spare.Count < RarerGearPieces || !Pay(RarerGearCash, GearExperience)) continue;
            foreach (var piece in spare.Take(RarerGearPieces)) Items.inventory.RemoveItemGear(piece, raise: false, save: false, sendGears: false);
            return Wear((int)rarity + 1, news);
        }
        return false;
    }

    static bool Wear(int rarity, List<string> news)
    {
        var piece = LootGenerator.CreateItemGear((Rarity)rarity, slots.RandomElement())!;
        Items.inventory.AddItemGear(piece, raise: false, save: false, sendGears: false);
        // An empty slot makes this comparison false, so the piece is worn. A piece that is no
        // better stays in the inventory without news, but the result is still true, because
        // something was made and paid for.
        if (Items.equipment.GetGearInSlot(piece.GetGearData()!.category)?.GetCpMultiplier() >= piece.GetCpMultiplier()) return true;
        Items.equipment.EquipGear(piece, raise: false);
        news.Add($"{piece.rarity} {piece.id}");
        return true;
    }

    bool MakeMissing()
    {
        foreach (var weapon in AtHome.Carried.Where(static weapon => weapon.CanUpgrade()))
        {
            var price = AtHome.PriceOfNext(weapon);
            if (price.wrenches > CurrencyWallet.GetWrenches() && MakeTool()) return true;
            foreach (var part in price.weaponParts.weaponParts ?? [])
                if (CurrencyWallet.Get(part.identifier) < part.amount && MakePart(part.identifier.rarity)) return true;
        }
        return false;
    }

    /// <summary>Of scrap for weapons that he does not carry.</summary>
    bool MakeTool()
    {
        var idle = scrapClasses.Except(AtHome.Carried.Select(static weapon => weapon.GetCategory())).OrderByDescending(CurrencyWallet.Get).ToList();
        if (idle.Sum(CurrencyWallet.Get) < ToolScrap || !Pay(ToolCash, OtherExperience)) return false;
        // The classes with the most scrap pay first. With 45 and 20 scrap, the first gives 45 and
        // the second 15.
        var left = ToolScrap;
        foreach (var category in idle)
        {
            var used = Math.Min(left, CurrencyWallet.Get(category));
            CurrencyWallet.Add(category, -used, raiseEvent: false);
            left -= used;
        }
        CurrencyWallet.SetWrenches(CurrencyWallet.GetWrenches() + 1);
        return true;
    }

    /// <summary>Some part of this rarity, of others that no next step asks for.</summary>
    bool MakePart(Rarity rarity)
    {
        var needed = AtHome.Carried.Where(static weapon => weapon.CanUpgrade())
            .SelectMany(static weapon => AtHome.PriceOfNext(weapon).weaponParts.weaponParts ?? []).Select(static part => part.identifier).ToHashSet();
        foreach (var (rarer, parts, cash) in partRecipes)
        {
            // Keeps one back of each part that a next upgrade asks for: of 3 such parts, 2 are
            // spare. Without the lower limit of 0, an amount of 0 would give Repeat a count of -1,
            // and it would throw.
            var spare = (CurrencyWallet.GetWeaponPartsList() ?? []).Where(part => part.identifier.rarity == rarity - rarer)
                .SelectMany(part => Enumerable.Repeat(part.identifier, Math.Max(part.amount - (needed.Contains(part.identifier) ? 1 : 0), 0))).Take(parts).ToList();
            if (spare.Count < parts || !Pay(cash, OtherExperience)) continue;
            foreach (var part in spare) CurrencyWallet.Add(part, -1, raiseEvent: false);
            CurrencyWallet.Add(GameUtils.GetRandomWeaponPartIdentifier(WeaponCategory.UNSET, rarity, 0), 1, raiseEvent: false);
            return true;
        }
        return false;
    }
}
