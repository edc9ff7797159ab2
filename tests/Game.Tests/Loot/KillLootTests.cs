/*
 * Tests what LootGenerator drops for kills, minibosses and boxes, and when weapons may drop at
 * all. Most tests call Prepare first to set up a story game, then change a single setting such as
 * the seed, the play type or the pass, and roll many times. The generator, the configuration and
 * the progress are shared static state; therefore each test gets a new ItemsGame, and those that
 * need another loot table start a second one with its own configuration.
 */
namespace Game.Tests;

public sealed class KillLootTests : IDisposable
{
    readonly ItemsGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Finishes the tutorial first, because weapons are blocked until then, and selects the world
    /// before the new game is prepared from it.
    /// </summary>
    static void Prepare()
    {
        TutorialFlow.ForceMainComplete();
        WorldController.GetData().selectedWorld = WorldType.OFFICE;
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
    }

    [Fact]
    public void KillsDropLootAsOftenAsTheBalanceSays()
    {
        Prepare();
        // A fixed seed makes the measured rates repeatable. With 100,000 kills the typical error
        // of the cash rate is about 0.0014, well within the tolerance of 0.005.
        LootGenerator.SetSeed(20);
        const int kills = 100_000;
        var list = new LootList();
        var found = new Dictionary<LootType, int>();
        // Distinct counts the kills that gave a type at least once, not the piles. The list is
        // reused for all rolls, so the rates hold only if each result has the loot of its own kill
        // alone.
        for (var kill = 0; kill < kills; kill++)
            foreach (var type in LootGenerator.RollEnemyDrop(20, elite: false, list).loot.Select(element => element.type).Distinct())
                found[type] = found.GetValueOrDefault(type) + 1;
        Assert.Equal([LootType.CASH, LootType.WEAPON, LootType.WEAPON_SCRAP], found.Keys.Order());
        Assert.Equal(0.275, found[LootType.CASH] / (double)kills, 0.005);
        Assert.Equal(0.09, found[LootType.WEAPON_SCRAP] / (double)kills, 0.005);
        Assert.Equal(0.06, found[LootType.WEAPON] / (double)kills, 0.005);
    }

    [Fact]
    public void TheElitePassMakesDropsMoreLikely()
    {
        Prepare();
        Corvane.gameConfig.lc_bonus_droprate_from_pass = 0.5f;
        // Must be measured before the purchase, which changes the same three chances.
        var usual = Chances();
        PassController.OnPassPurchased();
        // First is the chance with the pass and Second the one without. A bonus of 0.5 means a
        // factor of 1.5.
        Assert.All(Chances().Zip(usual), static chance => Assert.Equal(1.5f * chance.Second, chance.First, 4));

        static float[] Chances() =>
            [LootGenerator.GetCashDropChance(), LootGenerator.GetScrapDropChance(elite: false), LootGenerator.GetItemDropChance(elite: false)];
    }

    [Fact]
    public void TheSameSeedGivesTheSameDrops()
    {
        Prepare();
        var promised = WorldController.GetSelectedWorldProgress();
        Assert.Equal(Roll(), Roll());

        List<string> Roll()
        {
            // The number of guaranteed weapons is progress and not part of the seed. Left over
            // from the first run, it could change the drops of the second.
            promised.guaranteedWeaponsReceived = 0;
            LootGenerator.SetSeed(7);
            // Covers levels 20 to 59 and makes each ninth kill an elite, so that both kinds of
            // drop draw from the same random sequence.
            return [.. Enumerable.Range(0, 500).SelectMany(kill => LootGenerator.RollEnemyDrop(20 + kill % 40, elite: kill % 9 == 0).loot)
                .Select(element => $"{element.type} {element.amount} {element.scrapType} {element.weapon?.weaponID} {element.weapon?.rarity}")];
        }
    }

    [Theory]
    [InlineData(PlayType.STORY, false)]
    [InlineData(PlayType.OPERATION, true)]
    [InlineData(PlayType.EXPEDITION, true)]
    public void ElitesDropNoCashInSomeGameModes(PlayType playType, bool isCashBlocked)
    {
        Prepare();
        // Changed only after the preparation, so the three cases differ in nothing but the play
        // type that the generator reads.
        GameController.GetData().playType = playType;
        for (var kill = 0; kill < 50; kill++)
        {
            var piles = LootGenerator.RollEnemyDrop(20, elite: true).FindAllOfType(LootType.CASH);
            if (isCashBlocked) Assert.Empty(piles);
            else Assert.InRange(piles.Count, 3, 6);
        }
    }

