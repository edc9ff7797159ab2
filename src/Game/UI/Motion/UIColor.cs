/*
 * Tweens the Graphic's colour to targetColor and back; without a Graphic nothing happens.
 */
namespace Game;

public sealed class UIColor : Component
{
    public float duration = 1;
    public Color targetColor = Color.White;
    public Ease ease;

    protected override void Started() => Get<Graphic>()?.ColorTo(targetColor, duration).With(ease).BackAndForth();
}
