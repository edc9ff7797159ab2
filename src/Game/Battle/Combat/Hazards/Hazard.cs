namespace Game;

/// <summary>A dangerous area on the ground. The owner's opponents take damage at short intervals while they stand in it.</summary>
public abstract class Hazard : DamageEntity
{
    public float tickInterval = 0.25f;

    public DamageKind damageType;
    public SceneObject? visual;

    public SoundEffect? damagedSound;

    protected Actor owner = null!;
    protected bool active;
    protected float tickTimer;
    readonly List<Actor> struck = [];
    HazardLooks looks = null!;
    float damage = 10;

    public bool IsHurting => active;

    /// <summary>The scale of the hazard's effects. At scale 1, they have a radius of one metre.</summary>
    protected virtual float EffectScale => 1;

    protected virtual float GrowTime => 0;

    protected override void Created() => looks = new(Object);

    /// <param name="damage">the damage of each tick</param>
    public virtual void Setup(Actor owner, float damage, Vector3 position)
    {
        StayOn();
        (this.owner, this.damage) = (owner, damage);
        Object.Position = position;
        (active, tickTimer) = (true, 0);
        if (visual != null) visual.Active = true;
        looks.Begin(EffectScale, GrowTime);
    }

    public override HitInfo GenerateHit() => new() { damage = damage, damageKind = damageType, isDamageOverTime = true };

    public virtual void Destroy(bool immediate)
    {
        active = false;
        if (immediate)
        {
            Object.Active = false;
            return;
        }
        looks.End();
        SwitchOffLater();
    }

    protected void StrikeAround(Vector3 centre, float radius)
    {
        GameUtils.FindActorsInSphere(centre, radius, struck);
        Strike();
    }

    protected void StrikeAlong(Vector3 from, Vector3 to, float radius)
    {
        GameUtils.FindActorsAlong(from, to, radius, struck);
        Strike();
    }

    void Strike()
    {
        foreach (var actor in struck)
        {
            if (!owner.CanHit(actor)) continue;
            actor.Hit(GenerateHit());
            damagedSound?.Play(1);
        }
    }
}

/// <summary>A hazard that ends after a fixed number of ticks.</summary>
public abstract class CountedHazard : Hazard
{
    public float firstTickDelay = 0.25f;
    public int totalTicks = 10;

    int ticks;

    /// <summary>How far the warning on the ground has filled. It rises from 0 to 1 before the first tick, and then stays at 1.</summary>
    public float Warning => ticks == 0 && active ? Math.Clamp(tickTimer / MathF.Max(firstTickDelay, 0.01f), 0, 1) : 1;

    public float GetCurrentTickInterval() => ticks == 0 ? firstTickDelay : tickInterval;

    public override void Setup(Actor owner, float damage, Vector3 position)
    {
        base.Setup(owner, damage, position);
        ticks = 0;
    }

    protected override void FixedStep()
    {
        tickTimer += Time.Delta;
        if (!active || tickTimer < GetCurrentTickInterval()) return;
        tickTimer -= GetCurrentTickInterval();
        ticks++;
        Tick();
        if (active && ticks >= totalTicks) Destroy(immediate: false);
    }

    protected abstract void Tick();
}
