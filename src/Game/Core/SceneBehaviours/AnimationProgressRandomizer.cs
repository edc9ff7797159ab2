namespace Game;

/// <summary>Starts the animator beside it somewhere in its first state, so that copies are out of step.</summary>
public sealed class AnimationProgressRandomizer : Component
{
    public string stateName = "Entry";

    protected override void Created() => Get<Animator>()?.Play(stateName, 0, RandomSource.Value);
}
