/*
 * Checks that chests, shop chests, prize wheels and the info popup give what the game tells the
 * player about them. Each test draws rewards many times at several enemy levels and compares what
 * came with the card, table or popup. A mismatch does not stop the test: Check notes it in a
 * shared list, and CheckAll fails at the end with all of them. A new test must therefore end with
 * CheckAll, or its broken promises go unnoticed.
 */
namespace Game.Tests;

public sealed class PromiseTests : IDisposable
{
    /// <summary>
    /// Must be large enough for the draws to come near both ends of each range, because CheckRange
    /// fails if they do not.
    /// </summary>
    const int Draws = 1000;

    /// <summary>The tests open chests and fill prize wheels for each of these enemy levels.</summary>
    static readonly int[] levels = [1, 8, 20, 45, 90, 150];

    readonly GameProcess game = Quellmark.Start(seed: 1);
    /// <summary>
    /// Holds one message for each broken promise. The test class is created anew for each test, so
    /// messages do not carry over.
    /// </summary>
    readonly List<string> broken = [];

    public PromiseTests()
    {
        GameStorage.Save(new Account.Data { level = 10 });
        TutorialFlow.ForceMainComplete();
        game.PassTime(0);
        game.EnterMenu();
    }

    public void Dispose() => game.Dispose();

    static ChestController Chests => SceneReferences.ChestController!;
    static OperationRewardData Calls => ContentLibrary.Game.One<OperationRewardData>();
    static OperationRewardData Towers => Database.Reference.expeditionGambleData;

    void Check(bool isKept, string promise)
    {
        if (!isKept) broken.Add(promise);
    }

    void CheckAll() => Assert.True(broken.Count == 0, string.Join('\n', broken));

    /// <summary>Checks that all numbers are in the promised range, and that they come close to both ends.</summary>
    void CheckRange(string what, int least, int most, IEnumerable<int> came)
    {
        // The slack is a hundredth of the range, rounded down. For 100 - 600 it is 5, so the
        // lowest number must be 100 to 105 and the highest 595 to 600. For ranges narrower than
        // 100 it is 0, and both ends must come up exactly. An empty sequence makes Min throw.
        var (lowest, highest, slack) = (came.Min(), came.Max(), (most - least) / 100);
        Check(lowest >= least && lowest <= least + slack && highest <= most && highest >= most - slack,
            $"{what}: promised {least} - {most}, but got {lowest} - {highest}");
    }

    /// <summary>
    /// Opens each configured chest 1000 times per level and compares the results with its info card
    /// in both directions: the promised amounts must come, and no type may come that the card
    /// leaves out.
    /// </summary>
    [Fact]
    public void AChestHoldsWhatItsCardSays()
    {
        foreach (var chest in Reference.Loaded.chestConfigs)
            foreach (var level in levels)
            {
                var (name, table) = ($"{chest.chestQuality} of level {level}", chest.GetLevelData(level)!);
                var lists = Enumerable.Range(0, Draws).Select(_ => Open(chest.chestQuality, level)).ToList();
                var card = ChestInfoPopup.ListContents(table);
                // Amounts are added up within one opening, so two piles of 10 and 15 count as 25.
                // An opening without the type counts as 0 and breaks a promise of at least 1.
                foreach (var line in card)
                    CheckRange($"{name}, {line.Type}", line.Least, line.Most,
                        lists.Select(list => list.FindAllOfType(line.Type).Sum(static element => element.amount)));
                foreach (var type in lists.SelectMany(static list => list.loot).Select(static element => element.type)
                    .Except(card.Select(static line => line.Type)))
                    Check(false, $"{name} has {type}, of which its card says nothing");
                CheckWeapons(name, level, lists.SelectMany(static list => list.FindAllOfType(LootType.WEAPON)), table.GetBestWeaponRarity());
                CheckGuaranteed(name, lists, table);
            }
        CheckAll();
    }

    /// <summary>
    /// Compares the tables without opening a chest. The smallest amounts of both cash and scrap
    /// must be strictly greater in the rarer chest, at each level.
    /// </summary>
    [Fact]
    public void ARarerChestHoldsMore()
    {
        foreach (var (plain, rare) in ((ChestQuality, ChestQuality)[])[(ChestQuality.SILVER, ChestQuality.GREEN), (ChestQuality.GREEN, ChestQuality.RED),
            (ChestQuality.RED, ChestQuality.PURPLE), (ChestQuality.GREEN, ChestQuality.EXPEDITION_LARGE)])
            foreach (var level in levels)
            {
                var (less, more) = (TableOf(plain), TableOf(rare));
                Check(more.cashCount.min > less.cashCount.min && more.scrapCounts.min > less.scrapCounts.min,
                    $"{rare} of level {level} holds less than {plain}");

                LootConfigData.LootLevelData TableOf(ChestQuality quality) =>
                    Reference.Loaded.chestConfigs.First(chest => chest.chestQuality == quality).GetLevelData(level)!;
            }
        CheckAll();
    }

