/*
 * Moves a pooled enemy towards its attack target by giving its Walker new destinations. Frame
 * updates the speed and, a few times a second, checks whether the target has moved far enough for
 * a new path. LostAllHealth switches the walker off, and ResetForReuse switches it on again, so a
 * machine from the pool can't walk before that call.
 */
namespace Game;

/// <summary>A small machine that follows its target. It is reused from a pool.</summary>
public sealed class SimpleAgent : Enemy
{
    const float RepathInterval = 0.2f;
    const float RepathDistanceSqr = 1;

    public float runSpeed = 5, acceleration = 8;

    Walker walker = null!;
    float repathTimer;

    public event Action? OnReuse;

    protected override void Created()
    {
        walker = Get<Walker>()!;
        (walker.Speed, walker.Acceleration) = (runSpeed, acceleration);
        base.Created();
    }

    protected override void Frame()
    {
        base.Frame();
        if (!alive) return;
        walker.Speed = runSpeed * mods.GetMoveSpeedFactor();
        if (!canAct)
        {
            // A machine that can't act drops its path, and its timer stands still until it can act
            // again.
            walker.ClearPath();
            return;
        }
        repathTimer += Time.Delta;
        if (repathTimer < RepathInterval) return;
        // Subtracting keeps the time left over, so checks stay 0.2 seconds apart on average: a
        // timer at 0.21 goes on from 0.01.
        repathTimer -= RepathInterval;
        if (!attackTarget.Exists()) return;
        var target = attackTarget.Object.Position;
        // The limit is a squared distance. A target that moved 0.8 gives 0.64, and the old path
        // stays.
        if (!walker.HasPath || Vector3.DistanceSquared(target, walker.Destination) >= RepathDistanceSqr) SetDestination(target);
    }

    public void SetDestination(Vector3 place)
    {
        if (canAct) walker.Destination = place;
    }

    public override float GetNormalizedSpeed() => Math.Clamp(walker.Velocity.Length() / walker.Speed, 0, 1);

    public override Vector3 GetVelocity() => walker.Velocity;

    public override void Teleport(Vector3 position, bool continuous)
    {
        walker.Warp(position);
        base.Teleport(position, continuous);
    }

    public override void LostAllHealth()
    {
        if (!alive) return;
        walker.ClearPath();
        walker.IsEnabled = false;
        base.LostAllHealth();
        SetTargeted(false, false);
    }

    /// <summary>Prepares a machine from the pool for a new fight. The caller must restore its health before this call.</summary>
    public void ResetForReuse()
    {
        // Health is not touched here. OnReuse comes last, so that its listeners meet a machine
        // that is already alive and solid.
        mods.Clear();
        alive = true;
        walker.IsEnabled = true;
        SetBodyColliderEnabled(true);
        absorbingBullets = false;
        hitbox?.Active = true;
        OnReuse?.Invoke();
    }
}
