namespace Engine;

/// <summary>
/// Code that an animator runs in one of its states. The values of the public fields come from the <see cref="AnimatorController"/>.
/// </summary>
public abstract class StateBehaviour
{
    public Animator Animator { get; internal set; } = null!;

    /// <summary>Runs each time the state starts. A behaviour of a whole layer runs this each time the layer starts.</summary>
    protected internal virtual void Entered() { }

    protected internal virtual void Frame() { }

    protected internal virtual void Left() { }
}

/// <summary>A component that receives the events of clips, such as the moment of a step or of a throw.</summary>
public interface IClipEvents
{
    void OnClipEvent(string name, int number, string? asset);
}
