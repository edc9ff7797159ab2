namespace Game;

/// <summary>A part of a fighter, such as an armour plate, with a damage multiplier of its own. It may come off when the fighter dies.</summary>
public sealed class BodyPart : Component, IHittable
{
    const float Mass = 0.4f, Lift = 4.2f, Carried = 2.6f, Scatter = 0.8f, Spin = 9;
    const float Stays = 3.2f, ShrinkTime = 0.25f;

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

    /// <summary>Multiplies the damage and passes the hit on to the fighter. Ignores explosions, because they hit the fighter directly.</summary>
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
        if (this.Exists()) FlyOff(Object, actor!.targetPoint.Position.To(Object.TransformPoint(BoundsOf(Object).Center)));
    }

    public static void FlyOff(SceneObject part, Vector3 way)
    {
        part.SetLayerRecursively(Layers.Ragdoll);
        part.SetParent(SceneReferences.Effects, keepPlace: true);
        var (box, body) = (part.GetOrAdd<BoxCollider>(), part.GetOrAdd<Body>());
        (box.Center, box.Size) = (BoundsOf(part).Center, BoundsOf(part).Size);
        box.IsTrigger = false;
        body.IsKinematic = false;
        body.Mass = Mass;
        body.AngularDrag = 1;
        body.Velocity = way.WithY(0) * Carried + new Vector3(0, Lift, 0) + RandomSource.InsideSphere * Scatter;
        body.AngularVelocity = RandomSource.OnSphere * Spin;
        Tween.Sequence(part).Wait(Stays).Append(part.ScaleTo(0, ShrinkTime).With(Ease.InBack)).Call(part.Destroy);
    }

    static Bounds BoundsOf(SceneObject part) => Bounds.Of(part.Get<Drawable>()!.Mesh!);
}

public sealed class DisableOnDeath : Component
{
    protected override void Started()
    {
        if (GetInParents<Actor>() is { } actor) actor.OnDied += () => { if (this.Exists()) Object.Active = false; };
    }
}
