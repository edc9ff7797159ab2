/*
 * Declares a public field for each value of the balance. The constructor fills them by reflection:
 * a key in the JSON files must equal the field's name, and the field's type decides which JSON it
 * accepts. Loading fails if a key has no field, a public field has no key, or a key is set twice,
 * so a field and its key must be added, renamed or removed together. Tables are kept as JSON text
 * in string fields, which their users have to parse. Code reads the current values through
 * Corvane.gameConfig.
 */
namespace Game;

/// <summary>
/// The numbers of the game's balance. The files in <c>content/balance</c> set and explain them; a server may send other values.
/// </summary>
public sealed partial class CorvaneGameConfig
{
    // general.json
    public int none;
    /// <summary>
    /// The empty text only avoids null until the constructor's body assigns the value from the
    /// files. MendTables leaves a received empty text as it is, so it does not bring back the
    /// game's own value.
    /// </summary>
    public string support_email = "";
    public string global_announcement = "";
    public int show_interstitials;
    public int no_interstitials_since_last_purchase;
    public string no_interstitials_if_first_version_lower_than = "";
    public int no_interstitials_before_global_level_index;
    public string newest_version = "";
    public int newest_version_cooldown;
    public int pause_seconds_from_background;
    /// <summary>
    /// Only the value 1 has an effect in GraphicsQuality, and only at quality level 0, where
    /// OptimiseRagdolls then becomes true. It is read on each use, so a new configuration applies
    /// at once.
    /// </summary>
    public int gameplay_optimisations;
    public int remove_video_rewards;
    public int remove_revive_video_reward;
    /// <summary>
    /// With 1, GraphicsQuality picks level 0 or 1 from the device's memory and name; any other
    /// value gives level 1. It is read only while no level is known, so a later change does not
    /// move a level that was already chosen.
    /// </summary>
    public int dynamic_quality;
    public int general_timeskip_chest_max;
    public int general_timeskip_chest_time;
    public int general_min_unpicked_cash;
    public int general_claim_items_price;
    public int cloud_sign_in_popup_min_world;

    // player.json
    public float revive_invulnrability_time;
    /// <summary>
    /// The file must give a whole number: 2.5 is reported as "general_revive_price is no Int32."
    /// </summary>
    public int general_revive_price;
    public int general_ad_revive_count;
    /// <summary>
    /// A float field also takes a whole number, so 5 in the file becomes 5f.
    /// </summary>
    public float general_revive_timer;
    public int player_starting_gems;
    public int player_tutorial_parts;
    public int player_tutorial_cash;
    public int player_invulnerable_enemies_dead;
    public float ultimate_charge_base_enemy;
    public float ultimate_charge_player_health;

    // loot.json
    public int lc_lootboxgems_gems_min;
    public int lc_lootboxgems_gems_max;
    /// <summary>
    /// This is text even if it holds a single number: a bare 30 in the file is refused, while "30",
    /// an array or an object is accepted.
    /// </summary>
    public string lc_lootbox_cooldown = "";
    public string lc_lootbox_drop_enemy_count = "";
    public string lc_lootbox_order = "";
    public float lc_bonus_droprate_from_pass;
    public float heal_drop_chance;
    public float heal_amount_factor;
    /// <summary>
    /// An array or object in the file arrives here as compact JSON, so [ 1, 2 ] is stored as [1,2].
    /// FromBalance can keep the parsed form; it compares configuration objects, not texts, so
    /// changing this field in place does not make it compute again.
    /// </summary>
    public string loot_drop_table = "";
    public string loot_cash_min_max = "";
    public float loot_cash_elite_multiplier;
    public float loot_item_drop_percent;
    public float loot_scrap_drop_percent;
    public float loot_cash_drop_percent;
    public float loot_gem_drop_percent;
    public float loot_wrench_drop_percent;
    public float loot_cash_drop_multiplier;
    public float loot_item_drop_chance_stacking_increase;
    public float loot_elite_item_drop_multiplier;
    public float loot_wrench_drop_chance_stacking_increase;
    public float loot_drop_item_level_multiplier;
    public int loot_drop_item_level_addition_max;

    // inventory.json
    public int player_starting_inventory_slot_count;
    public int player_starting_inventory_slot_count_gear;
    /// <summary>
    /// MendTables looks at text fields only. A number that was received stays, even 0 or a negative
    /// one.
    /// </summary>
    public int inventory_expand_slot_price;
    public int inventory_expand_step_price_increase;
    public int inventory_expand_step_size;
    public int inventory_max_size;

