namespace Game;

/// <summary>Gives the animator beside it a pace of its own.</summary>
public sealed class AnimatorSpeedRandomizer : Component
{
    public float minSpeed = 1;
    public float maxSpeed = 1;

    protected override void Created()
    {
        if (Get<Animator>() is { } animator) animator.Speed = RandomSource.Range(minSpeed, maxSpeed);
    }
}
