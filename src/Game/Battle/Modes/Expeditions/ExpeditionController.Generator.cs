/*
 * Makes a new tower, sets the enemies' level and prepares a run on a floor. GenerateNewExpedition
 * resets the saved progress, then draws a place, a tower and its weapon parts, leaving out recent
 * ones; its callers save the result. When a run starts, PrepareRun fixes the enemies' level first,
 * because the miniboss and the chest loot are computed from it, and then stores the instance and
 * the resolved rewards in the shared data. Prize wheels use the same level.
 */
using GambleReward = Game.OperationController.GambleReward;
using Reward = Game.ExpeditionData.ExpeditionRewardSingle;

namespace Game;

public sealed partial class ExpeditionController
{
    const int FirstEntries = 3, RecentPlaces = 3, RecentTowers = 3, RecentParts = 5;

    static void GenerateNewExpedition(int startTimestamp)
    {
        var (data, towers) = (GetData(), Database.Reference.expeditionRewards);
        // GetCurrentExpeditionData keeps the tower that it first built, so without this reset it
        // would go on returning the old one.
        state.Value.tower = null;
        data.timestamp = startTimestamp;
        data.currentLevel = 0;
        // Any level below 1 means "not set". With both levels unset, the first floor takes the
        // highest level that the player's progress allows, without a step limit.
        data.currentEnemyLevel = -1;
        data.previousEnemyLevel = -1;
        (data.availableEntries, data.entryTimestamp) = (FirstEntries, -1);
        (data.expeditionSeen, data.overrideRewards) = (false, []);
        // An undefined world makes IsAvailable return false. FitsContent accepts it, so
        // RefreshExpedition does not generate again on each call within the same period.
        if (towers.Count == 0)
        {
            (data.currentExpeditionId, data.worldType) = (-1, WorldType.UNDEFINED);
            return;
        }
        data.worldType = WithoutRecent(GetPlaces(), data.previousWorlds ??= []).RandomElement();
        // The seed comes from the tower's index and so from the timestamp, which must be set
        // before this draw. The place above is drawn without this seed.
        data.currentExpeditionId = WithoutRecent(towers.ConvertAll(static tower => tower.id), data.previousRewardsIds ??= [])
            .RandomElement(GetExpeditionRandom());
        // Needs the new id and the emptied overrideRewards, because ChooseParts appends to that
        // list.
        ChooseParts(Database.GetExpeditionDataForId(data.currentExpeditionId)!);
        Remember(data.previousWorlds, data.worldType, RecentPlaces);
        Remember(data.previousRewardsIds, data.currentExpeditionId, RecentTowers);
    }

    /// <summary>Returns a random generator for the present tower. All players get the same numbers.</summary>
    static MersenneTwister GetExpeditionRandom() => new(GetExpeditionIndex() * 123 + 345);

    static List<WorldType> GetPlaces()
    {
        // The result is never empty, so there is something to draw from: if no place is marked for
        // expeditions, the worlds that the player has completed are used, and if there are none,
        // CITY.
        var places = ContentLibrary.Game.All<PlaceLook>().FindAll(static place => place.expeditionWorld).ConvertAll(static place => place.world);
        return places.Count > 0 ? places : [.. CampaignProgress.GetCompletedWorlds().DefaultIfEmpty(WorldType.CITY)];
    }

    static void ChooseParts(ExpeditionData tower)
    {
        // Saves the floor's whole reward list, not just its parts, because ExpeditionData.With
        // replaces the list as a whole. There must be one entry for each floor with parts:
        // FitsContent compares the two counts and has the tower generated again if they differ.
        foreach (var floor in GetFloorsWithParts(tower))
            GetData().overrideRewards!.Add(new()
            {
                lvl = floor,
                rewards = tower.levels[floor].rewards!.ConvertAll(static reward => reward.type == ExpeditionRewardType.RANDOM_WEAPON_PART
                    ? reward with { weaponPartIdentifier = GetNonRecentWeaponPart(reward.rarity) } : reward),
            });
    }

