namespace Game;

/// <summary>Kind and level decide an enemy's health and damage. Both are then adjusted to the player's combat power.</summary>
public partial class Enemy : Actor
{
    /// <summary>If the player's combat power is at most this share of the enemy's, the enemy is marked with a skull and hits harder.</summary>
    const float TooStrong = 0.8f;
    const float TooStrongDamage = 1.25f;

    const float LowestRatio = 0.65f, HighestRatio = 1.5f;
    const float MostHealth = 1.5f, LeastHealth = 0.75f;

    /// <summary>A heavy hit also kills if it leaves only a crumb of health. Both limits are shares of the full health.</summary>
    const float HeavyHit = 0.7f, Crumb = 0.05f;

    const float BulletWidth = 0.15f;

    public WeaponData? weapon;

    [TextKey] public string title = "";

    /// <summary>The damage of one hit.</summary>
    public int damage = 10;

    /// <summary>Whether <see cref="AttackModule.aimAhead"/> gets a random value from <see cref="aimAheadRange"/>.</summary>
    public bool randomAimAhead;
    public Vector2 aimAheadRange;

    public bool canDropLoot = true;

    public EnemyType type = EnemyType.Pistol;
    public int level;

    public EnemyIndicator? targetIndicator;

    public bool canAct => !IsParalyzed();

    public Affixes? affixes;

    /// <summary>Changes how much health the enemy regains. Only minibosses set this function.</summary>
    public Func<float, float>? ModifyHeal;

    /// <summary>Raised when the enemy has got its weapon. Listeners may still change the weapon.</summary>
    public event Action? OnAttackModuleSetup;

    /// <summary>The factor by which the enemy's health was adjusted to the player's power.</summary>
    public float RatioHealthMultiplier { get; private set; } = 1;

    public bool IsMiniboss() => EnemySpot.IsMiniboss(type);

    public bool IsElite() => EnemySpot.IsElite(type);

    /// <summary>The name of the enemy's kind, or a miniboss's own name.</summary>
    public string GetTitle()
    {
        if (Get<Miniboss>() is { } miniboss) return EnemyStats.GetMinibossName(miniboss.GetConfig().type, miniboss.GetConfig().name);
        if (title.Length == 0) return "";
        var name = LocalizedUIText.GetString(title);
        return IsElite() ? LocalizedUIText.GetString("enemy_senior", name) : name;
    }

    /// <summary>The picture of the enemy's face. An elite has the same picture as an ordinary enemy of its kind.</summary>
    public Icon GetFace() => Icon.OfFace((IsElite() ? EnemyTemplates.GetOrdinaryKind(type) : type).ToString());

    public bool IsSkulled() => GetPowerRatio() <= TooStrong;

    /// <summary>The player's combat power divided by the enemy's.</summary>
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
        var isFinishing = health > dealt && dealt / maxHealth > HeavyHit && (health - dealt) / maxHealth < Crumb;
        return isFinishing ? health + 1 : dealt;
    }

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

    /// <param name="show">whether the player aims at the enemy</param>
    /// <param name="targeted">whether the agent can shoot at the enemy now</param>
    public void SetTargeted(bool show, bool targeted)
    {
        if (targetIndicator == null) return;
        targetIndicator.Object.Active = show;
        targetIndicator.SetState(targeted);
    }

    public void SetBodyColliderEnabled(bool collides)
    {
        if (Get<Collider>() is { } body) body.IsEnabled = collides;
    }

    // ---- What the enemy notices

    protected virtual void OnPlayerFire() { }

    public virtual void OnPlayerEnterVision(Player player) { }

    public virtual void OnPlayerExitVision(Player player) { }

    /// <summary>Called for every loud event, such as an explosion. The loudness is the distance in metres at which the event can be heard.</summary>
    public virtual void OnReceiveAnnouncement(Vector3 place, float loudness) { }

    /// <summary>Alerts the other enemies that are near enough to hear.</summary>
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

    /// <summary>Some weapons also shoot at targets behind walls.</summary>
    public virtual bool CanShootTarget(Actor target, float range)
    {
        if (Vector3.Distance(targetPoint.Position, target.targetPoint.Position) > range) return false;
        return (weapon?.ignoreLineOfSight ?? false) || HasFreeWayTo(target);
    }

    public bool HasFreeWayTo(Actor target) => IsWayFree(targetPoint.Position, target.targetPoint.Position);

    protected static bool IsWayFree(Vector3 from, Vector3 to) =>
        !Physics.CastSphere(from, BulletWidth, from.To(to), Vector3.Distance(from, to), out _, Layers.EnvironmentMask, triggers: false);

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
            if (ratio <= TooStrong) hit *= TooStrongDamage;
        }
        if (points >= 1) health = maxHealth = points;
        if (hit > 0) damage = (int)MathF.Round(hit);
    }
}