    /// <summary>
    /// A guarantee must hold in each single opening, not on average. Weapons of the exact rarity
    /// are counted together, but for cards one pile has to reach the full count: two piles of 3 do
    /// not fulfil a guarantee of 5.
    /// </summary>
    void CheckGuaranteed(string name, List<LootList> lists, LootConfigData.LootLevelData table)
    {
        var (weapons, cards) = (table.guaranteedWeapon, table.guaranteedAgent);
        if (weapons is { count: > 0, rarity: not Rarity.UNSET })
            Check(lists.TrueForAll(list => list.loot.Count(found => found.weapon?.rarity == weapons.rarity) >= weapons.count),
                $"{name} lacks the weapons that it guarantees");
        if (cards.count > 0)
            Check(lists.TrueForAll(list => list.FindAllOfType(LootType.AGENT_CARDS)
                .Exists(found => found.rarity == cards.rarity && found.amount >= cards.count)),
                $"{name} lacks the cards that it guarantees");
    }

    /// <summary>
    /// The best rarity found must equal the promised one, so a weapon that is too good is reported
    /// just like a best weapon that never comes. No weapon may need a higher enemy level than the
    /// given one. Without weapons there is nothing to check.
    /// </summary>
    void CheckWeapons(string name, int level, IEnumerable<LootElement> found, Rarity best)
    {
        var weapons = found.Select(static element => element.weapon!).ToList();
        if (weapons.Count == 0) return;
        Check(weapons.Max(static weapon => weapon.rarity) == best,
            $"{name}: its best weapon is {weapons.Max(static weapon => weapon.rarity)} instead of {best}");
        foreach (var early in weapons.Select(static weapon => weapon.GetWeaponData()!).Where(weapon => weapon.minimumEnemyLevel > level).Distinct())
            Check(false, $"{name} has {early.id}, which drops only from level {early.minimumEnemyLevel} on");
    }

    /// <summary>
    /// Checks the weapon chest at each level, and then the upgrade chest, which takes no level from
    /// the list.
    /// </summary>
    [Fact]
    public void ShopChestsHoldWhatTheirCardsSay()
    {
        foreach (var level in levels)
        {
            var special = ShopController.GetWeaponChestFeaturedWeapon();
            var weapons = ShopController.GetWeaponChestRewards(level, Draws).loot.ConvertAll(static element => element.weapon!);
            var (name, range) = ($"The weapon chest of level {level}", ShopController.GetWeaponChestLevels(level));
            CheckRange($"{name}, weapon levels", range.min, range.max, weapons.Select(static weapon => weapon.itemLevel));
            // The card must list its rarities in ascending order and without repeats, since the
            // drawn ones are sorted that way before the comparison.
            Check(ShopController.GetWeaponChestRarities().SequenceEqual(weapons.Select(static weapon => weapon.rarity).Distinct().Order()),
                $"{name} has other rarities than its card shows");
            Check(weapons.Exists(weapon => (weapon.weaponID, weapon.rarity) == (special.id, special.rarity)), $"{name} lacks its featured weapon");
            ShopController.ForceSkipRewardWeaponChest();
        }
        var card = ShopController.GetUpgradeChestRewardWeights();
        var materials = Enumerable.Range(0, Draws).SelectMany(static _ => ShopController.GetUpgradeChestRewards(1).loot).ToList();
        // The first loop finds entries on the card that never come, the second finds materials
        // that come without being on the card.
        foreach (var promised in card)
            Check(materials.Exists(found => promised.id.DoesLootElementMatch(found)), $"The upgrade chest never has {promised.id}");
        foreach (var found in materials)
            Check(card.Exists(promised => promised.id.DoesLootElementMatch(found)), $"The upgrade chest has {found}, of which its card says nothing");
        var amounts = ShopController.GetUpgradeChestScrapCount();
        // Each pile of scrap is checked by itself here, unlike in the chest test, which adds up
        // the piles of one opening.
        CheckRange("Scrap of the upgrade chest", amounts.min, amounts.max,
            materials.Where(static found => found.type == LootType.WEAPON_SCRAP).Select(static pile => pile.amount));
        CheckAll();
    }

