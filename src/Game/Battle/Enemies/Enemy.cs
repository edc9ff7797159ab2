namespace Game;

/// <summary>An opponent of the player: a soldier, a machine or a boss. Its health and damage depend on its kind and level.</summary>
public partial class Enemy : Actor
{
    const float SkullDamage = 1.25f;

    const float LowestRatio = 0.65f, HighestRatio = 1.5f;
    const float MostHealth = 1.5f, LeastHealth = 0.75f;

    /// <summary>A hit is heavy if it takes more than this share of an enemy's full health.</summary>
    const float HeavyHit = 0.7f;

    /// <summary>If a heavy hit would leave an enemy with less than this share of the full health, the enemy dies.</summary>
    const float TinyRest = 0.05f;

    public WeaponData? weapon;

    [TextKey] public string title = "";

    public int damage = 10;

    public bool randomAimAhead;
    public Vector2 aimAheadRange;

    public bool canDropLoot = true;

    public EnemyType type = EnemyType.Pistol;
    public int level;

    public EnemyIndicator? targetIndicator;

    public bool canAct => !IsParalyzed();

    public Affixes? affixes;

    public Func<float, float>? ModifyHeal;

    /// <summary>Raised when the enemy has got its weapon.</summary>
    public event Action? OnAttackModuleSetup;

    /// <summary>The factor by which the enemy's health was adjusted to the player's strength.</summary>
    public float RatioHealthMultiplier { get; private set; } = 1;

    public bool IsMiniboss() => EnemySpot.IsMiniboss(type);

    public bool IsElite() => EnemySpot.IsElite(type);

    public string GetTitle()
    {
        if (Get<Miniboss>() is { } miniboss) return EnemyStats.GetMinibossName(miniboss.GetConfig().type, miniboss.GetConfig().name);
        if (title.Length == 0) return "";
        var name = LocalizedUIText.GetString(title);
        return IsElite() ? LocalizedUIText.GetString("enemy_senior", name) : name;
    }

    public Icon GetFace() => Icon.OfFace((IsElite() ? EnemyTemplates.GetOrdinaryKind(type) : type).ToString());

    /// <summary>Whether the enemy is too strong for the player, and marked with a skull.</summary>
    public bool IsSkulled() => GetPowerRatio() <= GameUtils.ClearlyWorse;

    public float GetPowerRatio() => GameUtils.GetCombatPower() / (float)EnemyStats.GetCombatPower(type, level, 0);

    public override Team GetTeam() => Team.Enemy;

    public virtual void Setup(int ofLevel, EnemyCategory category)
    {
        level = ofLevel;
        ApplyStats();
        attackModule?.Setup(this);
        if (randomAimAhead && attackModule != null) attackModule.aimAhead = RandomSource.Range(aimAheadRange.X, aimAheadRange.Y);
    }

    protected override void Created()
    {
        base.Created();
        if (SceneReferences.Player?.attackModule is { } module) module.OnFire += OnPlayerFire;
        SetTargeted(false, false);
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        if (SceneReferences.Player?.attackModule is { } module) module.OnFire -= OnPlayerFire;
    }

    protected override void Started()
    {
        if (attackModule == null || weapon == null) return;
        var info = weapon.CreateWeaponInfo();
        info.weapon!.owner = this;
        (info.owner, info.overrideDamage) = (this, damage);
        attackModule.weaponInfo = info;
        attackModule.CheckSpawnWeapon(force: false);
        OnAttackModuleSetup?.Invoke();
    }

    protected override void Frame()
    {
        base.Frame();
        if (canAct || !alive) affixes?.Tick();
        else if (attackModule is { weaponInfo: not null }) attackModule.Stop();
    }

    public override float CalculateDamage(HitInfo hit)
    {
        var dealt = base.CalculateDamage(hit);
        if (IsElite() && hit.itemWeapon is { } item) dealt *= item.GetEliteDamageMultiplier();
        var isFinishing = health > dealt && dealt / maxHealth > HeavyHit && (health - dealt) / maxHealth < TinyRest;
        if (isFinishing) dealt = health + 1;
        return OutlivesAgent() ? Math.Clamp(dealt, 0, Math.Max(0, health - 1)) : dealt;
    }

