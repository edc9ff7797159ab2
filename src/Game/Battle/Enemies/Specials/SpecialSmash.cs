/*
 * Runs an attack in two parts: a warned blow, then a wave that spreads from it. OnPrepare shows
 * the warning sector, OnSetActive restarts that sector for the delay and schedules Smash, and
 * Smash resets the wave state. From then on FixedStep moves the front and calls DamageRing
 * whenever another ring is complete. The wave does not look at the phase of the special, so it
 * runs until it reaches its range, the owner dies or a new preparation starts.
 */
namespace Game;

/// <summary>The soldier strikes the ground, and a wave runs forwards from the blow.</summary>
public sealed class SpecialSmash : SpecialActiveBase
{
    const float RingWidth = 1;

    public float damageDelay = 0.5f;
    public float damageAngle = 90;

    public float damageMultiplier = 1.5f;
    public float waveSpeed = 10;
    public float maxWaveDistance = 10;

    public Template? smashFx, activateFx;
    public SoundEffect? specialSmashSfx, specialSmashReady;

    readonly List<Actor> hitActors = [];
    /// <summary>
    /// Kept apart from signs, so that hiding the warning does not hide the moving front.
    /// </summary>
    GroundSigns waveSigns = null!;
    DangerSector? sector, front;
    Vector3 waveCenter;
    float waveDistance;
    int ringIndex;
    bool waveActive;

    public SpecialSmash() => distanceLimits = new(2, 7);

    protected override void Created()
    {
        prepareSpecialSfx ??= Sounds.Find("Heave");
        specialSmashReady ??= Sounds.Find("Ring");
        specialSmashSfx ??= Sounds.Find("CompanySlam");
        smashFx ??= ContentLibrary.Game.Template("Dust");
        base.Created();
        waveSigns = new(owner);
        owner.OnDied += StopWave;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        waveSigns.Hide();
    }

    protected override void OnPrepare()
    {
        base.OnPrepare();
        // A wave from the previous use may still be running.
        StopWave();
        sector = signs.ShowSector(damageAngle, maxWaveDistance, prepareDuration, isEarlyWarning: true);
    }

    protected override void ShowAct()
    {
        specialSmashReady?.Play(1);
        PlayAct();
        if (activateFx != null) ObjectPool.Show(activateFx, Object.Position, Object.Rotation);
    }

    protected override void OnSetActive()
    {
        if (sector.Exists())
        {
            sector.isEarlyWarning = false;
            sector.Begin(damageDelay);
        }
        DoAfter(damageDelay, Smash);
    }

    void Smash()
    {
        // The owner may have died during the delay. StopWave, called by OnDied, would then have
        // run before there was a wave to stop.
        if (!owner.alive) return;
        if (smashFx != null)
        {
            ObjectPool.Show(smashFx, Object.Position, Object.Rotation);
            specialSmashSfx?.Play(1);
            Muffle();
        }
        ShakeGround();
        signs.Hide();
        hitActors.Clear();
        waveActive = true;
        waveDistance = 0;
        ringIndex = 0;
        waveCenter = owner.targetPoint.Position;
        front = waveSigns.ShowSector(damageAngle, 0, 0);
    }

    protected override void FixedStep()
    {
        if (!waveActive || !owner.alive) return;
        waveDistance += waveSpeed * Time.Delta;
        front!.radius = waveDistance;
        // With a speed of 10 and rings of width 1, a ring is completed about every 0.1 seconds.
        // One step handles at most one ring.
        if (waveDistance >= (ringIndex + 1) * RingWidth)
        {
            ringIndex++;
            DamageRing();
        }
        if (waveDistance >= maxWaveDistance) StopWave();
    }

    void DamageRing()
    {
        foreach (var actor in FindVictims(waveCenter, ringIndex * RingWidth))
        {
            var place = Object.InverseTransformPoint(actor.Object.Position);
            // The angle is measured from the soldier's forward axis at this moment, so 90 degrees
            // means up to 45 on either side. An actor outside the sector is not remembered, and a
            // later ring can still hit it.
            if (hitActors.Contains(actor) || MathF.Abs(float.RadiansToDegrees(MathF.Atan2(place.X, place.Z))) > damageAngle / 2) continue;
            hitActors.Add(actor);
            actor.Hit(GenerateHit(actor, damageMultiplier));
        }
    }

    void StopWave()
    {
        waveActive = false;
        waveSigns.Hide();
    }
}
