/*
 * Keeps an on/off state and shows one of two optional marks for it. A click on a usable toggle
 * goes through IsOn, which raises the event, while SetQuietly changes only the state and the
 * marks.
 */
namespace Engine;

/// <summary>A switch. Setting <see cref="IsOn"/> in code also raises <see cref="Changed"/>.</summary>
public sealed class Toggle : Selectable, IPointerClick
{
    bool isOn;

    /// <summary>
    /// Within this pause ClickGuard ignores a second press, so a double click switches only once.
    /// </summary>
    public Toggle() => PauseAfterPress = DoublePress.Seconds;

    public event Action<bool>? Changed;

    public SceneObject? OnMark;
    public SceneObject? OffMark;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            SetQuietly(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>Sets <see cref="IsOn"/> without raising <see cref="Changed"/>.</summary>
    public void SetQuietly(bool on)
    {
        isOn = on;
        ShowMarks();
    }

    public void PointerClicked(PointerGesture gesture)
    {
        if (IsUsable) IsOn = !isOn;
    }

    protected override void Created() => ShowMarks();

    void ShowMarks()
    {
        if (OnMark.Exists()) OnMark.Active = isOn;
        if (OffMark.Exists()) OffMark.Active = !isOn;
    }
}
