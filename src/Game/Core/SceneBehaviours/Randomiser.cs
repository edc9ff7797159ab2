namespace Game;

/// <summary>Chooses the next idle animation by chance.</summary>
public sealed class Randomiser : StateBehaviour
{
    public int minimum = 1;
    public int maximum = 4;

    protected override void Entered() => Animator.SetInteger("IdleIndex", RandomSource.Range(minimum, maximum + 1));
}
