namespace Game;

/// <summary>A screen over the whole canvas; one is shown at a time.</summary>
public abstract class UIPanel : UIScreen
{
    public virtual void Show(bool withAnimation)
    {
        Object.Active = true;
        TakeInput(true);
        Tween.Kill(this);
        ShowAnimation(withAnimation);
    }

    public virtual void Hide(bool withAnimation)
    {
        TakeInput(false);
        Tween.Kill(this);
        HideAnimation(withAnimation);
    }
}
