namespace Game;

/// <summary>A dialog. It is in the director's queue while it waits to be shown, and stays there until it is closed.</summary>
public abstract class UIPopup : UIScreen
{
    /// <summary>For this long, a click is meant for what was there before a popup that the player has not asked for.</summary>
    public const float SurpriseSeconds = 1;

    public event Action? OnShowCall;
    public event Action? OnHideCall;
    public event Action? OnHideStarted;

    protected override string KindName => "Popup";

    public bool IsInQueue => director.IsPopupInQueue(this);

    /// <summary>Whether the player has asked for this popup. If not, it has opened by itself.</summary>
    public bool IsAsked { get; internal set; }

    /// <summary>Called when the popup opens. May be called again while the popup is open, for example after another popup has closed.</summary>
    public virtual void EnterView() { }

    public override void Show(bool withAnimation)
    {
        OnShowCall?.Invoke();
        // A message from the screen behind would lie over the popup.
        FloatingErrorText.Clear(this);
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
