/*
 * Tests LootList, which collects rewards, rearranges them and hands them to the player. The tests
 * build a list by hand or from a loot configuration, apply one operation such as splitting,
 * merging, boosting or converting, and compare the elements. Claiming is checked against both the
 * wallet in memory and the stored data. The ItemsGame around each test supplies the configuration
 * and gathers complaints.
 */
namespace Game.Tests;

public sealed class LootListTests : IDisposable
{
    readonly ItemsGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The cash is added up and divided without a remainder: 4 + 6 = 10 in three piles gives 3
    /// each, and 1 is lost. A pile has at least 1, so 2 in four piles grows to 4. Without cash no
    /// piles appear.
    /// </summary>
    [Theory]
    [InlineData(3, new[] { 4, 6 }, new[] { 3, 3, 3 })]
    [InlineData(4, new[] { 2 }, new[] { 1, 1, 1, 1 })]
    [InlineData(2, new int[0], new int[0])]
    public void CashIsSplitIntoEqualPiles(int piles, int[] before, int[] after)
    {
        var list = new LootList();
        foreach (var amount in before) list.AddCash(amount);
        list.SplitCash(piles);
        Assert.Equal(after, list.loot.Select(element => element.amount));
    }

    [Fact]
    public void RewardsOfTheSameKindAreMergedAndAllRewardsGetDifferentIdentifiers()
    {
        var list = new LootList();
        list.AddGems(5);
        list.AddCash(3);
        list.AddGems(7);
        list.AddGems(9);
        list.MergeEqualElements();
        // The gems add up to 5 + 7 + 9 = 21 at the place of the first gem element, ahead of the
        // cash.
        Assert.Equal([21, 3], list.loot.Select(element => element.amount));
        list.AddTools(1);
        // An identifier that is already set must survive. The others take the lowest free numbers,
        // so 2 is skipped and the result is 2, 1, 3.
        list.loot[0] = list.loot[0] with { customIdentifier = "2" };
        list.AssignIdentifiers();
        Assert.Equal(["2", "1", "3"], list.loot.Select(element => element.customIdentifier));
    }

    [Fact]
    public void ALootListSurvivesConversionToDropsAndBack()
    {
        var (before, after) = (new LootList(), new LootList());
        foreach (var category in GameUtils.WeaponCategories) before.AddWeaponScrap(category, 2);
        before.AddRaidTickets(1);
        before.AddGearFragments(3);
        after.AddDropsCollection(before.GetDropsCollection());
        Assert.Equal(Describe(before), Describe(after));

        // Sorted, because the conversion need not keep the order of the rewards.
        static IEnumerable<string> Describe(LootList list) => list.loot.Select(static element => element.ToString()).Order();
    }

    [Fact]
    public void ABoostImprovesEachRewardOnlyOnce()
    {
        var list = new LootList();
        list.AddCash(40);
        var boost = new LootBoostData
        {
            boostData = [new() { id = new() { type = LootIdentifierType.S_LOOT_ELEMENT, lootElement = new() { type = LootType.CASH } },
                boostAmount = 3, weight = 1 }],
        };
        // BoostLoot returns what was added and not the new total: 40 * 3 = 120, of which 80 are
        // new. The second call finds nothing left to boost and returns 0.
        Assert.Equal(80, list.BoostLoot(boost).amount);
        Assert.Equal(120, list.loot[0].amount);
        Assert.Equal(0, list.BoostLoot(boost).amount);
    }

    [Fact]
    public void EveryLootTableGivesAmountsWithinItsLimits()
    {
        foreach (var config in Reference.Loaded.chestConfigs.Concat<LootConfigData>(Reference.Loaded.specialLootConfigs))
            foreach (var level in (ReadOnlySpan<int>)[1, 8, 40, 120])
            {
                // Seeding with the level makes each table give the same loot in each run. The
                // override caps the level of weapons at 12, even for level 120.
                var list = new LootList { customRandom = new(level), overrideWeaponLootLevel = 12 };
                list.GenerateFromConfig(config, level);
                var table = config.GetLevelData(level)!;
                Assert.InRange(list.FindAllOfType(LootType.WEAPON).Count, table.GetWeaponsMin(), table.GetWeaponsMax());
                Assert.All(list.FindAllOfType(LootType.WEAPON), found => Assert.InRange(found.weapon!.itemLevel, 1, 12));
                Assert.All(list.FindAllOfType(LootType.CASH), cash => Assert.InRange(cash.amount, table.cashCount.min, table.cashCount.max));
                var scrap = list.FindAllOfType(LootType.WEAPON_SCRAP).Sum(pile => pile.amount);
                Assert.InRange(scrap, table.scrapCounts.min, table.scrapCounts.max);
                // Claiming sends each generated type through the code that grants it, which is how
                // an unsupported type would end up in the complaints checked below.
                LootList.Claim(list, saveNow: false);
            }
        Assert.DoesNotContain(game.Complaints, text => text.Contains("Unsupported"));
    }

    [Fact]
    public void RewardsCanBeSavedDuringAStage()
    {
        GameStorage.IsStagePlayed = true;
        var list = new LootList();
        list.AddGems(5);
        var before = CurrencyWallet.GetGems();
        LootList.Claim(list, saveNow: false);
        // During a stage an ordinary claim changes only the wallet in memory.
        Assert.Equal(before, GameStorage.LoadOrNew<CurrencyData>().gems);
        LootList.Claim(list, saveNow: true);
        // Saving now stores just the 5 gems of this claim. The 5 from the earlier one stay in
        // memory only, so the wallet is at +10 while the storage is at +5.
        Assert.Equal(before + 5, GameStorage.LoadOrNew<CurrencyData>().gems);
        Assert.Equal(before + 10, CurrencyWallet.GetGems());
    }
}
