namespace Game;

/// <summary>A click beside a card presses the card's back button.</summary>
public sealed class ClickBeside : Component, IPointerClick
{
    /// <summary>A click that was meant for the page below must not close a card that has just opened.</summary>
    const float IgnoresClicksForSeconds = 1;

    float shown;

    protected override void Enabled() => shown = Time.SeenNow;

    public void PointerClicked(PointerGesture gesture)
    {
        if (Time.SeenNow < shown + IgnoresClicksForSeconds) return;
        var back = Object.Parent!.AllInChildren<Button>().FindLast(static button => button.IsUsable && button.Get<AndroidBackButton>() != null);
        if (back == null) return;
        UIButtonScaleAnim.Sound();
        back.Click();
    }
}
