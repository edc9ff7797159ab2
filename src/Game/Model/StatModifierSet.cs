/*
 * Collects an actor's bonuses in a dictionary that begins with the neutral value of each modifier
 * in Entries. Bonuses are then put on top with Add, Multiply or Set, and Get reads the result. The
 * neutral value decides how a bonus must be applied: a modifier that starts at 0 needs Add or Set
 * first, while one that starts at 1 can be multiplied at once. Reset has to run before a
 * recalculation, or the old bonuses count again.
 */
using System.Globalization;

namespace Game;

/// <summary>An actor's total bonuses from skills, gear and boosts, with one number for each <see cref="StatModifierType"/>.</summary>
public sealed partial class StatModifierSet
{
    /// <summary>Each modifier with its neutral value.</summary>
    static readonly (StatModifierType Type, float Neutral)[] Entries =
    [
        (StatModifierType.EXTRA_LIVES, 0),
        (StatModifierType.BOUNCE_WALL_CHANCE_ADD, 0),
        (StatModifierType.RICOCHET_CHANCE_ADD, 0),
        (StatModifierType.PIERCE_CHANCE_ADD, 0),
        (StatModifierType.EXPLOSIVE_RADIUS_MUL, 1),
        (StatModifierType.DAMAGE_RESISTANCE_ALL_VAL, 0),
        (StatModifierType.COOLDOWN_MUL, 1),
        (StatModifierType.CRIT_DAMAGE_ADD, 0),
        (StatModifierType.CRIT_CHANCE_ADD, 0),
        (StatModifierType.HEALTH_MUL, 1),
        (StatModifierType.HEALTH_ADD, 0),
        (StatModifierType.DAMAGE_MUL, 1),
        (StatModifierType.FREEZE_ON_KILL_CHANCE, 0),
        (StatModifierType.STUN_ON_KILL_CHANCE, 0),
        (StatModifierType.ZAP_ELECTRICITY_ON_KILL_CHANCE, 0),
        (StatModifierType.BLOOD_BLAST_ON_KILL_CHANCE, 0),
        (StatModifierType.TOXIC_BULLET_CHANCE, 0),
        (StatModifierType.EXPLODING_BULLET_CHANCE, 0),
        (StatModifierType.DODGE_CHANCE_PROJECTILE, 0),
        (StatModifierType.DAMAGE_RESISTANCE_MELEE_VAL, 0),
        (StatModifierType.DAMAGE_RESISTANCE_RANGED_VAL, 0),
        (StatModifierType.DAMAGE_RESISTANCE_EXPLOSIVE_VAL, 0),
        (StatModifierType.SHOTGUN_SPREAD_MUL, 1),
        (StatModifierType.SHOTGUN_DAMAGE_MUL, 1),
        (StatModifierType.SMG_AMMO_FLAT, 0),
        (StatModifierType.SMG_COOLDOWN_MUL, 1),
        (StatModifierType.SMG_DAMAGE_MUL, 1),
        (StatModifierType.SMG_ACCURACY_MUL, 1),
        (StatModifierType.EXPLOSIVE_COOLDOWN_MUL, 1),
        (StatModifierType.STUN_DURATION_MUL, 1),
        (StatModifierType.STUNNED_ENEMIES_MORE_DAMAGE_PRC, 1),
        (StatModifierType.ASSAULT_RIFLE_RANGE_MUL, 1),
        (StatModifierType.ASSAULT_RIFLE_DAMAGE_MUL, 1),
        (StatModifierType.PISTOL_AMMO_FLAT, 0),
        (StatModifierType.PISTOL_DAMAGE_MUL, 1),
        (StatModifierType.SNIPER_CRIT_CHANCE_ADD, 0),
        (StatModifierType.SNIPER_DAMAGE_MUL, 1),
        (StatModifierType.EXPLOSIVE_DAMAGE_MUL, 1),
        (StatModifierType.ACCURACY_MUL, 1),
        (StatModifierType.RANGE_MUL, 1),
        (StatModifierType.FREEZE_STUN_MUL, 1),
        (StatModifierType.MOVEMENT_SPEED_MUL, 1),
        (StatModifierType.CRIT_CHANCE_ADD_FULL_HP, 0),
        (StatModifierType.RICOCHET_CHANCE_MUL, 1),
        (StatModifierType.SLOW_POWER_MUL, 1),
        (StatModifierType.SHOTGUN_PIERCE_CHANCE_ADD, 0),
        (StatModifierType.DODGE_CHANCE_ALL_VAL, 0),
        (StatModifierType.CRITICAL_HITS_STUN_DUR, 0),
        (StatModifierType.SNIPER_STUNS_NONBOSS_DUR, 0),
        (StatModifierType.MOVESPEED_BOOST_ON_HIT_TAKEN_VAL, 0),
        (StatModifierType.DAMAGE_BOOST_ON_EXPLOSIVE_HIT_VAL, 0),
        (StatModifierType.SHIELD_ON_STAGE_START_VAL, 0),
        (StatModifierType.SLOW_ADJACENT_ENEMIES_ON_KILL, 0),
        (StatModifierType.SHIELD_TEMPORARY_ON_RELOAD_VAL, 0),
        (StatModifierType.DAMAGE_SINGLE_SHOT_NOT_SHOOTING_MUL, 1),
        (StatModifierType.DAMAGE_MUL_EVERY_CLOSE_ENEMY, 1),
        (StatModifierType.SHIELD_TEMPORARY_ON_KILL_VAL, 0),
        (StatModifierType.INSTA_KILL_EXPLOSIVE_CHANCE, 0),
        (StatModifierType.PISTOL_DAMAGE_MUL_EVERY_OTHER_WEAPON_CD, 1),
        (StatModifierType.ASSAULT_RIFLE_DAMAGE_MUL_MISSING_AMMO, 1),
        (StatModifierType.PISTOL_RICOCHET_WALL, 0),
        (StatModifierType.DAMAGE_RESISTANCE_AFTER_TAKING_DAMAGE_MUL, 0),
        (StatModifierType.CRITICAL_HITS_REDUCE_ACTIVE_COOLDOWNS_SEC, 0),
        (StatModifierType.LIFESTEAL_CHANCED_VAL, 0),
        (StatModifierType.EXPLOSIVE_HIT_INSTANT_RELOAD_NON_EXPLOSIVE, 0),
        (StatModifierType.DAMAGE_MUL_CLOSE_ENEMIES, 1),
        (StatModifierType.RICOCHET_DAMAGE_MUL, 1),
        (StatModifierType.EXPLOSIVES_SLOW, 0),
        (StatModifierType.PISTOL_RELOAD_SHORTEN_COOLDOWN_VAL, 0),
        (StatModifierType.MOVESPEED_BOOST_ON_KILL_VAL, 0),
        (StatModifierType.SHIELD_PERCENT_ON_LEVEL_START_HPMUL, 0),
        (StatModifierType.DAMAGE_RESISTANCE_ALL_FLAT, 0),
    ];

