namespace Engine;

/// <summary>
/// Plays the named states of an element, one at a time. Each state is a sequence of tweens. Switching the object off and on restarts the first state.
/// Switching off only this component pauses the state.
/// </summary>
public sealed class InterfaceAnimator : Component
{
    readonly Dictionary<string, Func<Tween>> states = [];
    readonly Dictionary<string, string> triggers = [];
    string? first;
    Tween running;
    bool isHeld;

    public float Speed
    {
        get;
        set
        {
            field = value;
            running.AtSpeed(value);
        }
    } = 1;

    /// <summary>The state that is playing, or the one that played last.</summary>
    public string StateName { get; private set; } = "";

    /// <param name="sequence">called each time that the state begins</param>
    public InterfaceAnimator State(string name, Func<Tween> sequence)
    {
        first ??= name;
        states.Add(name, sequence);
        return this;
    }

    /// <summary>The trigger starts this state, whichever state is playing.</summary>
    public InterfaceAnimator On(string trigger, string state)
    {
        triggers.Add(trigger, state);
        return this;
    }

    /// <summary>Does nothing if the object is switched off.</summary>
    public void SetTrigger(string trigger)
    {
        if (triggers.TryGetValue(trigger, out var state)) Play(state);
        else Log.Warning($"The animation of {Object} has no trigger {trigger}.");
    }

    /// <summary>Ends the present state and begins this one.</summary>
    /// <param name="share">the share of the state to skip (0 to 1); no handlers are called for the skipped part</param>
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
