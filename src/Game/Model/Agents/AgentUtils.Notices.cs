namespace Game;

// Decides when the menu marks agents with a notice.
public static partial class AgentUtils
{
    const int Pending = 1;
    const int Seen = 0;

    static string UpgradeKey(AgentId id) => $"UPGRADE_STATE_AGENT_{id}";
    static string UnlockKey(AgentId id) => $"UNLOCK_STATE_AGENT_{id}";
    static bool IsPending(string key) => GameStorage.GetInt(key, Pending) == Pending;

    static IEnumerable<Agent> Owned(AgentId id) =>
        (Inventory?.data.agents ?? []).Where(agent => id == AgentId.UNSET || agent.agentId == id);

    /// <summary>
    /// Returns true if the agent is new, or has an upgrade that the player has not seen yet. Without an id, all the player's agents are checked.
    /// </summary>
    public static bool ShouldShowNotificationUpgrade(AgentId id = AgentId.UNSET) =>
        Owned(id).Any(agent => agent.isNew || IsPending(UpgradeKey(agent.agentId)) && CanUpgrade(agent.agentId));

    public static bool ShouldShowNotificationUnlock() =>
        Utils.GetEnumList<AgentId>().Exists(id => IsMissing(id) && IsPending(UnlockKey(id)) && CanUnlockWithShards(id));

    public static bool ShouldShowNotificationEnhancementNotSelected(AgentId id = AgentId.UNSET) =>
        Owned(id).Any(agent => (agent.enhancementChoices?.Count(static choice => choice.upgrade > 0) ?? 0) < CountOpenTiers(agent));

    static int CountOpenTiers(Agent agent)
    {
        var tiers = agent.GetData()?.enhancementTiers.Count ?? 0;
        while (tiers > 0 && !agent.IsEnhancementTierUnlocked(tiers - 1)) tiers--;
        return tiers;
    }

    /// <summary>Removes the upgrade notice of this agent, and the "new" marks of all agents.</summary>
    public static void ClearUpgradeNotifications(AgentId id)
    {
        var newcomers = false;
        foreach (var agent in Owned(AgentId.UNSET))
        {
            if (agent.agentId == id && CanUpgrade(id)) GameStorage.SetInt(UpgradeKey(id), Seen);
            newcomers |= agent.isNew;
            agent.isNew = false;
        }
        if (newcomers) Inventory?.Save();
    }

    public static void ClearUnlockNotifications()
    {
        foreach (var id in Utils.GetEnumList<AgentId>())
            if (IsMissing(id) && CanUnlockWithShards(id)) GameStorage.SetInt(UnlockKey(id), Seen);
    }

    public static void SetUpgradeNotificationPending(AgentId id) => GameStorage.SetInt(UpgradeKey(id), Pending);
    public static void SetUnlockNotificationPending(AgentId id) => GameStorage.SetInt(UnlockKey(id), Pending);
}
