namespace Engine;

/// <summary>A state of an animator, and how far its animation has played.</summary>
/// <param name="State">null before the animator has begun</param>
/// <param name="Pose">the name of the <see cref="PoseClip"/> that moves the figure</param>
/// <param name="Time">the position in the clip, in clip lengths: 1.5 is the middle of the second round</param>
public readonly record struct AnimatorMoment(string State, string Pose, AnimationClip? Clip, float Time)
{
    /// <summary>The position in the clip, from 0 to 1. A loop starts again, any other clip stays at its end.</summary>
    public float Share => Clip is { loop: true } ? Time - MathF.Floor(Time) : Math.Clamp(Time, 0, 1);
}

/// <summary>The moments that a layer shows: <see cref="Now"/>, blended with <see cref="Before"/> during a transition.</summary>
/// <param name="Blend">the share of <see cref="Now"/> in the pose, 0 to 1</param>
public readonly record struct AnimatorView(AnimatorMoment Before, AnimatorMoment Now, float Blend);
