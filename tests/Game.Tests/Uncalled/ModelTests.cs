/*
 * Checks the data model behind items: weapon figures, agent prices, loadouts, gear, currencies,
 * loot tables and rolled values. A test gets its own ItemsGame through the field, which supplies
 * the inventory, the equipment and the configuration that static helpers such as CurrencyWallet
 * and LootGenerator work on. Some tests change that shared state step by step, so the order of
 * their lines matters. Others only build small data objects and call one method on them.
 */
using static Game.LootConfigData;

namespace Game.Tests.Uncalled;

public sealed class ModelTests : IDisposable
{
    /// <summary>
    /// Created anew for each test, so currencies and items from one test do not show up in another.
    /// </summary>
    readonly ItemsGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Weapons()
    {
        var weapon = LootGenerator.CreateItemWeapon(Rarity.RARE, WeaponId.AKM, itemLevel: 4);
        // The sort values follow the order rarity, item level, upgrade level and combat power; a
        // newly created weapon has upgrade level 0.
        Assert.Equal(((int)Rarity.RARE, 4, 0, weapon.GetCombatPower()),
            (weapon.GetSortValue(InventorySortType.BY_RARITY), weapon.GetSortValue(InventorySortType.BY_ITEM_LEVEL),
            weapon.GetSortValue(InventorySortType.BY_UPGRADE_LEVEL), weapon.GetSortValue(InventorySortType.BY_COMBAT_POWER)));
        Assert.Equal(Rarity.RARE, weapon.GetRarity());
        // No limit break has been passed at level 0, and one at level 25.
        Assert.Equal([0, 1], new[] { 0, 25 }.Select(weapon.GetLimitBreakCountAt));
        Assert.Same(ItemController.Instance, SceneReferences.ItemController);

        // One shot in 0.5 s, with 10 damage in 2 bullets: 40 damage, because every shot counts as critical.
        var data = new WeaponData { shotCooldown = 0.5f, ammo = 5, damage = 10, bullets = 2, critMultiplier = 2, critChance = 0, aimTime = 1,
            reloadCooldown = 2 };
        // 60 / 0.5 = 120 shots a minute, 5 × 0.5 = 2.5 s for a clip, and one second more with
        // aiming.
        Assert.Equal((120, 2.5f, 3.5f), (data.GetFireRatePerMinute(), data.GetClipTime(), data.GetClipTime(withAim: true)));
        // Two clips are 10 shots of 40 damage. They take 2 × 2.5 s of fire, one reload of 2 s
        // between them and 1 s of aiming once, 8 s in all, so 400 / 8 = 50.
        Assert.Equal(40 * 10 / 8f, data.GetDamagePerSecond(clips: 2), 0.001f);
        // Two bursts of two shots, and one more shot.
        (data.burst, data.burstBullets, data.burstCooldown) = (true, 2, 0.1f);
        // A burst lasts 0.1 + 0.5 = 0.6 s for two shots, so 2 × 60 / 0.6 = 200 a minute. The clip
        // takes 2 × 0.6 + 0.1 = 1.3 s. The comparer allows for rounding, which exact tuple
        // equality would not.
        Assert.Equal((200, 1.3f), (data.GetFireRatePerMinute(), data.GetClipTime()), (a, b) =>
            MathF.Abs(a.Item1 - b.Item1) < 0.01f && MathF.Abs(a.Item2 - b.Item2) < 0.001f);
        // The 1.3 s plus 1 s of aiming, always with two decimals.
        Assert.Equal("2.30", data.GetClipTimeText(withAim: true));

        weapon.GetWeaponData()!.LogDamageMultiplier(upgradeLevel: 0);
        Assert.True(GameProcess.Current.Log.Has(LogLevel.Information, "DMG MUL= 1"));
    }

    [Fact]
    public void AgentsAndTheirPrices()
    {
        // Both sides are sorted, so only the set of agents counts and not the order in which they
        // are returned.
        Assert.Equal(Database.ReferenceItems.agents.Where(static agent => agent.allowedInGame).Select(static agent => agent.id).Order(),
            AgentUtils.GetAllowedAgents().Order());
        Assert.All(Database.GetAgentsForRarity(Rarity.RARE), static agent => Assert.Equal(Rarity.RARE, agent.rarity));
        var config = ItemController.GetConfig();
        // Replaces the price table inside the live configuration, so that the expected prices do
        // not depend on the shipped numbers.
        config.agent_card_configs = [new() { upgradePriceCash = 50, upgradePriceTags = 15 }];
        // The base price is multiplied by the second argument: 3 × 50 = 150 and 3 × 15 = 45. The
        // agent already owned, checked next, pays it once.
        Assert.Equal(new() { cash = 150, tags = 45 }, config.GetAgentUpgradePrice(Rarity.RARE, 3));
        Assert.Equal(new() { cash = 50, tags = 15 }, config.GetAgentUpgradePrice(game.Inventory.data.agents![0]));
        Assert.Equal(0.5f, new EnhancementData { value1 = 0.5f, value2 = 1 }.GetValue());
    }

