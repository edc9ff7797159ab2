namespace Game;

/// <summary>Something that a plate in the floor sets going: it goes to its goal, and back when nobody stands there any more.</summary>
public abstract class Activatable : Component
{
    public float openTime = 0.5f;
    public float closeTime = 0.5f;

    /// <summary>What moves; itself when not said.</summary>
    public SceneObject? target;

    /// <summary>Where nobody walks while it is shut.</summary>
    public (WalkSurface Surface, Footprint Ground)? way;

    protected SceneObject Moving => target ?? Object;

    protected override void Created() => way?.Surface.Cut(this, way.Value.Ground);

    public void SetActivatedAction(bool activated)
    {
        if (activated) way?.Surface.Mend(this);
        else way?.Surface.Cut(this, way.Value.Ground);
        Tween.Kill(Moving);
        Move(activated, activated ? openTime : closeTime);
    }

    protected abstract void Move(bool activated, float seconds);
}

/// <summary>Slides between two places of its parent's space.</summary>
public sealed class ActivatableMover : Activatable
{
    public Vector3 startingPosition, goalPosition;

    protected override void Created()
    {
        base.Created();
        Moving.LocalPosition = startingPosition;
    }

    protected override void Move(bool activated, float seconds) =>
        Moving.MoveLocalTo(activated ? goalPosition : startingPosition, seconds).With(Ease.OutQuad).StepTime();
}

/// <summary>Turns between two rotations of its parent's space, in degrees.</summary>
public sealed class ActivatableRotator : Activatable
{
    public Vector3 startingRotation, goalRotation;

    protected override void Created()
    {
        base.Created();
        Moving.LocalEulerAngles = startingRotation;
    }

    protected override void Move(bool activated, float seconds) =>
        Moving.TurnLocalTo(activated ? goalRotation : startingRotation, seconds).With(Ease.OutQuad).StepTime();
}
