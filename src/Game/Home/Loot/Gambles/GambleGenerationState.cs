/*
 * Builds the prize list of a gamble wheel in one pass. Generate opens a chest for the raw loot,
 * adds weapons and agents, perhaps one parts prize, fills the remaining slots with currencies, and
 * finally improves one prize. The steps share the leftover lists weapons, agents and agentCards:
 * what one step takes is no longer there for the next. GameUtils.GenerateGambleRewards creates a
 * new state for each wheel, so nothing carries over except the agents the caller passes in to be
 * left out.
 */
using GambleReward = Game.OperationController.GambleReward;
using RewardType = Game.GambleRewardData.GambleRewardType;

namespace Game;

/// <summary>Fills a wheel with prizes, and makes one prize better than the others.</summary>
sealed class GambleGenerationState(GambleRewardData gamble, int enemyLevel, int averageWeight, List<AgentId> agentsOfOtherWheels)
{
    const int CashStep = 50, GemStep = 5, ChestLevelsPerWeaponLevel = 3;

    public readonly List<GambleReward> gambleRewards = [];

    /// <summary>Loot that can become a prize, the best first.</summary>
    List<LootElement> weapons = [], agents = [], agentCards = [];
    /// <summary>
    /// All cash in the chest. Every cash prize is calculated from this total, which is not used up.
    /// </summary>
    int cashTotal;

    readonly Rarity highestRarity = gamble.GetHighestAverageRarityForLevel(enemyLevel);

    /// <summary>
    /// The order matters, since each step fills what the earlier ones left: with 8 slots, 3 items
    /// and a parts prize, 4 slots remain for currencies. AddItems does not look at slots, so
    /// nonCurrencies must not exceed it.
    /// </summary>
    public List<GambleReward> Generate(int slots, int nonCurrencies)
    {
        OpenChest();
        AddItems(nonCurrencies);
        if (gambleRewards.Count < slots && RandomSource.Value < gamble.partChance && gamble.partsAmount.IsSet()) AddParts();
        AddCurrencies(slots - gambleRewards.Count);
        ImproveOne();
        return gambleRewards;
    }

    void OpenChest()
    {
        // The last argument is a whole-number division: 7 added chest levels count in full for the
        // chest's level but give 2 here.
        var chest = SceneReferences.ChestController!.GetRewardsForChestQuality(
            gamble.chestQuality, enemyLevel + gamble.addedChestLevels, gamble.addedChestLevels / ChestLevelsPerWeaponLevel).loot;
        cashTotal = Of(LootType.CASH).Sum(static element => element.amount);
        agentCards = [.. Of(LootType.AGENT_CARDS).OrderByDescending(static element => element.rarity)];
        // Leaves out agents that the caller lists for other wheels, so they are not offered here
        // again.
        agents = [.. Of(LootType.AGENT).Where(element => !agentsOfOtherWheels.Contains(element.agentId))
            .OrderByDescending(static element => Database.GetAgentForId(element.agentId)?.rarity)];
        weapons = [.. Of(LootType.WEAPON).OrderByDescending(static element => element.weapon!.rarity)];
        // Capped after sorting, so the weapons that were best in the chest still come first.
        // ImproveWeapon can later lift one above this limit.
        foreach (var element in weapons)
            if (element.weapon!.rarity > highestRarity) element.weapon.ForceSetRarity(highestRarity, regenerateBonuses: true);

        IEnumerable<LootElement> Of(LootType type) => chest.Where(element => element.type == type);
    }

    void AddItems(int count)
    {
        // Stops early when the chest has no weapons or agents left; AddCurrencies then fills the
        // gap.
        for (var i = 0; i < count && weapons.Count + agents.Count > 0; i++)
        {
            // Chance decides only while both lists have loot. If one is empty, the other supplies
            // the prize.
            var takesWeapon = agents.Count == 0 || weapons.Count > 0 && RandomSource.Value > 0.5f;
            AddReward((takesWeapon ? weapons : agents).TakeFirst());
        }
    }

