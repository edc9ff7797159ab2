namespace Game;

/// <summary>A drop that leaps out of its source, tumbles, and lies on the floor.</summary>
public abstract class RigidbodyDrop : Drop, ITouchListener
{
    /// <summary>Drops come down fast, so that the player need not wait.</summary>
    const float GRAVITY_MULTIPLIER = 3;

    static readonly Vector2 up = new(0.3f, 0.5f), aside = new(0.1f, 0.4f);

    const float LoudTouch = 1, Spin = 8;
    const float LookaheadSeconds = 0.04f;
    const float EdgeMargin = 0.4f;

    public Body rb = null!;
    public Trail? streak;

    static Vector3 GetGravity() => Physics.Gravity * GRAVITY_MULTIPLIER;

    protected virtual SoundEffect? LandingSound => SceneReferences.Sounds.cashCollision;

    protected override void Created() => rb = Get<Body>()!;

    protected override void Enabled()
    {
        base.Enabled();
        if (streak != null) streak.IsEmitting = false;
    }

    protected override void Disabled()
    {
        base.Disabled();
        SetFree(true);
        rb.Stop();
    }

    protected void Launch()
    {
        rb.Stop();
        var way = Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(RandomSource.Value * 360));
        rb.AddVelocity(Vector3.UnitY * (RandomSource.Range(up.X, up.Y) * -GetGravity().Y));
        rb.AddVelocity(way * (RandomSource.Range(aside.X, aside.Y) * Physics.Gravity.Y));
        rb.AngularVelocity = RandomSource.OnSphere * Spin;
    }

    protected override void FixedStep()
    {
        if (IsFlying) return;
        rb.AddAcceleration(GetGravity());
        // At the edge of the stage a drop stops moving sideways, so that it can't fly over the wall, out of the player's reach.
        if (!IsInside(rb.Position + rb.Velocity * LookaheadSeconds)) rb.Velocity = new(0, rb.Velocity.Y, 0);
    }

    static bool IsInside(Vector3 place)
    {
        if (SceneReferences.LevelController?.currentStage is not { } stage) return true;
        var (at, size) = ((place - stage.Object.Position).ToXZ(), stage.text.Size);
        return at.X > EdgeMargin && at.Y > EdgeMargin && at.X < size.X - EdgeMargin && at.Y < size.Y - EdgeMargin;
    }

    protected override void StartFlying()
    {
        base.StartFlying();
        SetFree(false);
        if (streak != null) streak.IsEmitting = true;
        SceneReferences.Sounds.lootStartRb?.PlayAt(Object.Position, 1);
    }

    void SetFree(bool free)
    {
        rb.IsKinematic = !free;
        if (GetInChildren<Collider>(inactiveToo: true) is { } shell) shell.IsEnabled = free;
    }

    public void Touched(in Contact contact)
    {
        if (contact.Speed > LoudTouch) LandingSound?.PlayAt(Object.Position, 1);
    }
}
