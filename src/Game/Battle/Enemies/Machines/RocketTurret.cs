/*
 * Fires salvos of rockets from a ring of pipes on the rotating part. Frame advances salvoTimer
 * only while the turret can act and has a living target, and calls FireSalvo once per
 * fireInterval. FireSalvo lays a row in a random direction and schedules one FireRocket for each
 * landing place. Meanwhile the turret leans towards its target, or turns idly without one.
 */
namespace Game;

/// <summary>A turret that fires rockets into the sky. They land in a row, with the turret's target in the middle.</summary>
public sealed class RocketTurret : Turret
{
    const float FarAway = 10;
    const float UprightAngle = 90, LeaningAngle = 60;
    const float StraightenTime = 1;

    public Template? rocketTemplate;
    public float fireInterval = 3;

    /// <summary>The number of rockets in a salvo. It must be at least 2.</summary>
    public int rocketCount = 10;
    public float delayBetweenRockets = 0.05f;

    public float lineLength = 5, lineWidth = 1;

    public SoundEffect? fireRocketSfx;
    public Template? muzzleFlash;

    public float pipesRadius = 0.3f, pipesHeight = 0.9f;
    public int pipes = 6;

    readonly List<SceneObject> spawnPoints = [];
    float salvoTimer;

    protected override void Created()
    {
        base.Created();
        for (var pipe = 0; pipe < pipes; pipe++)
        {
            // Six pipes stand 60 degrees apart around the axis.
            var place = Vector3.Transform(new(0, pipesHeight, pipesRadius), Rotations.Yaw(pipe * 360f / pipes));
            spawnPoints.Add(new SceneObject("Pipe") { Parent = rotatingPart, LocalPosition = place, LocalEulerAngles = new(-90, 0, 0) }.Wake());
        }
    }

    protected override void Started()
    {
        base.Started();
        // The timer starts partly filled, so with an interval of 3 the first salvo needs 0.6 to
        // 2.4 seconds with a target, and turrets do not fire in step.
        salvoTimer = fireInterval * RandomSource.Range(0.2f, 0.8f);
    }

    public override void ClearAttackTarget()
    {
        base.ClearAttackTarget();
        rotatingPart.TurnLocalTo(new(0, rotatingPart.EulerAngles.Y, 0), StraightenTime);
    }

    protected override void Frame()
    {
        base.Frame();
        if (!alive || attackModule == null) return;
        if (canAct && attackTarget is { IsDestroyed: false, alive: true })
        {
            salvoTimer += Time.Delta;
            if (salvoTimer >= fireInterval)
            {
                // Subtracting instead of resetting keeps the time beyond the interval, so the
                // rhythm does not drift with the frame rate.
                salvoTimer -= fireInterval;
                FireSalvo();
            }
        }
        if (attackTarget == null) TurnIdly();
        else LeanTowards(attackTarget.Object.Position);
    }

    void LeanTowards(Vector3 target)
    {
        var way = (target - targetPoint.Position).WithY(0);
        // A target straight above or below gives no direction to look in.
        if (way == Vector3.Zero) return;
        // The lean is 0 degrees at distance 0, 15 at 5, and 30 from 10 onwards.
        var lean = UprightAngle - way.Length().RemapClamped(0, FarAway, UprightAngle, LeaningAngle);
        TurnTowards(Rotations.Look(way) * Rotations.About(Vector3.UnitX, lean));
    }

    public void FireSalvo()
    {
        var along = Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(RandomSource.Value * 360));
        var aside = Vector3.Cross(along, Vector3.UnitY) * (lineWidth / 2);
        for (var i = 0; i < rocketCount; i++)
        {
            // Ten rockets on a length of 5 land from -2.5 to 2.5 along the row, about 0.56 apart
            // and alternately 0.5 to either side. The cast prevents integer division, which would
            // put all but the last at -2.5.
            var (number, offset) = (i, along * (lineLength * ((float)i / (rocketCount - 1) - 0.5f)) + (i % 2 == 0 ? aside : -aside));
            Tween.Delay(this, i * delayBetweenRockets, () => FireRocket(offset, number)).PlayTime();
        }
    }

    /// <param name="offset">from the target to the landing place</param>
    public void FireRocket(Vector3 offset, int index)
    {
        // Checked again for each rocket because it runs after a delay. Rockets that fall due while
        // the turret cannot act are dropped, not postponed.
        if (!alive || !canAct || rocketTemplate == null) return;
        // With six pipes, rocket 6 starts from pipe 0 again.
        var pipe = spawnPoints[index % spawnPoints.Count];
        var rocket = ObjectPool.Show(rocketTemplate, pipe.Position).Get<VerticalRocket>()!;
        rocket.Setup(this, attackModule!.weaponInfo!, offset, index);
        rocket.Launch(pipe.Forward);
        fireRocketSfx?.PlayAt(pipe.Position, 1);
        if (muzzleFlash != null) ObjectPool.Show(muzzleFlash, pipe.Position, pipe.Rotation);
    }
}