    void AddParts()
    {
        var (rarity, category) = (gamble.RollWeaponPartRarity(), gamble.RollWeaponPartCategory());
        // Without a usable rarity or class no parts are added, and the slot goes to a currency.
        if (rarity == Rarity.UNSET || category == WeaponCategory.UNSET) return;
        AddReward(new() { type = LootType.WEAPON_PARTS, wpIdentifier = AnyPart(category, rarity), amount = gamble.partsAmount.GetRandom() });
    }

    static GameUtils.WeaponPartIdentifier AnyPart(WeaponCategory category, Rarity rarity) =>
        GameUtils.GetRandomWeaponPartIdentifier(category, rarity, 0);

    void AddCurrencies(int count)
    {
        var (shards, hasTicket) = (RollShards(), gamble.RollRaidTicket());
        // The slots take turns: shards, ticket, agent cards, and cash or gems whenever the turn's
        // own prize is missing or used up. With 5 slots and everything available, slots 0 to 2 get
        // shards, a ticket and cards, and slots 3 and 4 get cash or gems.
        for (var i = 0; i < count; i++)
            switch (i % 3)
            {
                case 0 when shards is { count: >= 1, id: not AgentId.UNSET } && !IsHired(shards.id):
                    AddReward(new() { type = LootType.AGENT_SHARDS, agentId = shards.id, amount = shards.count });
                    // Marks the shards as used, so that the next turn for shards, at slot 3, falls
                    // through to cash or gems.
                    shards.count = 0;
                    break;
                case 1 when hasTicket:
                    AddReward(new() { type = LootType.RAID_TICKET, amount = 1 });
                    hasTicket = false;
                    break;
                case 2 when agentCards.Count > 0:
                    AddAgentCards();
                    break;
                default:
                    AddCashOrGems();
                    break;
            }
    }

    /// <summary>Draws shards for one agent, preferably one that the player does not have yet.</summary>
    GameUtils.AgentIdWithCount RollShards()
    {
        var shards = gamble.RollAgentShards(leaveOutUnset: false);
        // A hired agent is exchanged for another target. Callers still check IsHired on the result
        // before they make a prize of it.
        return IsHired(shards.id) ? AgentUtils.ChooseShardTarget(shards) : shards;
    }

    static bool IsHired(AgentId id) => ItemController.Instance!.inventory.HasAgent(id);

    void AddAgentCards()
    {
        var cards = agentCards[0];
        // Only the rarest cards are used, and once. The empty list also stops TurnIntoShards
        // later.
        agentCards = [];
        var amount = (int)MathF.Round(cards.amount * gamble.agentTagMultiplier.Get());
        if (amount > 0) AddReward(new() { type = LootType.AGENT_CARDS, rarity = cards.rarity, amount = amount });
    }

    void AddCashOrGems()
    {
        var (hasCash, hasGems) = (Find(LootType.CASH) != null, Find(LootType.GEMS) != null);
        // If just one of the two is on the wheel, the other is added: gems without cash lead to
        // cash, cash without gems to gems. If both or neither are there, chance decides.
        var isCash = hasCash == hasGems ? RandomSource.Range(1, 3) == 1 : hasGems;
        AddReward(isCash
            ? new() { type = LootType.CASH, amount = Utils.StepValue((int)MathF.Round(cashTotal * gamble.cashMultiplier.Get()), CashStep) }
            : new() { type = LootType.GEMS, amount = Utils.StepValue(gamble.gemCount.GetRandom(), GemStep) });
    }

    void AddReward(LootElement reward) => gambleRewards.Add(new() { reward = reward, weight = averageWeight });

    GambleReward? Find(LootType type) => gambleRewards.Find(prize => prize.reward.type == type);

    // ---- The best prize

    void ImproveOne()
    {
        // ImproveParts and ImproveWeapon may replace the first prize, so there must be one.
        if (gambleRewards.Count == 0) return;
        var (kind, rarity) = gamble.GetRareReward();
        var better = kind switch
        {
            RewardType.CASH => Multiply(LootType.CASH, gamble.rareRewardCashMultiplier),
            RewardType.GEMS => Multiply(LootType.GEMS, gamble.rareRewardGemsMultiplier),
            RewardType.PARTS => ImproveParts(rarity),
            RewardType.WEAPON => ImproveWeapon(),
            RewardType.AGENT_SHARDS => TurnIntoShards(),
            _ => null,
        };
        // When nothing could be improved, better is null and all prizes keep the average weight.
        better?.weight = gamble.GetRareRewardWeight();
    }

