namespace Game;

/// <summary>A fighter: the player's agent or an enemy.</summary>
public abstract partial class Actor : Component, IHittable
{
    const float AbsorbingTimeAfterDeath = 0.2f;

    public float health = 100;

    public AttackModule? attackModule;

    /// <summary>Attackers aim here.</summary>
    public SceneObject targetPoint = null!;

    public SceneObject? hitbox;

    public SoundEffect? sfxBodyHit;
    public SoundEffect? sfxHurt;
    public SoundEffect? gotKilled;

    /// <summary>Whether the sounds of the fight are muffled for a moment when this actor dies.</summary>
    public bool killedSfxDip;

    public ModificationVisual? modsVisuals;

    public Template? bodyHitFX;
    public Template? reviveVFX;

    public bool alive = true;
    public bool absorbingBullets;

    public float shield;

    public float maxHealth;
    public Modifications mods;
    public Improvements improvements;

    public ShotCounter? trackedValues;

    public Actor? attackTarget;

    public bool turning;
    public bool rolling;

    public readonly List<IPreHitHandler> preHitHandlers = [];

    /// <summary>
    /// Raised when the health may have changed. The argument is positive for healing and negative for damage. It can also be 0, for example
    /// if a shield took all damage.
    /// </summary>
    public event Action<float>? OnHealthChanged;

    /// <summary>
    /// Raised when a hit does damage to this actor, even if a shield takes the damage. The first argument is the damage. It is never more than
    /// the actor's health before the hit.
    /// </summary>
    public event Action<float, HitInfo, Actor>? OnClampedDamageTaken;

    public event Action? OnAttackTargetFound;
    public event Action? OnAttackTargetLost;
    public event Action<HitInfo>? OnHit;
    public event Action? OnDied;
    public event Action? OnRevived;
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
        trackedValues = new();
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

    public virtual void InitImprovements() { }

    public virtual SceneObject GetBulletSpawnTransform(int shotIndex) =>
        attackModule?.weapon?.GetBulletSpawnPoint(shotIndex) ?? targetPoint;

    public virtual float GetNormalizedSpeed() => 0;

    public virtual bool IsGrounded() => true;

    public virtual Vector3 GetVelocity() => Vector3.Zero;

    public virtual Vector3 GetForwardDir() => Object.Forward;

    public virtual Team GetTeam() => Team.None;

    /// <summary>
    /// Moves the actor to a place at once. This base method only raises the event. An override first moves the actor, then calls the base method.
    /// </summary>
    public virtual void Teleport(Vector3 position, bool continuous) => OnTeleported?.Invoke(continuous);

    public virtual float CalculateMaxHealth() => health;

    public virtual float GetHealthPercentage() => health / maxHealth;

    public virtual bool IsFullHealth() => health >= maxHealth;

    public virtual bool CanHit(Actor other) => BattleRules.Current.friendlyFire || GetTeam() != other.GetTeam();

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

    /// <summary>
    /// Brings a dead actor back to life. This base method only raises the event and shows the effect. An override first restores the health,
    /// then calls the base method.
    /// </summary>
    public virtual void Revive()
    {
        OnRevived?.Invoke();
        reviveVFX?.Create(Object);
    }

    public virtual void ApplyLevelStartShield() => improvements.AddLevelStartShield();

    public virtual void PrepareForStage() => improvements.AddStageStartShield();

    public virtual void OnReloadStart(WeaponInfo reloaded) => improvements.ApplyModsOnReload(reloaded, [reloaded]);

    public void SetAbsorbingBullets(bool absorbs)
    {
        absorbingBullets = absorbs;
        if (hitbox.Exists()) hitbox.Active = absorbs;
    }

    protected void RaiseAttackTargetFound() => OnAttackTargetFound?.Invoke();

    protected void RaiseAttackTargetLost() => OnAttackTargetLost?.Invoke();

    protected void RaiseHealthChanged() => OnHealthChanged?.Invoke(0);
}
