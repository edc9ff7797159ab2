namespace Game;

/// <summary>
/// Enter or the space bar press the button beside it, as long as a pointer could press it too, and the arrow keys have chosen nothing else
/// that can be pressed. Where something may be lost that is the answer which keeps it.
/// </summary>
public sealed class GoKey : Component
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public int answeredInFrame = -1;
    }

    /// <summary>
    /// Real seconds without a key before this button answers to one. So a player who presses keys quickly to skip a screen does not press
    /// this button too.
    /// </summary>
    public float Calm;

    Button button = null!;
    float lastPress;

    /// <summary>
    /// Whether nothing has answered the key in this frame yet; asking answers it. So a press that closes a card never goes on to what
    /// lies below.
    /// </summary>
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
        // A name that is being written may need a blank.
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