    static GameUtils.WeaponPartIdentifier GetNonRecentWeaponPart(Rarity rarity)
    {
        var recent = GetData().recentWeaponParts ??= [];
        var part = WithoutRecent(GameUtils.GetWeaponPartIdentifiers(WeaponCategory.UNSET, rarity, 0), recent).RandomElement();
        // Remembering the part at once also keeps it out of the next draw for the same tower, as
        // long as enough other parts exist.
        Remember(recent, part, RecentParts);
        return part;
    }

    /// <summary>Leaves out the recent elements, but always keeps at least one element.</summary>
    static List<T> WithoutRecent<T>(List<T> all, List<T> recent) => [.. all.Except(recent.Take(all.Count - 1))];

    /// <summary>
    /// Keeps the newest first, which WithoutRecent needs, since it takes elements from the front.
    /// For example, with a count of 3, adding D to A, B, C gives D, A, B, C and then drops C. In a
    /// shorter list, the number to remove is 0.
    /// </summary>
    static void Remember<T>(List<T> recent, T latest, int count)
    {
        recent.Remove(latest);
        recent.Insert(0, latest);
        recent.RemoveRange(Math.Min(count, recent.Count), Math.Max(recent.Count - count, 0));
    }

    // ---- The level of the enemies

    /// <summary>Returns the enemies' level on the present floor, and saves it, so that it stays the same until the floor is won.</summary>
    public static int GetCurrentEnemyLevel()
    {
        var (data, level) = (GetData(), ForeseeEnemyLevel());
        if (data.currentEnemyLevel == level) return level;
        data.currentEnemyLevel = level;
        SaveData();
        return level;
    }

    /// <summary>
    /// Returns the enemies' level on the present floor, without saving it.
    /// The player's progress can still raise this level, until <see cref="GetCurrentEnemyLevel"/> saves it.
    /// </summary>
    static int ForeseeEnemyLevel()
    {
        var (data, config) = (GetData(), balance.Value);
        // A saved level wins over later progress, so the enemies do not get stronger between tries
        // at the same floor.
        if (data.currentEnemyLevel >= 1) return data.currentEnemyLevel;
        var cleared = Account.GetMaxClearedNonSkulledEnemyLevel();
        var most = Math.Max(1, cleared + config.GetLevelOffset(cleared));
        var before = data.previousEnemyLevel;
        // Moves from the previous floor's level towards the highest allowed one in limited steps.
        // With steps of 1 to 5, going from 10 towards 30 gives 15. If the highest allowed is 8,
        // the step is 1, but the outer Min lowers 11 to 8. The inner Max keeps Math.Clamp from
        // throwing if the configured least step is larger than the greatest.
        return before < 1 ? most
            : Math.Min(most, before + Math.Clamp(most - before, config.minLevelStep, Math.Max(config.minLevelStep, config.maxLevelStep)));
    }

    public static int GetPreviousEnemyLevel() => GetData() is { previousEnemyLevel: >= 1 and var level } ? level : GetData().currentEnemyLevel;

    // ---- One try at a floor

    static void PrepareRun()
    {
        // Called for its effect: it saves the level before the miniboss and the loot are made from
        // it.
        GetCurrentEnemyLevel();
        NewGamePreparation.PrepareNewGame(PlayType.EXPEDITION);
        GenerateInstance();
        // The random loot is drawn once here and kept in activeLevel. The tower's own reward list
        // stays unchanged.
        GetData().activeLevel = GetCurrentLevelData() with { rewards = [.. ResolveRewards(GetCurrentLevelData().rewards ?? [])] };
    }

    public static void GenerateInstance()
    {
        var floor = GetCurrentLevelData();
        GetData().instance = new()
        {
            totalStages = floor.stageCount, boss = floor.boss,
            minibossConfig = floor.boss ? RaidController.GenerateMinibossConfigForLevel(GetCurrentEnemyLevel(), GetLevelSeed(0)) : null,
        };
    }