    /// <summary>
    /// Holds the running totals. Its capacity fits the whole table, so filling it in Reset needs no
    /// growth.
    /// </summary>
    readonly Dictionary<StatModifierType, float> values = new(Entries.Length);

    /// <summary>
    /// Fills the values at once, so that a new set already has its multipliers at 1 and not at 0.
    /// </summary>
    public StatModifierSet() => Reset();

    /// <summary>
    /// Returns the same object to its starting state, so that references to it stay valid.
    /// </summary>
    public void Reset()
    {
        // Clearing also removes types that Set, Add or Multiply brought in and that the table does
        // not list.
        values.Clear();
        foreach (var (type, neutral) in Entries) values[type] = neutral;
    }

    /// <summary>
    /// A type without an entry reads as 0, even if it is meant as a factor. A new multiplier
    /// therefore needs a row with 1 in Entries.
    /// </summary>
    public float Get(StatModifierType type) => values.GetValueOrDefault(type);

    /// <summary>
    /// Replaces the total, so bonuses that were added or multiplied earlier are lost.
    /// </summary>
    public void Set(StatModifierType type, float value) => values[type] = value;

    /// <summary>
    /// Adds to the current total: two additions of 0.1 to CRIT_CHANCE_ADD give about 0.2, and 0.5
    /// added to DAMAGE_MUL gives 1.5.
    /// </summary>
    public void Add(StatModifierType type, float amount) => values[type] = Get(type) + amount;

    /// <summary>
    /// Factors compound: DAMAGE_MUL goes from 1 over 1.2 to 1.8 with the factors 1.2 and 1.5. A
    /// total of 0 stays 0. The order matters if Add is used on the same type: adding 1 and then
    /// doubling turns 1 into 4, the other way round into 3.
    /// </summary>
    public void Multiply(StatModifierType type, float factor) => values[type] = Get(type) * factor;

    /// <summary>
    /// Writes entries such as {"DAMAGE_MUL":1.5 }. The invariant culture keeps the decimal point,
    /// as a decimal comma would look like the comma between entries.
    /// </summary>
    public override string ToString() => "[" + string.Join(",", values.Select(entry =>
        string.Create(CultureInfo.InvariantCulture, $"{{\"{entry.Key}\":{entry.Value} }}"))) + "]";
}