    [Fact]
    public void MinibossesAndBoxesDropSeveralPilesOfCash()
    {
        Prepare();
        // The numbers of piles are random, so 20 rounds give the limits a chance to be broken.
        for (var round = 0; round < 20; round++)
        {
            Assert.InRange(Cash(LootGenerator.GetMinibossLoot(20)), 4, 6);
            Assert.InRange(Cash(LootGenerator.GetLootboxLoot(20)), 5, 8);
            Assert.InRange(Cash(LootGenerator.GetLootboxWeaponScrapLoot(20)), 3, 5);
            Assert.InRange(LootGenerator.GetLootboxGemsLoot().loot.Single().amount, 8, 9);
        }
        // In an operation the miniboss drops no cash; whatever it drops must be a weapon.
        GameController.GetData().playType = PlayType.OPERATION;
        Assert.All(LootGenerator.GetMinibossLoot(20).loot, found => Assert.Equal(LootType.WEAPON, found.type));

        static int Cash(LootList list) => list.FindAllOfType(LootType.CASH).Count;
    }

    [Fact]
    public void NoWeaponDropsInTheTutorialAndInTheFirstLevel()
    {
        WorldController.EnsureInitialized();
        // Without the completed tutorial weapons are blocked. After it they are still blocked,
        // because the world is at its first level; level 3 lifts that.
        Assert.Equal(LootGenerator.DropState.BLOCKED, LootGenerator.GetItemDropState());
        TutorialFlow.ForceMainComplete();
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        Assert.Equal(LootGenerator.DropState.BLOCKED, LootGenerator.GetItemDropState());
        WorldController.GetSelectedWorldProgress().level = 3;
        Assert.Equal(LootGenerator.DropState.DEFAULT, LootGenerator.GetItemDropState());
        // The explicit switch wins over a level at which weapons would drop.
        LootGenerator.SetWeaponDropsAllowed(false);
        Assert.Equal(LootGenerator.DropState.BLOCKED, LootGenerator.GetItemDropState());
    }

    /// <summary>
    /// Level 28 lies three fifths of the way from 25 to 30: 5150 + 0.6 * 150 = 5240 and 150 + 0.6 *
    /// 150 = 240. Levels below the first row or above the last one get the weights of that row, as
    /// 0 and 400 show.
    /// </summary>
    [Theory]
    [InlineData(0, 5000, 0)]
    [InlineData(7, 5000, 0)]        // a special case: levels 6 and 7 get the weights of level 5, but 8 and 9 are interpolated
    [InlineData(28, 5240, 240)]
    [InlineData(400, 7430, 2125)]
    public void LevelsMissingInTheLootTableGetWeightsFromOtherLevels(int level, int common, int uncommon)
    {
        using var own = new ItemsGame(configure: static () => Corvane.gameConfig.loot_drop_table = """
            [{"lootLevel": 1, "itemWeights": [5000, 0]}, {"lootLevel": 5, "itemWeights": [5000, 0]}, {"lootLevel": 10, "itemWeights": [5200, 200]},
             {"lootLevel": 25, "itemWeights": [5150, 150]}, {"lootLevel": 30, "itemWeights": [5300, 300]},
             {"lootLevel": 300, "itemWeights": [7430, 2125]}]
            """);
        var row = LootGenerator.GetDropConfigRow(level);
        // The row carries the level that was asked for, not the level of the row that supplied the
        // weights.
        Assert.Equal((level, common, uncommon), (row.lootLevel, row.itemWeights![0], row.itemWeights[1]));
    }

    [Fact]
    public void WithoutALootTableEnemiesDropNoWeaponsAndNoCash()
    {
        using var own = new ItemsGame(configure: static () => Corvane.gameConfig.loot_drop_table = "[]");
        Prepare();
        for (var kill = 0; kill < 200; kill++)
        {
            // An elite on level 20 would otherwise drop at least three piles of cash.
            var loot = LootGenerator.RollEnemyDrop(20, elite: true);
            Assert.Empty(loot.FindAllOfType(LootType.WEAPON));
            // Piles may still be in the list, but they must be worth nothing; hence the sum and
            // not the count.
            Assert.Equal(0, loot.FindAllOfType(LootType.CASH).Sum(static pile => pile.amount));
        }
    }
}
