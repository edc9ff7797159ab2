namespace Game;

/// <summary>Draws the next way of standing about.</summary>
public sealed class Randomiser : StateBehaviour
{
    public int minimum = 1;

    /// <summary>May be drawn too.</summary>
    public int maximum = 4;

    protected override void Entered() => Animator.SetInteger("IdleIndex", RandomSource.Range(minimum, maximum + 1));
}
