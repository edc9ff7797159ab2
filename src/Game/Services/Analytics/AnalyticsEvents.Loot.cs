using System.Globalization;

namespace Game;

// Chests and other loot, and the career that comes of it.
public static partial class AnalyticsEvents
{
    /// <summary>What is being played; empty outside of levels.</summary>
    public static string GetAnalyticsContext() => SceneReferences.LevelController?.GetCurrentAnalyticsContext() ?? "";

    public static void SendEvent_chest_obtained(string chest, string context) =>
        CorvaneEvents.trackEvent("chest_obtained", extra: chest.ToLowerInvariant(), tag2: context.ToLowerInvariant());

    public static void SendEvent_chest_opened(string chest, LootList loot, string context) =>
        CorvaneEvents.trackEvent("chest_opened", extra: chest.ToLowerInvariant(),
            tag1: string.Join(";", loot.loot.Select(element => DescribeLootElement(element, quoted: false))), tag2: context.ToLowerInvariant());

    /// <summary>One of the shop's chests was looked at.</summary>
    /// <param name="action">what the player did then</param>
    /// <param name="specials">what was special in it, each with this chance</param>
    public static void SendEvent_screen_chest(ChestQuality chest, string action, IEnumerable<LootElement> specials, float chance) =>
        CorvaneEvents.trackEvent(chest == ChestQuality.SHOP_WEAPONS ? "screen_weapon_chest" : "screen_resource_chest", tag1: action,
            extra: string.Join(";", specials.Select(special => string.Create(CultureInfo.InvariantCulture, $"{LootElementToText(special, withAmount: false, ",")},{chance:0.00}"))));

    public static void SendEvent_rank_up(int level) => CorvaneEvents.trackEvent("rank_up", level);

    public static void SendEvent_resource_movement_experience(int amount, string source) =>
        Send(income: true, "experience", "experience", amount, Account.GetLevel(), source);

    /// <summary>A movement for all that the record holds. Agent shards are not reported.</summary>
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

    public static string DescribeLootElement(LootElement element, bool quoted)
    {
        var name = element.type switch
        {
            LootType.CASH => "cash",
            LootType.AGENT => $"agent {element.agentId}",
            LootType.WEAPON => $"weapon {element.weapon!.weaponID} {(int)element.weapon.rarity} {element.weapon.itemLevel}",
            LootType.GEMS => "gems",
            LootType.WEAPON_SCRAP => $"weapon scrap {element.scrapType}",
            LootType.WEAPON_PARTS => $"weapon parts {element.wpIdentifier.category} {element.wpIdentifier.rarity} {element.wpIdentifier.type}",
            LootType.RAID_TICKET => "raid ticket",
            LootType.AGENT_CARDS => "agent cards",
            LootType.TOOLS => "tools",
            LootType.AGENT_SHARDS => $"agent shards {element.agentId}",
            LootType.GEAR_FRAGMENTS => "gear fragments",
            LootType.WEAPON_CHEST_TOKENS => "weapon chest tokens",
            _ => "unknwn.",
        };
        var amount = element.type is LootType.AGENT or LootType.WEAPON ? 1 : element.amount;
        return quoted ? $"\"{name}\":{amount}" : $"{name}:{amount}";
    }

    /// <summary>What it is, part by part.</summary>
    public static string LootElementToText(LootElement element, bool withAmount, string separator)
    {
        object[] parts = element.type switch
        {
            LootType.AGENT or LootType.AGENT_SHARDS => [element.agentId],
            LootType.WEAPON => [element.weapon!.weaponID, element.weapon.GetCategory(), (int)element.weapon.rarity],
            LootType.WEAPON_SCRAP => [element.scrapType],
            LootType.WEAPON_PARTS => [element.wpIdentifier.category, element.wpIdentifier.rarity, element.wpIdentifier.type],
            LootType.AGENT_CARDS => [element.rarity],
            LootType.GEAR => [element.gear!.id, (int)element.rarity],
            _ => [],
        };
        return string.Join(separator, [Lower(element.type), .. parts, .. withAmount ? [element.amount] : Array.Empty<object>()]);
    }

    /// <summary>Empty for what no tower pays.</summary>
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
