using System.Numerics;

namespace Engine;

/// <summary>Moves the body of a walking figure. A foot on the ground stays in its place while the body moves on.</summary>
public sealed class Gait
{
    /// <summary>The speed of a run, in metres a second, for a person of 1.7 m.</summary>
    public const float Run = 5;

    const float SpeedUpRate = 14, SlowDownRate = 30;
    const float LongestPathOnGround = 0.72f;

    Vector3 velocity;
    float phase;

    /// <summary>0 when standing, 1 when running.</summary>
    public float Effort => Math.Clamp(velocity.Length() / Run, 0, 1);

    /// <summary>The position in a cycle of two steps, from 0 to 1. The left foot comes down at 0, the right foot at 0.5.</summary>
    public float Phase => phase;

    /// <summary>Continues the walk for the given number of seconds.</summary>
    /// <returns>-1 if the left foot came down, 1 if the right foot came down, otherwise 0</returns>
    public int Step(Vector3 localVelocity, float seconds)
    {
        var rate = localVelocity.LengthSquared() < velocity.LengthSquared() ? SlowDownRate : SpeedUpRate;
        velocity = Vector3.Lerp(velocity, localVelocity with { Y = 0 }, 1 - MathF.Exp(-rate * seconds));
        var speed = velocity.Length();
        if (speed < 0.05f)
        {
            // The next walk begins with the right foot.
            phase = ShareOnGround / 2;
            return 0;
        }
        var before = phase;
        phase += speed * seconds / Stride;
        if (phase >= 1)
        {
            phase -= MathF.Floor(phase);
            return -1;
        }
        return before < 0.5f && phase >= 0.5f ? 1 : 0;
    }

    /// <summary>Adds the walk to a pose.</summary>
    public void Walk(ref Pose pose)
    {
        var speed = velocity.Length();
        var share = Math.Clamp(speed / 1.2f, 0, 1) * pose.Walks;
        if (share < 0.01f) return;
        var effort = Effort;
        var ahead = velocity / MathF.Max(speed, 0.01f);
        var (left, leftToes) = Foot(phase, ahead, pose.LeftFoot.X);
        var (right, rightToes) = Foot(phase + 0.5f, ahead, pose.RightFoot.X);
        pose.LeftFoot = Vector3.Lerp(pose.LeftFoot, left, share);
        pose.RightFoot = Vector3.Lerp(pose.RightFoot, right, share);
        pose.LeftToes = float.Lerp(pose.LeftToes, leftToes, share);
        pose.RightToes = float.Lerp(pose.RightToes, rightToes, share);

        var (sin, cos) = MathF.SinCos(phase * MathF.Tau);
        var bounce = MathF.Cos((phase - ShareOnGround * 0.5f) * 2 * MathF.Tau);
        pose.Hips += new Vector3(sin * 0.02f, -0.03f - 0.02f * effort - bounce * (0.012f + 0.035f * effort), 0) * share;
        pose.Lean += ahead.Z * (4 + 14 * effort) * share;
        pose.Tilt += ahead.X * 7 * effort * share + sin * 2.5f * share;
        pose.Sway += cos * (6 + 8 * effort) * ahead.Z * share;
        pose.Twist -= cos * (3 + 7 * effort) * ahead.Z * share;

        // Each arm swings with the opposite leg.
        var swing = cos * (0.06f + 0.2f * effort) * ahead.Z * share;
        pose.LeftHand += new Vector3(0, MathF.Abs(swing) * 0.4f, -swing);
        pose.RightHand += new Vector3(0, MathF.Abs(swing) * 0.4f, swing);
        pose.Weapon += new Vector3(sin * 0.012f, bounce * (0.01f + 0.015f * effort), 0) * share + new Vector3(0, 0, swing / 3);
    }

    // The length of two steps. It is shorter sideways, so that the feet don't cross.
    float Stride => (0.95f + 0.26f * velocity.Length()) * (1 - 0.3f * MathF.Abs(velocity.X) / MathF.Max(velocity.Length(), 0.01f));

    float ShareOnGround => MathF.Min(0.62f - 0.26f * Effort, LongestPathOnGround / Stride);

    (Vector3 Place, float Toes) Foot(float footPhase, Vector3 ahead, float side)
    {
        footPhase -= MathF.Floor(footPhase);
        var reach = Stride * ShareOnGround / 2;
        var path = ahead * reach;
        if (footPhase < ShareOnGround)
        {
            var stood = footPhase / ShareOnGround;
            var rolls = Math.Clamp((stood - 0.7f) / 0.3f, 0, 1);
            var lands = MathF.Max(0, 0.15f - stood) / 0.15f;
            return (new Vector3(side, 0.09f + 0.05f * rolls * rolls, 0) + path * (1 - 2 * stood), 35 * rolls * rolls - 15 * lands);
        }
        var swung = (footPhase - ShareOnGround) / (1 - ShareOnGround);
        var forward = swung * swung * (3 - 2 * swung);
        var lift = MathF.Sin(MathF.PI * MathF.Pow(swung, 0.8f)) * (0.1f + 0.2f * Effort);
        return (new Vector3(side, 0.09f + 0.05f * (1 - swung) + lift, 0) + path * (2 * forward - 1), float.Lerp(35 + 35 * Effort, -15, forward));
    }
}
