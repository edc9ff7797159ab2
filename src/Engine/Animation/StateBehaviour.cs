namespace Engine;

/// <summary>Code that an animator runs in one of its states. The record of the <see cref="AnimatorController"/> sets the public fields.</summary>
public abstract class StateBehaviour
{
    public Animator Animator { get; internal set; } = null!;

    /// <summary>A behaviour of a whole layer is entered each time the layer chooses its starting state.</summary>
    protected internal virtual void Entered() { }

    protected internal virtual void Frame() { }

    protected internal virtual void Left() { }
}

/// <summary>A component that receives the events of clips, such as the moment of a step or of a throw.</summary>
public interface IClipEvents
{
    void OnClipEvent(string name, int number, string? asset);
}
