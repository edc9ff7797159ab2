namespace Engine;

/// <summary>
/// Code that an animator runs in one of its states. Each animator has an instance for each behaviour
/// that the record names; the record sets its public fields.
/// </summary>
public abstract class StateBehaviour
{
    public Animator Animator { get; internal set; } = null!;

    /// <summary>Called when the state is entered; for a layer's behaviour, when the layer goes through its entry.</summary>
    protected internal virtual void Entered() { }

    /// <summary>Called in every frame while the state lasts.</summary>
    protected internal virtual void Frame() { }

    protected internal virtual void Left() { }
}

/// <summary>A component that receives the events of clips, such as the moment of a step or of a throw.</summary>
public interface IClipEvents
{
    void OnClipEvent(string name, int number, string? asset);
}
