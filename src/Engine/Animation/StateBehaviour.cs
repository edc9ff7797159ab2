namespace Engine;

/// <summary>
/// Code that runs while an animator is in a certain state. The public fields of a subclass get their values from the
/// <see cref="AnimatorController"/>.
/// </summary>
public abstract class StateBehaviour
{
    public Animator Animator { get; internal set; } = null!;

    /// <summary>
    /// Runs when the state begins. A behaviour can also belong to a whole layer. Then only this method runs, just before the layer
    /// chooses its start state.
    /// </summary>
    protected internal virtual void Entered() { }

    protected internal virtual void Frame() { }

    protected internal virtual void Left() { }
}

/// <summary>Receives the events of the animation clips that play on its object, such as a step or a throw.</summary>
public interface IClipEvents
{
    void OnClipEvent(string name, int number, string? asset);
}
