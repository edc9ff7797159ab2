/*
 * Reports level starts, finishes, revives and tutorial steps through CorvaneEvents. The start and
 * finish events both begin with the player's combat power, the recommended one and the text from
 * GetLoadoutJson, so the two can be compared. The finish event adds one to its result, so left,
 * fallen and won go out as 0, 1 and 2.
 */
namespace Game;

// How levels begin and end.
public static partial class AnalyticsEvents
{
    public static void SendEvent_level_start_info(in LevelController.TrackingData level, string context, string tag = "") =>
        CorvaneEvents.trackEvent("level_start_info", level.playerCP, level.recommendedCP, GetLoadoutJson(level), tag1: tag, tag2: context);

    /// <param name="completed">1 won, 0 fallen, -1 left</param>
    public static void SendEvent_level_finish_info(in LevelController.TrackingData level, int completed, int revives, string context, string tag = "") =>
        CorvaneEvents.trackEvent("level_finish_info", level.playerCP, level.recommendedCP, GetLoadoutJson(level), completed + 1, revives, tag, context);

    /// <param name="kind">what it was paid with</param>
    public static void SendEvent_revive(string context, string kind) => CorvaneEvents.trackEvent("revive", extra: kind, tag2: context);

    /// <summary>
    /// Step 3 with part 1 gives "031_" and the step's name in lower case. The two digits keep steps
    /// below 100 in order when sorted as text.
    /// </summary>
    public static void SendEvent_tutorial_step(TutorialStep step, int part, int seconds) =>
        CorvaneEvents.trackEvent("tutorial_step", seconds, extra: $"{(int)step:00}{part}_{Lower(step)}");

    /// <summary>What was fought with, and what it did.</summary>
    public static string GetLoadoutJson(in LevelController.TrackingData level)
    {
        var number = 1;
        // Weapons that the database doesn't know are dropped before they are numbered, so w1, w2
        // and so on have no gaps. ToList runs the query just once, which the shared counter relies
        // on.
        var parts = (level.loadout ?? []).Where(static entry => Database.GetWeaponForId(entry.weaponId) != null)
            .Select(entry => $"\"w{number++}\":\"{entry.weaponId},{Database.GetWeaponForId(entry.weaponId)!.category},{(int)entry.rarity},{entry.itemLevel},"
                + $"{entry.upgradeLevel},{entry.damageDone},{entry.enemiesKilled},{entry.elitesKilled}\"").ToList();
        parts.Add(DescribeAgent(ItemController.Instance?.inventory.GetAgentForId(level.agentId)));
        return $"{{{string.Join(",", parts)}}}";
    }

    public static string DescribeAgent(Agent? agent) =>
        agent == null ? "\"agent\":\"\"" : $"\"agent\":\"{agent.agentId}, {agent.GetDisplayLevel()}\"";
}
