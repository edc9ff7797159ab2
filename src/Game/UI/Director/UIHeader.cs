namespace Game;

/// <summary>A bar at the top of the screen.</summary>
public abstract class UIHeader : UIScreen
{
    protected override float FadeDuration => 0.5f;
    protected override float ShowDelay => 0;
    protected override string KindName => "Header";

    /// <param name="popover">brings the header to the front, and repeats its animation if it is already visible</param>
    public virtual void Show(bool withAnimation, bool popover)
    {
        if (IsVisible && !popover) return;
        if (popover) Object.MoveToFront();
        Show(withAnimation);
    }
}
