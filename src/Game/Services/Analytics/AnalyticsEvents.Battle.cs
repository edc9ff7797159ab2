/*
 * Turns what happens in a fight, such as a death, a weapon choice, a reload or an ability, into a
 * CorvaneEvents event that carries ids and enum names as text, with the context, where there is
 * one, in tag2.
 */
namespace Game;

public static partial class AnalyticsEvents
{
    /// <param name="cp">the player's combat power</param>
    /// <param name="rcp">the combat power that is recommended for the level</param>
    public static void SendEvent_death(string context, string stage, EnemyType killer, AgentId agent, int cp, int rcp, int seconds) =>
        CorvaneEvents.trackEvent("death", seconds, extra: stage,
            tag1: $$"""{"killer":"{{killer}}", "agent":"{{agent}}", "cp":{{cp}},"rcp":{{rcp}} }""", tag2: context);

    public static void SendEvent_weapon_selected(ItemWeapon weapon, int slot, string context) =>
        CorvaneEvents.trackEvent("weapon_selected", slot, extra: weapon.weaponID.ToString(), tag1: weapon.GetCategory().ToString(), tag2: context);

    /// <summary>
    /// Takes the weapon's data, not an owned item as in weapon_selected, so neither slot nor item
    /// is reported.
    /// </summary>
    public static void SendEvent_force_reload(WeaponData weapon, string context) =>
        CorvaneEvents.trackEvent("force_reload", extra: weapon.id.ToString(), tag1: weapon.category.ToString(), tag2: context);

    /// <summary>
    /// The agent must have data, because the title key of its ultimate is read without a null
    /// check.
    /// </summary>
    public static void SendEvent_ability_used(Agent agent, string context) =>
        CorvaneEvents.trackEvent("ability_used", extra: agent.GetData()!.ultimateTitleKey, tag1: agent.agentId.ToString(), tag2: context);

    public static void SendEvent_roulette(BoostType boost) => CorvaneEvents.trackEvent("roulette", extra: boost.ToString());
}
