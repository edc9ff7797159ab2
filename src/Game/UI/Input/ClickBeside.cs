namespace Game;

/// <summary>A click beside a card presses the card's back button.</summary>
public sealed class ClickBeside : Component, IPointerClick
{
    float shown;

    protected override void Enabled() => shown = Time.SeenNow;

    public void PointerClicked(PointerGesture gesture)
    {
        // A click that was meant for the page below must not close a card that has just opened.
        if (Time.SeenNow < shown + (GetInParents<UIPopup>() is { IsAsked: false } ? UIPopup.SurpriseSeconds : DoublePress.Seconds)) return;
        var back = Object.Parent!.AllInChildren<Button>().FindLast(static button => button.IsUsable && button.Get<AndroidBackButton>() != null);
        if (back == null) return;
        UIButtonScaleAnim.Sound();
        back.Click();
    }
}