    /// <summary>
    /// Fills each wheel 1000 times per level and reports the types of prize that never appear.
    /// </summary>
    [Fact]
    public void EachPrizeWheelCanOfferEveryTypeOfPrize()
    {
        LootType[] all = [LootType.WEAPON, LootType.WEAPON_PARTS, LootType.AGENT_SHARDS, LootType.RAID_TICKET, LootType.AGENT_CARDS, LootType.CASH,
            LootType.GEMS];
        foreach (var wheels in (OperationRewardData[])[Calls, Towers])
            foreach (var wheel in wheels.gamble)
                foreach (var level in levels)
                {
                    var name = $"{wheels.GetType().Name} {wheel.difficulty} of level {level}";
                    var prizes = Enumerable.Range(0, Draws).SelectMany(_ => Fill(wheels, wheel, level)).Select(static prize => prize.reward).ToList();
                    foreach (var type in all.Except(prizes.Select(static prize => prize.type))) Check(false, $"{name} never has {type}");
                    // Weapons may come from levels up to the added chest levels above the given
                    // one, but the best rarity is asked for the plain level. CheckWeapons says
                    // nothing if there are no weapons, but the loop above has then reported the
                    // missing type.
                    CheckWeapons(name, level + wheel.addedChestLevels, prizes.Where(static prize => prize.type == LootType.WEAPON),
                        wheel.GetBestRarityForLevel(level));
                }
        CheckAll();
    }

    /// <summary>
    /// Draws a new number of prizes other than currency for each filling, so repeated calls also
    /// vary in that.
    /// </summary>
    static List<OperationController.GambleReward> Fill(OperationRewardData wheels, GambleRewardData wheel, int level) =>
        GameUtils.GenerateGambleRewards(wheel, wheels.gambleRewardCount, level, wheel.nonCurrencyCount.GetRandom(), wheels.averageRewardWeight, []);

    /// <summary>
    /// Compares the sources that the popup names with the places where the goods really turn up.
    /// </summary>
    [Fact]
    public void TheInfoPopupNamesTheRightSourcesOfGoods()
    {
        OperationDifficulty[] callers = [OperationDifficulty.EASY, OperationDifficulty.MEDIUM, OperationDifficulty.HARD, OperationDifficulty.EXTREME];
        // Maps each source name used by the popup to a search that returns the loot found there at
        // a level. A new source needs an entry here, or the test does not check it.
        Dictionary<string, Func<int, IEnumerable<LootList>>> places = new()
        {
            ["levels"] = static level =>
            [
                LootGenerator.RollEnemyDrop(level, elite: false), LootGenerator.GetMinibossLoot(level), LootGenerator.GetLootboxLoot(level),
                LootGenerator.GetLootboxWeaponScrapLoot(level), LootGenerator.GetLootboxAgentCardsLoot(level), LootGenerator.GetLootboxGemsLoot(),
            ],
            ["chests"] = static level => [Open(ChestQuality.SILVER, level), Open(ChestQuality.GREEN, level), Open(ChestQuality.RED, level)],
            ["operations"] = level => [.. callers.Select(caller => LootGenerator.GetOperationLootboxLoot(level, caller)), .. Turn(Calls, level)],
            ["expeditions"] = static level =>
            [Open(ChestQuality.EXPEDITION_MEDIUM, level), Open(ChestQuality.EXPEDITION_LARGE, level), .. Turn(Towers, level)],
            // Recipes that only turn cards into better cards are no source of cards.
            ["workshop"] = static _ => Workshop.GetAllRecipesCopy().Where(static recipe => recipe.subCategory != RecipeSubCategory.UPGRADE)
                .SelectMany(static recipe => recipe.rewards).Where(static reward => reward.type == RecipeRewardType.LOOT_ELEMENT)
                .Select(static reward => new LootList { loot = [reward.lootElement] }),
        };
        foreach (var (place, search) in places)
        {
            // Searches each place 100 times for each of the six levels. Goods that do not turn up
            // in these 600 searches count as absent, so a very rare drop could look like a wrongly
            // named source.
            var found = levels.SelectMany(level => Enumerable.Range(0, Draws / 10).SelectMany(_ => search(level)))
                .SelectMany(static list => list.loot).Select(static element => element.type).ToHashSet();
            // Goods for which the popup names no source at all are left out. For the others both
            // answers must agree, so a missing source is an error just like a wrong one.
            foreach (var goods in Enum.GetValues<LootType>().Where(static type => PopupCurrencyInfo.GetSources(type).Count > 0))
                Check(PopupCurrencyInfo.GetSources(goods).Contains(place) == found.Contains(goods),
                    $"the info popup of {goods} wrongly {(found.Contains(goods) ? "omits" : "names")} the source {place}");
        }
        CheckAll();
    }

    static LootList Open(ChestQuality chest, int level) => Chests.GetRewardsForChestQuality(chest, level);

    /// <summary>
    /// Wraps the prizes of each wheel in a loot list, so that wheels can be searched in the same
    /// way as chests.
    /// </summary>
    static IEnumerable<LootList> Turn(OperationRewardData wheels, int level) =>
        wheels.gamble.Select(wheel => new LootList { loot = Fill(wheels, wheel, level).ConvertAll(static prize => prize.reward) });
}
