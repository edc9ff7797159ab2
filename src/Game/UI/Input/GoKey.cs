namespace Game;

/// <summary>
/// Lets the player press a button with Enter or the space bar. While the arrow keys have chosen another button, Enter and the space bar press
/// the chosen one. If a question is about something that the player may lose, add the GoKey to the safe answer.
/// </summary>
public sealed class GoKey : Component
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public int answeredInFrame = -1;
    }

    /// <summary>
    /// For this many seconds after the button appears, and after each press, it ignores the keys: the player may still be skipping other screens.
    /// </summary>
    public float Calm;

    Button button = null!;
    float lastPress;

    /// <summary>Takes this frame's press of Enter or the space bar, so that only one button reacts to it.</summary>
    /// <returns>false if another button has already taken it</returns>
    public static bool TakePress()
    {
        if (state.Value.answeredInFrame == Time.FrameCount) return false;
        state.Value.answeredInFrame = Time.FrameCount;
        return true;
    }

    protected override void Created() => button = Get<Button>()!;

    protected override void Enabled() => lastPress = Time.RealNow;

    protected override void Frame()
    {
        // In a text, the space bar writes a space.
        if (!Input.WentDown(Key.Enter) && (Input.WantsText || !Input.WentDown(Key.Space))) return;
        var isCalm = Time.RealNow >= lastPress + Calm;
        lastPress = Time.RealNow;
        if (!isCalm || !button.IsUsable || !IsOnTop()) return;
        if (GetInParents<KeyFocus>()?.Chosen is { } chosen and not Slider && chosen != button || !TakePress()) return;
        UIButtonScaleAnim.Sound();
        button.Click();
    }

    bool IsOnTop()
    {
        var middle = this.Rect.ToScreen((this.Rect.Min + this.Rect.Max) / 2);
        return InterfaceEvents.FindHandler<IPointerClick>(InterfaceEvents.ElementAt(middle)) == Object;
    }
}
