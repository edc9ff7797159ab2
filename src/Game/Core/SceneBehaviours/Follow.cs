namespace Game;

/// <summary>Moves after another object, fully or by a share of its way, and looks at it.</summary>
public sealed class Follow : Component
{
    public SceneObject? Target;

    /// <summary>Where it stays beside the target.</summary>
    public Vector3 distance;

    public bool _FollowX = true, _FollowY = true, _FollowZ = true;

    /// <summary>1 goes all the way to the target, 0.5 half way from the place where it started.</summary>
    public float _FollowXStrength = 1, _FollowYStrength = 1, _FollowZStrength = 1;

    /// <summary>The share of the remaining way that it covers in a second.</summary>
    public float _FollowSpeed = 100;

    public bool lookAt = true;
    public float _LookAtStrength = 1;

    Vector3 startPosition;

    protected override void Started() => startPosition = Object.Position;

    protected override void LateFrame()
    {
        if (!Target.Exists()) return;
        var (here, there) = (Object.Position, Target.Position + distance);
        var goal = new Vector3(
            _FollowX ? float.Lerp(startPosition.X, there.X, _FollowXStrength) : here.X,
            _FollowY ? float.Lerp(startPosition.Y, there.Y, _FollowYStrength) : here.Y,
            _FollowZ ? float.Lerp(startPosition.Z, there.Z, _FollowZStrength) : here.Z);
        Object.Position = Vector3.Lerp(here, goal, Math.Clamp(_FollowSpeed * Time.Delta, 0, 1));
        var way = Target.Position - Object.Position;
        if (lookAt && way.LengthSquared() >= 1e-8f) Object.Rotation = way.LookPartly(_LookAtStrength);
    }
}
