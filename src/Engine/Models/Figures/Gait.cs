using System.Numerics;

namespace Engine;

/// <summary>Walks without sliding feet: a foot on the ground moves back exactly as fast as the body moves on.</summary>
public sealed class Gait
{
    /// <summary>A full run of a person of 1.7 m, in metres a second.</summary>
    public const float Run = 5;

    /// <summary>How quickly the legs adapt to a higher speed, and to a lower speed.</summary>
    const float Gathering = 14, Slowing = 30;

    /// <summary>How far a foot can move back while it stands on the ground, in metres.</summary>
    const float Reach = 0.72f;

    Vector3 velocity;
    float phase;

    /// <summary>0 when standing, 1 at a run and above.</summary>
    public float Effort => Math.Clamp(velocity.Length() / Run, 0, 1);

    /// <summary>From 0 to 1. The left foot comes down at 0, the right foot at 0.5.</summary>
    public float Phase => phase;

    /// <param name="ground">the velocity in the figure's local coordinates, in metres a second</param>
    /// <returns>the foot that came down: -1 is left, 1 is right, 0 is none</returns>
    public int Step(Vector3 ground, float seconds)
    {
        var sharpness = ground.LengthSquared() < velocity.LengthSquared() ? Slowing : Gathering;
        velocity = Vector3.Lerp(velocity, ground with { Y = 0 }, 1 - MathF.Exp(-sharpness * seconds));
        var speed = velocity.Length();
        if (speed < 0.05f)
        {
            // The next walk starts with the left foot under the body, so the right foot moves first.
            phase = Standing / 2;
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

    /// <summary>Adds the movements of walking to a pose.</summary>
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

        // The body sinks into each step and rises out of it. It also leans in the direction of the walk.
        var (sin, cos) = MathF.SinCos(phase * MathF.Tau);
        var bounce = MathF.Cos((phase - Standing * 0.5f) * 2 * MathF.Tau);
        pose.Hips += new Vector3(sin * 0.02f, -0.03f - 0.02f * effort - bounce * (0.012f + 0.035f * effort), 0) * share;
        pose.Lean += ahead.Z * (4 + 14 * effort) * share;
        pose.Tilt += ahead.X * 7 * effort * share + sin * 2.5f * share;
        pose.Sway += cos * (6 + 8 * effort) * ahead.Z * share;
        pose.Twist -= cos * (3 + 7 * effort) * ahead.Z * share;

        // Each arm swings forwards with the opposite leg. A weapon swings a third as far.
        var swing = cos * (0.06f + 0.2f * effort) * ahead.Z * share;
        pose.LeftHand += new Vector3(0, MathF.Abs(swing) * 0.4f, -swing);
        pose.RightHand += new Vector3(0, MathF.Abs(swing) * 0.4f, swing);
        pose.Weapon += new Vector3(sin * 0.012f, bounce * (0.01f + 0.015f * effort), 0) * share + new Vector3(0, 0, swing / 3);
    }

    // Metres from one step of the left foot to the next. Sideways steps are shorter, so that the feet don't cross.
    float Stride => (0.95f + 0.26f * velocity.Length()) * (1 - 0.3f * MathF.Abs(velocity.X) / MathF.Max(velocity.Length(), 0.01f));

    // The share of a stride for which a foot stands on the ground.
    float Standing => MathF.Min(0.62f - 0.26f * Effort, Reach / Stride);

    (Vector3 Place, float Toes) Foot(float at, Vector3 ahead, float side)
    {
        at -= MathF.Floor(at);
        var reach = Stride * Standing / 2;
        var path = ahead * reach;
        if (at < Standing)
        {
            var stood = at / Standing;
            var rolls = Math.Clamp((stood - 0.7f) / 0.3f, 0, 1);
            var lands = MathF.Max(0, 0.15f - stood) / 0.15f;
            return (new Vector3(side, 0.09f + 0.05f * rolls * rolls, 0) + path * (1 - 2 * stood), 35 * rolls * rolls - 15 * lands);
        }
        var swung = (at - Standing) / (1 - Standing);
        var forward = swung * swung * (3 - 2 * swung);
        var lift = MathF.Sin(MathF.PI * MathF.Pow(swung, 0.8f)) * (0.1f + 0.2f * Effort);
        return (new Vector3(side, 0.09f + 0.05f * (1 - swung) + lift, 0) + path * (2 * forward - 1),
            float.Lerp(35 + 35 * Effort, -15, forward));
    }
}
