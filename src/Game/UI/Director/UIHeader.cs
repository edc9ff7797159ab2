namespace Game;

/// <summary>A bar at the top of the screen.</summary>
public abstract class UIHeader : UIScreen
{
    protected override float FadeDuration => 0.5f;
    protected override float ShowDelay => 0;
    protected override string KindName => "Header";

    /// <param name="popover">whether the header is drawn above its neighbours, and animated again if it is shown already</param>
    public virtual void Show(bool withAnimation, bool popover)
    {
        if (IsVisible && !popover) return;
        if (popover) Object.MoveToFront();
        Show(withAnimation);
    }
}
