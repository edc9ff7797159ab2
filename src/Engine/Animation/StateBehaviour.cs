namespace Engine;

/// <summary>Code that an animator runs in one of its states. The <see cref="AnimatorController"/> sets its public fields.</summary>
public abstract class StateBehaviour
{
    public Animator Animator { get; internal set; } = null!;

    /// <summary>Runs when the state begins. A layer can have behaviours too: it calls only this method, each time it starts.</summary>
    protected internal virtual void Entered() { }

    protected internal virtual void Frame() { }

    protected internal virtual void Left() { }
}

/// <summary>Receives the events of the animation clips that play on its object, such as a step or a throw.</summary>
public interface IClipEvents
{
    void OnClipEvent(string name, int number, string? asset);
}
