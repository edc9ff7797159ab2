namespace Game;

/// <summary>Is clicked by letting go of the pointer over it, whatever covers or clips it.</summary>
public class MaskIgnoringRectButton : Component
{
    public bool interactable = true;

    public event Action? OnClick;

    public virtual bool IsInteractable() => interactable && CanvasGroup.AllowUse(Object);

    protected override void Frame()
    {
        for (var i = 0; i < Input.Pointers.Count; i++)
            if (Input.Pointers[i].Phase == PointerPhase.Up && IsInteractable() && this.Rect.Contains(Input.Pointers[i].Position))
            {
                OnClick?.Invoke();
                return;
            }
    }
}
