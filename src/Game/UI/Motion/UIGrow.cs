/*
 * Repeats a sequence without end: a wait of delay seconds, then as many scale punches as loops
 * says.
 */
namespace Game;

/// <summary>Makes an element bigger for a moment, again and again.</summary>
public sealed class UIGrow : Component
{
    public float duration = 1;
    public float targetScale = 1;
    public int loops = 1;
    public float delay = 2;

    Tween sequence;

    public void StartAnimation()
    {
        // Calling again while the sequence lives rewinds it, so two never punch the same element.
        if (sequence.IsAlive)
        {
            sequence.Restart();
            return;
        }
        sequence = Tween.Sequence(owner: this).Wait(delay).Append(this.Rect.PunchScale(targetScale, duration).Repeat(loops)).Repeat().KeepAlive();
    }

    protected override void Started() => StartAnimation();
}
