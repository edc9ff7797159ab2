namespace Engine;

/// <summary>
/// Plays the named states of an element, one at a time. Each state is a sequence of tweens from the element's layout. Switching the object
/// off and on restarts the first state; switching off only this component pauses it.
/// </summary>
public sealed class InterfaceAnimator : Component
{
    readonly Dictionary<string, Func<Tween>> states = [];
    readonly Dictionary<string, string> triggers = [];
    string? first;
    Tween running;
    bool isHeld;

    /// <summary>How fast the states play; 0 stands still.</summary>
    public float Speed
    {
        get;
        set
        {
            field = value;
            running.AtSpeed(value);
        }
    } = 1;

    /// <summary>The present state, or the last one.</summary>
    public string StateName { get; private set; } = "";

    /// <param name="name">the name by which the game plays the state</param>
    /// <param name="sequence">makes the state's tweens each time that it begins</param>
    public InterfaceAnimator State(string name, Func<Tween> sequence)
    {
        first ??= name;
        states.Add(name, sequence);
        return this;
    }

    /// <summary>Lets a trigger begin a state, from any other state.</summary>
    public InterfaceAnimator On(string trigger, string state)
    {
        triggers.Add(trigger, state);
        return this;
    }

    /// <summary>Begins the state of a trigger. Does nothing on an object that is switched off.</summary>
    public void SetTrigger(string trigger)
    {
        if (triggers.TryGetValue(trigger, out var state)) Play(state);
        else Log.Warning($"The animation of {Object} has no trigger {trigger}.");
    }

    /// <summary>Begins a state and ends the last one.</summary>
    /// <param name="share">the share of the state to skip, with all calls in it: 0.95 begins shortly before the end</param>
    public void Play(string state, float share = 0)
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
        if (share > 0) running.Skip(share);
        if (!IsEnabled) running.Pause();
    }

    protected override void Enabled()
    {
        if (isHeld) running.Play();
        else if (first != null) Play(first);
        isHeld = false;
    }

    protected override void Disabled()
    {
        isHeld = Object.ActiveInTree && !IsDestroyed;
        if (isHeld) running.Pause();
        else running.Kill();
    }
}