    /// <summary>Returns the random seed of a stage on the present floor. It is the same for all players.</summary>
    public static uint GetLevelSeed(int stage) => unchecked((uint)(stage + GetCurrentLevel() * 112 + GetExpeditionIndex() * 9987));

    /// <summary>
    /// Replaces random agent cards and random scrap by the loot that the player will get.
    /// Each scrap reward is for a different class of weapons.
    /// </summary>
    static IEnumerable<Reward> ResolveRewards(List<Reward> rewards)
    {
        // The scrap rewards share this one list. The method is an iterator, so going through its
        // result a second time would draw different loot; PrepareRun copies it into a list once.
        List<WeaponCategory> categories = [.. Enum.GetValues<WeaponCategory>().Where(static category => category != WeaponCategory.UNSET).Order()];
        foreach (var reward in rewards)
            switch (reward.type)
            {
                // Agent cards without a chest go to the default case and are passed on unchanged.
                case ExpeditionRewardType.AGENT_CARDS when reward.chestId != ChestQuality.UNSET:
                    // One chest reward can become several rewards, one for each stack of cards, or
                    // none if the chest yields no cards.
                    foreach (var cards in GetChestLoot(reward).FindAllOfType(LootType.AGENT_CARDS))
                        yield return new() { type = reward.type, loot = cards };
                    break;
                case ExpeditionRewardType.RANDOM_SCRAP:
                    yield return reward with { loot = new() { type = LootType.WEAPON_SCRAP, scrapType = categories.TakeRandom(keepLast: true),
                        amount = reward.amount } };
                    break;
                default:
                    yield return reward;
                    break;
            }
    }

    /// <summary>
    /// The chest's level is at least 1, even if addedChestLevels is negative: 3 with -5 added gives
    /// 1.
    /// </summary>
    static LootList GetChestLoot(Reward reward) =>
        SceneReferences.ChestController!.GetRewardsForChestQuality(reward.chestId, Math.Max(1, GetCurrentEnemyLevel() + reward.addedChestLevels));

    // ---- Prize wheels, which the player spins

    public static List<GambleReward> GetGambleRewards(int floor = -1)
    {
        var tower = GetCurrentExpeditionData();
        // Takes the first wheel found on the requested floor, or else on the tower's floors from
        // the lowest up. The appended NORMAL wheel ensures that First finds one. A negative floor
        // stands for the present floor.
        var wheel = (tower?.levels ?? []).Prepend(GetLevelDataForLevel(floor < 0 ? GetCurrentLevel() : floor))
            .SelectMany(static level => level.rewards ?? []).Where(static reward => reward.type == ExpeditionRewardType.RANDOM)
            .Append(new() { type = ExpeditionRewardType.RANDOM, randomType = ExpeditionRandomType.NORMAL }).First();
        var (rules, gamble) = (Database.Reference.expeditionGambleData, GetGamble(wheel.randomType));
        return GameUtils.GenerateGambleRewards(
            gamble, rules.gambleRewardCount, GetCurrentEnemyLevel(), gamble.nonCurrencyCount.GetRandom(), rules.averageRewardWeight, []);
    }

    /// <summary>
    /// Uses the foreseen level, so that asking for a wheel's best rarity does not fix the enemies'
    /// level as GetGambleRewards does.
    /// </summary>
    public static Rarity GetBestRarityOfWheel(ExpeditionRandomType wheel) => GetGamble(wheel).GetBestRarityForLevel(ForeseeEnemyLevel());

    /// <summary>
    /// The names are one step apart: a NORMAL wheel uses the HARD gambles, and any other value,
    /// UNSET included, uses the EXTREME ones.
    /// </summary>
    static GambleRewardData GetGamble(ExpeditionRandomType wheel) =>
        Database.Reference.expeditionGambleData.GetGambles(wheel == ExpeditionRandomType.NORMAL ? OperationDifficulty.HARD
            : OperationDifficulty.EXTREME)!;
}
