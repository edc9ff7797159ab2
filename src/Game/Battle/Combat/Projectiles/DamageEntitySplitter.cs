namespace Game;

/// <summary>Splits a lobbed shot into several shots as soon as the shot begins to fall.</summary>
[AddOn]
public sealed class DamageEntitySplitter : Component
{
    public Template<WeaponDamageEntity>? entityTemplate;
    public int count = 3;

    /// <summary>The new shots are aimed at random points, at most this many metres from the target.</summary>
    public float randomArea = 2;

    public Template? splitFX;

    WeaponDamageEntity damageEntity = null!;
    Body body = null!;

    protected override void Created() => (damageEntity, body) = (Get<WeaponDamageEntity>()!, Get<Body>()!);

    protected override void Frame()
    {
        if (!body.IsKinematic && body.Velocity.Y < 0) Split();
    }

    void Split()
    {
        var aimed = damageEntity.attackModule!.GetAimPosition();
        for (var i = 0; i < count && entityTemplate != null; i++)
        {
            var part = ObjectPool.Show(entityTemplate, Object.Position).Get<WeaponDamageEntity>()!;
            var target = GameUtils.GetFreeGround(aimed + (RandomSource.InsideCircle * randomArea).ToXZ());
            part.Setup(damageEntity.GetOwner(), damageEntity.weapon, target, 0);
            if (part is SeekingProjectile seeking) seeking.SetupDirection(body.Velocity);
        }
        if (splitFX != null) ObjectPool.Show(splitFX, Object.Position);
        Object.Active = false;
    }
}
