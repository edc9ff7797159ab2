namespace Engine;

/// <summary>A state of an animator, and how far its clip has played.</summary>
/// <param name="State">the state's name, or null before the animator has begun</param>
/// <param name="Pose">the name of a <see cref="PoseClip"/></param>
/// <param name="Time">in clip lengths: 1.5 is halfway through the second loop</param>
public readonly record struct AnimatorMoment(string State, string Pose, AnimationClip? Clip, float Time)
{
    /// <summary>The position in the clip, from 0 to 1.</summary>
    public float Share => Clip is { loop: true } ? Time - MathF.Floor(Time) : Math.Clamp(Time, 0, 1);
}

/// <summary>What a layer shows: <see cref="Now"/>, blended with <see cref="Before"/> during a transition.</summary>
/// <param name="Blend">the share of <see cref="Now"/>, 0 to 1</param>
public readonly record struct AnimatorView(AnimatorMoment Before, AnimatorMoment Now, float Blend);
