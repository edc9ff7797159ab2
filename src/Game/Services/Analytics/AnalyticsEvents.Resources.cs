/*
 * Builds one kind of event, resource_movement, for whatever the player gains or spends. Each typed
 * method picks the resource name, its class and the current total, then calls Send, which turns
 * the direction into a word and passes everything to SendEvent_resource_movement. The total is
 * what the wallet holds at the moment of the call, so it includes the movement only if the wallet
 * was changed before.
 */
namespace Game;

// The events for currencies, materials and gear that the player gains or spends.
public static partial class AnalyticsEvents
{
    /// <summary>
    /// The JSON is put together as plain text, so the arguments must need no escaping. The kind
    /// goes out under the key "class".
    /// </summary>
    public static void SendEvent_resource_movement(string movement, string resource, string kind, int amount, int total, string source) =>
        CorvaneEvents.trackEvent("resource_movement", extra: $"{{\"movement\":\"{movement}\",\"resource\":\"{resource}\",\"class\":"
            + $"\"{kind}\",\"amount\":{amount}, \"amount_total\":{total},\"source\":\"{source}\"}}");

    static void Send(bool income, string resource, string kind, int amount, int total, string source) =>
        SendEvent_resource_movement(GetMovementText(income), resource, kind, amount, total, source);

    public static void SendEvent_resource_movement_cash(bool income, int amount, string source) =>
        Send(income, "cash", "cash", amount, CurrencyWallet.GetCash(), source);

    public static void SendEvent_resource_movement_gems(bool income, int amount, string source)
    {
        // Gems are reported twice: once to Corvane as hard currency, by direction, and once as a
        // resource movement like the rest.
        if (income) Corvane.trackHardIncome(amount, CurrencyWallet.GetGems(), source);
        else Corvane.trackHardOutcome(amount, CurrencyWallet.GetGems(), source);
        Send(income, "gems", "gems", amount, CurrencyWallet.GetGems(), source);
    }

    public static void SendEvent_resource_movement_tools(bool income, int amount, string source) =>
        Send(income, "tools", "tools", amount, CurrencyWallet.GetWrenches(), source);

    public static void SendEvent_resource_movement_raid_tickets(bool income, int amount, string source) =>
        Send(income, "raid_tickets", "raid_tickets", amount, CurrencyWallet.GetRaidTickets(), source);

    public static void SendEvent_resource_movement_weapon_chest_token(bool income, int amount, string source) =>
        Send(income, "weapon_chest_token", "weapon_chest_token", amount, CurrencyWallet.GetWeaponChestTokens(), source);

    public static void SendEvent_resource_movement_gear_fragment(bool income, int amount, string source) =>
        Send(income, "gear_fragment", "gear_fragment", amount, CurrencyWallet.GetGearFragments(), source);

    /// <summary>
    /// The resource name tells the categories apart, as in "scrap_PISTOL", while the class
    /// "weapon_scrap" groups them. Parts and agent cards follow the same pattern.
    /// </summary>
    public static void SendEvent_resource_movement_weapon_scrap(bool income, int amount, WeaponCategory category, string source) =>
        Send(income, $"scrap_{category}", "weapon_scrap", amount, CurrencyWallet.Get(category), source);

    public static void SendEvent_resource_movement_weapon_part(
        bool income, int amount, GameUtils.WeaponPartIdentifier part, string source) =>
        Send(income, $"part_{part.GetKey()}", "weapon_part", amount, CurrencyWallet.Get(part), source);

    public static void SendEvent_resource_movement_agent_card(bool income, int amount, Rarity rarity, string source) =>
        Send(income, $"agent_card_{rarity}", "agent_card", amount, CurrencyWallet.GetAgentTags(rarity), source);

    /// <summary>
    /// Gear is counted piece by piece and no total is looked up, so the amount is 1 and the total
    /// 0. The class holds the rarity, such as "epic".
    /// </summary>
    public static void SendEvent_resource_movement_gear(bool income, ItemGear gear, string source) =>
        Send(income, $"gear_{Lower(GetCategory(gear))}", Lower(gear.rarity), 1, 0, source);
}
