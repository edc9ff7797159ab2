/*
 * Passes the marks in an animation clip on to whoever has subscribed. The animation side calls
 * OnClipEvent with a mark's name, which selects the method of the same name, and that method
 * raises its event. The number reaches just the two weapon visibility events.
 */
namespace Game;

/// <summary>Tells other components about the events in a fighter's animation, such as a shot or the start of a blow.</summary>
public sealed class AnimationWeaponEvents : Component, IClipEvents
{
    public event Action? OnSwingBegin;
    public event Action? OnShot;
    public event Action? OnActivate;
    public event Action? OnSwingEnd;
    public event Action<int>? OnShowWeapon;
    public event Action<int>? OnHideWeapon;
    public event Action? OnSpecial;

    public void SwingBegin() => OnSwingBegin?.Invoke();

    public void Shot() => OnShot?.Invoke();

    public void Activate() => OnActivate?.Invoke();

    public void SwingEnd() => OnSwingEnd?.Invoke();

    public void ShowWeapon(int id) => OnShowWeapon?.Invoke(id);

    public void HideWeapon(int id) => OnHideWeapon?.Invoke(id);

    public void Special() => OnSpecial?.Invoke();

    public void OnClipEvent(string name, int number, string? asset)
    {
        // Renaming one of these methods also changes the mark it answers to, so the clips must
        // match. Other marks, such as the Contact that Blows looks up, are ignored.
        switch (name)
        {
            case nameof(SwingBegin): SwingBegin(); break;
            case nameof(Shot): Shot(); break;
            case nameof(Activate): Activate(); break;
            case nameof(SwingEnd): SwingEnd(); break;
            case nameof(ShowWeapon): ShowWeapon(number); break;
            case nameof(HideWeapon): HideWeapon(number); break;
            case nameof(Special): Special(); break;
        }
    }
}