    [Fact]
    public void TheBag()
    {
        var (uzi, akm) = (game.Give(WeaponId.UZI), game.Give(WeaponId.AKM));
        Assert.Equal([akm], game.Inventory.GetAllWeaponsWithCategory(akm.GetCategory()));
        game.Equipment.EquipWeapon(uzi, slot: 1, raise: true);
        Assert.True(game.Equipment.GetActiveLoadout().IsComplete());
        game.Items.UnequipAllWeapons();
        // UnequipAllWeapons leaves exactly one slot filled, so the player is not left without a
        // weapon.
        Assert.Single(game.Equipment.GetWeapons(), static weapon => weapon != null);
        // A weapon alone is not enough: without an agent the loadout is incomplete.
        Assert.False(new Loadout { weapons = ["one"], agentId = AgentId.UNSET }.IsComplete());

        var stats = Account.GetStats();
        stats.weaponsSeenOfRarity = [new() { rarity = Rarity.EPIC, amount = 1 }, new() { rarity = Rarity.UNCOMMON, amount = 9 }];
        // The argument is the least number seen of one rarity. One is met by EPIC, two only by
        // UNCOMMON with its 9, and ten by neither, which gives COMMON. The counts are not added
        // up, or 1 + 9 would have reached ten.
        Assert.Equal([Rarity.EPIC, Rarity.UNCOMMON, Rarity.COMMON], new[] { 1, 2, 10 }.Select(stats.GetHighestRarityWeaponSeen));
    }

    [Fact]
    public void Gear()
    {
        var cap = LootGenerator.CreateItemGear(Rarity.EPIC, GearId.CAP);
        var copy = cap.Clone();
        Assert.Equal((Rarity.EPIC, GearId.CAP), (copy.GetRarity(), copy.id));
        // Clone shares the bonus array with its source, so a change to an element through one
        // shows in the other.
        Assert.Same(cap.bonuses, copy.bonuses);
        Assert.True(copy.HasBonus(cap.bonuses![0].id));
        // Gear without bonuses answers no instead of failing.
        Assert.False(new ItemGear().HasBonus(cap.bonuses[0].id));
        Assert.Equal([ResistType.RANGED, ResistType.MELEE, ResistType.EXPLOSIVE, ResistType.ALL, ResistType.NONE], new[]
            { GearCategory.HEAD, GearCategory.BODY, GearCategory.WRIST, GearCategory.GADGET, GearCategory.UNSET }.Select(GearUtils.GetResistType));
        // The unset category in the list above yields NONE and also reports this failure.
        Assert.True(game.Failed("unsupported gear category <UNSET>"));
    }

    [Fact]
    public void TheWallet()
    {
        var amounts = new CurrencyData();
        amounts.Add(WeaponCategory.PISTOL, Rarity.RARE, 1, 5);
        // Category, rarity and type together form the key; a type that was never added counts as
        // 0.
        Assert.Equal((5, 0), (amounts.Get(WeaponCategory.PISTOL, Rarity.RARE, 1), amounts.Get(WeaponCategory.PISTOL, Rarity.RARE, 2)));

        // A local function, so the wallet is asked again at each check.
        bool[] Owned() => [CurrencyWallet.HasAnyScrap(), CurrencyWallet.HasAnyWeaponParts(), CurrencyWallet.HasAnyAgentTags(),
            CurrencyWallet.HasAnyAgentShards()];
        Assert.Equal([false, false, false, false], Owned());
        CurrencyWallet.Add(WeaponCategory.PISTOL, 1, raiseEvent: false);
        CurrencyWallet.AddAgentTags(Rarity.RARE, 1, raiseEvent: false);
        // Shards and weapon parts arrive by claiming loot, whereas scrap and tags are added to the
        // wallet directly.
        LootElement.Claim(new() { type = LootType.AGENT_SHARDS, agentId = AgentId.NINJA, amount = 1 });
        LootElement.Claim(new() { type = LootType.WEAPON_PARTS, wpIdentifier = new() { category = WeaponCategory.PISTOL, type = 1 }, amount = 1 });
        Assert.Equal([true, true, true, true], Owned());
        CurrencyWallet.ClearWeaponParts();
        Assert.False(CurrencyWallet.HasAnyWeaponParts());
        // Scrap, tags and shards are still owned here, yet they do not count towards net worth.
        Assert.Equal(0, GameUtils.GetNetWorth());
    }

