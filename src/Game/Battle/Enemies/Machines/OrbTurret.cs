namespace Game;

/// <summary>A turret that sends out growing bubbles. When a bubble touches the agent, the turret zaps the agent for a moment.</summary>
public sealed class OrbTurret : Turret
{
    public Template<ScanOrb>? orbTemplate;
    public Template? zapTemplate;

    /// <summary>The seconds from one bubble to the next.</summary>
    public float spawnInterval = 3;

    /// <summary>For this many seconds after a bubble has touched the agent, the turret zaps the agent again and again.</summary>
    public float lockDuration = 1;

    /// <summary>The seconds from one zap to the next.</summary>
    public float zapInterval = 0.2f;

    /// <summary>How many seconds a zap is visible.</summary>
    public float zapDuration = 0.1f;

    public SoundEffect? scanOrb, ShotOrb;

    bool targetLocked;
    float spawnTimer, zapTimer, lockTimer;

    static Player? Player => SceneReferences.Player;

    protected override void Started()
    {
        base.Started();
        spawnTimer = spawnInterval * RandomSource.Value;
    }

    protected override void Frame()
    {
        base.Frame();
        if (!alive) return;
        if (attackTarget == null && Player is { alive: true } player && player.IsTargetingActive()) attackTarget = player;
        if (attackTarget is not { IsDestroyed: false, alive: true })
        {
            TurnIdly();
            return;
        }
        TurnTowards(Rotations.Look((attackTarget.Object.Position - Object.Position).WithY(0)));
        if (canAct) Scan();
        if (targetLocked) KeepZapping();
    }

    void Scan()
    {
        spawnTimer += Time.Delta;
        if (spawnTimer < spawnInterval) return;
        spawnTimer -= spawnInterval;
        if (orbTemplate != null) ObjectPool.Get(orbTemplate).Setup(this);
        scanOrb?.PlayAt(Object.Position, 1);
    }

    void KeepZapping()
    {
        lockTimer += Time.Delta;
        if (lockTimer > lockDuration) targetLocked = false;
        if (!canAct) return;
        zapTimer += Time.Delta;
        if (zapTimer < zapInterval) return;
        zapTimer -= zapInterval;
        TryZapPlayer();
    }

    public void OnPlayerTouchedOrb(ScanOrb orb)
    {
        if (!alive || Player is not { alive: true } player || !IsClear(player.targetPoint.Position, out _)) return;
        orb.OnHitPlayer();
        targetLocked = true;
        zapTimer = 0;
        lockTimer = 0;
        if (canAct) TryZapPlayer();
    }

    public void TryZapPlayer()
    {
        ShotOrb?.PlayAt(Object.Position, 1);
        var player = Player!;
        if (IsClear(player.targetPoint.Position, out var end))
        {
            var hit = attackModule!.weaponInfo!.GenerateHit();
            (hit.owner, hit.direction) = (this, targetPoint.Position.To(end));
            player.Hit(hit);
        }
        if (zapTemplate == null) return;
        var zap = ObjectPool.Show(zapTemplate, targetPoint.Position);
        zap.Get<LightningRenderer>()!.SetEndpoint(end);
        Tween.Delay(zap, zapDuration, () => zap.Active = false).PlayTime();
    }

    /// <param name="end">the target, or the point where a wall blocks the way to the target</param>
    bool IsClear(Vector3 target, out Vector3 end)
    {
        var from = targetPoint.Position;
        var isBlocked = Physics.CastRay(from, target - from, Vector3.Distance(from, target), out var wall, Layers.EnvironmentMask, triggers: false);
        end = isBlocked ? wall.Point : target;
        return !isBlocked;
    }
}
