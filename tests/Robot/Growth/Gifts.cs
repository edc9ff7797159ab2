namespace Robot;

/// <summary>
/// Takes free rewards: the shop's daily present, the season's free rewards,
/// and the loot of an easy call. In the game's code a call is named <c>Operation</c>.
/// </summary>
sealed class Gifts
{
    const float Hour = 3600;

    /// <summary>How long a call takes, in hours.</summary>
    const float Call = 150 / Hour;

    /// <summary>The number of a call's enemies that drop loot.</summary>
    const int Callers = 15;

    /// <summary>When the next present and the next call come, in hours since the start.</summary>
    float nextPresent, nextCall;

    /// <summary>Turn this off if the robot fights its calls.</summary>
    public bool AnswersCalls { get; set; } = true;

    /// <param name="clock">the hours since the start</param>
    /// <returns>the hours that the player spends on a call; 0 without a call</returns>
    public float Take(float clock)
    {
        if (DailyOffers.AreUnlocked && clock >= nextPresent)
        {
            nextPresent = clock + DailyOffers.GetOfferResetInterval() / Hour;
            DailyOffers.GetData().lastResetTimestamp = 0;
            foreach (var present in DailyOffers.GetActiveOffers().Where(static offer => offer.price == 0)) DailyOffers.Buy(present);
        }
        if (PassController.IsPassAvailable()) TakeSeasonRewards();
        if (!AnswersCalls || !OperationController.IsUnlocked() || clock < nextCall) return 0;
        nextCall = clock + OperationController.GetOperationResetInterval() / Hour;
        AnswerCall();
        return Call;
    }

    static void TakeSeasonRewards()
    {
        var rewards = PassController.GetActivePass().freeRewards;
        for (var level = 0; level <= PassController.GetLevel(); level++)
        {
            if (PassController.IsFreeRewardClaimed(level)) continue;
            Take(rewards[level], level);
            PassController.SetFreeRewardClaimed(level);
        }
    }

    /// <summary>
    /// Takes a reward. If the player may choose, takes materials for the best weapon, or shards of an agent that the player lacks.
    /// If the player has all agents, takes shards of any agent.
    /// </summary>
    static void Take(PassData.PassReward reward, int level)
    {
        var category = AtHome.Carried.MaxBy(static weapon => weapon.GetCombatPower())!.GetCategory();
        switch (reward.type)
        {
            case PassRewardType.LOOT: LootElement.Claim(reward.loot); break;
            case PassRewardType.SELECT_SCRAP: LootElement.Claim(new() { type = LootType.WEAPON_SCRAP, scrapType = category,
                amount = reward.amount }); break;
            case PassRewardType.SELECT_WEAPON_PART:
                LootElement.Claim(new() { type = LootType.WEAPON_PARTS,
                    wpIdentifier = new() { category = category, type = 1, rarity = reward.rarity }, amount = reward.amount });
                break;
            case PassRewardType.SELECT_SHARDS:
                var agent = AgentUtils.PickAgentIds(count: 1, maxNew: 1, seed: 0)[0];
                LootElement.Claim(new() { type = LootType.AGENT_SHARDS, agentId = agent, amount = reward.amount });
                break;
            case PassRewardType.CHEST:
                LootList.Claim(SceneReferences.ChestController!.GetRewardsForChestQuality(
                    reward.chestId, level, level - Account.GetMaxClearedEnemyLevel(), allowZeroLevel: true), saveNow: false);
                break;
        }
    }

    /// <summary>Takes the rewards of the easiest call. There is no fight, because every player wins this call.</summary>
    static void AnswerCall()
    {
        GameStorage.DeleteKey(OperationController.KEY);
        OperationController.Clear();
        var call = OperationController.GetAvailableOperations()[0];
        OperationController.SelectOperation(call.id!);
        OperationController.DrawPrize([.. call.allGambleRewards!]);
        for (var foe = 0; foe < Callers; foe++) LootList.Claim(LootGenerator.RollEnemyDrop(call.enemyLevel, elite: false), saveNow: false);
        Account.GainXpForLevel(call.enemyLevel, PlayType.OPERATION, call.difficulty, call.stages!.Length);
        PassController.GainExperience(PassController.GetXpGainForPlayType(PlayType.OPERATION));
    }
}
