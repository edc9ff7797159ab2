namespace Game;

/// <summary>Moves an element by a way again and again, with a pause before each; other moves of it go on.</summary>
public sealed class UIMove : Component
{
    public float duration = 1;
    public float delay;
    public Vector3 deltaMove;
    public Ease ease;

    protected override void Started() =>
        Tween.Sequence(owner: this).Wait(delay).Append(Object.MoveLocalBy(deltaMove, duration).With(ease)).Repeat();
}
