/*
 * Gives minibosses their traits. Setup ties a trait to its enemy, ManualUpdate drives it frame by
 * frame, and Destroy tells it that the enemy has died. Interval traits turn the frames into
 * regular calls of Tick, fight traits hold these back until there is a target, and weapon bonus
 * traits act only through an event of the enemy.
 */
namespace Game;

/// <summary>One trait of a miniboss.</summary>
public abstract class AffixBehaviour
{
    protected static Player Player => SceneReferences.Player!;

    public abstract void Setup(Enemy owner);

    /// <summary>Lets the trait act for one frame.</summary>
    public virtual void ManualUpdate() { }

    /// <summary>Called when the enemy dies. After that, <see cref="ManualUpdate"/> is still called.</summary>
    public virtual void Destroy() { }

    /// <summary>
    /// The result is rounded to a whole number, with halves going to the even one: 10 times 1.25
    /// gives 12. Repeated calls build on the rounded value.
    /// </summary>
    protected static void MultiplyDamage(Enemy owner, float factor) => owner.damage = (int)MathF.Round(owner.damage * factor);

    /// <summary>
    /// Does nothing for an enemy that isn't an AgentEnemy.
    /// </summary>
    protected static void MultiplySpeed(Enemy owner, float factor) => (owner as AgentEnemy)?.MultiplySpeed(factor);

    protected static void Give(Enemy owner, ModificationType effect, float value) => owner.mods.Add(effect, value, float.MaxValue, owner);

    protected static void Heal(Enemy healed, float share)
    {
        // Without a loaded effect the enemy is still healed, only without the visual.
        if (AffixReferences.Loaded.healingUp is { } template)
        {
            var effect = ObjectPool.Get(template);
            effect.SetParent(healed.Object, keepPlace: false);
            (effect.LocalPosition, effect.LocalRotation) = (template.Sample.LocalPosition, template.Sample.LocalRotation);
        }
        healed.HealPercentage(share);
    }

    protected static Vector3 NearPlayer(float radius) =>
        GameUtils.GetFreeGround(Player.Object.Position + (RandomSource.InsideCircle * radius).ToXZ());
}

/// <summary>
/// Calls Tick once per interval while active, and at most once in a frame.
/// </summary>
public abstract class IntervalAffix : AffixBehaviour
{
    public float interval = 1;

    protected float timer;
    protected bool active = true;
    protected Enemy owner = null!;

    public override void Setup(Enemy owner) => this.owner = owner;

    /// <summary>
    /// Updates go on after death, so this flag is what stops the ticks.
    /// </summary>
    public override void Destroy() => active = false;

    public override void ManualUpdate()
    {
        if (!active) return;
        timer += Time.Delta;
        if (timer < interval) return;
        // The remainder is kept, so that the rhythm doesn't drift: 1.02 seconds at an interval of
        // 1 leaves 0.02 for the next round.
        timer -= interval;
        Tick();
    }

    protected abstract void Tick();
}

/// <summary>A trait that acts at intervals once the enemy has a target.</summary>
public abstract class FightAffix : IntervalAffix
{
    protected float DamageOf(float factor) => EnemyStats.GetDamageMultiplier(owner.level) * factor;

    public override void Setup(Enemy owner)
    {
        base.Setup(owner);
        active = false;
    }

    public override void ManualUpdate()
    {
        // Time counts only from the first target on, and losing the target later doesn't stop the
        // trait. The check for a living owner keeps a dead enemy's trait from starting again after
        // Destroy.
        if (!active) active = owner.alive && owner.attackTarget.Exists();
        base.ManualUpdate();
    }
}

/// <summary>
/// Assigns the bonus when the enemy's attack module is set up, so Setup must subscribe before that
/// event is raised.
/// </summary>
public abstract class WeaponBonusAffix(BonusType bonus, float value) : AffixBehaviour
{
    public override void Setup(Enemy owner) =>
        owner.OnAttackModuleSetup += () => EnemyWeaponBonuses.AssignBonuses(owner, [new() { type = bonus, value = value }]);
}
