/*
 * Repeats the clip of the figure on the same object by advancing its share from 0 towards 1, once
 * per 1.1 seconds.
 */
namespace Game;

public sealed class RepeatsClip : Component
{
    const float Seconds = 1.1f;

    public float share;

    protected override void Frame()
    {
        share += Time.Delta / Seconds;
        share -= MathF.Floor(share);
        Get<Figure>()!.ClipShare = share;
    }
}
