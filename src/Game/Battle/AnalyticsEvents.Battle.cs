/*
 * Turns events of the battle into calls of CorvaneEvents.trackEvent. Raids and expeditions go
 * through the same two level senders as other levels and differ only in the tag, so a change to
 * those senders reaches them too. The reports on loadout, rewards and user state are JSON text put
 * together by hand from fragments, which the outermost method wraps in braces. Nothing is kept
 * between calls: wallet, weapons and floor are read at the moment of sending, so a sender must be
 * called while these still hold the values to report.
 */
namespace Game;

public static partial class AnalyticsEvents
{
    /// <summary>Returns the name of the current level for analytics, such as "operation:2". Outside levels the name is empty.</summary>
    public static string GetAnalyticsContext() => SceneReferences.LevelController?.GetCurrentAnalyticsContext() ?? "";

    /// <summary>
    /// The context travels as tag2 here, as in the other events that carry one, which leaves tag1
    /// for the variant of the level.
    /// </summary>
    public static void SendEvent_level_start_info(in LevelController.TrackingData level, string context, string tag = "") =>
        CorvaneEvents.trackEvent("level_start_info", level.playerCP, level.recommendedCP, GetLoadoutJson(level), tag1: tag, tag2: context);

    /// <param name="completed">1 if the level was won, 0 if the player died, -1 if the player left</param>
    public static void SendEvent_level_finish_info(in LevelController.TrackingData level, int completed, int revives, string context,
        string tag = "") =>
        CorvaneEvents.trackEvent("level_finish_info", level.playerCP, level.recommendedCP, GetLoadoutJson(level), completed + 1, revives, tag,
            context);

    /// <summary>
    /// The way the raid was entered takes the tag1 slot, so the event name stays the same as for
    /// other levels.
    /// </summary>
    public static void SendEvent_level_start_info_Raid(in LevelController.TrackingData level, string context, bool byTicket) =>
        SendEvent_level_start_info(level, context, GetRaidTag(byTicket));

    /// <summary>
    /// Pass completed as -1, 0 or 1. The shared sender adds 1, so the event carries 0 for leaving,
    /// 1 for dying and 2 for winning; shifting it here as well would spoil that.
    /// </summary>
    public static void SendEvent_level_finish_info_Raid(in LevelController.TrackingData level, int completed, int revives, string context,
        bool byTicket) =>
        SendEvent_level_finish_info(level, completed, revives, context, GetRaidTag(byTicket));

    /// <summary>
    /// Start and finish both take their word from here, so the two events of one raid can be
    /// matched by tag.
    /// </summary>
    static string GetRaidTag(bool byTicket) => byTicket ? "ticket" : "manual";

    /// <summary>
    /// The boosts become one tag, separated by commas. Without boosts the tag is empty, just as for
    /// a level that passes none.
    /// </summary>
    public static void SendEvent_level_start_info_Expedition(in LevelController.TrackingData level, string context, IEnumerable<BoostType> boosts) =>
        SendEvent_level_start_info(level, context, string.Join(",", boosts));

    public static void SendEvent_level_finish_info_Expedition(
        in LevelController.TrackingData level, int completed, int revives, string context, IEnumerable<BoostType> boosts) =>
        SendEvent_level_finish_info(level, completed, revives, context, string.Join(",", boosts));

    /// <summary>Reports a won floor of the tower, with the rewards of this floor and of the top floor.</summary>
    public static void SendEvent_expedition(string context)
    {
        // Sent as the first number of the event.
        const int version = 15;
        // The top floor is requested with int.MaxValue, so this relies on GetLevelDataForLevel
        // accepting a number beyond the last floor.
        CorvaneEvents.trackEvent("expedition", version, extra: DescribeFloor(ExpeditionController.GetCurrentLevel()),
            tag1: DescribeFloor(int.MaxValue), tag2: context);
    }

    /// <summary>
    /// The outer pairs of doubled braces print one literal brace each. A floor whose rewards are
    /// null gives "{}".
    /// </summary>
    static string DescribeFloor(int floor) =>
        $"{{{string.Join(",", (ExpeditionController.GetLevelDataForLevel(floor).rewards ?? []).Select(DescribeExpeditionReward))}}}";

    /// <summary>Reports what the player has after a won level: currencies, levels and the best weapons.</summary>
    public static void SendEvent_userState()
    {
        // Without an inventory or weapons no event is sent. The check must come before the maxima,
        // because Max throws on an empty list of numbers.
        if (ItemController.Instance?.inventory.GetWeapons() is not { Count: > 0 } weapons) return;
        // Each maximum is taken on its own and may come from a different weapon: rarity 5 at level
        // 3 beside rarity 2 at level 9 reports 5 and 9.
        var (stars, level) = (weapons.Max(static weapon => (int)weapon.rarity), weapons.Max(static weapon => weapon.itemLevel));
        var upgrade = weapons.Max(static weapon => weapon.UpgradeLevel());
        CorvaneEvents.trackEvent("user_state", extra: PlainJson.Write(CurrencyWallet.GetData()), tag1: $"{{\"rank\":{Account.GetLevel()},"
            + $"\"workshop_level\":{Workshop.GetCurrentWorkshopLevel()},\"max_weapon_stars\":{stars},"
            + $"\"max_weapon_upgrade\":{upgrade},\"max_weapon_leve\":{level}}}");
    }

