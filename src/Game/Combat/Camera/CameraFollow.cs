namespace Game;

/// <summary>Keeps its distance to something, an axis at a time, and may look at it.</summary>
public sealed class CameraFollow : Component
{
    public SceneObject? Target;

    /// <summary>The way from the target, found at the start.</summary>
    public float _DistanceX, _DistanceY, _DistanceZ;

    public bool _FollowX = true, _FollowY = true, _FollowZ = true;
    public bool _LookAt = true;

    /// <summary>Shares of the way: below 1 it stays behind.</summary>
    public float _LookAtStrength = 1, _FollowXStrength = 1, _FollowYStrength = 1, _FollowZStrength = 1;

    Vector3 start;

    protected override void Started()
    {
        start = Object.Position;
        if (Target.Exists()) (_DistanceX, _DistanceY, _DistanceZ) = Axes(start - Target.Position);
    }

    protected override void LateFrame()
    {
        if (Target.Exists())
        {
            var way = Target.Position + new Vector3(_DistanceX, _DistanceY, _DistanceZ) - start;
            var place = Object.Position;
            if (_FollowX) place.X = start.X + way.X * _FollowXStrength;
            if (_FollowY) place.Y = start.Y + way.Y * _FollowYStrength;
            if (_FollowZ) place.Z = start.Z + way.Z * _FollowZStrength;
            Object.Position = place;
        }
        if (_LookAt && Target.Exists()) Object.Rotation = (Target.Position - Object.Position).LookPartly(_LookAtStrength);
    }

    static (float, float, float) Axes(Vector3 way) => (way.X, way.Y, way.Z);
}
