/*
 * Runs the grenade's fuse, its explosion and what remains afterwards. StartFuse starts the
 * blinking and the indicator, BurnFuse then counts fuseTime up on each call, and passing
 * explosionTime triggers Explode. Explode ends in Destroy, which either switches the object off at
 * once or ends the flight and may leave the visual lying for a while. The fields fuseStarted and
 * fuseTime together make sure that one fuse sets off one explosion.
 */
namespace Game;

public partial class Grenade
{
    const float FirstBlink = 0.3f, BlinksFaster = 0.025f, LastBlink = 0.1f;
    const int MostBlinks = 100;
    const float DimBlink = 0.2f;

    const float LastingTime = 5, ShrinkTime = 0.25f;

    readonly List<Drawable> blinking = [];
    Tween blinkSequence;
    float fuseTime;
    bool fuseStarted;

    public void StartFuse()
    {
        if (fuseStarted) return;
        fuseStarted = true;
        if (explosionTime == 0)
        {
            // Any value above the explosionTime of 0 works here: BurnFuse then returns at its
            // first check and doesn't explode the grenade a second time.
            fuseTime = 1;
            Explode();
            return;
        }
        Blink();
        UpdateIndicator(IndicatorType.OnTimerStart);
    }

    public virtual void Destroy(bool immediate)
    {
        if (immediate) Object.Active = false;
        else
        {
            body.IsContinuous = false;
            EndFlight(body, visual);
            if (lastingVisual && !directHit) StayForAWhile();
        }
        TriggerAfterHit();
        AnnounceToEnemies();
    }

    /// <summary>
    /// BounceGrenade overrides this with the same helper steps, but calls Destroy only once its
    /// bounces are used up. A step added here doesn't reach that version.
    /// </summary>
    protected virtual void Explode()
    {
        DealExplosionDamage();
        SpawnExplosionFx();
        PlayExplosionSound();
        Destroy(immediate: false);
        HideContactPoint();
        if (cameraShake) ShakeByExplosion();
    }

    protected void DealExplosionDamage()
    {
        if (!dontDamage) Blast(radius, damageType);
    }

    protected void SpawnExplosionFx() => ShowExplosion(explosionFx, radius);

    protected void PlayExplosionSound()
    {
        explosionSound?.PlayAt(Object.Position);
        explosionSoundSfx?.PlayAt(Object.Position, 1);
        SceneReferences.Audio?.GrenadeOrExplosiveMuffleDip();
    }

    void BurnFuse()
    {
        if (!fuseStarted || fuseTime > explosionTime) return;
        fuseTime += Time.Delta;
        // The mark follows a grenade on the ground, because the grenade may be pushed away.
        if (triggerType == TriggerType.CollisionTimer && contactPointInstance.Exists())
            contactPointInstance.Position = GameUtils.GetGroundPoint(Object.Position);
        grenadeBeepSound?.PlayAt(Object.Position, 1);
        if (fuseTime > explosionTime) Explode();
    }

    void StayForAWhile()
    {
        StayOn();
        if (visual != null) visual.Active = true;
        Object.LocalRotation = lastRotation;
        if (disableLastingScript != null) disableLastingScript.IsEnabled = false;
        if (disableLastingObject != null) disableLastingObject.Active = false;
        // The wait of 4.75 seconds and the shrinking of 0.25 add up to LastingTime. Without a
        // visual, the object goes off after the wait alone.
        ending = Tween.Sequence(Object).Wait(LastingTime - ShrinkTime);
        if (visual != null) ending.Append(visual.ScaleTo(0, ShrinkTime));
        ending.Call(() => Object.Active = false);
    }

    /// <summary>The indicator begins to grow in the phase that <see cref="indicatorType"/> names. Before that, it is hidden.</summary>
    void UpdateIndicator(IndicatorType phase)
    {
        if (explosionIndicator == null) return;
        if (phase == IndicatorType.OnSpawn)
        {
            explosionIndicator.LocalScale = Vector3.Zero;
            explosionIndicatorRange?.SetRange(radius);
            if (explosionIndicatorRange != null) explosionIndicatorRange.Object.LocalScale = Vector3.Zero;
        }
        // If indicatorType is OnSpawn, the same call first resets the scales to zero and then
        // starts the growth.
        if (phase != indicatorType) return;
        // The scale is a diameter, so a radius of 3 gives 6. The range object grows only to 1,
        // because SetRange has already given it the radius.
        explosionIndicator.ScaleTo(2 * radius, indicatorScaleTime).With(Ease.Linear);
        if (phase == IndicatorType.OnTimerStart)
            explosionIndicatorRange?.Object.ScaleTo(1, indicatorScaleTime / 3).With(Ease.OutQuad);
    }

    // ---- The grenade blinks faster and faster

    void Blink()
    {
        if (blinking.Count == 0) visual?.AllInChildren(blinking, inactiveToo: true);
        blinkSequence = Tween.Sequence(this);
        var filled = 0f;
        // Intervals shrink from 0.3 by 0.025 each until they stay at 0.1 from the ninth blink on.
        // An explosionTime of 1 gets four blinks (0.3, 0.275, 0.25, 0.225), which end at 1.05,
        // just past the explosion. MostBlinks limits the sequence to about 10.9 seconds.
        for (var blink = 0; filled < explosionTime && blink < MostBlinks; blink++)
        {
            var interval = MathF.Max(FirstBlink - BlinksFaster * blink, LastBlink);
            blinkSequence.Append(Tween.Value(this, 1f, DimBlink, interval / 2, SetBlink).With(Ease.InQuart));
            blinkSequence.Append(Tween.Value(this, DimBlink, 1f, interval / 2, SetBlink).With(Ease.InQuart));
            filled += interval;
        }
    }

    void StopBlinking()
    {
        blinkSequence.Kill();
        // Killing the sequence leaves the flash at its latest strength, so it is cleared by hand.
        SetBlink(0);
    }

    void SetBlink(float ratio)
    {
        foreach (var drawable in blinking) drawable.Look.Flash = Color.White.WithAlpha(ratio);
    }
}
