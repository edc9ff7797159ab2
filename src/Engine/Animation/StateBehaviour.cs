namespace Engine;

/// <summary>
/// What an animator does in one of its states. Each animator has its own instance for each place in the record; the record
/// sets its public fields.
/// </summary>
public abstract class StateBehaviour
{
    public Animator Animator { get; internal set; } = null!;

    /// <summary>The state was entered; or, for a behaviour of a layer, the layer through its entry.</summary>
    protected internal virtual void Entered() { }

    /// <summary>Every frame in the state, from the one after it was entered.</summary>
    protected internal virtual void Frame() { }

    protected internal virtual void Left() { }
}

/// <summary>For components that clips talk to, such as a step that sounds or a hand that lets go.</summary>
public interface IClipEvents
{
    void OnClipEvent(string name, int number, string? asset);
}
