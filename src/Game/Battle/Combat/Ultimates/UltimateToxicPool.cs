namespace Game;

/// <summary>
/// The ultimate "Spillage": a pool spreads around the place where the agent used it. It hurts enemies, slows them more and more, and bursts
/// at the end.
/// </summary>
public sealed class UltimateToxicPool : UltimateBase
{
    const float BeyondRange = 0.1f;
    const float SoundTail = 0.15f;

    public float startRange = 3;
    public float range = 10;
    public float propagationSpeed = 2;
    public float duration = 5;
    public float triggerInterval = 0.2f;

    /// <summary>How much the pool slows enemies when it appears, in percent.</summary>
    public float slowStart = 20;

    /// <summary>How much the pool slows enemies just before it bursts, in percent.</summary>
    public float slowFinish = 90;

    public float slowDuration = 1;

    /// <summary>The damage of the burst, as a share of the agent's combat power.</summary>
    public float dmgCPMultiplier = 1;

    /// <summary>The pool's damage every <see cref="triggerInterval"/> seconds, as a share of the agent's combat power.</summary>
    public float dotCPMultiplier = 1;

    /// <summary>The part of the <see cref="duration"/> in which the pool hurts enemies. For example, (0.5, 1) is the second half.</summary>
    public Vector2 dotInterval = new(0, 1);

    public Template? poolFX, finishFX;
    public SoundEffect? puddleSound, puddleExplosionSound;

    readonly List<Actor> wading = [];
    float startTime;
    float radius;
    float slowValue;
    float damageTimer;
    Vector3 center;
    SceneObject? poolVisual;

    float Age => (Time.Now - startTime) / duration;

    public override float GetActiveProgress() => 1 - Age;

    public override string GetActiveText() => GameUtils.FormatTenths(GetActiveProgress());

    public override void OnClick()
    {
        if (!CanClick()) return;
        base.OnClick();
        center = owner.Object.Position;
        radius = startRange;
        startTime = Time.Now;
        if (poolFX != null) poolVisual = ObjectPool.Show(poolFX, center, scale: radius);
        puddleSound?.Play(1);
    }

    protected override void FixedStep()
    {
        if (!active) return;
        if (Age >= 1)
        {
            active = false;
            Finish();
            return;
        }
        damageTimer += Time.Delta;
        radius = Math.Min(radius + Time.Delta * propagationSpeed, range + BeyondRange);
        slowValue = float.Lerp(slowStart, slowFinish, Age);
        if (poolVisual.Exists()) poolVisual.LocalScale = new(radius);
        if (damageTimer < triggerInterval) return;
        damageTimer -= triggerInterval;
        Tick();
    }

    protected override void Disabled() => BreakOff();

    /// <summary>Does nothing, because the pool stays when the agent dies.</summary>
    protected override void Owner_OnDied() { }

    protected override void BreakOff()
    {
        if (!active) return;
        base.BreakOff();
        puddleSound?.StopAll();
        if (poolVisual.Exists()) poolVisual.Active = false;
    }

    void Tick()
    {
        var hurts = Age >= dotInterval.X && Age <= dotInterval.Y;
        foreach (var enemy in FindWading())
        {
            enemy.mods.Add(ModificationType.MOVESPEED_LOSS, slowValue, slowDuration, owner);
            if (hurts) enemy.Hit(GeneratePoisonHit(dotCPMultiplier));
        }
    }

    void Finish()
    {
        foreach (var enemy in FindWading()) enemy.Hit(GeneratePoisonHit(dmgCPMultiplier));
        if (finishFX != null) ObjectPool.Show(finishFX, center);
        puddleExplosionSound?.Play(1);
        SceneReferences.Audio?.GrenadeOrExplosiveMuffleDip();
        Scene.AfterReal(SoundTail, () => puddleSound?.StopAll());
    }

    List<Actor> FindWading()
    {
        GameUtils.FindActorsInSphere(center, radius, wading);
        wading.RemoveAll(actor => actor is not Enemy || !owner.CanHit(actor));
        return wading;
    }

    HitInfo GeneratePoisonHit(float multiplier)
    {
        var hit = GenerateHit(multiplier);
        (hit.damageKind, hit.isDamageOverTime) = (DamageKind.Poison, true);
        return hit;
    }
}