    // enemies.json
    public float enemy_alert_hit_range;
    public float enemy_alert_death_range;
    public float enemy_alert_player_fire_range_multiplier;
    public float enemy_sight_range;
    public float enemy_looking_alert_multiplier;
    /// <summary>
    /// CheckTables finds the type of a table's entries by looking for the field's name in the
    /// BalanceTable attributes. Without a match it skips the entries and reports nothing, so a
    /// rename must include any such attribute.
    /// </summary>
    public string enemy_base_data = "";
    public float enemy_health_level_multiplier;
    public float enemy_health_level_exponent;
    public float enemy_damage_level_multiplier;
    public float enemy_convert_elite_chance;
    public float enemy_base_cp_multiplier;
    public float enemy_cp_level_exponent;
    public string miniboss_name_counts = "";
    public string miniboss_stages = "";
    public int miniboss_breakpoint_weight;

    // worlds/, a file for each world
    public string worlds = "";

    // episodes.json
    public string episodes = "";

    // raids.json
    public string raid = "";
    /// <summary>
    /// The headings of these groups are for people: the reader accepts a key from any .json file
    /// directly in the balance folder. If two files set the same key, the fault is reported for the
    /// one that sorts later.
    /// </summary>
    public float raid_boss_player_min_health;
    public float raid_boss_chance;
    public int raid_boss_level_reduction;

    // operations.json
    public string operations = "";
    public string operations_gen = "";
    public string operations_gen_scaling_offsets = "";
    public int operations_spinagain_gems;

    // expeditions.json
    public int expedition_available_interval;
    public int expedition_key_refresh_interval;
    public int expedition_max_entries;
    /// <summary>
    /// Case counts too: a key that ends in leveloffsets would not be found.
    /// </summary>
    public string expedition_generation_scaling_levelOffsets = "";
    public int expedition_max_level_step;
    public int expedition_min_level_step;
    /// <summary>
    /// The largest possible value is 2147483647; a greater number does not fit an int and is
    /// refused when the file is read.
    /// </summary>
    public int expedition_start_timestamp;
    public int boost_wheel_spin_again_gems;

    // chests.json
    public int chests_gem_price_per_3_min;
    public int chests_epic_reward_interval;
    public int chests_instant_open_story;
    public float chest_boost_extra_multiplier_cash;
    public float chest_boost_extra_multiplier_scrap;
    public int chest_boost_gem_price;
    public int chest_boost_starting_free_boosts;

    // agents.json
    public string agent_card_upgrade_data = "";
    public string agent_data_overrides = "";
    public string agent_level_brackets = "";
    public string agent_level_bracket_prices_cards = "";
    public string agent_level_bracket_prices_cash = "";

    // weapons.json
    public string weapon_max_levels = "";
    public string weapon_rank_upgrade_increments = "";
    /// <summary>
    /// The spelling is also that of the key in the file. Renaming only the field gives two
    /// problems, one for a key without a field and one for a field without a key.
    /// </summary>
    public string weapon_dissassemble_rewards = "";
    public int weapon_salvage_parts_price;
    public int weapon_salvage_tool_price;
    public string weapon_category_attribute_list = "";
    public string weapon_attribute_config = "";
    public string weapon_upgrade_requirements = "";
    public string weapon_rankup_requirements = "";
    public string weapon_limitbreak_requirements = "";
    public string weapon_scaling_regular = "";
    public string weapon_scaling_rank = "";
    public string weapon_scaling_limitbreak = "";
    public float weapon_rarities_scaling;
    public float weapon_scaling_exponent;
    public float weapon_itemlevel_scaling;
    public string weapon_upgrade_added_scrap = "";
    public string weapon_upgrade_added_cash = "";

    // gear.json
    public string gear_bonus_config = "";
    public string gear_stats_config = "";
    public string gear_bonus_layouts = "";

