namespace Game.Tests;

/// <summary>
/// Prices, amounts and times that tests count with. They hold in a test's game in place of those in content/balance, which a designer
/// may change at any time.
/// </summary>
static class KnownAmounts
{
    /// <summary>Before the first scene reads them.</summary>
    public static void Use()
    {
        var balance = Corvane.gameConfig;
        balance.account_starting_gems = 50;
        balance.account_xp_per_loot_level = 5;
        balance.account_story_multiplier = 5;
        balance.agent_level_bracket_prices_cards = "[100, 100, 100, 100, 100]";
        balance.agent_level_bracket_prices_cash = "[1000, 1000, 1000, 1000, 1000]";
        balance.chests_epic_reward_interval = 10;
        balance.general_claim_items_price = 20;
        balance.general_min_unpicked_cash = 100;
        balance.lc_lootboxgems_gems_min = 8;
        balance.lc_lootboxgems_gems_max = 10;
        balance.workshop_xp_requirements = "[100, 250, 500, 1000, 1500, 2500, 5000, 10000, 25000]";

        balance.player_starting_inventory_slot_count = balance.player_starting_inventory_slot_count_gear = 30;
        balance.inventory_expand_slot_price = balance.inventory_expand_step_price_increase = 5;
        balance.weapon_salvage_parts_price = 50;
        balance.weapon_salvage_tool_price = 25;
        balance.weapon_upgrade_added_cash = "[250, 500, 750, 1000, 1250, 1500]";
        balance.weapon_upgrade_added_scrap = "[12, 27, 42, 57, 72, 87]";

        balance.pass_level_xp_requirement = 100;
        balance.pass_level_skip_price = 300;

        balance.iap_cash_pack_amount = 2500;
        (balance.iap_gem_pack_amount, balance.iap_gem_pack_2_amount, balance.iap_gem_pack_3_amount) = (80, 160, 240);
        balance.iap_gem_purchases = "[400, 2400, 7400, 15000]";
        balance.iap_cash_purchases = "[1000, 5000, 25000, 100000]";
        balance.iap_resource_pack_1_cash = 5000;
        (balance.iap_resource_pack_3_cash, balance.iap_resource_pack_3_gems) = (25000, 1000);
        balance.iap_scrap_pack_2_scrap = 100;
        (balance.iap_starterpack_cash, balance.iap_starterpack_scrap, balance.iap_starterpack_available_interval) = (5000, 25, 14400);
        (balance.iap_toolspack_available_interval, balance.iap_toolspack_reccur_interval) = (86400, 345600);
        balance.iap_monthly_available_pile_of_materials = balance.iap_monthly_available_pile_of_tools = 5;
        balance.iap_weapon_chest_refresh_interval_short = 10800;
        (balance.iap_forcepopup_interval_short, balance.iap_forcepopup_interval_long) = (7200, 259200);
    }
}
