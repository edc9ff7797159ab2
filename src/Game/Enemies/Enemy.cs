namespace Game;

/// <summary>Whoever fights for the Company.</summary>
public partial class Enemy : Actor
{
    const float TooStrong = 0.8f;

    public EnemyType type = EnemyType.Pistol;
    public int level;

    /// <summary>Of one hit.</summary>
    public int damage = 10;

    /// <summary>The mark under it while the player aims at it.</summary>
    public EnemyIndicator? targetIndicator;

    /// <summary>What it does, over and over, until somebody disturbs it.</summary>
    public IReadOnlyList<PatrolStep> patrol = [];

    /// <summary>How far its health was stretched to match the player's strength.</summary>
    public float RatioHealthMultiplier { get; protected set; } = 1;

    public bool IsMiniboss() => EnemySpot.IsMiniboss(type);

    public bool IsElite() => EnemySpot.IsElite(type);

    /// <summary>So strong for this player that it is marked with a skull.</summary>
    public bool IsSkulled() => GetPowerRatio() <= TooStrong;

    /// <summary>The player's combat power over the enemy's.</summary>
    public float GetPowerRatio() => GameUtils.GetCombatPower() / (float)EnemyStats.GetCombatPower(type, level, 0);

    public void SetPatrol(IReadOnlyList<PatrolStep> steps) => patrol = steps;

    /// <summary>Called by the spot that created it, before it starts.</summary>
    public virtual void Setup(int ofLevel, EnemyCategory category)
    {
        level = ofLevel;
        if (EnemyStats.GetHealth(type, level) is >= 1 and var points) health = maxHealth = points;
        if (EnemyStats.GetDamage(type, level) is > 0 and var hit) damage = (int)MathF.Round(hit);
    }

    public virtual void SetAttackTarget(Actor? target) => attackTarget = target;

    /// <param name="show">The player aims at it.</param>
    /// <param name="targeted">He can shoot at it from where he stands.</param>
    public void SetTargeted(bool show, bool targeted)
    {
        if (targetIndicator == null) return;
        targetIndicator.Object.Active = show;
        targetIndicator.SetState(targeted);
    }

    /// <summary>Something was heard. A soldier who hears it near enough looks there.</summary>
    public virtual void OnReceiveAnnouncement(Vector3 place, float loudness) { }
}
