/*
 * Covers how gear and loot are rolled, named, worn, claimed, removed and listed, and how loot
 * tables are looked up by level. xUnit creates the class anew for each test case, so each one
 * starts with its own ItemsGame and disposes it afterwards. Static helpers such as CurrencyWallet
 * and LootGenerator take no game as an argument, so that running game must exist before they are
 * called. Tests with random results repeat their rolls, because a single roll could pass by luck.
 */
namespace Game.Tests;

public sealed class GearAndLootTests : IDisposable
{
    readonly ItemsGame game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(Rarity.COMMON, 1, 1)]
    [InlineData(Rarity.RARE, 2, 3)]
    [InlineData(Rarity.LEGENDARY, 3, 3)]
    public void RarerGearHasMoreStatsAndBonuses(Rarity rarity, int stats, int bonuses)
    {
        // The rolls are random, so one piece of gear would prove little. Counting distinct types
        // and ids also shows that a roll does not repeat a stat or bonus, because a repeat would
        // lower the count.
        for (int round = 0; round < 20; round++)
        {
            var gear = LootGenerator.CreateItemGear(rarity, GearCategory.GADGET)!;
            Assert.Equal(stats, gear.GetStats().Select(stat => stat.type).Distinct().Count());
            Assert.Equal(bonuses, gear.bonuses!.Select(bonus => bonus.id).Distinct().Count());
            Assert.All(gear.bonuses!, bonus => Assert.True(bonus.GetValue() > 0));
            Assert.Matches("^[A-Z][a-z]+ .+ \".+\"$", gear.GetTitle(coloured: false));
        }
    }

    [Fact]
    public void GearStatsAreRoundedDown()
    {
        Assert.Equal(125, GearUtils.GetHealthValue(Rarity.UNCOMMON, 0.4933f));         // 137, rounded down to a multiple of 25
        Assert.Equal(2.7f, GearUtils.GetDamageValue(Rarity.UNCOMMON, 0.5f), 4);
        var stat = new GearUtils.GearStat { type = GearStatType.DAMAGE_RESIST_MELEE, roll = 0.5f };
        // Resistance against all damage is worth half as much as resistance against one kind at
        // the same roll and rarity.
        Assert.Equal(stat.GetValue(Rarity.EPIC) / 2, (stat with { type = GearStatType.DAMAGE_RESIST_ALL }).GetValue(Rarity.EPIC));
        var all = stat with { type = GearStatType.DAMAGE_RESIST_ALL };
        // By the assertion on DAMAGE_RESIST_ALL above, this half is the stat's own value. It
        // enters the combat power unchanged and is not scaled back up to the melee value.
        Assert.Equal(stat.GetValue(Rarity.EPIC) / 2, all.GetCombatPowerValue(Rarity.EPIC));
        // No rarity is set here, so this also fixes that new gear counts as Common.
        Assert.Equal("Common Casual Friday", new ItemGear { id = GearId.CAP }.GetTitle(coloured: false));
        Assert.Equal("<color=#FF62B8>Epic</color> Casual Friday", new ItemGear { id = GearId.CAP, rarity = Rarity.EPIC }.GetTitle(coloured: true));
    }

    [Fact]
    public void GearIsWornInItsSlot()
    {
        var cap = LootGenerator.CreateItemGear(Rarity.COMMON, GearId.CAP);
        // The cap is added with save on, because EnterScene below reads the items back from their
        // saved records.
        game.Inventory.AddItemGear(cap, raise: true, save: true, sendGears: true);
        game.Equipment.EquipGear(cap, raise: true);
        Assert.Equal([cap], game.Equipment.GetEquippedGear());
        game.EnterScene();
        // After the reload the gear comes from the records, so it is recognised by its uuid and
        // its stats are compared by value, not by reference.
        Assert.Equal(cap.uuid, game.Equipment.GetGearInSlot(GearCategory.HEAD)!.uuid);
        Assert.Equal(cap.GetStats(), game.Equipment.GetGearInSlot(GearCategory.HEAD)!.GetStats());
        // The piece is taken from the reloaded inventory rather than from the cap variable, which
        // dates from before the scene change.
        game.Equipment.UnequipGear(game.Inventory.GetGear()[0], raise: true);
        Assert.Empty(game.Equipment.GetEquippedGear());
    }

    [Fact]
    public void LootCanBeGivenToThePlayerAndTakenAway()
    {
        foreach (var type in Utils.GetEnumList<LootType>())
        {
            // One element fills in the fields for all loot types at once. Its type decides which
            // of them count, so the loop needs no separate case for each type.
            var element = new LootElement
            {
                type = type,
                amount = 7,
                agentId = AgentId.GADGET,
                weapon = LootGenerator.CreateItemWeapon(Rarity.COMMON, WeaponId.UZI, 1),
                gear = LootGenerator.CreateItemGear(Rarity.COMMON, GearId.CAP),
                rarity = Rarity.RARE,
                scrapType = WeaponCategory.SNIPER,
                wpIdentifier = new() { category = WeaponCategory.SNIPER, rarity = Rarity.RARE, type = 2 },
            };
            // Wrapping the element in an identifier lets GetOwnedLoot report how much of exactly
            // this loot the player holds.
            var fits = new LootIdentifier { type = LootIdentifierType.S_LOOT_ELEMENT, lootElement = element };
            LootElement.Claim(element);
            // The amount of 7 is not checked for agents, weapons, gear and weapon chest tokens.
            if (type is not (LootType.AGENT or LootType.WEAPON or LootType.GEAR or LootType.WEAPON_CHEST_TOKENS))
                Assert.Equal(7, fits.GetOwnedLoot().Single().amount);
            LootElement.Remove(element);
            // This also holds for AGENT and WEAPON_CHEST_TOKENS, although the player still has
            // both after the loop. GetOwnedLoot does not list them, so they are checked separately
            // below.
            Assert.Empty(fits.GetOwnedLoot());
        }
        Assert.True(game.Inventory.HasAgent(AgentId.GADGET));
        Assert.Equal(7, CurrencyWallet.GetWeaponChestTokens());
        Assert.True(game.Failed("[LootElement.Remove] Unsupported loot element type AGENT."));
    }

    [Fact]
    public void ClaimedLootStopsAtTheLargestNumber()
    {
        // Five below the limit, a gain of 7 would wrap round to a negative balance if the sum were
        // not capped.
        CurrencyWallet.SetCash(int.MaxValue - 5);
        LootElement.Claim(new() { type = LootType.CASH, amount = 7 });
        Assert.Equal(int.MaxValue, CurrencyWallet.GetCash());
    }

    [Fact]
    public void EveryKindOfLootHasAPictureAndAName()
    {
        var classes = Utils.GetEnumList<WeaponCategory>().Where(category => category != WeaponCategory.UNSET).ToList();
        var rarities = Utils.GetEnumList<Rarity>().Where(rarity => rarity != Rarity.UNSET).ToList();
        var agents = Database.ReferenceItems.agents.Where(agent => agent.allowedInGame);
        // Holds one element for each distinct thing that loot can show: each playable agent,
        // rarity, weapon class, weapon part, droppable weapon and piece of gear. UNSET is left out
        // above because it names no real class or rarity.
        List<LootElement> all =
        [
            .. new[] { LootType.CASH, LootType.GEMS, LootType.TOOLS, LootType.RAID_TICKET, LootType.GEAR_FRAGMENTS, LootType.WEAPON_CHEST_TOKENS }
                .Select(type => new LootElement { type = type }),
            .. agents.Select(agent => new LootElement { type = LootType.AGENT, agentId = agent.id }),
            .. agents.Select(agent => new LootElement { type = LootType.AGENT_SHARDS, agentId = agent.id }),
            .. rarities.Select(rarity => new LootElement { type = LootType.AGENT_CARDS, rarity = rarity }),
            .. classes.Select(category => new LootElement { type = LootType.WEAPON_SCRAP, scrapType = category }),
            .. classes.SelectMany(category => GameUtils.GetWeaponPartIdentifiers(category, Rarity.RARE, 0))
                .Select(part => new LootElement { type = LootType.WEAPON_PARTS, wpIdentifier = part }),
            .. Database.ReferenceItems.weapons.Where(weapon => weapon.droppable)
                .Select(weapon => new LootElement { type = LootType.WEAPON, weapon = new() { weaponID = weapon.id } }),
            .. Database.ReferenceItems.gear.Select(gear => new LootElement { type = LootType.GEAR, gear = new() { id = gear.id } }),
        ];
        // Fails as soon as a LootType has no element in the list, so a new type must be added
        // above before its title and icon count as checked.
        Assert.Equal(Utils.GetEnumList<LootType>().Order(), all.Select(loot => loot.type).Distinct().Order());
        Assert.All(all, loot => Assert.Matches("^[^_]+$", loot.GetTitle()));       // without a text the title would be a key with underscores
        Assert.Equal(all.Count, all.Select(loot => loot.GetTitle()).Distinct().Count());
        // Shards have the same icon as their agent.
        Assert.Equal(all.Count - agents.Count(), all.Select(loot => Icon.Of(loot)).Distinct().Count());
        Assert.All([GearCategory.HEAD, GearCategory.BODY, GearCategory.WRIST, GearCategory.GADGET], slot => Assert.NotNull(Icon.Of(slot)));
        // A missing text or picture may only be logged, so the log must hold no warning or error
        // either.
        Assert.Empty(game.Complaints);
    }

    [Fact]
    public void TheEntriesOfALootListGiveDifferentWeaponParts()
    {
        var part = new LootIdentifier { type = LootIdentifierType.NS_WEAPON_PART, rarity = Rarity.RARE, weaponCategory = WeaponCategory.PISTOL };
        var list = new LootIdentifierList { lootIdentifiers =
            [.. Enumerable.Repeat(new GameUtils.LootIdentifierAmount { id = part, amount = 2 }, 3)] };
        // Three entries ask for the same kind of part, yet each yields another type. The amount of
        // 2 does not add elements: three entries give three.
        Assert.Equal([1, 2, 3], list.GenerateLootList().loot.Select(element => element.wpIdentifier.type).Order());
        var gear = new LootIdentifier { type = LootIdentifierType.NS_GEAR, rarity = Rarity.UNSET, gearCategory = GearCategory.WRIST };
        Assert.Equal(GearCategory.WRIST, gear.GenerateLootList(1, []).loot.Single().gear!.GetGearData()!.category);
    }

    [Fact]
    public void OwnedLootIsNeverListedTwice()
    {
        CurrencyWallet.SetGems(7);
        CurrencyWallet.Add(WeaponCategory.SHOTGUN, 3, raiseEvent: false);
        CurrencyWallet.AddAgentTags(Rarity.RARE, 2, raiseEvent: false);
        // UNSET works as a wildcard here: it asks for scrap of any class and cards of any rarity.
        LootElement anyScrap = new() { type = LootType.WEAPON_SCRAP, scrapType = WeaponCategory.UNSET },
        anyCard = new() { type = LootType.AGENT_CARDS, rarity = Rarity.UNSET };
        // Scrap is requested twice but listed once, and only the shotgun scrap that the player
        // holds appears, not the empty classes.
        Assert.Equal([(LootType.GEMS, 7), (LootType.WEAPON_SCRAP, 3), (LootType.AGENT_CARDS, 2)],
            GameUtils.LootIdentifierToOwnedLoot([new() { type = LootType.GEMS }, anyScrap, anyCard, anyScrap])
            .Select(static owned => (owned.type, owned.amount)));
    }

    [Fact]
    public void MissingLootTablesAreInterpolated()
    {
        static LootConfigData.LootLevelData Table(int level, int cash) => new() { level = level, cashCount = new() { min = cash, max = cash * 2 } };
        var loot = new SpecialLootConfigData();
        // The tables are given out of order on purpose. Import sorts them by level, so index 1 is
        // level 10 and index 2 is level 20 below.
        loot.Import([Table(20, 300), Table(1, 2), Table(10, 3)]);
        // Level 5 lies 4/9 of the way from level 1 to level 10. The minimum is 2 + 4/9 = 2.44,
        // rounded to 2, and the maximum is 4 + 8/9 = 4.89, rounded to 5.
        Assert.Equal((2, 5), (loot.GetLevelData(5)!.cashCount.min, loot.GetLevelData(5)!.cashCount.max));
        Assert.Same(loot.levelTables[1], loot.GetLevelData(10));
        Assert.Same(loot.levelTables[2], loot.GetLevelData(25));
        // A level below the lowest table gets the last table, the same as a level above the
        // highest one.
        Assert.Same(loot.levelTables[2], loot.GetLevelData(0));
        // The last weight above zero decides, whatever its size: the 2 at index 2 wins over the 5
        // at index 0. Without a positive weight the result is UNSET.
        Assert.Equal(Rarity.EXCEPTIONAL, new LootConfigData.RarityWeights { weights = [5, 0, 2] }.GetMaxRarity());
        Assert.Equal(Rarity.UNSET, new LootConfigData.RarityWeights { weights = [0, 0] }.GetMaxRarity());
    }

    [Fact]
    public void WeaponLevelsDependOnEnemyLevelAndRarity()
    {
        for (int round = 0; round < 50; round++)
        {
            Assert.InRange(LootGenerator.RollItemLevel(30, Rarity.COMMON), 10, 13);
            // A low enemy level must not push the item level below 1.
            Assert.InRange(LootGenerator.RollItemLevel(2, Rarity.EPIC), 1, 2);
            // At enemy level 30 an epic item has a fixed level, just above the range for common
            // ones.
            Assert.Equal(14, LootGenerator.RollItemLevel(30, Rarity.EPIC));
            Assert.NotEqual(WeaponId.Invalid, LootGenerator.GenerateItemWeapon(Rarity.COMMON, 10)!.weaponID);
        }
        Assert.True(Database.GetWeaponForId(WeaponId.agent_00_vanguard_gun)!.IsDroppable());
        Assert.False(Database.GetWeaponForId(WeaponId.agent_01_cowboy_gun)!.IsDroppable());
    }
}
