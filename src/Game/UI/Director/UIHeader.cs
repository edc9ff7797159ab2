namespace Game;

/// <summary>A bar at the top of the screen, in one of the three groups of headers.</summary>
public abstract class UIHeader : UIScreen
{
    protected override float FadeDuration => 0.5f;
    protected override float ShowDelay => 0;
    protected override string KindName => "Header";

    /// <param name="withAnimation">whether it fades in</param>
    /// <param name="popover">comes in anew, and before its neighbours, also when it is there already</param>
    public virtual void Show(bool withAnimation, bool popover)
    {
        if (IsVisible && !popover) return;
        if (popover) Object.MoveToFront();
        Show(withAnimation);
    }
}
