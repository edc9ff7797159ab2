namespace Engine;

/// <summary>A switch. Setting it in code tells its listeners just as a tap does, but only when it changes.</summary>
public sealed class Toggle : Selectable, IPointerClick
{
    bool isOn;

    public event Action<bool>? Changed;

    /// <summary>What is seen only while it is on, and only while it is off.</summary>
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
