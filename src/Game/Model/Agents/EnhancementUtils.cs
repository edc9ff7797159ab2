/*
 * Turns enhancements into a share of combat power, into texts for the player, and into changes of
 * a StatModifierSet. Each of these has its own switch over EnhancementId with its own fallback: 2
 * percent, an untranslated UNKNOWN, or an error in the log. A new id therefore compiles without
 * any of them and has to be added to each switch by hand. The class keeps no state;
 * ParseEnhancementToImprovement writes into the set that its caller passes in. Of an enhancement's
 * two values, only value1 is read here.
 */
using static Game.EnhancementId;
using static Game.StatModifierType;

namespace Game;

/// <summary>The combat power, texts and effects of enhancements.</summary>
public static class EnhancementUtils
{
    /// <summary>
    /// Counts in full whatever value1 is. Only damage and health are worked out from value1: a
    /// DAMAGE_PRC_BONUS of 10 gives 10 * 0.5 = 5 percent.
    /// </summary>
    const float UltimatePower = 10;
    /// <summary>
    /// Applies to each id without its own arm in GetCombatPowerValue, so a crit bonus of 5 and one
    /// of 50 both count as 2 percent.
    /// </summary>
    const float UsualPower = 2;

    /// <summary>Returns how many percent the enhancement adds to the combat power.</summary>
    public static float GetCombatPowerValue(AgentEnhancement enhancement) => enhancement.id switch
    {
        DAMAGE_PRC_BONUS => AgentUtils.DamageBonusToCombatPowerPercent(enhancement.value1),
        HEALTH_FLAT_BONUS => AgentUtils.HealthToCombatPowerPercent(enhancement.value1),
        ULTIMATE_UNLOCK => UltimatePower,
        _ => UsualPower,
    };

    /// <summary>Returns the enhancement's description, in which {0} stands for its value.</summary>
    public static string GetDescriptionFormat(EnhancementId id) => id switch
    {
        DAMAGE_PRC_BONUS => Text("ae_damage_prc_bonus") + " +{0}%",
        HEALTH_FLAT_BONUS => Text("ae_health_flat_bonus") + " +{0}",
        CRIT_CHANCE_BONUS => Text("ae_crit_chance_bonus") + " +{0}%",
        CRIT_DAMAGE_BONUS => Text("ae_crit_damage_bonus") + " +{0}%",
        DAMAGE_RESISTANCE => Text("ae_damage_resistance") + " +{0}%",
        SHOTGUN_SPREAD => Text("ae_shotgun_spread") + " -{0}%",
        EnhancementId.SMG_AMMO_FLAT => Text("ae_smg_ammo_flat") + " +{0}",
        SMG_COOLDOWN => Text("ae_smg_cooldown") + " -{0}%",
        EXPLOSIVE_COOLDOWN => Text("ae_explosive_cooldown") + " -{0}%",
        STUN_DURATION_PRC => Text("ae_stun_duration_prc") + " +{0}%",
        EnhancementId.STUNNED_ENEMIES_MORE_DAMAGE_PRC => Text("ae_stunned_enemies_more_damage_prc") + " +{0}%",
        CLOSE_ENEMIES_MORE_DAMAGE => Text("ae_close_enemies_more_damage") + " +{0}%",
        ASSAULT_RIFLE_RANGE => Text("ae_assault_rifle_range") + " +{0}%",
        SHOTGUN_DAMAGE => Text("ae_shotgun_damage") + " +{0}%",
        SMG_ACCURACY => Text("ae_smg_accuracy") + " +{0}%",
        EXPLOSIVE_RADIUS => Text("ae_explosive_radius") + " +{0}%",
        PISTOL_AMMO => Text("ae_pistol_ammo") + " +{0}",
        SNIPER_CRIT_CHANCE => Text("ae_sniper_crit_chance") + " +{0}%",
        ULTIMATE_UNLOCK => $"{Text("ultimate")} {Text("unlocked")}!",

        // These texts already contain the {0}.
        EXPLOSIVE_RESISTANCE => Text("ae_explosive_resistance"),
        MELEE_RESISTANCE => Text("ae_melee_resistance"),
        RANGED_RESISTANCE => Text("ae_ranged_resistance"),
        RICOCHET_MORE_DAMAGE => Text("ae_ricochet_more_damage"),
        BARRIER_AT_START => Text("ae_barrier_at_start"),
        FREEZE_STUN_LONGER => Text("ae_freeze_stun_longer"),
        GRENADES_SLOW => Text("ae_grenades_slow"),
        PISTOL_RELOAD_SHORTEN_COOLDOWNS => Text("ae_pistol_reload_shorten_cd"),
        MOVEMENT_SPEED_ON_KILL => Text("ae_movespeed_on_kill"),
        _ => "UNKNOWN +{0}",
    };

    /// <summary>
    /// The pattern fails for a missing agent and for a null or empty ultimateKey alike, so none of
    /// these leads to a lookup without a usable key.
    /// </summary>
    public static string GetUltimateDescription(AgentId id) =>
        Database.GetAgentForId(id) is { ultimateKey.Length: > 0 } agent ? Text(agent.ultimateKey) : "UNKNOWN";

