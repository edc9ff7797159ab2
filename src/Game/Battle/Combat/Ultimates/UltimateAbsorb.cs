namespace Game;

/// <summary>
/// The ultimate "Return to Sender": a shield absorbs every hit for some seconds, and then explodes. Absorbed damage makes the explosion
/// stronger.
/// </summary>
public sealed class UltimateAbsorb : UltimateBase, IPreHitHandler
{
    const float SafeTimeAfterwards = 0.5f;

    const float RagdollPushMultiplier = 10;

    public float range = 10;
    public float duration = 3;

    /// <summary>The least damage of the explosion, as a share of the agent's combat power.</summary>
    public float dmgCPMultiplier = 1;
    public float pushForce = 10;

    public Template? shieldFX, absorbFX, explosionFX;
    public SoundEffect? shieldActivateSound, absorbSound, explodeSound;

    readonly List<Actor> near = [];
    float startTime;
    SceneObject? shield;

    /// <summary>The damage that the shield has absorbed, as a share of the agent's full health. It is at most 1.</summary>
    public float Absorbed { get; private set; }

    public override float GetActiveProgress() => 1 - (Time.Now - startTime) / duration;

    public override string GetActiveText() => $"x{GameUtils.FormatTenths(Absorbed + 1)}";

    public override void OnClick()
    {
        if (!CanClick()) return;
        base.OnClick();
        Absorbed = 0;
        startTime = Time.Now;
        owner.preHitHandlers.Add(this);
        shieldActivateSound?.PlayAt(Object.Position, 1);
        shield ??= shieldFX?.Create(Object);
        if (shield != null) shield.Active = true;
    }

    public bool HandlePreHit(Actor actor, HitInfo hit)
    {
        if (hit.damage <= 0) return false;
        Absorbed = Math.Min(Absorbed + actor.CalculateDamage(hit) / actor.maxHealth, 1);
        if (absorbFX != null)
        {
            var shown = ObjectPool.Get(absorbFX);
            (shown.Parent, shown.LocalPosition) = (Object, Vector3.Zero);
            absorbSound?.PlayAt(Object.Position, 1);
        }
        return true;
    }

    protected override void Frame()
    {
        if (!active || Time.Now - startTime < duration) return;
        BreakOff();
        Explode();
        Player.SetTimedInvulnerability(SafeTimeAfterwards, shorten: false);
    }

    protected override void BreakOff()
    {
        base.BreakOff();
        owner.preHitHandlers.Remove(this);
        if (shield != null) shield.Active = false;
    }

    void Explode()
    {
        var centre = owner.Object.Position;
        GameUtils.FindActorsInSphere(centre, range, near);
        foreach (var actor in near)
        {
            if (actor is not Enemy || !owner.CanHit(actor)) continue;
            var hit = GenerateHit((Absorbed + 1) * dmgCPMultiplier);
            hit.direction = centre.To(actor.Object.Position.WithY(centre.Y));
            hit.pushForce = hit.direction * pushForce;
            hit.ragdollPushForce = hit.pushForce * RagdollPushMultiplier;
            actor.Hit(hit);
        }
        if (explosionFX != null) ObjectPool.Show(explosionFX, centre);
        explodeSound?.PlayAt(Object.Position, 1);
        Muffle(150, dipSeconds: 0.05f, restoreSeconds: 1);
    }
}
