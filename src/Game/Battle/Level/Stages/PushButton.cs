namespace Game;

/// <summary>
/// A plate in the floor. A door opens when the agent steps on the plate. Loot, rolling robots and dead soldiers also press it,
/// but living soldiers do not.
/// </summary>
public sealed class PushButton : Component, ITouchListener
{
    const float Depth = 0.3f, MoveTime = 0.25f;

    public Activatable? target;

    public SceneObject visual = null!;

    bool pressed;

    public void Entered(Collider other) => SetPressed(other, true);

    /// <summary>Two things can be on the plate. When one of them leaves, the plate comes up, and the other one presses it down again.</summary>
    public void Stayed(Collider other) => SetPressed(other, true);

    public void Left(Collider other) => SetPressed(other, false);

    void SetPressed(Collider other, bool value)
    {
        if ((other.Body?.Object ?? other.Object).Get<EnemyDetection>() == null) SetPressed(value);
    }

    public void SetPressed(bool value)
    {
        if (value == pressed) return;
        pressed = value;
        Tween.Kill(visual);
        visual.MoveLocalTo(new(0, pressed ? -Depth : 0, 0), MoveTime);
        target?.SetActivatedAction(pressed);
    }
}
