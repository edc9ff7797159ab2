namespace Game;

/// <summary>A status effect on an actor. Some effects have a value, such as the damage of a poison.</summary>
public enum ModificationType
{
    /// <summary>Raises the damage that the actor deals. The value is in percent.</summary>
    DAMAGE_BUFF = 0,
    /// <summary>Raises the damage that the actor takes. The value is in percent.</summary>
    TAKE_INCREASED_DAMAGE = 1,
    /// <summary>Lowers the damage that the actor takes. 0.3 means 30 % less.</summary>
    RESIST_DAMAGE = 2,
    /// <summary>Lowers the damage that the actor takes from explosions. 0.3 means 30 % less.</summary>
    RESIST_EXPLOSIVES = 3,
    STUNNED = 4,
    /// <summary>
    /// The actor gradually loses health. The value is the total loss, in percent of the maximum health. Minibosses lose only a quarter of that.
    /// </summary>
    BLEED_MAX_HP = 5,
    /// <summary>Slows the actor. The value is in percent.</summary>
    MOVESPEED_LOSS = 6,
    /// <summary>Slows the actor. The value is in percent, and grows with each hit by a chilling weapon.</summary>
    CHILL = 7,
    INVULNRABLE = 8,
    /// <summary>Poisons the actor. The value is the damage that it takes every half second.</summary>
    POISON = 9,
    /// <summary>Lets the actor dodge hits. The value is the chance, from 0 to 1.</summary>
    DODGE = 10,
    FROZEN = 11,
    /// <summary>Raises the damage that the actor takes from pistols, submachine guns and assault rifles. 0.5 means 50 % more.</summary>
    INC_DAMAGE_FROM_AUTOMATICS = 12,
    /// <summary>
    /// Lets a rolling soldier dodge hits, except explosions, damage over time and hits by sniper rifles.
    /// The value is the chance, from 0 to 1.
    /// </summary>
    ROLL_DODGE = 13,
    /// <summary>Makes the actor faster. The value is in percent.</summary>
    MOVESPEED_BOOST = 14,
    /// <summary>A shield like <see cref="SHIELD"/>, but with an identifier. Another shield with the same identifier renews it.</summary>
    SHIELD_WITH_IDENTIFIER = 15,
    /// <summary>A temporary shield, which takes damage before the health does. The value is the damage that it can still take.</summary>
    SHIELD = 16,
}

/// <summary>What happens when an actor gets an effect that it already has.</summary>
public enum ModificationApplyMode
{
    /// <summary>The effect starts again, with the higher of the old and the new value.</summary>
    UPDATE = 0,
    /// <summary>The old and the new effect run side by side.</summary>
    STACK = 1,
    /// <summary>The effect starts again, with the sum of the old and the new value.</summary>
    INCREASE = 2,
    /// <summary>Like <see cref="UPDATE"/> if both effects have the same identifier. Otherwise like <see cref="STACK"/>.</summary>
    STACK_WITH_IDENTIFIER = 3,
}
