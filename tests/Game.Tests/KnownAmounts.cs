/*
 * Overwrites the balance in the shared game config with fixed numbers, so that expected results in
 * tests can be worked out by hand. Single values are assigned directly, while lists and tables are
 * written as JSON text, the form in which the config holds them. A test that needs other numbers
 * can set them afterwards on the same config object.
 */
namespace Game.Tests;

/// <summary>Fixed prices, amounts and times for tests, so that the tests still pass when content/balance changes.</summary>
static class KnownAmounts
{
    /// <summary>Writes the fixed values into the game's balance. Call this method before the first scene is loaded.</summary>
    public static void Use()
    {
        // Refers to the shared config object itself, so each assignment below takes effect there
        // at once.
        var balance = Corvane.gameConfig;
        balance.revive_invulnrability_time = 3;
        (balance.ultimate_charge_base_enemy, balance.ultimate_charge_player_health) = (0.0625f, 1);
        (balance.expedition_max_entries, balance.expedition_key_refresh_interval) = (3, 7200);
        balance.timers_operation_reset = 10;
        // The rows are in rising order of level, and the offset falls from 0 to -25.
        balance.operations_gen_scaling_offsets = """
            [{"lvl": 0, "offset": 0}, {"lvl": 15, "offset": -3}, {"lvl": 25, "offset": -5}, {"lvl": 250, "offset": -25}]
            """;

        balance.account_starting_gems = 50;
        // Builds a JSON list of 29 whole numbers, from 500 * 1 = 500 up to 500 * 29 = 14500.
        balance.account_xp_requirements = $"[{string.Join(", ", Enumerable.Range(1, 29).Select(static level => 500 * level))}]";
        balance.account_xp_per_loot_level = 5;
        balance.account_story_multiplier = 5;
        // Each multiplier is the difficulty plus 3, so a mixed-up row shows in the result.
        balance.account_xp_specop_diff_mul = """
            [{"difficulty": 0, "multiplier": 3}, {"difficulty": 1, "multiplier": 4},
             {"difficulty": 2, "multiplier": 5}, {"difficulty": 3, "multiplier": 6}]
            """;
        (balance.account_unlocklvl_shop_dailies, balance.account_unlocklvl_workshop, balance.account_unlocklvl_operations) = (1, 4, 5);
        (balance.account_unlocklvl_expeditions, balance.account_unlocklvl_raids) = (6, 7);
        // All five brackets cost the same here and in the next line, so a test needn't know which
        // bracket an agent is in.
        balance.agent_level_bracket_prices_cards = "[100, 100, 100, 100, 100]";
        balance.agent_level_bracket_prices_cash = "[1000, 1000, 1000, 1000, 1000]";
        balance.chests_epic_reward_interval = 10;
        balance.general_claim_items_price = 20;
        balance.general_min_unpicked_cash = 100;
        // Nine rising steps, as many as the rows of the craft weights below.
        balance.workshop_xp_requirements = "[100, 250, 500, 1000, 1500, 2500, 5000, 10000, 25000]";
        balance.workshop_free_crafts_gear_body = 5;
        // Each row adds up to 1000, so a weight of 150 means 15 percent. The first row leaves only
        // the first column possible, and the fifth column has no weight before the eighth row.
        balance.workhshop_gear_rarity_craft_weights = """
            [[1000, 0, 0, 0, 0], [850, 150, 0, 0, 0], [800, 175, 25, 0, 0], [750, 200, 50, 0, 0], [700, 225, 75, 0, 0],
             [650, 240, 100, 10, 0], [600, 255, 125, 20, 0], [550, 275, 140, 30, 5], [500, 295, 155, 40, 10]]
            """;
        // The ranges of neighbouring rows never overlap: health ends at 75 in the first row and
        // starts at 100 in the second. Any roll from a later row therefore beats any roll from an
        // earlier one.
        balance.gear_stats_config = """
            [{"health": {"min": 25, "max": 75}, "damage": {"min": 0.5, "max": 1.5}, "resist": {"min": 0.5, "max": 1.5}},
             {"health": {"min": 100, "max": 175}, "damage": {"min": 2, "max": 3.5}, "resist": {"min": 2, "max": 3.5}},
             {"health": {"min": 200, "max": 275}, "damage": {"min": 4, "max": 5.5}, "resist": {"min": 4, "max": 5.5}},
             {"health": {"min": 300, "max": 475}, "damage": {"min": 6, "max": 7.5}, "resist": {"min": 6, "max": 7.5}},
             {"health": {"min": 500, "max": 750}, "damage": {"min": 8, "max": 10}, "resist": {"min": 8, "max": 10}}]
            """;

        (balance.lc_lootboxgems_gems_min, balance.lc_lootboxgems_gems_max) = (8, 10);
        (balance.heal_drop_chance, balance.heal_amount_factor) = (0.05f, 0.25f);
        balance.loot_cash_drop_percent = 0.275f;
        balance.loot_scrap_drop_percent = 0.09f;
        balance.loot_item_drop_percent = 0.06f;
        (balance.loot_drop_item_level_multiplier, balance.loot_drop_item_level_addition_max) = (1 / 3f, 3);

        // The chained assignment gives both slot counts the value 30; the next line does the same
        // for the two prices with 5.
        balance.player_starting_inventory_slot_count = balance.player_starting_inventory_slot_count_gear = 30;
        balance.inventory_expand_slot_price = balance.inventory_expand_step_price_increase = 5;
        balance.weapon_max_levels = "[20]";
        balance.weapon_rank_upgrade_increments = "[10]";
        balance.weapon_scaling_regular = "[15, 15, 15, 15, 15, 15, 15]";
        balance.weapon_rarities_scaling = 10;
        balance.weapon_scaling_exponent = 1.03f;
        balance.weapon_itemlevel_scaling = 3;
        balance.weapon_dissassemble_rewards = "[[0, 3], [0, 6], [0, 10], [0, 15], [0, 25]]";
        // Exponents of 1 keep the growth linear. No wrench amounts are listed here, unlike in the
        // table for rank-ups below, and the popup tests rely on that difference when a star is
        // refused for lack of wrenches.
        balance.weapon_upgrade_requirements = """
            {"baseCash": 500, "cashPerLevel": 500, "stepCash": 5, "cashExponentPower": 1, "wrenchExponentPower": 1,
             "baseScraps": 3, "scrapsPerLevel": 3, "stepScraps": 1, "scrapExponentPower": 1}
            """;
        balance.weapon_rankup_requirements = """
            {"baseCash": 5000, "cashPerLevel": 5000, "stepCash": 10, "cashExponentPower": 1,
             "baseWrench": 5, "wrenchesPerLevel": 5, "stepWrench": 1, "wrenchExponentPower": 1,
             "baseScraps": 50, "scrapsPerLevel": 25, "stepScraps": 1, "scrapExponentPower": 1}
            """;
        balance.weapon_salvage_parts_price = 50;
        balance.weapon_salvage_tool_price = 25;
        // Six entries, as in the scrap list below, where each entry is 15 more than the one
        // before.
        balance.weapon_upgrade_added_cash = "[250, 500, 750, 1000, 1250, 1500]";
        balance.weapon_upgrade_added_scrap = "[12, 27, 42, 57, 72, 87]";

        balance.pass_level_xp_requirement = 100;
        balance.pass_level_skip_price = 300;

        // The three gem packs are in the ratio 1 to 2 to 3, which keeps them distinguishable in a
        // test.
        balance.iap_cash_pack_amount = 2500;
        balance.iap_gem_pack_amount = 80;
        balance.iap_gem_pack_2_amount = 160;
        balance.iap_gem_pack_3_amount = 240;
        // Four rising amounts, the same number as in the cash list below.
        balance.iap_gem_purchases = "[400, 2400, 7400, 15000]";
        balance.iap_cash_purchases = "[1000, 5000, 25000, 100000]";
        balance.iap_resource_pack_1_cash = 5000;
        (balance.iap_resource_pack_3_cash, balance.iap_resource_pack_3_gems) = (25000, 1000);
        balance.iap_scrap_pack_2_scrap = 100;
        balance.iap_starterpack_cash = 5000;
        balance.iap_starterpack_scrap = 25;
        balance.iap_starterpack_available_interval = 14400;
        (balance.iap_toolspack_available_interval, balance.iap_toolspack_reccur_interval) = (86400, 345600);
        balance.iap_monthly_available_pile_of_materials = balance.iap_monthly_available_pile_of_tools = 5;
        balance.iap_weapon_chest_refresh_interval_short = 10800;
        (balance.iap_forcepopup_interval_short, balance.iap_forcepopup_interval_long) = (7200, 86400);
    }
}
