namespace Game;

/// <summary>Lets a clip call whatever was hung on here.</summary>
public sealed class AnimationListenerPrimitive : Component, IClipEvents
{
    public Action? OnEvent;

    public void CallEvent() => OnEvent?.Invoke();

    public void OnClipEvent(string name, int number, string? asset)
    {
        if (name == nameof(CallEvent)) CallEvent();
    }
}
