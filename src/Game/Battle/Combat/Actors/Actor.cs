namespace Game;

/// <summary>
/// A fighter: the player's agent and every enemy. It has health, a shield, status effects and improvements, may carry a
/// weapon, and raises events for what happens to it.
/// </summary>
public abstract partial class Actor : Component, IHittable
{
    /// <summary>Seconds in which the body of a fallen fighter still stops bullets.</summary>
    const float AbsorbsAfterDeath = 0.2f;

    // Set by the fighter's template.

    public float health = 100;

    public AttackModule? attackModule;

    /// <summary>The point that attackers aim at. Effects appear there too.</summary>
    public SceneObject targetPoint = null!;

    /// <summary>Carries the colliders that hits land on.</summary>
    public SceneObject? hitbox;

    public SoundEffect? sfxBodyHit;
    public SoundEffect? sfxHurt;
    public SoundEffect? gotKilled;

    /// <summary>Whether the fighter's death muffles the interface's sounds for a moment.</summary>
    public bool killedSfxDip;

    /// <summary>Shows the status effects of this actor.</summary>
    public ModificationVisual? modsVisuals;

    public Template? bodyHitFX;
    public Template? reviveVFX;

    // The fighter's state, which changes in a fight.

    public bool alive = true;
    public bool absorbingBullets;

    /// <summary>Damage uses up the shield before the health.</summary>
    public float shield;

    public float maxHealth;
    public Modifications mods;
    public Improvements improvements;

    /// <summary>Counts this actor's shots.</summary>
    public ShotCounter? trackedValues;

    public Actor? attackTarget;

    /// <summary>The animation shows the fighter turning or rolling while these are set.</summary>
    public bool turning;
    public bool rolling;

    public readonly List<IPreHitHandler> preHitHandlers = [];

    /// <summary>Raised with the change of health: below 0 for damage, above 0 for healing; 0 when a shield took all damage.</summary>
    public event Action<float>? OnHealthChanged;

    /// <summary>Raised with the damage (at most the health that was left), the hit, and this actor.</summary>
    public event Action<float, HitInfo, Actor>? OnClampedDamageTaken;

    public event Action? OnAttackTargetFound;
    public event Action? OnAttackTargetLost;
    public event Action<HitInfo>? OnHit;
    public event Action? OnDied;
    public event Action? OnRevived;

    /// <summary>Raised with true when the actor glides to its new place, so that its trails go on.</summary>
    public event Action<bool>? OnTeleported;

    protected Actor()
    {
        improvements = new(this);
        mods = new(this);
    }

    protected override void Created()
    {
        InitImprovements();
        if (SceneReferences.LevelController is { } level) level.OnStageLoaded += PrepareForStage;
        trackedValues = new(this);
        maxHealth = CalculateMaxHealth();
        mods.OnModApplied += Mods_OnModApplied;
        modsVisuals?.Setup(mods, this);
        if (attackModule != null) attackModule.OnInitiatePreCooldown += OnReloadStart;
        ApplyLevelStartShield();
    }

    protected override void Destroyed()
    {
        if (SceneReferences.LevelController is { } level) level.OnStageLoaded -= PrepareForStage;
    }

    protected override void Frame() => mods.Process();

    /// <summary>Collects the actor's improvements; an enemy has none.</summary>
    public virtual void InitImprovements() { }

    /// <summary>The point from which the next shot flies: the weapon's muzzle, or the middle of the body.</summary>
    public virtual SceneObject GetBulletSpawnTransform(int shotIndex) =>
        attackModule?.weapon?.GetBulletSpawnPoint(shotIndex) ?? targetPoint;

    /// <summary>The present speed as a share of the full speed.</summary>
    public virtual float GetNormalizedSpeed() => 0;

    public virtual bool IsGrounded() => true;

    public virtual Vector3 GetVelocity() => Vector3.Zero;

    public virtual Vector3 GetForwardDir() => Object.Forward;

    public virtual Team GetTeam() => Team.None;

    /// <summary>Called by the component that moves the actor, after the move.</summary>
    public virtual void Teleport(Vector3 position, bool continuous) => OnTeleported?.Invoke(continuous);

    public virtual float CalculateMaxHealth() => health;

    public virtual float GetHealthPercentage() => health / maxHealth;

    public virtual bool IsFullHealth() => health >= maxHealth;

    public virtual bool CanHit(Actor other) =>
        (SceneReferences.DebugUI?.data.friendlyFire ?? false) || GetTeam() != other.GetTeam();

    public virtual bool IsParalyzed() => mods.Has(ModificationType.STUNNED) || mods.Has(ModificationType.FROZEN);

    public float GetTotalShield() => shield + mods.GetShieldTotal();

    public virtual void Heal(float amount, bool showNumber = true)
    {
        if (amount <= 0) return;
        var before = health;
        health = Math.Min(health + amount, maxHealth);
        var gain = health - before;
        if (gain <= 0) return;
        OnHealthChanged?.Invoke(gain);
        if (showNumber)
            SceneReferences.DamageNumbers?.ShowDamageNumbers(Object, new() { damage = -gain, owner = this }, this, true);
    }

    /// <summary>Announces that the actor is alive again. The caller has already restored the health.</summary>
    public virtual void Revive()
    {
        OnRevived?.Invoke();
        reviveVFX?.Create(Object);
    }

    public virtual void ApplyLevelStartShield() => improvements.AddLevelStartShield();

    /// <summary>Prepares the actor for a stage that has just been loaded.</summary>
    public virtual void PrepareForStage() => improvements.AddStageStartShield();

    public virtual void OnReloadStart(WeaponInfo reloaded) => improvements.ApplyModsOnReload(reloaded, [reloaded]);

    public void SetAbsorbingBullets(bool absorbs)
    {
        absorbingBullets = absorbs;
        if (hitbox.Exists()) hitbox.Active = absorbs;
    }

    protected void RaiseAttackTargetFound() => OnAttackTargetFound?.Invoke();

    protected void RaiseAttackTargetLost() => OnAttackTargetLost?.Invoke();

    protected void RaiseHealthChanged(float change) => OnHealthChanged?.Invoke(change);
}