    /// <summary>Adds the enhancement's effect to the set.</summary>
    public static void ParseEnhancementToImprovement(AgentEnhancement enhancement, StatModifierSet set)
    {
        // The cases need value1 in two units: as it is for flat amounts, and as a fraction for
        // percentages.
        var value = enhancement.value1;
        // 15 becomes 0.15; the fraction survives because value1 is a float.
        var share = value / 100;
        // The cases form three groups: factors go to Multiply, where 1 changes nothing, while
        // fractions and flat amounts go to Add, where 0 changes nothing. A new case must match the
        // unit of its stat.
        switch (enhancement.id)
        {
            // A value1 of 15 multiplies DAMAGE_MUL by 1.15.
            case DAMAGE_PRC_BONUS: set.Multiply(DAMAGE_MUL, 1 + share); break;
            case SHOTGUN_SPREAD: set.Multiply(SHOTGUN_SPREAD_MUL, 1 + share); break;
            // The share is subtracted to shorten the cooldown: 20 gives a factor of 0.8. At 100
            // the factor reaches 0, and above that it is negative.
            case SMG_COOLDOWN: set.Multiply(SMG_COOLDOWN_MUL, 1 - share); break;
            case EXPLOSIVE_COOLDOWN: set.Multiply(EXPLOSIVE_COOLDOWN_MUL, 1 - share); break;
            case STUN_DURATION_PRC: set.Multiply(STUN_DURATION_MUL, 1 + share); break;
            // EnhancementId and StatModifierType both have this name and both are imported
            // statically, so it is ambiguous without its type in front. The same goes for
            // SMG_AMMO_FLAT.
            case EnhancementId.STUNNED_ENEMIES_MORE_DAMAGE_PRC:
                set.Multiply(StatModifierType.STUNNED_ENEMIES_MORE_DAMAGE_PRC, 1 + share);
                break;
            case CLOSE_ENEMIES_MORE_DAMAGE: set.Multiply(DAMAGE_MUL_CLOSE_ENEMIES, 1 + share); break;
            case ASSAULT_RIFLE_RANGE: set.Multiply(ASSAULT_RIFLE_RANGE_MUL, 1 + share); break;
            case SHOTGUN_DAMAGE: set.Multiply(SHOTGUN_DAMAGE_MUL, 1 + share); break;
            case SMG_ACCURACY: set.Multiply(SMG_ACCURACY_MUL, 1 + share); break;
            case EXPLOSIVE_RADIUS: set.Multiply(EXPLOSIVE_RADIUS_MUL, 1 + share); break;
            case RICOCHET_MORE_DAMAGE: set.Multiply(RICOCHET_DAMAGE_MUL, 1 + share); break;
            case FREEZE_STUN_LONGER: set.Multiply(FREEZE_STUN_MUL, 1 + share); break;

            // This group adds fractions: a CRIT_CHANCE_BONUS of 5 adds 0.05, though its text shows
            // +5%.
            case CRIT_CHANCE_BONUS: set.Add(CRIT_CHANCE_ADD, share); break;
            case CRIT_DAMAGE_BONUS: set.Add(CRIT_DAMAGE_ADD, share); break;
            case DAMAGE_RESISTANCE: set.Add(DAMAGE_RESISTANCE_ALL_VAL, share); break;
            case EXPLOSIVE_RESISTANCE: set.Add(DAMAGE_RESISTANCE_EXPLOSIVE_VAL, share); break;
            case MELEE_RESISTANCE: set.Add(DAMAGE_RESISTANCE_MELEE_VAL, share); break;
            case RANGED_RESISTANCE: set.Add(DAMAGE_RESISTANCE_RANGED_VAL, share); break;
            case SNIPER_CRIT_CHANCE: set.Add(SNIPER_CRIT_CHANCE_ADD, share); break;
            case BARRIER_AT_START: set.Add(SHIELD_PERCENT_ON_LEVEL_START_HPMUL, share); break;

            // From here value1 is added undivided: a HEALTH_FLAT_BONUS of 200 adds 200, not 2.
            case HEALTH_FLAT_BONUS: set.Add(HEALTH_ADD, value); break;
            case EnhancementId.SMG_AMMO_FLAT: set.Add(StatModifierType.SMG_AMMO_FLAT, value); break;
            case PISTOL_AMMO: set.Add(PISTOL_AMMO_FLAT, value); break;
            case GRENADES_SLOW: set.Add(EXPLOSIVES_SLOW, value); break;
            case PISTOL_RELOAD_SHORTEN_COOLDOWNS: set.Add(PISTOL_RELOAD_SHORTEN_COOLDOWN_VAL, value); break;
            case MOVEMENT_SPEED_ON_KILL: set.Add(MOVESPEED_BOOST_ON_KILL_VAL, value); break;

            // Unlocking the ultimate changes no stat. Without this empty case it would reach the
            // default and be logged as an error.
            case ULTIMATE_UNLOCK: break;
            // An id without a case, INVALID included, leaves the set unchanged.
            default: Log.Error($"[EnhancementUtils.ParseEnhancementToImprovement] UNPARSED: {enhancement.id}"); break;
        }
    }

    /// <summary>
    /// GetDescriptionFormat evaluates only the arm that matches, so a call looks up one key, or two
    /// for ULTIMATE_UNLOCK.
    /// </summary>
    static string Text(string key) => LocalizedUIText.GetString(key);
}
