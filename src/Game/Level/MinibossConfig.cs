namespace Game;

/// <summary>Who the miniboss of a stage is.</summary>
public sealed class MinibossConfig
{
    /// <summary>A kind above 999; none means that there is no miniboss.</summary>
    public EnemyType type;

    /// <summary>Which of the names of its kind it bears.</summary>
    public int name;

    public int breakpoints;

    /// <summary>What it can do besides, in this order.</summary>
    public AffixType[]? affixes;
}