    [Fact]
    public void Rewards()
    {
        // A scrap entry with a count of zero still makes an empty reward.
        Assert.True(new ScrapRewards { scraps = [new()] }.IsEmpty());
        Assert.False(new ScrapRewards { wrenches = 1 }.IsEmpty());
        var sum = ScrapRewards.Join(new() { cash = 1, scraps = [new() { category = WeaponCategory.PISTOL, count = 2 }] },
            new() { cash = 2, scraps = [new() { category = WeaponCategory.PISTOL, count = 3 }, new() { category = WeaponCategory.SNIPER, count = 4 }] });
        // Entries of the same category are merged, 2 + 3 = 5, and a category found on one side
        // only is appended with its own count.
        Assert.Equal((3, 5, 4), (sum.cash, sum.scraps![0].count, sum.scraps[1].count));
        // The left side has no scrap list at all, and the right side's entry must survive.
        Assert.Equal(4, ScrapRewards.Join(new(), new() { scraps = [new() { count = 4 }] }).scraps!.Single().count);

        // Either an amount or a type is enough to make an element count as set.
        Assert.Equal([true, false, false], new LootElement[] { new(), new() { amount = 5 }, new() { type = LootType.GEMS } }
            .Select(static loot => loot.IsUnset()));

        var weights = new WeaponCategoryWeightList { weights = [new() { category = WeaponCategory.PISTOL },
            new() { category = WeaponCategory.SNIPER, weight = 3 }] };
        // The pistol has no weight and can't be drawn, so the random pick is certain. A category
        // missing from the list weighs 0.
        Assert.Equal((3, 0, WeaponCategory.SNIPER),
            (weights.GetWeight(WeaponCategory.SNIPER), weights.GetWeight(WeaponCategory.SHOTGUN), weights.GetRandom()));
        Assert.True(new AgentIdWeightList { agentIdWeights = [new() { id = AgentId.NINJA, weight = 1 }] }.CanGetAgents());
        // An entry for the unset agent does not count, even with a weight.
        Assert.False(new AgentIdWeightList { agentIdWeights = [new() { id = AgentId.UNSET, weight = 1 }] }.CanGetAgents());
        var counts = new AgentCounts { counts = [4, 2] };
        // The counts start at COMMON. UNSET lies before the array and RARE past its two entries,
        // and both give 0.
        Assert.Equal([0, 4, 2, 0], new[] { Rarity.UNSET, Rarity.COMMON, Rarity.UNCOMMON, Rarity.RARE }.Select(rarity => counts.GetCount(rarity)));
        Assert.False(new LootLevelData().HasWeapons());
        Assert.True(new LootLevelData { weaponDropData = [new() { chance = 0.5f }] }.HasWeapons());
        Assert.True(new LootIdentifier { type = LootIdentifierType.NS_GEAR }.UsesRarity());
        Assert.False(new LootIdentifier { type = LootIdentifierType.S_LOOT_ELEMENT }.UsesRarity());
    }

    [Fact]
    public void Values()
    {
        float Random(params float[] values) => new GameUtils.RandomizedValue { v = values }.GetRandom();
        // The number of values decides the rule: none gives 0, one gives itself, two form a range,
        // and three are a list to pick from.
        Assert.Equal((0, 5), (Random(), Random(5)));
        for (var i = 0; i < 20; i++)
        {
            Assert.InRange(Random(2, 3), 2, 3);
            Assert.Contains(Random(1, 5, 9), (float[])[1, 5, 9]);
        }
        var damage = ItemController.GetConfig().GetWeaponBonusConfig(BonusType.DAMAGE).GetRankValues(Rarity.RARE);
        // The roll is random, so it is checked against the limits of the same bonus and rarity.
        Assert.InRange(ItemController.GetConfig().RollRankValue(BonusType.DAMAGE, (int)Rarity.RARE), damage.GetMin(), damage.GetMax());
        Assert.Equal(("0", "0.0"), (GameUtils.GetAffixValueFormat(BonusType.BULLETS), GameUtils.GetAffixValueFormat(BonusType.DAMAGE)));
        Assert.Equal("[id:kettle, amount:2]", new GameUtils.BasicPurchase { id = "kettle", amount = 2 }.ToString());
        var part = new GameUtils.WeaponPart { identifier = new() { category = WeaponCategory.PISTOL, rarity = Rarity.RARE, type = 1 } };
        Assert.Equal((true, false), (part.Matches(WeaponCategory.PISTOL, Rarity.RARE, 1), part.Matches(WeaponCategory.PISTOL, Rarity.RARE, 2)));
        var modifiers = new StatModifierSet();
        // A new set is neutral: multipliers start at one and additions at zero.
        Assert.True(modifiers.IsOne(StatModifierType.HEALTH_MUL) && modifiers.IsZero(StatModifierType.HEALTH_ADD));
    }
}
