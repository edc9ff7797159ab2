namespace Game;

/// <summary>The ability that an agent has from the beginning.</summary>
public enum AgentAbility
{
    None,

    /// <summary>Some shots from pistols, submachine guns and assault rifles pierce enemies.</summary>
    PiercingShots,

    CriticalEveryFewShots,

    WideBlasts,

    /// <summary>More damage to slowed enemies.</summary>
    HardOnTheSlow,

    /// <summary>A reload sometimes stuns all enemies nearby.</summary>
    SurprisesOnReload,

    /// <summary>More damage to enemies with full health.</summary>
    HardOnTheUnhurt,
}
