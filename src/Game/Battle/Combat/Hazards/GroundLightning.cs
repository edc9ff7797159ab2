/*
 * Runs the life of a lightning that hurts the fighters near it, while derived classes decide how
 * it moves and how it ends. Begin resets the state, so that the same object can be used again.
 * From then on Frame moves it, and FixedStep deals damage in ticks and calls TurnOff once when the
 * time is up. SetWidth, Widen and Vanish set the bolt's width as a share of the width found in
 * Created, so repeated changes do not add up.
 */
namespace Game;

public abstract class GroundLightning : WeaponDamageEntity
{
    public float speed = 10;
    public float triggerInterval = 0.1f;

    /// <summary>Each tick deals the weapon's damage times this number.</summary>
    public float damageMultiplier = 0.1f;

    public float damageRadius = 1;

    public float duration = 1;

    protected Vector3 direction;
    protected float elapsed;
    protected bool ended;
    LightningRenderer? lightning;
    float baseWidth;
    float damageTimer;
    Tween widening;

    protected virtual float HurtsAfter => 0;

    /// <summary>The fighter that counts as the attacker of each hit, or null for none.</summary>
    protected virtual Actor? Culprit => null;

    protected override void Created()
    {
        lightning = Get<LightningRenderer>();
        baseWidth = lightning?.width ?? 0;
    }

    protected void Begin(Vector3 position, Vector3 towards)
    {
        // Stops a Vanish left over from the last use, whose delay would otherwise switch the new
        // lightning off.
        Tween.Kill(Object);
        Object.Position = position;
        direction = towards;
        elapsed = 0;
        damageTimer = 0;
        ended = false;
        SetWidth(1);
    }

    protected override void FixedStep()
    {
        damageTimer += Time.Delta;
        if (damageTimer >= triggerInterval)
        {
            // Keeps the surplus, so that the ticks hold their average pace: with steps of 0.02 and
            // an interval of 0.05, they come at 0.06, 0.10 and 0.16 seconds.
            damageTimer -= triggerInterval;
            if (!ended && elapsed >= HurtsAfter) DamageTick();
        }
        elapsed += Time.Delta;
        // The harmless time at the start comes on top, so the harmful time still lasts for the
        // whole duration.
        if (!ended && elapsed >= duration + HurtsAfter)
        {
            ended = true;
            TurnOff();
        }
    }

    protected override void Frame()
    {
        if (!ended && Time.Delta > 0) Move();
    }

    protected abstract void Move();

    protected abstract void TurnOff();

    protected virtual void DamageTick()
    {
        foreach (var actor in GameUtils.GetActorsInSphere(Object.Position, damageRadius))
        {
            if (actor == owner || !owner.CanHit(actor)) continue;
            var hit = weapon.GenerateHit();
            hit.damage *= damageMultiplier;
            hit.owner = Culprit;
            actor.Hit(hit);
        }
    }

    protected void SetWidth(float share)
    {
        // A running Widen would overwrite the new width in its next update.
        widening.Kill();
        if (lightning != null) lightning.width = baseWidth * share;
    }

    protected void Widen(float from, float to, float seconds)
    {
        SetWidth(from);
        widening = Tween.Value(Object, from, to, seconds, share => lightning?.width = baseWidth * share);
    }

    protected void Vanish(float seconds)
    {
        Object.ScaleTo(Vector3.UnitY, seconds);
        Widen(1, 0, seconds);
        Tween.Delay(Object, seconds, () => Object.Active = false);
    }
}
