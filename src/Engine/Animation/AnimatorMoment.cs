namespace Engine;

/// <summary>A moment of a state, from which a pose follows.</summary>
/// <param name="State">Its name; none before the animator has begun.</param>
/// <param name="Pose">What the figure does in it.</param>
/// <param name="Clip">None in a state without one.</param>
/// <param name="Time">Passed clip lengths: 0.5 is the middle, 1.5 the middle of the second round.</param>
public readonly record struct AnimatorMoment(string State, string Pose, AnimationClip? Clip, float Time)
{
    /// <summary>Where in its clip the state is, 0 to 1: a loop starts again, any other clip stays at its end.</summary>
    public float Share => Clip is { loop: true } ? Time - MathF.Floor(Time) : Math.Clamp(Time, 0, 1);
}

/// <summary>What a layer shows: <see cref="Now"/>, and while it blends in, the moment before it.</summary>
/// <param name="Blend">How far it has come in, 0 to 1.</param>
public readonly record struct AnimatorView(AnimatorMoment Before, AnimatorMoment Now, float Blend);
