namespace Game;

/// <summary>A small overlay that stays before the other screens.</summary>
public abstract class UIPopover : UIScreen
{
    private protected override void PrepareSetup() => director.OnEnterNonPopover += KeepInFront;

    public virtual void Show(bool withAnimation)
    {
        Object.Active = true;
        TakeInput(true);
        Tween.Kill(this);
        ShowAnimation(withAnimation);
        Object.MoveToFront();
    }

    public virtual void Hide(bool withAnimation)
    {
        TakeInput(false);
        Tween.Kill(this);
        HideAnimation(withAnimation);
    }

    public void KeepInFront()
    {
        if (IsInteractable) Object.MoveToFront();
    }
}
