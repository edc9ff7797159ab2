namespace Game;

/// <summary>A thing that a weapon has fired or thrown.</summary>
public abstract class WeaponDamageEntity : DamageEntity
{
    const float ExplosionShake = 0.5f;

    /// <summary>The thing that the shot leaves where it hits, such as a puddle.</summary>
    public Template? afterHit;

    public float afterHitDelay;

    protected internal Actor owner = null!;
    protected internal WeaponInfo weapon = null!;
    protected internal AttackModule? attackModule;

    /// <summary>The number of this bullet among the bullets of the same shot, beginning with 0.</summary>
    protected internal int bulletIndex;

    protected internal float previousAttackTime;

    readonly List<Actor> struck = [];

    public virtual void Setup(Actor owner, WeaponInfo weapon, Vector3 aimPosition, int bulletIndex)
    {
        this.owner = owner;
        this.weapon = weapon;
        this.bulletIndex = bulletIndex;
        attackModule = owner.attackModule;
        previousAttackTime = owner.trackedValues?.GetLastShotTime() ?? Time.Now;
    }

    public Actor GetOwner() => owner;

    public override RagdollPushTarget GetRagdollArea() => weapon.weapon?.GetWeaponData()?.ragdollArea ?? RagdollPushTarget.All;

    public override HitInfo GenerateHit()
    {
        var hit = weapon.GenerateHit();
        hit.owner = owner;
        hit.damage *= 1 + owner.mods.GetValue(ModificationType.DAMAGE_BUFF) / 100;
        return hit;
    }

    protected Actor? FindVictim(Collider touched) =>
        owner.Exists() && touched.GetInParents<Actor>() is { } actor && actor != owner && owner.CanHit(actor) ? actor : null;

    /// <summary>The middle of an explosion.</summary>
    protected virtual Vector3 BlastPlace => Object.Position;

    protected void Blast(float radius, DamageKind kind, Func<float, float>? damageShareAt = null)
    {
        var place = BlastPlace;
        var data = weapon.weapon!.GetWeaponData()!;
        GameUtils.FindActorsInSphere(place, radius, struck);
        foreach (var actor in struck)
        {
            if (actor == owner || !owner.CanHit(actor)) continue;
            var towards = (actor.targetPoint.Position - place) with { Y = 0 };
            var away = Vector3.Zero.To(towards);
            var hit = GenerateHit();
            hit.damage *= damageShareAt?.Invoke(towards.Length()) ?? 1;
            hit.damageKind = kind;
            hit.direction = place.To(actor.targetPoint.Position);
            hit.pushForce = away * weapon.weapon.GetPushForce();
            hit.ragdollPushForce = away * data.ragdollPushForce;
            actor.Hit(hit);
        }
    }

    protected static void ShakeByExplosion(float strength = ExplosionShake)
    {
        HapticFeedback.Play(1);
        SceneReferences.CameraController?.Shake(strength);
    }

    /// <summary>Shows the effect, scaled to the size of the explosion. The effect's template must be one metre wide.</summary>
    protected void ShowExplosion(Template? effect, float radius)
    {
        if (effect != null) ObjectPool.Show(effect, BlastPlace, scale: 2 * radius);
    }

    /// <summary>Marks the ground where an explosion will come. The mark fills up until the explosion.</summary>
    protected static SceneObject? ShowMark(Template? mark, Vector3 place, float radius, float secondsLeft)
    {
        if (mark == null) return null;
        var shown = ObjectPool.Show(mark, place, scale: 2 * radius);
        shown.Get<GroundMark>()?.Begin(secondsLeft);
        return shown;
    }

    protected static void HideMark(ref SceneObject? mark)
    {
        if (mark.Exists()) mark.Active = false;
        mark = null;
    }

    /// <summary>Lets enemies nearby hear the impact.</summary>
    protected void AnnounceToEnemies()
    {
        var loudness = weapon.weapon?.GetWeaponData()?.projectileLoudnessRange ?? 0;
        foreach (var enemy in GameUtils.GetLivingEnemies()) enemy.OnReceiveAnnouncement(Object.Position, loudness);
    }

    protected void TriggerAfterHit()
    {
        if (afterHit == null) return;
        if (afterHitDelay > 0) Scene.After(afterHitDelay, SpawnAfterHit);
        else SpawnAfterHit();
    }

    void SpawnAfterHit()
    {
        if (!this.Exists()) return;
        ObjectPool.Show(afterHit!, Object.Position).Get<WeaponDamageEntity>()!.Setup(owner, weapon, Object.Position, 0);
    }
}