    // shop.json
    public int iap_forcepopup_interval_long;
    public int iap_forcepopup_interval_short;
    public int iap_cash_pack_amount;
    public int iap_gem_pack_amount;
    public int iap_gem_pack_2_amount;
    public int iap_gem_pack_3_amount;
    public int iap_agent_shards_single_price;
    public string iap_gem_purchases = "";
    public string iap_cash_purchases = "";
    public int iap_resource_pack_1_cash;
    public int iap_resource_pack_2_cash;
    public int iap_resource_pack_3_cash;
    public int iap_resource_pack_4_cash;
    public int iap_resource_pack_1_gems;
    public int iap_resource_pack_2_gems;
    public int iap_resource_pack_3_gems;
    public int iap_resource_pack_4_gems;
    public int iap_scrap_pack_1_scrap;
    public int iap_scrap_pack_2_scrap;
    public int iap_scrap_pack_3_scrap;
    public int iap_scrap_pack_4_scrap;
    public string iap_chest_prices = "";
    public int iap_starterpack_cash;
    public int iap_starterpack_gems;
    public int iap_starterpack_scrap;
    public int iap_starterpack_available_interval;
    public int iap_starterpack_weapon_extralevels;
    public int iap_chestpack_gem_count;
    public int iap_chestpack_available_interval;
    public int iap_chestpack_reccur_interval;
    public int iap_limitbreakpack_gem_count;
    public int iap_limitbreakpack_available_interval;
    public int iap_limitbreakpack_reccur_interval;
    public int iap_agentsshardspack_shards_count;
    public int iap_agentsshardspack_available_interval;
    public int iap_agentsshardspack_reccur_interval;
    public int iap_toolspack_gems_count;
    public int iap_toolspack_tools_count;
    public int iap_toolspack_available_interval;
    public int iap_toolspack_reccur_interval;
    public int iap_gemspack_first_purchase_bonus;
    public int iap_monthly_available_pile_of_materials;
    public int iap_monthly_available_pile_of_tools;
    public int iap_monthly_pile_of_materials_amount;
    public int iap_monthly_pile_of_materials_price;
    public int iap_monthly_pile_of_tools_amount;
    public int iap_monthly_pile_of_tools_price;
    public int iap_weapon_chest_refresh_interval;
    public int iap_weapon_chest_refresh_interval_short;
    public int iap_upgrade_chest_refresh_interval;
    public int iap_weapon_chest_token_price;
    public int iap_materialsMegaBundle_availabel_interval;
    public int iap_materialsMegaBundle_gemsAmount;
    public int iap_materialsMegaBundle_materialsAmount;
    public int iap_materialsMegaBundle_cashAmount;
    public int iap_materialsMegaBundle_reccurInterval;
    public int iap_lmgpack_duration;
    public int iap_lmgpack_recur_interval;
    public int iap_lmgpack_cashAmount;
    public int iap_lmgpack_scrapAmount;
    public int iap_raidoffer_duration;
    public int iap_raidoffer_recur_interval;
    public int iap_raidoffer_ticketAmount;
    public int iap_tripleOffer_duration;
    public int iap_tripleOffer_recur_interval;
    /// <summary>
    /// A 0 must be written in the file as well, because a field that is left out is reported and
    /// not taken as 0.
    /// </summary>
    public int iap_testing_enable_all_offers;

    // season-pass.json
    public int pass_xp_gain_regular;
    public int pass_xp_gain_raid;
    public int pass_xp_gain_operations;
    public int pass_xp_gain_expeditions;
    public int pass_time_start;
    public int pass_level_xp_requirement;
    public int pass_level_skip_price;
    public int pass_ending_notification;

    // account.json
    public string account_xp_requirements = "";
    public int account_xp_per_loot_level;
    public string account_xp_specop_diff_mul = "";
    public int account_unlocklvl_shop_dailies;
    public int account_unlocklvl_operations;
    public int account_unlocklvl_operations_hard;
    public int account_unlocklvl_operations_extreme;
    public int account_unlocklvl_expeditions;
    public int account_unlocklvl_raids;
    public int account_unlocklvl_workshop;
    public int account_unlocklvl_loadout;
    /// <summary>
    /// If the game's own value is a table, a broken received one, such as [{"a":1}, is replaced as
    /// a whole; MendTables does not merge entries.
    /// </summary>
    public string account_levelup_rewards = "";
    public float account_story_multiplier;
    public int account_raid_unlock_ticket_reward;
    public int account_workshop_unlock_fragment_reward;
    public int account_starting_gems;

    // timers.json
    public int timers_revive_ad_reset;
    public int timers_shop_daily_reset;
    public int timers_operation_reset;
    public int timers_discount_available;

    // workshop.json
    public int workshop_max_level;
    /// <summary>
    /// A table can come from one key in a file or from a subfolder with the field's name, but not
    /// from both.
    /// </summary>
    public string workshop_xp_requirements = "";
    public string workhshop_gear_rarity_craft_weights = "";
    public int workshop_free_crafts_gear_body;
}
