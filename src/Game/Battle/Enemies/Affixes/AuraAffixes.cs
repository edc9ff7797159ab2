namespace Game;

/// <summary>A trait that acts at intervals on the fighters near the miniboss. An aura shows how far it reaches.</summary>
public abstract class AuraAffix(float radius) : IntervalAffix
{
    protected abstract Template? Aura { get; }

    public override void Setup(Enemy owner)
    {
        base.Setup(owner);
        // Unlike LocalScale, Scale gives the aura the same size on small and large enemies.
        if (Aura != null) Aura.Create(owner.Object).Scale = new(radius);
    }

    protected override void Tick()
    {
        foreach (var actor in GameUtils.GetActorsInSphere(owner.Object.Position, radius, actor => actor != owner)) Affect(actor);
    }

    protected abstract void Affect(Actor actor);
}

/// <summary>A trait that damages the agent at intervals while the agent is near the miniboss.</summary>
public sealed class DecayAuraAffix() : AuraAffix(radius: 6)
{
    const float HealthShare = 0.05f;

    protected override Template? Aura => AffixReferences.Loaded.thornsAura;

    protected override void Affect(Actor actor)
    {
        if (owner.CanHit(actor)) actor.Hit(new()
        {
            owner = owner, damage = actor.maxHealth * HealthShare, direction = owner.Object.Position.To(actor.targetPoint.Position),
        });
    }
}

/// <summary>A trait that increases the damage of other enemies near the miniboss.</summary>
public sealed class DamageAuraAffix() : AuraAffix(radius: 10)
{
    const float Buff = 50, BuffTime = 1.1f;

    protected override Template? Aura => AffixReferences.Loaded.warlordAura;

    protected override void Affect(Actor actor)
    {
        if (!owner.CanHit(actor)) actor.mods.Add(ModificationType.DAMAGE_BUFF, Buff, BuffTime, owner);
    }
}

public sealed class HealingAuraAffix() : AuraAffix(radius: 15)
{
    const float HealthShare = 0.03f;

    protected override Template? Aura => AffixReferences.Loaded.healingAura;

    protected override void Affect(Actor actor)
    {
        if (actor is Enemy friend && !owner.CanHit(friend)) Heal(friend, HealthShare);
    }
}

public sealed class RegenerativeAffix : IntervalAffix
{
    protected override void Tick() => Heal(owner, 0.005f);
}

/// <summary>A trait that makes the miniboss invulnerable for a moment at regular intervals.</summary>
public sealed class BarrierAffix : IntervalAffix
{
    const float Lasts = 2;

    public override void Setup(Enemy owner)
    {
        base.Setup(owner);
        interval = 10;
    }

    protected override void Tick()
    {
        owner.mods.Add(ModificationType.INVULNRABLE, 0, Lasts, owner);
        SceneReferences.DamageNumbers?.SpawnText(owner.Object, EnemyStats.GetAffixName(AffixType.Barrier));
        if (AffixReferences.Loaded.barrier is not { } template) return;
        var bubble = ObjectPool.Get(template);
        bubble.SetParent(owner.Object, keepPlace: false);
        Tween.Delay(bubble, Lasts, () => bubble.Active = false);
    }
}

/// <summary>A trait that heals the miniboss each time the miniboss damages the agent.</summary>
public sealed class LifestealAffix : AffixBehaviour
{
    const float Share = 0.4f, ThreadSeen = 0.3f;

    Enemy owner = null!;

    public override void Setup(Enemy owner)
    {
        this.owner = owner;
        Player.OnHit += Player_OnHit;
    }

    public override void Destroy() => Player.OnHit -= Player_OnHit;

    void Player_OnHit(HitInfo hit)
    {
        if (hit.damage <= 0 || !owner.alive || hit.owner != owner) return;
        Heal(owner, hit.damage / Player.maxHealth * Share);
        if (AffixReferences.Loaded.lifeThread is not { } template) return;
        var thread = ObjectPool.Show(template, Player.targetPoint.Position);
        thread.Get<LightningRenderer>()!.SetEndpoint(owner.targetPoint.Position);
        Tween.Delay(thread, ThreadSeen, () => thread.Active = false);
    }
}
