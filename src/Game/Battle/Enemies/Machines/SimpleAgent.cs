namespace Game;

/// <summary>A small machine that follows its target. It is reused from a pool.</summary>
public sealed class SimpleAgent : Enemy
{
    const float RepathInterval = 0.2f;

    /// <summary>How far the target may move before a new path is searched, in squared metres.</summary>
    const float RepathDistance = 1;

    // In metres and seconds.
    public float runSpeed = 5, acceleration = 8;

    Walker agent = null!;
    float repathTimer;

    public event Action? OnReuse;

    protected override void Created()
    {
        agent = Get<Walker>()!;
        (agent.Speed, agent.Acceleration) = (runSpeed, acceleration);
        base.Created();
    }

    protected override void Frame()
    {
        base.Frame();
        if (!alive) return;
        agent.Speed = runSpeed * mods.GetMoveSpeedFactor();
        if (!canAct)
        {
            agent.ClearPath();
            return;
        }
        repathTimer += Time.Delta;
        if (repathTimer < RepathInterval) return;
        repathTimer -= RepathInterval;
        if (!attackTarget.Exists()) return;
        var target = attackTarget.Object.Position;
        if (!agent.HasPath || Vector3.DistanceSquared(target, agent.Destination) >= RepathDistance) SetDestination(target);
    }

    public void SetDestination(Vector3 place)
    {
        if (canAct) agent.Destination = place;
    }

    public override float GetNormalizedSpeed() => Math.Clamp(agent.Velocity.Length() / agent.Speed, 0, 1);

    public override Vector3 GetVelocity() => agent.Velocity;

    public override void Teleport(Vector3 position, bool continuous)
    {
        agent.Warp(position);
        base.Teleport(position, continuous);
    }

    public override void LostAllHealth()
    {
        if (!alive) return;
        agent.ClearPath();
        agent.IsEnabled = false;
        base.LostAllHealth();
        SetTargeted(false, false);
    }

    /// <summary>The caller must set the enemy's health first.</summary>
    public void ResetForReuse()
    {
        mods.Clear();
        alive = true;
        agent.IsEnabled = true;
        SetBodyColliderEnabled(true);
        absorbingBullets = false;
        hitbox?.Active = true;
        OnReuse?.Invoke();
    }
}
