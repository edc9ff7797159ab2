namespace Engine;

/// <summary>
/// Animates an element. Each state is a named sequence of tweens. The first state plays when the element appears, the others when
/// <see cref="Play"/> is called.
/// </summary>
public sealed class InterfaceAnimator : Component
{
    readonly Dictionary<string, Func<Tween>> states = [];
    string? first;
    Tween running;
    bool isPaused;

    public float Speed
    {
        get;
        set
        {
            field = value;
            running.AtSpeed(value);
        }
    } = 1;

    public string StateName { get; private set; } = "";

    public InterfaceAnimator State(string name, Func<Tween> sequence)
    {
        first ??= name;
        states.Add(name, sequence);
        return this;
    }

    /// <param name="skippedShare">the part to skip, such as 0.5 for the first half; tween handlers in this part are not called</param>
    public void Play(string state, float skippedShare = 0)
    {
        if (!Object.ActiveInTree) return;
        if (!states.TryGetValue(state, out var sequence))
        {
            Log.Warning($"The animation of {Object} has no state {state}.");
            return;
        }
        running.Kill();
        StateName = state;
        running = sequence().AtSpeed(Speed);
        if (skippedShare > 0) running.Skip(skippedShare);
        if (!IsEnabled) running.Pause();
    }

    protected override void Enabled()
    {
        if (isPaused) running.Play();
        else if (first != null) Play(first);
        isPaused = false;
    }

    protected override void Disabled()
    {
        // If only this component is switched off, its state is paused. If the whole object is switched off, the state ends.
        isPaused = Object.ActiveInTree && !IsDestroyed;
        if (isPaused) running.Pause();
        else running.Kill();
    }
}
