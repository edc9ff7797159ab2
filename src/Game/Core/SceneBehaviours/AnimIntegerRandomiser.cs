namespace Game;

/// <summary>Draws a number whenever its state machine is entered, for transitions to choose by.</summary>
public sealed class AnimIntegerRandomiser : StateBehaviour
{
    public string parameter = "Random";
    public int minimum = 1;

    /// <summary>May be drawn too.</summary>
    public int maximum = 4;

    protected override void Entered() => Animator.SetInteger(parameter, RandomSource.Range(minimum, maximum + 1));
}
