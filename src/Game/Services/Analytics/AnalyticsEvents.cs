/*
 * Reports what happens to the player's weapons, gear and agents. The methods put the item's values
 * into the fields of a CorvaneEvents event and use the text helpers of this class for lists and
 * descriptions. Values are read at the moment of the call, so an upgrade has to be applied before
 * it is reported if the new level is to be sent. Only SendEvent_gears looks up its own data; the
 * others are given theirs.
 */
namespace Game;

public static partial class AnalyticsEvents
{
    public static void TrackApplicationLoaded() => Corvane.trackAplicationLoaded();

    public static void TrackInterstitialOffer(string placement) => Corvane.trackInterstitialOffer(placement);

    public static void SendEvent_weapon_obtained(ItemWeapon weapon, string source) =>
        CorvaneEvents.trackEvent("weapon_obtained", (int)weapon.rarity, weapon.itemLevel, weapon.weaponID.ToString(),
            tag1: weapon.GetCategory().ToString(), tag2: source);

    public static void SendEvent_weapon_upgrade(ItemWeapon weapon) => SendUpgrade("weapon_upgrade", weapon);
    public static void SendEvent_weapon_break_limit(ItemWeapon weapon) => SendUpgrade("weapon_break_limit", weapon);

    /// <summary>
    /// The cash goes out as the count of SendUpgrade, which is 0 for upgrades and broken limits.
    /// </summary>
    public static void SendEvent_weapon_salvaged(ItemWeapon weapon, int cash) => SendUpgrade("weapon_salvaged", weapon, cash);

    static void SendUpgrade(string name, ItemWeapon weapon, int count = 0) =>
        CorvaneEvents.trackEvent(name, (int)weapon.rarity, weapon.itemLevel, weapon.weaponID.ToString(), weapon.UpgradeLevel(), count,
            tag1: weapon.GetCategory().ToString());

    /// <summary>
    /// The number sent is the count of free slots: 18 weapons in 20 slots give 2.
    /// </summary>
    public static void SendEvent_weapons(IReadOnlyCollection<ItemWeapon> weapons, int slots) =>
        CorvaneEvents.trackEvent("weapons", slots - weapons.Count, extra: string.Join(";", weapons.Select(DescribeWeapon)));

    /// <summary>
    /// A null previous weapon leaves "prev_weapon" empty. Empty slots in the loadout also give
    /// empty texts, so the semicolons still show each weapon's position.
    /// </summary>
    public static void SendEvent_weapon_equipped(ItemWeapon? previous, ItemWeapon weapon, IEnumerable<ItemWeapon?> loadout, int slot) =>
        CorvaneEvents.trackEvent("weapon_equipped", slot,
            extra: $$"""{ "prev_weapon":"{{DescribeWeapon(previous)}}", "new_weapon":"{{DescribeWeapon(weapon)}}" }""",
            tag1: string.Join(";", loadout.Select(DescribeWeapon)));

    /// <summary>
    /// Both lists are sent as bare members, without the braces around them.
    /// </summary>
    public static void SendEvent_weapon_order_changed(IEnumerable<ItemWeapon?> before, IEnumerable<ItemWeapon?> after) =>
        CorvaneEvents.trackEvent("weapon_order_changed", extra: string.Join(",", GetWeaponEntries(before)),
            tag1: string.Join(",", GetWeaponEntries(after)));

    /// <summary>Reports the equipped weapons when the player leaves the inventory.</summary>
    public static void SendEvent_weapon_equipped_status(IEnumerable<ItemWeapon> weapons) => CorvaneEvents.trackEvent("weapon_equipped_status",
        extra: string.Join(",", weapons.Select(static (weapon, index) => $"\"w{index + 1}\":\"{DescribeWeaponStatus(weapon)}\"")));

    public static void SendEvent_gear_equipped(ItemGear gear) =>
        CorvaneEvents.trackEvent("gear_equipped", extra: Lower(GetCategory(gear)), tag1: Lower(gear.rarity));

    /// <summary>
    /// The category is the key, so the gear should hold at most one piece of each category.
    /// </summary>
    public static void SendEvent_gear_equipped_status(IEnumerable<ItemGear> gear) => CorvaneEvents.trackEvent("gear_equipped_status",
        extra: $"{{{string.Join(",", gear.Select(static piece => $"\"{Lower(GetCategory(piece))}\":\"{Lower(piece.rarity)}\""))}}}");

    /// <summary>Lists the player's gear by rarity: {"rare":["h","b"]} means rare gear for the head and for the body.</summary>
    public static void SendEvent_gears()
    {
        // Without an ItemController there is no inventory to read, and no event is sent.
        if (ItemController.Instance is not { } controller) return;
        var gear = controller.inventory.GetGear();
        // Rarities outside COMMON to EPIC are left out, and so are those without gear. A player
        // with no gear at all sends "{}".
        var groups = from rarity in Utils.GetEnumList<Rarity>()
            where rarity is >= Rarity.COMMON and <= Rarity.EPIC
            let letters = GetGearLettersOfRarity(rarity, gear)
            where letters.Count > 0
            select $"\"{Lower(rarity)}\":[{string.Join(",", letters)}]";
        CorvaneEvents.trackEvent("gears", extra: $"{{{string.Join(",", groups)}}}");
    }

    /// <summary>
    /// Agent ids are sent in lower case here and in agent_upgrade, but ability_used keeps the case
    /// of the enum.
    /// </summary>
    public static void SendEvent_agent_unlock(Agent agent) => CorvaneEvents.trackEvent("agent_unlock", extra: Lower(agent.agentId));

    public static void SendEvent_agent_upgrade(Agent agent) =>
        CorvaneEvents.trackEvent("agent_upgrade", agent.GetDisplayLevel(), extra: Lower(agent.agentId));

    /// <summary>
    /// The agent must have data, because its title is read without a null check. The level sent is
    /// the agent's, and the enhancement appears only by its id.
    /// </summary>
    public static void SendEvent_perk(Agent agent, AgentEnhancement enhancement) =>
        CorvaneEvents.trackEvent("perk", agent.GetDisplayLevel(), extra: agent.GetData()!.title, tag1: enhancement.id.ToString());
}
