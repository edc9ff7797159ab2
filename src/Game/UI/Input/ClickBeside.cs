namespace Game;

/// <summary>Lets a click beside a card press the card's red cross. Without a cross that can be pressed, the click does nothing.</summary>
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
        var cross = Object.Parent!.AllInChildren<Button>().Find(static button => button.IsUsable && button.Get<ButtonFace>()?.Look == ButtonLook.Close);
        if (cross == null) return;
        UIButtonScaleAnim.Sound();
        cross.Click();
    }
}
