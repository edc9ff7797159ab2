namespace Game;

/// <summary>A small machine that rolls to its target and explodes. If the machine is shot first, it does not explode.</summary>
public sealed class RollerRobot : Visual
{
    /// <summary>The robot begins to beep at this distance from its target, in metres.</summary>
    const float WarnsWithin = 6;

    /// <summary>Seconds from one beep to the next: far from the target, and beside the target.</summary>
    const float SlowBeep = 0.6f, FastBeep = 0.12f;

    public float triggerDistanceSqr = 1;

    /// <summary>In metres.</summary>
    public float radius = 3;

    public Template? explosionFx, deathFx;
    public SoundEffect? explosionSound, beep;

    SimpleAgent agent = null!;
    bool exploded;
    float nextBeep;

    /// <summary>0 far away, 1 beside the target.</summary>
    float Nearness => agent.attackTarget.Exists()
        ? 1 - Math.Clamp((Vector3.Distance(agent.attackTarget.Object.Position, Object.Position) - 1) / (WarnsWithin - 1), 0, 1) : 0;

    public static float GetPushPower() => 1;

    public static float GetRagdollPushPower() => 1;

    protected override void Created()
    {
        agent = Get<SimpleAgent>()!;
        agent.canDropLoot = false;
        agent.OnDied += Agent_OnDied;
        agent.OnReuse += () => exploded = false;
    }

    protected override void Frame()
    {
        if (!agent.alive) return;
        if (agent.attackTarget is { IsDestroyed: false, alive: true } target
            && Vector3.DistanceSquared(Object.Position, target.Object.Position) <= triggerDistanceSqr)
        {
            Detonate();
            return;
        }
        Beep();
    }

    public override void Draw(SceneDrawing drawing)
    {
        if (!agent.alive || Nearness is not (> 0 and var nearness)) return;
        drawing.Add(new EffectMark
        {
            Kind = EffectKind.Danger, Position = Object.Position with { Y = 0 }, Size = radius, Color = SignalColors.Danger.WithAlpha(nearness),
            Value = nearness,
        });
    }

    public void Detonate()
    {
        if (!agent.alive) return;
        exploded = true;
        agent.LostAllHealth();
        Explode();
    }

    void Beep()
    {
        if (Time.Now < nextBeep || Nearness is not (> 0 and var nearness)) return;
        nextBeep = Time.Now + nearness.Lerp(SlowBeep, FastBeep);
        beep?.PlayAt(Object.Position, 1);
    }

    void Explode()
    {
        foreach (var actor in GameUtils.GetActorsInSphere(Object.Position, radius).Distinct())
        {
            if (actor == agent || !agent.CanHit(actor)) continue;
            var way = Object.Position.To(actor.targetPoint.Position);
            var away = Vector3.Zero.To(way.WithY(0));
            actor.Hit(new()
            {
                owner = agent, damage = agent.damage, damageKind = DamageKind.Explosive, direction = way,
                pushForce = away * GetPushPower(), ragdollPushForce = away * GetRagdollPushPower(),
            });
        }
        if (explosionFx != null) ObjectPool.Show(explosionFx, Object.Position, scale: radius * 2);
        explosionSound?.PlayAt(Object.Position, 1);
        SceneReferences.Audio?.GrenadeOrExplosiveMuffleDip(dip: 2500, restore: Mixer.OpenCutoff, dipSeconds: 0.1f, restoreSeconds: 0.1f);
        HapticFeedback.Play(1);
        SceneReferences.CameraController?.Shake(0.5f);
    }

    void Agent_OnDied()
    {
        if (!exploded && deathFx != null) ObjectPool.Show(deathFx, Object.Position);
        // At the end of the frame, so that other listeners of the death still find the robot.
        AtFrameEnd(() => Object.Active = agent.alive);
    }
}
