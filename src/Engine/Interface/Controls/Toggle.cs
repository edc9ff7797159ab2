namespace Engine;

/// <summary>A switch. Listeners are told of every change, by a tap or by code.</summary>
public sealed class Toggle : Selectable, IPointerClick
{
    bool isOn;

    public event Action<bool>? Changed;

    /// <summary>The first mark is shown only while the switch is on, the second only while the switch is off.</summary>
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

    /// <summary>Shows a value without an event.</summary>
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
