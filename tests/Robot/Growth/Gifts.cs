namespace Robot;

/// <summary>
/// Takes free rewards: the shop's daily present, the season's free rewards, and the loot of the easiest call.
/// A call is a short mission outside the story (<see cref="OperationController"/>).
/// </summary>
sealed class Gifts
{
    const float Hour = 3600;
    const float CallHours = 150 / Hour;
    const int DropsInACall = 15;

    float nextPresentAt, nextCallAt;

    /// <summary>If true, the player gets the loot of calls without playing them. Set this to false if the robot really plays calls.</summary>
    public bool AnswersCalls { get; set; } = true;

    /// <summary>Takes the free rewards that are available at this time.</summary>
    /// <returns>the time in hours that a real player needs for the call, or 0 if there was no call</returns>
    public float Take(float hoursSinceStart)
    {
        if (DailyOffers.AreUnlocked && hoursSinceStart >= nextPresentAt)
        {
            nextPresentAt = hoursSinceStart + DailyOffers.GetOfferResetInterval() / Hour;
            DailyOffers.GetData().lastResetTimestamp = 0;
            foreach (var present in DailyOffers.GetActiveOffers().Where(static offer => offer.price == 0)) DailyOffers.Buy(present);
        }
        if (PassController.IsPassAvailable()) TakeSeasonRewards();
        if (!AnswersCalls || !OperationController.IsUnlocked() || hoursSinceStart < nextCallAt) return 0;
        nextCallAt = hoursSinceStart + OperationController.GetOperationResetInterval() / Hour;
        AnswerCall();
        return CallHours;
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
    /// Takes a reward of the season. If the reward offers several weapon materials, the robot takes a part that the next upgrade of a weapon lacks,
    /// or else something for its best weapon.
    /// If the reward offers shards of several agents, the robot takes those of a new agent if possible.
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
                LootElement.Claim(new() { type = LootType.WEAPON_PARTS, amount = reward.amount,
                    wpIdentifier = FindMissingPart(reward.rarity) ?? new() { category = category, type = 1, rarity = reward.rarity } });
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

    static GameUtils.WeaponPartIdentifier? FindMissingPart(Rarity rarity) => AtHome.PartsForNextUpgrades
        .Where(part => part.identifier.rarity == rarity && CurrencyWallet.Get(part.identifier) < part.amount)
        .Select(static part => (GameUtils.WeaponPartIdentifier?)part.identifier).FirstOrDefault();

    /// <summary>Gives the player the rewards of the easiest call without playing it.</summary>
    static void AnswerCall()
    {
        GameStorage.DeleteKey(OperationController.KEY);
        OperationController.Clear();
        var call = OperationController.GetAvailableOperations()[0];
        OperationController.SelectOperation(call.id!);
        OperationController.WinPrize([.. call.allGambleRewards!]);
        for (var drop = 0; drop < DropsInACall; drop++) LootList.Claim(LootGenerator.RollEnemyDrop(call.enemyLevel, elite: false), saveNow: false);
        Account.GainXpForLevel(call.enemyLevel, PlayType.OPERATION, call.difficulty, call.stages!.Length);
        PassController.GainExperience(PassController.GetXpGainForPlayType(PlayType.OPERATION));
    }
}
