namespace Game;

/// <summary>Hands on that a card's animation has ended.</summary>
public sealed class CardAnimationListener : Component
{
    public event Action? OnAnimEnd;

    public void OnCardAnimationEnded() => OnAnimEnd?.Invoke();
}

/// <summary>Hands on what the animation of a new difficulty reaches.</summary>
public sealed class DifficultyAnimListener : Component
{
    public Action? OnFly;
    public Action? OnComplete;

    public void Fly() => OnFly?.Invoke();

    public void Complete() => OnComplete?.Invoke();
}
