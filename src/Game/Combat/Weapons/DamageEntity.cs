namespace Game;

/// <summary>Everything that deals damage by itself: shots, grenades, rockets, lines and zones.</summary>
public abstract class DamageEntity : Component
{
    public virtual Vector3 GetPushForce() => Vector3.Zero;

    public virtual Vector3 GetRagdollPushForce() => Vector3.Zero;

    public virtual RagdollPushTarget GetRagdollArea() => RagdollPushTarget.All;

    public virtual HitInfo GenerateHit() => new();
}

/// <summary>What a weapon put into the world: it knows who fired it, and may leave something behind.</summary>
public abstract class WeaponDamageEntity : DamageEntity
{
    /// <summary>Stays where this one hit.</summary>
    public Template? afterHit;

    /// <summary>0 leaves it at once.</summary>
    public float afterHitDelay;

    protected internal Actor owner = null!;
    protected internal WeaponInfo weapon = null!;
    protected internal AttackModule? attackModule;

    /// <summary>Its number among the bullets of one shot.</summary>
    protected internal int bulletIndex;

    /// <summary>When the owner had fired before this.</summary>
    protected internal float previousAttackTime;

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

    protected void TriggerAfterHit()
    {
        if (afterHit == null) return;
        if (afterHitDelay > 0) Scene.After(afterHitDelay, SpawnAfterHit);
        else SpawnAfterHit();
    }

    void SpawnAfterHit()
    {
        if (!this.Exists()) return;
        var left = ObjectPool.Get(afterHit!);
        left.Position = Object.Position;
        left.Get<WeaponDamageEntity>()!.Setup(owner, weapon, Object.Position, 0);
    }
}