    /// <summary>
    /// Whether the exit would open if this enemy died, though the agent has fallen: the player would still lose or be asked for a revival. So the
    /// enemy survives the agent's last shots. With a director, all its helpers die.
    /// </summary>
    bool OutlivesAgent() => SceneReferences.Player is { alive: false } && SceneReferences.LevelController?.currentStage is { } stage
        && (IsMiniboss() || !stage.enemies.Exists(other => other != this && other.alive));

    public override void LostAllHealth()
    {
        if (!alive) return;
        base.LostAllHealth();
        SceneReferences.Sounds.killSuccess?.Play();
        SetBodyColliderEnabled(false);
        if (canDropLoot) SceneReferences.DropController?.CreateEnemyDrop(this);
    }

    public void MultiplyMaxHealth(float factor)
    {
        maxHealth *= factor;
        health *= factor;
    }

    public void HealPercentage(float share)
    {
        var amount = Math.Min(maxHealth * share, maxHealth - health);
        amount = ModifyHeal?.Invoke(amount) ?? amount;
        if (amount > 0) Heal(amount, showNumber: true);
    }

    public void SetTargeted(bool isTarget, bool canBeShot)
    {
        if (targetIndicator == null) return;
        targetIndicator.Object.Active = isTarget;
        targetIndicator.SetState(canBeShot);
    }

    public void SetBodyColliderEnabled(bool collides)
    {
        if (Get<Collider>() is { } body) body.IsEnabled = collides;
    }

    // ---- What the enemy notices

    protected virtual void OnPlayerFire() { }

    public virtual void OnPlayerEnterVision(Player player) { }

    public virtual void OnPlayerExitVision(Player player) { }

    /// <summary>Called for a noise, such as an explosion.</summary>
    /// <param name="loudness">how far the noise can be heard, in metres</param>
    public virtual void OnReceiveAnnouncement(Vector3 place, float loudness) { }

    /// <summary>Alerts the other enemies near by.</summary>
    public void Announce(float loudness)
    {
        if (!alive || SceneReferences.LevelController?.currentStage is not { } stage) return;
        foreach (var other in stage.enemies.ToArray())
            if (other.Exists() && other != this && other.alive) other.OnReceiveAnnouncement(Object.Position, loudness);
    }

    public virtual void SetAttackTarget(Actor? target) => attackTarget = target;

    public virtual bool IsAttacking() => attackModule?.state is AttackModule.State.Aiming or AttackModule.State.Shooting;

    public virtual bool CanSeeTarget(Actor target, float range) => CanSeeTargetFrom(target, range, targetPoint.Position);

    public bool CanSeeTargetFrom(Actor target, float range, Vector3 from) => HasLineOfSight(from, target.targetPoint.Position, range);

    public virtual bool CanShootTarget(Actor target, float range)
    {
        if (Vector3.Distance(targetPoint.Position, target.targetPoint.Position) > range) return false;
        return (weapon?.ignoreLineOfSight ?? false) || HasFreeWayTo(target);
    }

    public bool HasFreeWayTo(Actor target) => GameUtils.IsWayFree(targetPoint.Position, target.targetPoint.Position);

    public static bool HasLineOfSight(Vector3 from, Vector3 to, float range) =>
        Vector3.DistanceSquared(from, to) <= range * range && !Physics.IsBlocked(from, to, Layers.EnvironmentMask);

    void ApplyStats()
    {
        var points = (float)EnemyStats.GetHealth(type, level);
        var hit = EnemyStats.GetDamage(type, level);
        if (!IsMiniboss())
        {
            var ratio = GetPowerRatio();
            RatioHealthMultiplier = Math.Clamp(ratio, LowestRatio, HighestRatio).Remap(HighestRatio, LowestRatio, LeastHealth, MostHealth);
            points = MathF.Round(points * RatioHealthMultiplier);
            if (ratio <= GameUtils.ClearlyWorse) hit *= SkullDamage;
        }
        if (points >= 1) health = maxHealth = points;
        if (hit > 0) damage = (int)MathF.Round(hit);
    }
}
