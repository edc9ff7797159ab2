namespace Game;

/// <summary>Keeps an object on another one, at once or with a little delay.</summary>
public sealed class FollowTransform : Component
{
    public bool instant = true;

    /// <summary>The share of the way that it goes in a second.</summary>
    public float speed = 8;

    public bool forceZ;
    public float forceZPos;
    public bool destroyIfAttachmentGone;

    SceneObject? target;

    /// <summary>Whatever is set, it is there at once.</summary>
    public SceneObject? attachedTo
    {
        get => target;
        set
        {
            target = value;
            if (target.Exists()) Object.Position = target.Position;
        }
    }

    public void SetSpeed(float value) => speed = value;

    public void SetInstant(bool value) => instant = value;

    public void UpdatePosition()
    {
        if (!target.Exists()) return;
        var share = instant ? 1 : Math.Clamp(Time.Delta * speed, 0, 1);
        Object.Position = Vector3.Lerp(Object.Position, target.Position, share);
        if (forceZ) Object.LocalPosition = Object.LocalPosition with { Z = forceZPos };
    }

    protected override void LateFrame()
    {
        UpdatePosition();
        if (destroyIfAttachmentGone && !target.Exists()) Object.Destroy();
    }
}