    public static void SendEvent_revive(string context, string payment) => CorvaneEvents.trackEvent("revive", extra: payment, tag2: context);

    /// <summary>
    /// The label starts with the step's number in at least two digits, followed directly by the
    /// part: step 3, part 2 begins with "032_". The padding keeps labels in order when sorted as
    /// text.
    /// </summary>
    public static void SendEvent_tutorial_step(TutorialStep step, int part, int seconds) =>
        CorvaneEvents.trackEvent("tutorial_step", seconds, extra: $"{(int)step:00}{part}_{Lower(step)}");

    /// <param name="cp">the player's combat power</param>
    /// <param name="rcp">the combat power that is recommended for the level</param>
    public static void SendEvent_death(string context, string stage, EnemyType killer, AgentId agent, int cp, int rcp, int seconds) =>
        CorvaneEvents.trackEvent("death", seconds, extra: stage,
            tag1: $$"""{"killer":"{{killer}}", "agent":"{{agent}}", "cp":{{cp}},"rcp":{{rcp}} }""", tag2: context);

    public static void SendEvent_weapon_selected(ItemWeapon weapon, int slot, string context) =>
        CorvaneEvents.trackEvent("weapon_selected", slot, extra: weapon.weaponID.ToString(), tag1: weapon.GetCategory().ToString(), tag2: context);

    public static void SendEvent_force_reload(WeaponData weapon, string context) =>
        CorvaneEvents.trackEvent("force_reload", extra: weapon.id.ToString(), tag1: weapon.category.ToString(), tag2: context);

    /// <summary>
    /// The agent must have data, otherwise this throws. The ability is named by its title key, not
    /// by a displayed text.
    /// </summary>
    public static void SendEvent_ability_used(Agent agent, string context) =>
        CorvaneEvents.trackEvent("ability_used", extra: agent.GetData()!.ultimateTitleKey, tag1: agent.agentId.ToString(), tag2: context);

    public static void SendEvent_roulette(BoostType boost) => CorvaneEvents.trackEvent("roulette", extra: boost.ToString());

    /// <summary>
    /// Gives one JSON object with an entry "w1", "w2" and so on for each known weapon, its values
    /// joined by commas in a fixed order, and the agent's entry last.
    /// </summary>
    public static string GetLoadoutJson(in LevelController.TrackingData level)
    {
        // Counted up inside the Select, after the filter, so unknown weapons leave no gap: if the
        // second of three is unknown, the others become w1 and w3's place is taken by w2. ToList
        // runs the query once; running it again would go on counting.
        var number = 1;
        var parts = (level.loadout ?? []).Where(static entry => Database.GetWeaponForId(entry.weaponId) != null)
            .Select(entry => $"\"w{number++}\":\"{entry.weaponId},{Database.GetWeaponForId(entry.weaponId)!.category},"
                + $"{(int)entry.rarity},{entry.itemLevel},"
                + $"{entry.upgradeLevel},{entry.damageDone},{entry.enemiesKilled},{entry.elitesKilled}\"").ToList();
        // DescribeAgent gets null if there is no ItemController, so it has to cope with that.
        parts.Add(DescribeAgent(ItemController.Instance?.inventory.GetAgentForId(level.agentId)));
        return $"{{{string.Join(",", parts)}}}";
    }

    /// <summary>
    /// Gives a "name":number fragment without braces, for the caller to join and wrap. Chests and
    /// RANDOM rewards count as 1 because their amount is not read; three agent cards end in ":3".
    /// </summary>
    public static string DescribeExpeditionReward(ExpeditionData.ExpeditionRewardSingle reward) => reward.type switch
    {
        ExpeditionRewardType.CHEST => $"\"chest_{Lower(reward.chestId)}\":1",
        ExpeditionRewardType.LOOT => DescribeLootElement(reward.loot, quoted: true),
        ExpeditionRewardType.RANDOM_SCRAP or ExpeditionRewardType.RANDOM_SHARDS => $"\"{Lower(reward.type)}\":{reward.amount}",
        ExpeditionRewardType.RANDOM_WEAPON_PART => $"\"{Lower(reward.type)}_{Lower(reward.rarity)}\":{reward.amount}",
        ExpeditionRewardType.RANDOM => $"\"{Lower(reward.randomType)}\":1",
        ExpeditionRewardType.AGENT_CARDS => $"\"agent_cards_{Lower(reward.rarity)}\":{reward.amount}",
        _ => "",
    };
}
