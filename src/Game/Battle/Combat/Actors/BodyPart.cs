namespace Game;

/// <summary>A zone of the body with a damage of its own, as a head. It comes loose when the fighter dies.</summary>
public sealed class BodyPart : Component, IHittable
{
    const float SpeedKept = 0.5f;

    public float damageMultiplier = 1;
    public bool detachOnDeath = true;
    public bool detachAfterDelay;
    public float detachDelay = 0.1f;

    Actor? actor;

    protected override void Created()
    {
        actor = GetInParents<Actor>();
        if (actor != null) actor.OnDied += Actor_OnDied;
    }

    /// <summary>A blast reaches the fighter, not a part of it.</summary>
    public bool Hit(HitInfo hit)
    {
        if (hit.damageKind == DamageKind.Explosive || actor == null) return false;
        hit.damage *= damageMultiplier;
        return actor.Hit(hit);
    }

    void Actor_OnDied()
    {
        if (!detachOnDeath) return;
        if (detachAfterDelay) Scene.After(detachDelay, Detach);
        else Detach();
    }

    void Detach()
    {
        if (!this.Exists()) return;
        var whole = Object.Parent?.GetInParents<Body>();
        var body = Object.GetOrAdd<Body>();
        body.IsKinematic = false;
        if (whole != null) (body.Velocity, body.AngularVelocity) = (whole.Velocity * SpeedKept, whole.AngularVelocity);
        Object.SetLayerRecursively(Layers.Ragdoll);
        foreach (var collider in Object.AllInChildren<Collider>()) collider.IsTrigger = false;
        Object.SetParent(SceneReferences.Effects, keepPlace: true);
    }
}

/// <summary>Switches its object off when the fighter above it dies.</summary>
public sealed class DisableOnDeath : Component
{
    protected override void Started()
    {
        if (GetInParents<Actor>() is { } actor) actor.OnDied += () => { if (this.Exists()) Object.Active = false; };
    }
}
