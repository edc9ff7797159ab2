namespace Game;

/// <summary>A status effect on an actor. If the effect has a value, the comment tells its unit.</summary>
public enum ModificationType
{
    /// <summary>Percent.</summary>
    DAMAGE_BUFF = 0,
    /// <summary>Percent.</summary>
    TAKE_INCREASED_DAMAGE = 1,
    /// <summary>From 0 to 1.</summary>
    RESIST_DAMAGE = 2,
    /// <summary>From 0 to 1.</summary>
    RESIST_EXPLOSIVES = 3,
    STUNNED = 4,
    /// <summary>Percent of the maximum health, lost evenly over the duration.</summary>
    BLEED_MAX_HP = 5,
    /// <summary>Percent.</summary>
    MOVESPEED_LOSS = 6,
    /// <summary>Percent.</summary>
    CHILL = 7,
    INVULNRABLE = 8,
    /// <summary>Damage of each tick.</summary>
    POISON = 9,
    /// <summary>A chance from 0 to 1.</summary>
    DODGE = 10,
    FROZEN = 11,
    /// <summary>0.5 means 50 % more damage.</summary>
    INC_DAMAGE_FROM_AUTOMATICS = 12,
    /// <summary>A chance from 0 to 1. Useless against sniper rifles.</summary>
    ROLL_DODGE = 13,
    /// <summary>Percent.</summary>
    MOVESPEED_BOOST = 14,
    /// <summary>Health points.</summary>
    SHIELD_WITH_IDENTIFIER = 15,
    /// <summary>Health points.</summary>
    SHIELD = 16,
}

/// <summary>What happens when an actor gets an effect that it already has.</summary>
public enum ModificationApplyMode
{
    /// <summary>The effect starts again, with the higher value.</summary>
    UPDATE = 0,
    /// <summary>Both effects run side by side.</summary>
    STACK = 1,
    /// <summary>The effect starts again, with the sum of both values.</summary>
    INCREASE = 2,
    /// <summary>Both effects run side by side. If they have the same identifier, the first one starts again instead, with the higher value.</summary>
    STACK_WITH_IDENTIFIER = 3,
}
