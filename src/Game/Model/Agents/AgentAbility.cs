namespace Game;

/// <summary>The ability that an agent has from the beginning.</summary>
public enum AgentAbility
{
    None,

    /// <summary>Some shots of pistols, submachine guns and assault rifles pierce the enemies that they hit.</summary>
    PiercingShots,

    CriticalEveryFewShots,

    WideBlasts,

    /// <summary>The slower an enemy is, the more damage the agent deals.</summary>
    HardOnTheSlow,

    /// <summary>Some reloads place the <see cref="AgentData.abilityObject"/> in the fight.</summary>
    SurprisesOnReload,

    /// <summary>More damage to enemies with full health.</summary>
    HardOnTheUnhurt,
}
