/*
 * Strikes a disc around its own position on each tick that CountedHazard counts out, and lets the
 * harmful radius grow evenly from 0 to full over scaleDuration.
 */
namespace Game;

/// <summary>A dangerous disc on the ground. Opponents of its owner lose health while they stand on it.</summary>
[AddOn]
public sealed class DamagingZone : CountedHazard
{
    public float radius = 2;

    public float scaleDuration;

    public float effectScaleMultiplier = 1;

    float scaleProgress = 1;

    protected override float EffectScale => radius * effectScaleMultiplier;

    protected override float GrowTime => scaleDuration;

    public override void Setup(Actor owner, float damage, Vector3 position)
    {
        base.Setup(owner, damage, position);
        Object.LocalScale = new(EffectScale);
        scaleProgress = scaleDuration > 0 ? 0 : 1;
    }

    public override void Destroy(bool immediate)
    {
        base.Destroy(immediate);
        if (visual != null) visual.Active = false;
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        // Comes after the base's tick, which therefore strikes with the radius of the step before.
        // With a duration of 0, Setup starts the progress at 1, so this does not divide by 0.
        if (active && scaleProgress < 1) scaleProgress = Math.Min(scaleProgress + Time.Delta / scaleDuration, 1);
    }

    protected override void Tick() => StrikeAround(Object.Position, radius * scaleProgress);
}
