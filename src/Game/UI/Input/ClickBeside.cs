namespace Game;

/// <summary>A click beside a card presses the card's back button.</summary>
public sealed class ClickBeside : Component, IPointerClick
{
    /// <summary>
    /// Clicks are ignored for this many real seconds after the card has appeared. So a double click that opens a card does not also close it.
    /// </summary>
    const float Calm = 0.5f;

    float shown;

    protected override void Enabled() => shown = Time.RealNow;

    public void PointerClicked(PointerGesture gesture)
    {
        if (Time.RealNow < shown + Calm) return;
        var back = Object.Parent!.AllInChildren<Button>().Find(static button => button.IsUsable && button.Get<AndroidBackButton>() != null);
        if (back == null) return;
        UIButtonScaleAnim.Sound();
        back.Click();
    }
}
