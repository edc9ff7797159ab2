using System.Globalization;

namespace Game;

public static partial class AnalyticsEvents
{
    public static void SendEvent_chest_obtained(string chest, string context) =>
        CorvaneEvents.trackEvent("chest_obtained", extra: chest.ToLowerInvariant(), tag2: context.ToLowerInvariant());

    public static void SendEvent_chest_opened(string chest, LootList loot, string context) =>
        CorvaneEvents.trackEvent("chest_opened", extra: chest.ToLowerInvariant(),
            tag1: string.Join(";", loot.loot.Select(element => DescribeLootElement(element, quoted: false))), tag2: context.ToLowerInvariant());

    /// <summary>The player looked at one of the shop's chests.</summary>
    /// <param name="action">for example "open_x1" or "close"</param>
    public static void SendEvent_screen_chest(ChestQuality chest, string action, IEnumerable<LootElement> specials, float chance) =>
        CorvaneEvents.trackEvent(chest == ChestQuality.SHOP_WEAPONS ? "screen_weapon_chest" : "screen_resource_chest", tag1: action,
            extra: string.Join(";", specials.Select(special =>
                string.Create(CultureInfo.InvariantCulture, $"{LootElementToText(special, withAmount: false, ",")},{chance:0.00}"))));

    public static void SendEvent_rank_up(int level) => CorvaneEvents.trackEvent("rank_up", level);

    public static void SendEvent_resource_movement_experience(int amount, string source) =>
        Send(income: true, "experience", "experience", amount, Account.GetLevel(), source);

    /// <summary>Sends one event for each currency or material that the player gained or spent. Agent shards are left out.</summary>
    public static void SendEvent_resource_movement_currencies(bool income, CurrencyData amounts, string source)
    {
        if (amounts.cash > 0) SendEvent_resource_movement_cash(income, amounts.cash, source);
        if (amounts.gems > 0) SendEvent_resource_movement_gems(income, amounts.gems, source);
        if (amounts.wrenches > 0) SendEvent_resource_movement_tools(income, amounts.wrenches, source);
        if (amounts.raidTickets > 0) SendEvent_resource_movement_raid_tickets(income, amounts.raidTickets, source);
        if (amounts.weaponChestTokens > 0) SendEvent_resource_movement_weapon_chest_token(income, amounts.weaponChestTokens, source);
        foreach (var category in (ReadOnlySpan<WeaponCategory>)[WeaponCategory.PISTOL, WeaponCategory.SHOTGUN, WeaponCategory.SUBMACHINE_GUN,
            WeaponCategory.ASSAULT_RIFLE, WeaponCategory.SNIPER, WeaponCategory.EXPLOSIVE, WeaponCategory.LIGHT_MACHINE_GUN])
            if (amounts.Get(category) is > 0 and var scrap) SendEvent_resource_movement_weapon_scrap(income, scrap, category, source);
        if (amounts.gearFragments > 0) SendEvent_resource_movement_gear_fragment(income, amounts.gearFragments, source);
        foreach (var part in amounts.weaponParts.weaponParts ?? [])
            SendEvent_resource_movement_weapon_part(income, part.amount, part.identifier, source);
        foreach (var card in amounts.agentTags ?? []) SendEvent_resource_movement_agent_card(income, card.amount, card.rarity, source);
    }
}