    GambleReward? Multiply(LootType type, float factor)
    {
        var prize = Find(type);
        // Changes the prize on the wheel itself. With a factor of 2, 15 gems become 30; if the
        // wheel has no prize of this type, nothing changes and null is returned.
        prize?.reward.amount = (int)MathF.Round(prize.reward.amount * factor);
        return prize;
    }

    GambleReward ImproveParts(Rarity rarity)
    {
        if (Find(LootType.WEAPON_PARTS) is { } parts)
        {
            // Not every rarity has parts of every type.
            var part = parts.reward.wpIdentifier;
            // Keeps the type and class if the new rarity has that type. A part of type 5 in a
            // rarity whose highest type is 3 is drawn anew within its class.
            parts.reward.wpIdentifier = part.type <= ItemController.GetPartsTypeMaxValue(rarity) ? part with { rarity = rarity }
                : AnyPart(part.category, rarity);
            return parts;
        }
        // With no parts on the wheel, the first prize is given up for a single part, even if it is
        // a weapon or agent.
        gambleRewards[0].reward = new() { type = LootType.WEAPON_PARTS, amount = 1, wpIdentifier = AnyPart(gamble.RollWeaponPartCategory(), rarity) };
        return gambleRewards[0];
    }

    GambleReward? ImproveWeapon()
    {
        var prizes = gambleRewards.FindAll(static prize => prize.reward.type == LootType.WEAPON);
        var prize = prizes.RandomElement();
        if (prize == null)
        {
            // Reached when the wheel has no weapon prize. A weapon left over from the chest then
            // takes the place of the first prize; if none is left, nothing is improved.
            if (weapons.Count == 0) return null;
            prize = gambleRewards[0];
            prize.reward = weapons.TakeFirst();
        }
        // One step above the limit for the other weapons, but at most EPIC.
        prize.reward.weapon!.ForceSetRarity(gamble.GetBestRarityForLevel(enemyLevel), regenerateBonuses: true);
        return prize;
    }

    GambleReward? TurnIntoShards()
    {
        // Weapons and existing shards are kept; the first prize of another type, which can be an
        // agent, is replaced.
        var prize = gambleRewards.Find(static prize => prize.reward.type is not (LootType.AGENT_SHARDS or LootType.WEAPON));
        if (agentCards.Count == 0 || prize == null || RollShards() is not { id: not AgentId.UNSET } shards || IsHired(shards.id)) return null;
        prize.reward = new() { type = LootType.AGENT_SHARDS, agentId = shards.id, amount = shards.count };
        return prize;
    }
}

public static partial class GameUtils
{
    /// <param name="nonCurrencies">the wanted number of weapons and agents among the prizes</param>
    /// <param name="averageWeight">the weight of each prize in the draw, except for the best prize</param>
    public static List<GambleReward> GenerateGambleRewards(
        GambleRewardData gamble, int slots, int enemyLevel, int nonCurrencies, int averageWeight, List<AgentId> agentsOfOtherWheels) =>
        new GambleGenerationState(gamble, enemyLevel, averageWeight, agentsOfOtherWheels).Generate(slots, nonCurrencies);

    /// <summary>
    /// Null gives UNSET and an empty array COMMON. Weapons count with their own rarity and agent
    /// shards as EXCEPTIONAL, while agents, agent cards, cash, gems and tickets count as COMMON.
    /// </summary>
    public static Rarity GetHighestGambleRarity(GambleReward[]? rewards) => rewards == null ? Rarity.UNSET
        : rewards.Select(static prize => prize.reward.type switch
        {
            LootType.WEAPON => prize.reward.weapon!.rarity,
            LootType.AGENT_SHARDS => Rarity.EXCEPTIONAL,
            LootType.WEAPON_PARTS => prize.reward.wpIdentifier.rarity > Rarity.COMMON ? Rarity.RARE : Rarity.EXCEPTIONAL,
            _ => Rarity.COMMON,
        }).DefaultIfEmpty(Rarity.COMMON).Max();
}
