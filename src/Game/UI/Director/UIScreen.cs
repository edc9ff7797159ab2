namespace Game;

/// <summary>The base of every screen: fades in and out, even while the game is paused.</summary>
public abstract class UIScreen : Component
{
    public CanvasGroup canvasGroup = null!;
    public UIDirector director = null!;

    public event Action? OnHidden;
    public event Action? OnShown;

    protected virtual float FadeDuration => 0.35f;
    protected virtual float ShowDelay => 0.25f;

    /// <summary>The name of this kind of screen in error messages.</summary>
    protected virtual string KindName => "Panel";

    /// <summary>Whether the screen is shown. This is also true while it fades in or out.</summary>
    public bool IsVisible => Object.Active;

    public virtual bool IsInteractable => !IsDestroyed && Object.Active && canvasGroup is { Interactable: true };

    public void Setup(UIDirector owner)
    {
        director = owner;
        canvasGroup = Get<CanvasGroup>() ?? throw new InvalidOperationException($"UI {KindName} {Name} doesn't have canvas group.");
        PrepareSetup();
        OnSetup();
    }

    private protected virtual void PrepareSetup() { }

    /// <summary>Called once, before the screen is first shown.</summary>
    protected virtual void OnSetup() { }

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

    public virtual void ShowAnimation(bool withAnimation)
    {
        // An older fade would undo this one.
        Tween.Kill(canvasGroup);
        if (withAnimation)
        {
            canvasGroup.Alpha = 0;
            canvasGroup.FadeTo(1, FadeDuration).After(ShowDelay).RealTime().Then(OnShowFinished);
            return;
        }
        canvasGroup.Alpha = 1;
        OnShowFinished();
    }

    public virtual void HideAnimation(bool withAnimation)
    {
        Tween.Kill(canvasGroup);
        if (withAnimation)
        {
            canvasGroup.FadeTo(0, FadeDuration).RealTime().Then(OnHideFinished);
            return;
        }
        canvasGroup.Alpha = 0;
        OnHideFinished();
    }

    public virtual void OnShowFinished() => OnShown?.Invoke();

    public virtual void OnHideFinished()
    {
        Object.Active = false;
        OnHidden?.Invoke();
    }

    private protected void TakeInput(bool takes) => (canvasGroup.Interactable, canvasGroup.BlocksPointer) = (takes, takes);
}
