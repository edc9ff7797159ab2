/*
 * Destroys its object when a clip sends an event named exactly DestroySelf; other names do
 * nothing.
 */
namespace Game;

/// <summary>Lets a clip end its object.</summary>
public sealed class AnimationListenerDestroySelf : Component, IClipEvents
{
    public void DestroySelf() => Object.Destroy();

    public void OnClipEvent(string name, int number, string? asset)
    {
        if (name == nameof(DestroySelf)) DestroySelf();
    }
}
