namespace Game;

/// <summary>What an agent can do without learning it; <see cref="AgentData.abilityValue"/> says how well.</summary>
public enum AgentAbility
{
    None,

    /// <summary>Some shots of pistols, submachine guns and rifles go straight through.</summary>
    PiercingShots,

    /// <summary>One of so many shots is critical.</summary>
    CriticalEveryFewShots,

    /// <summary>Explosions reach further.</summary>
    WideBlasts,

    /// <summary>More damage the slower the enemy is.</summary>
    HardOnTheSlow,

    /// <summary>Some reloads leave the <see cref="AgentData.abilityObject"/>.</summary>
    SurprisesOnReload,

    /// <summary>More damage to enemies that nothing has hurt.</summary>
    HardOnTheUnhurt,
}
