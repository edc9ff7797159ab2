namespace Game;

/// <summary>A status effect that an actor can be under for a while.</summary>
public enum ModificationType
{
    /// <summary>Percent more damage dealt.</summary>
    DAMAGE_BUFF = 0,
    /// <summary>Percent more damage taken.</summary>
    TAKE_INCREASED_DAMAGE = 1,
    /// <summary>The share of the damage that the actor does not take.</summary>
    RESIST_DAMAGE = 2,
    RESIST_EXPLOSIVES = 3,
    STUNNED = 4,
    /// <summary>Percent of the maximum health that the actor loses evenly over the duration.</summary>
    BLEED_MAX_HP = 5,
    /// <summary>Percent slower.</summary>
    MOVESPEED_LOSS = 6,
    /// <summary>Percent slower.</summary>
    CHILL = 7,
    INVULNRABLE = 8,
    /// <summary>Damage of every tick.</summary>
    POISON = 9,
    /// <summary>Chance to dodge a hit.</summary>
    DODGE = 10,
    FROZEN = 11,
    /// <summary>Pistols, submachine guns and assault rifles do more damage to the actor. 0.5 means 50 % more.</summary>
    INC_DAMAGE_FROM_AUTOMATICS = 12,
    /// <summary>Chance to dodge a hit of any weapon but a sniper rifle.</summary>
    ROLL_DODGE = 13,
    /// <summary>Percent faster.</summary>
    MOVESPEED_BOOST = 14,
    /// <summary>Shield points. Shields with different identifiers add up.</summary>
    SHIELD_WITH_IDENTIFIER = 15,
    /// <summary>Shield points.</summary>
    SHIELD = 16,
}

/// <summary>How an effect is applied to an actor that already has an effect of the same type.</summary>
public enum ModificationApplyMode
{
    /// <summary>Each type has one entry, which is refreshed.</summary>
    UPDATE = 0,
    /// <summary>Every application has an entry of its own.</summary>
    STACK = 1,
    /// <summary>Each type has one entry, whose value grows.</summary>
    INCREASE = 2,
    STACK_WITH_IDENTIFIER = 3,
}
