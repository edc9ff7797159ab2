namespace Game;

/// <summary>
/// A dialog. It is not shown directly but put into the director's queue, which shows one popup after the other. Hiding a popup takes it out of
/// the queue. If it is hidden without telling the director, it appears again when its turn comes.
/// </summary>
public abstract class UIPopup : UIScreen
{
    /// <summary>Raised first in <see cref="Show"/> and in <see cref="Hide"/>.</summary>
    public event Action? OnShowCall;
    public event Action? OnHideCall;

    /// <summary>Raised when the popup has begun to disappear.</summary>
    public event Action? OnHideStarted;

    protected override string KindName => "Popup";

    public bool IsInQueue => director.IsPopupInQueue(this);

    /// <summary>Refreshes the popup each time it is shown or becomes the first again.</summary>
    public virtual void EnterView() { }

    public override void Show(bool withAnimation)
    {
        OnShowCall?.Invoke();
        Object.MoveToFront();
        base.Show(withAnimation);
        EnterView();
    }

    public override void Hide(bool withAnimation) => Hide(withAnimation, notifyDirector: true);

    public void Hide(bool withAnimation, bool notifyDirector)
    {
        OnHideCall?.Invoke();
        TakeInput(false);
        if (notifyDirector) director.OnPopupClose(this);
        base.Hide(withAnimation);
        OnHideStarted?.Invoke();
    }
}
