/*
 * Translates one gear bonus into a change of the agent's StatModifierSet. The bonus value is
 * worked out once, from its rarity and roll, and the switch on the id then picks the modifier and
 * the way to apply it: as a factor, as an added fraction, as an added plain number, or as a set
 * value. The set belongs to the caller and is changed in place, so calling this twice for the same
 * bonus applies it twice.
 */
using static Game.GearBonusId;
using static Game.StatModifierType;

namespace Game;

public static partial class GearUtils
{
    /// <summary>Adds a gear bonus to the agent's modifiers for a fight.</summary>
    public static void ParseGearBonusToImprovement(Gear.Bonus bonus, StatModifierSet set)
    {
        var value = bonus.GetValue();
        // Percentages become fractions: a value of 15 gives a share of 0.15, and so a factor of
        // 1.15 in the multiplying cases.
        var share = value / 100;
        switch (bonus.id)
        {
            // These have no effect in a fight.
            case GearBonusId.UNSET or REDUCE_AOE_DAMAGE_TAKEN or EXPLOSIVE_RADIUS_INCREASE_DAMAGE_REDUCE: break;

            // Factors compound: pistol bonuses of 10 and 20 give 1.1 * 1.2 = 1.32, not 1.3.
            case INCREASE_PISTOL_DAMAGE: set.Multiply(PISTOL_DAMAGE_MUL, 1 + share); break;
            case INCREASE_SMG_DAMAGE: set.Multiply(SMG_DAMAGE_MUL, 1 + share); break;
            case INCREASE_AR_DAMAGE: set.Multiply(ASSAULT_RIFLE_DAMAGE_MUL, 1 + share); break;
            case INCREASE_SNIPER_DAMAGE: set.Multiply(SNIPER_DAMAGE_MUL, 1 + share); break;
            case INCREASE_EXPLOSIVE_DAMAGE: set.Multiply(EXPLOSIVE_DAMAGE_MUL, 1 + share); break;
            case INCREASE_SHOTGUN_DAMAGE: set.Multiply(SHOTGUN_DAMAGE_MUL, 1 + share); break;
            case INCREASE_MOVEMENT_SPEED: set.Multiply(MOVEMENT_SPEED_MUL, 1 + share); break;
            case INCREASE_DAMAGE_WHEN_NOT_SHOOTING: set.Multiply(DAMAGE_SINGLE_SHOT_NOT_SHOOTING_MUL, 1 + share); break;
            case DAMAGE_BOOST_FOR_EVERY_ENEMY_CLOSE: set.Multiply(DAMAGE_MUL_EVERY_CLOSE_ENEMY, 1 + share); break;
            case PISTOL_INCREASED_DAMAGE_FOR_OTHER_COOLDOWNS:
                set.Multiply(PISTOL_DAMAGE_MUL_EVERY_OTHER_WEAPON_CD, 1 + share);
                break;
            case ASSAULT_RIFLE_BONUS_DAMAGE_LOW_AMMO: set.Multiply(ASSAULT_RIFLE_DAMAGE_MUL_MISSING_AMMO, 1 + share); break;
            // The factor is fixed at 2, so neither rarity nor roll matters here or in the next
            // case.
            case GearBonusId.RICOCHET_CHANCE_DOUBLED: set.Multiply(RICOCHET_CHANCE_MUL, 2); break;
            case SLOW_VALUES_DOUBLED: set.Multiply(SLOW_POWER_MUL, 2); break;

            // Chances are added as fractions, so a value of 5 adds 0.05.
            case INCREASE_CRIT_CHANCE_WHEN_FULL_HP: set.Add(CRIT_CHANCE_ADD_FULL_HP, share); break;
            case CHANCE_AVOID_DAMAGE: set.Add(DODGE_CHANCE_ALL_VAL, share); break;
            case SHOTGUN_PIERCE_CHANCE: set.Add(SHOTGUN_PIERCE_CHANCE_ADD, share); break;
            case EXPLOSIVES_INSTA_KILL_NON_BOSS_CHANCE: set.Add(INSTA_KILL_EXPLOSIVE_CHANCE, share); break;

            // The modifier below starts at 0, so the bonus is added. The other modifiers named _MUL start at 1 and are multiplied.
            case REDUCE_DAMAGE_TAKEN_AFTER_TAKING_DAMAGE_DUR: set.Add(DAMAGE_RESISTANCE_AFTER_TAKING_DAMAGE_MUL, share); break;

            // From here on the value is added as it is, without the division by 100. Using share
            // instead would make these effects a hundred times weaker.
            case REDUCE_DAMAGE_TAKEN: set.Add(DAMAGE_RESISTANCE_ALL_FLAT, value); break;
            case SHIELD_ON_STAGE_START: set.Add(SHIELD_ON_STAGE_START_VAL, value); break;
            case DAMAGE_BOOST_TEMP_ON_EXPLOSIVE_HIT: set.Add(DAMAGE_BOOST_ON_EXPLOSIVE_HIT_VAL, value); break;
            // Both enums have a member of this name and both are imported statically, so the name
            // must be qualified.
            case GearBonusId.SLOW_ADJACENT_ENEMIES_ON_KILL: set.Add(StatModifierType.SLOW_ADJACENT_ENEMIES_ON_KILL, value); break;
            case GAIN_SHIELD_WHEN_RELOAD: set.Add(SHIELD_TEMPORARY_ON_RELOAD_VAL, value); break;
            case INCREASE_MOVEMENT_SPEED_WHEN_TAKING_DAMAGE: set.Add(MOVESPEED_BOOST_ON_HIT_TAKEN_VAL, value); break;
            case TEMPORARY_SHIELD_AFTER_KILLING_ENEMY: set.Add(SHIELD_TEMPORARY_ON_KILL_VAL, value); break;
            case CRITICAL_HITS_STUN: set.Add(CRITICAL_HITS_STUN_DUR, value); break;
            case CRITICAL_HITS_REDUCE_RELOADS: set.Add(CRITICAL_HITS_REDUCE_ACTIVE_COOLDOWNS_SEC, value); break;
            case CHANCE_TO_LIFESTEAL: set.Add(LIFESTEAL_CHANCED_VAL, value); break;
            case SNIPERS_STUN_NONBOSS: set.Add(SNIPER_STUNS_NONBOSS_DUR, value); break;

            case PISTOL_SHOTS_BOUNCE_WALLS_TO_ENEMIES: set.Set(PISTOL_RICOCHET_WALL, value); break;
            // Passes 1 whatever the value of the bonus is.
            case EXPLOSIVES_INSTANT_RELOAD_NON_EXPLOSIVE: set.Set(EXPLOSIVE_HIT_INSTANT_RELOAD_NON_EXPLOSIVE, 1); break;

            // An id without a case only logs an error, and the agent gets nothing from the bonus.
            // A new id therefore needs a case above, even if it has no effect in a fight.
            default: Log.Error($"[GearUtils.ParseGearBonusToImprovement] UNPARSED: {bonus.id}"); break;
        }
    }
}
