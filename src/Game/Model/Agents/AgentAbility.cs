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

    /// <summary>Sometimes, when the agent reloads, all enemies nearby are stunned.</summary>
    SurprisesOnReload,

    /// <summary>More damage to enemies with full health.</summary>
    HardOnTheUnhurt,
}
