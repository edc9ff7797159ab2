namespace Game;

/// <summary>A thing that deals damage, such as a bullet or dangerous ground.</summary>
public abstract class DamageEntity : Component
{
    const float FadeTime = 1;

    Particles[]? clouds;
    Tween fading;

    public virtual Vector3 GetPushForce() => Vector3.Zero;

    public virtual Vector3 GetRagdollPushForce() => Vector3.Zero;

    public virtual RagdollPushTarget GetRagdollArea() => RagdollPushTarget.All;

    public virtual HitInfo GenerateHit() => new();

    protected void BeginFlight(Body body, SceneObject? visual)
    {
        fading.Kill();
        if (visual != null) visual.Active = true;
        (body.IsKinematic, body.DetectsCollisions) = (false, true);
    }

    protected void EndFlight(Body body, SceneObject? visual)
    {
        (body.DetectsCollisions, body.IsKinematic) = (false, true);
        if (visual != null) visual.Active = false;
        clouds ??= [.. Object.AllInChildren<Particles>(inactiveToo: true)];
        foreach (var cloud in clouds) cloud.Stop();
        SwitchOffLater();
    }

    /// <summary>Switches the object off after a second, so that its trails and lights have time to fade.</summary>
    protected void SwitchOffLater()
    {
        fading.Kill();
        fading = Tween.Delay(Object, FadeTime, () => Object.Active = false);
    }

    protected void StayOn() => fading.Kill();
}
