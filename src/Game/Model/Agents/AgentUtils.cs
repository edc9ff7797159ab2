namespace Game;

public enum AgentUnlockSource
{
    UNSET = -1,
    PURCHASE = 0,
    CHEST = 1,
    OPERATION = 2,
    SHARDS = 3,
}

/// <summary>The rules of hiring and training agents.</summary>
public static partial class AgentUtils
{
    const int DefaultShards = 10;

    /// <summary>The agents whose shards can be rewards. They are ordered by id, because seeded choices depend on the order.</summary>
    public static readonly IReadOnlyList<AgentId> rewardAgents =
        [AgentId.VANGUARD, .. ContentLibrary.Game.All<AgentData>().Where(static agent => agent.shardsToHire > 0).Select(static agent => agent.id)
            .Order()];

    static Inventory? Inventory => ItemController.Instance?.inventory;

    /// <summary>The price of an agent's next level.</summary>
    public struct AgentUpgradeRequirement
    {
        public int cash;

        /// <summary>The rarity and the number of the agent cards that the player pays.</summary>
        public GameUtils.RarityNumber tags;

        public override readonly string ToString() => $"[AgentUpgradeRequirement]: cash:{cash}, tags:{PlainJson.Write(tags)}";
    }

    public static AgentUnlockSource GetUnlockSource(AgentId id) =>
        Database.GetAgentForId(id) is { shardsToHire: > 0 } ? AgentUnlockSource.SHARDS : AgentUnlockSource.UNSET;

    public static int GetShardsToUnlock(AgentId id)
    {
        if (Database.GetAgentForId(id) is { shardsToHire: > 0 and var shards }) return shards;
        Log.Info($"Returning default price for {id} ({DefaultShards})");
        return DefaultShards;
    }

    public static bool CanUnlockWithShards(AgentId id) =>
        GetUnlockSource(id) == AgentUnlockSource.SHARDS && CurrencyWallet.GetAgentShards(id) >= GetShardsToUnlock(id);

    /// <summary>
    /// Returns the price in gems of an agent whose source is <see cref="AgentUnlockSource.PURCHASE"/>. At present, no agent has this source.
    /// </summary>
    public static int GetUnlockPriceGems(AgentId id) => id switch
    {
        AgentId.COWBOY => 500,
        AgentId.GADGET => 2000,
        _ => 0,
    };

    public static int GetCardsGrantedOnUnlock(AgentId id) => 0;

    public static AgentUpgradeRequirement GetUpgradeRequirement(Agent agent)
    {
        var config = ItemController.GetConfig();
        var bracket = GetUpgradeBracket(agent.GetDisplayLevel());
        return new()
        {
            cash = ItemControllerConfig.At(config.agent_upgrade_bracket_prices_cash, bracket),
            tags = new() { rarity = (Rarity)bracket, amount = ItemControllerConfig.At(config.agent_upgrade_bracket_prices_cards, bracket) },
        };
    }

    /// <summary>Returns the index of the bracket to which an agent's level belongs. All levels of a bracket have the same price.</summary>
    public static int GetUpgradeBracket(int displayLevel)
    {
        var brackets = ItemController.GetConfig().agent_upgrade_brackets;
        for (int bracket = 0, end = 0; bracket < brackets.Length; bracket++)
            if (displayLevel <= (end += brackets[bracket])) return bracket;
        return Math.Max(brackets.Length - 1, 0);
    }

    public static bool CanUpgrade(AgentId id)
    {
        if (Inventory?.GetAgentForId(id) is not { } agent) return false;
        var price = GetUpgradeRequirement(agent);
        return CurrencyWallet.GetAgentTags(price.tags.rarity) >= price.tags.amount && CurrencyWallet.GetCash() >= price.cash && agent.CanUpgrade();
    }

    public static GameUtils.AgentIdWithCount ChooseShardTarget(GameUtils.AgentIdWithCount shards)
    {
        if (shards.id == AgentId.UNSET) return shards;
        var missing = rewardAgents.Where(IsMissing).Take(2).ToList();
        return missing.Count == 0 ? shards : shards with { id = missing.RandomElement() };
    }

    /// <summary>Returns different agents for the player to choose from: first some that the player lacks, then random others.</summary>
    public static List<AgentId> PickAgentIds(int count, int maxNew, int seed)
    {
        var picks = rewardAgents.Where(IsMissing).Take(Math.Max(maxNew, 1)).ToList();
        var random = new MersenneTwister(seed);
        while (picks.Count < count)
        {
            var pool = rewardAgents.Except(picks).ToList();
            picks.Add(pool[Utils.RandomRange(random, 0, pool.Count - 1)]);
        }
        return picks;
    }

    public static List<AgentId> PickAgentIds(List<AgentId> seed) =>
        PickAgentIds(seed.Count, maxNew: 2, Utils.GenerateSeedFromList(seed.ConvertAll(static agent => (int)agent)));

    static bool IsMissing(AgentId id) => !(Inventory?.HasAgent(id) ?? false);

    public static float HealthToCombatPowerPercent(float health) => MathF.Pow(health, 0.5555556f) / 6.6f;

    public static float DamageBonusToCombatPowerPercent(float bonus) => bonus * 0.5f;
}
