/*
 * Makes a SimpleAgent explode when it gets close to its target. Each frame it either detonates or
 * beeps, faster the nearer it is, and Draw shows the danger area from the same Nearness. Detonate
 * kills the enemy and then hits the actors within the radius. The exploded flag lets Enemy_OnDied
 * tell this from being shot, which shows deathFx instead.
 */
namespace Game;

/// <summary>A small machine that rolls to its target and explodes there, unless it is shot first.</summary>
public sealed class RollerRobot : Visual
{
    const float WarnsWithin = 6;
    const float SlowBeepInterval = 0.6f, FastBeepInterval = 0.12f;

    /// <summary>
    /// Compared with a squared distance, so a trigger distance of 1.5 needs 2.25 here.
    /// </summary>
    public float triggerDistanceSqr = 1;

    /// <summary>The radius of the explosion.</summary>
    public float radius = 3;

    public Template? explosionFx, deathFx;
    public SoundEffect? explosionSound, beep;

    SimpleAgent enemy = null!;
    bool exploded;
    float nextBeep;

    /// <summary>0 far away, 1 beside the target.</summary>
    float Nearness => enemy.attackTarget.Exists()
        ? 1 - Math.Clamp((Vector3.Distance(enemy.attackTarget.Object.Position, Object.Position) - 1) / (WarnsWithin - 1), 0, 1) : 0;

    public static float GetPushPower() => 1;

    public static float GetRagdollPushPower() => 1;

    protected override void Created()
    {
        enemy = Get<SimpleAgent>()!;
        enemy.canDropLoot = false;
        enemy.OnDied += Enemy_OnDied;
        // Without this, a reused robot that had exploded before would show no deathFx when shot.
        enemy.OnReuse += () => exploded = false;
    }

    protected override void Frame()
    {
        if (!enemy.alive || !enemy.canAct) return;
        if (enemy.attackTarget is { IsDestroyed: false, alive: true } target
            && Vector3.DistanceSquared(Object.Position, target.Object.Position) <= triggerDistanceSqr)
        {
            Detonate();
            return;
        }
        Beep();
    }

    public override void Draw(SceneDrawing drawing)
    {
        if (!enemy.alive || Nearness is not (> 0 and var nearness)) return;
        drawing.Add(new EffectMark
        {
            Kind = EffectKind.Danger, Position = Object.Position with { Y = 0 }, Size = radius, Color = SignalColors.Danger.WithAlpha(nearness),
            Value = nearness,
        });
    }

    public void Detonate()
    {
        if (!enemy.alive) return;
        // Set before the health is taken, so that Enemy_OnDied already sees it if the death is
        // reported within that call.
        exploded = true;
        enemy.LostAllHealth();
        Explode();
    }

    void Beep()
    {
        if (Time.Now < nextBeep || Nearness is not (> 0 and var nearness)) return;
        // At a distance of 3.5, nearness is 0.5 and the next beep follows after 0.36 seconds. From
        // 6 onwards nearness is 0 and the robot is silent.
        nextBeep = Time.Now + nearness.Lerp(SlowBeepInterval, FastBeepInterval);
        beep?.PlayAt(Object.Position, 1);
    }

    void Explode()
    {
        // Distinct keeps an actor that is found more than once from being hit twice.
        foreach (var actor in GameUtils.GetActorsInSphere(Object.Position, radius).Distinct())
        {
            if (actor == enemy || !enemy.CanHit(actor)) continue;
            var way = Object.Position.To(actor.targetPoint.Position);
            // The height is dropped, so the push is level even when the hit direction is not.
            var away = Vector3.Zero.To(way.WithY(0));
            actor.Hit(new()
            {
                owner = enemy, damage = enemy.damage, damageKind = DamageKind.Explosive, direction = way,
                pushForce = away * GetPushPower(), ragdollPushForce = away * GetRagdollPushPower(),
            });
        }
        // The scale is the diameter: a radius of 3 gives 6.
        if (explosionFx != null) ObjectPool.Show(explosionFx, Object.Position, scale: radius * 2);
        explosionSound?.PlayAt(Object.Position, 1);
        SceneReferences.Audio?.GrenadeOrExplosiveMuffleDip();
        HapticFeedback.Play(1);
        SceneReferences.CameraController?.Shake(0.5f);
    }

    /// <summary>
    /// Runs for both ways to die. The object stays active if the enemy is alive again by the end of
    /// the frame.
    /// </summary>
    void Enemy_OnDied()
    {
        if (!exploded && deathFx != null) ObjectPool.Show(deathFx, Object.Position);
        // Other listeners of OnDied still need the robot in this frame.
        AtFrameEnd(() => Object.Active = enemy.alive);
    }
}
