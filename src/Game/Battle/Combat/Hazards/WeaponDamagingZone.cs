namespace Game;

/// <summary>A puddle, fire or frost that a weapon leaves on the ground. Its template decides whether it hurts the player, enemies or both.</summary>
[AddOn]
public sealed class WeaponDamagingZone : WeaponDamageEntity
{
    public sealed class ModEntry
    {
        public ModificationType mod;
        public float value;
        public float duration;
    }

    /// <summary>Each tick does this share of the weapon's damage.</summary>
    public float weaponDamageMultiplier = 0.1f;

    public float damageInterval = 0.25f;
    public DamageKind damageType;
    public ModEntry[] customMods = [];
    public bool damagePlayer;
    public bool damageEnemy;
    public float radius = 2;

    /// <summary>How long the zone does damage, in seconds. Every template must set this time.</summary>
    public float stayAliveTime = -1;

    public float effectScaleMultiplier = 1;
    public SceneObject? visual;
    public SoundEffect? damagedSound;

    readonly List<Actor> struck = [];
    HazardLooks looks = null!;
    float baseRadius;

    // These are counted up, because the game's time becomes too coarse when the game stays open for days.
    float age, sinceDamage;

    bool destroyed;

    public bool IsExpired() => stayAliveTime < age;

    protected override void Created()
    {
        baseRadius = radius;
        visual ??= Object.Find("Visual");
        looks = new(Object);
    }

    public override void Setup(Actor owner, WeaponInfo weapon, Vector3 aimPosition, int bulletIndex)
    {
        base.Setup(owner, weapon, aimPosition, bulletIndex);
        StayOn();
        Object.Position = GameUtils.GetGroundPoint(Object.Position);             // a shot that hits a fighter ends above the ground
        radius = baseRadius * weapon.weapon!.GetExplosionAreaMultiplier();
        Object.LocalScale = new(radius * effectScaleMultiplier);
        looks.Begin(radius * effectScaleMultiplier);
        if (visual != null) visual.Active = true;
        (age, sinceDamage) = (0, float.PositiveInfinity);
        destroyed = false;
    }

    public override HitInfo GenerateHit()
    {
        var hit = base.GenerateHit();
        hit.damageKind = damageType;
        hit.damage = MathF.Round(hit.damage * weaponDamageMultiplier);
        hit.isDamageOverTime = true;
        hit.chanceMultiplier = weaponDamageMultiplier;
        return hit;
    }

    public void Destroy(bool immediate)
    {
        destroyed = true;
        if (immediate) Object.Active = false;
        else
        {
            if (visual != null) visual.Active = false;
            looks.End();
            SwitchOffLater();
        }
        TriggerAfterHit();
    }

    protected override void FixedStep()
    {
        if (destroyed) return;
        age += Time.Delta;
        sinceDamage += Time.Delta;
        if (sinceDamage > damageInterval && !IsExpired())
        {
            DamageTick();
            sinceDamage = 0;
        }
        if (!destroyed && stayAliveTime > 0 && IsExpired()) Destroy(immediate: false);
    }

    void DamageTick()
    {
        GameUtils.FindActorsInSphere(Object.Position, radius, struck);
        foreach (var actor in struck)
            if (actor is Player ? damagePlayer : damageEnemy) ApplyTo(actor);
    }

    void ApplyTo(Actor actor)
    {
        if (actor.Hit(GenerateHit()) && actor.alive)
            foreach (var effect in customMods) actor.mods.Add(effect.mod, effect.value, effect.duration, owner);
        damagedSound?.Play(1);
    }
}
