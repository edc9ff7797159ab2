using System.Numerics;

namespace Engine;

/// <summary>Rotations in degrees. A positive yaw turns from z towards x.</summary>
public static class Rotations
{
    /// <summary>Turns about z first, then x, then y.</summary>
    public static Quaternion Euler(Vector3 degrees) => Quaternion.CreateFromYawPitchRoll(
        float.DegreesToRadians(degrees.Y), float.DegreesToRadians(degrees.X), float.DegreesToRadians(degrees.Z));

    public static Quaternion Euler(float x, float y, float z) => Euler(new(x, y, z));

    public static Quaternion Yaw(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(degrees));

    public static Quaternion About(Vector3 axis, float degrees) =>
        Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), float.DegreesToRadians(degrees));

    /// <summary>Each angle is from 0 to 360.</summary>
    public static Vector3 ToEuler(this Quaternion turn)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, turn);
        var pitch = -MathF.Asin(Math.Clamp(forward.Y, -1, 1));
        float yaw, roll;
        if (MathF.Abs(forward.Y) > 0.99999f)
        {
            // The direction is straight up or down. Yaw and roll then turn about the same axis, so roll can be 0.
            var right = Vector3.Transform(Vector3.UnitX, turn);
            (yaw, roll) = (MathF.Atan2(-right.Z, right.X), 0);
        }
        else
        {
            yaw = MathF.Atan2(forward.X, forward.Z);
            roll = MathF.Atan2(Vector3.Transform(Vector3.UnitX, turn).Y, Vector3.Transform(Vector3.UnitY, turn).Y);
        }
        return new(Positive(pitch), Positive(yaw), Positive(roll));
    }

    /// <summary>Turns the z axis to this direction.</summary>
    public static Quaternion Look(Vector3 forward, Vector3? up = null)
    {
        if (forward.LengthSquared() < 1e-12f) return Quaternion.Identity;
        var z = Vector3.Normalize(forward);
        var x = Vector3.Cross(up ?? Vector3.UnitY, z);
        if (x.LengthSquared() < 1e-9f) x = Vector3.Cross(MathF.Abs(z.Y) > 0.9f ? -Vector3.UnitZ * MathF.Sign(z.Y) : Vector3.UnitY, z);
        x = Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>Returns the angle between two rotations, from 0 to 180 degrees.</summary>
    public static float Between(Quaternion from, Quaternion to) =>
        float.RadiansToDegrees(2 * MathF.Acos(Math.Clamp(MathF.Abs(Quaternion.Dot(from, to)), 0, 1)));

    public static Quaternion Towards(Quaternion from, Quaternion to, float mostDegrees)
    {
        var angle = Between(from, to);
        return angle <= mostDegrees || angle < 1e-4f ? to : Quaternion.Slerp(from, to, mostDegrees / angle);
    }

    /// <summary>Returns the shortest turn from one angle to the other, from -180 to 180 degrees.</summary>
    public static float DeltaAngle(float from, float to)
    {
        var way = (to - from) % 360;
        return way > 180 ? way - 360 : way < -180 ? way + 360 : way;
    }

    static float Positive(float radians)
    {
        var degrees = float.RadiansToDegrees(radians);
        return degrees < 0 ? degrees + 360 : degrees;
    }
}
