namespace Game;

/// <summary>
/// Lets the player press a button with Enter or the space bar. If the player has chosen another button with the arrow keys, Enter and the
/// space bar press that button instead. If a wrong answer to a question can cost the player something, add this component to the safe answer.
/// </summary>
public sealed class GoKey : Component
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public int answeredInFrame = -1;
        public readonly DoublePress presses = new();
    }

    /// <summary>
    /// Enter and the space bar press the button only if it has been there for this many seconds, and if they pressed nothing else in that time.
    /// So a player skipping through earlier screens does not press it by accident. Once it has been pressed, it reacts at once, until the keys
    /// press something else.
    /// </summary>
    public float Calm;

    /// <summary>Whether the button costs the player something. Then Enter presses it only directly after an arrow key.</summary>
    public bool Pays;

    /// <summary>The price, if it stands above the button and not on it. The message that asks for an arrow key then leaves it visible.</summary>
    public Component? PriceAbove;

    Button button = null!;
    float lastPress;

    /// <summary>
    /// Whether the button costs something now, so that Enter needs an arrow key first. A grey button only says why it can't be used.
    /// </summary>
    public bool NeedsArrow => IsEnabled && Pays && !IsGrey;

    bool IsGrey => Get<ButtonFace>()?.Look == ButtonLook.Off;

    /// <summary>
    /// Call this before a control reacts to Enter or the space bar. Returns false if another control has reacted to the same key press, or if
    /// this is the second half of a double press that was meant only for an earlier control or price.
    /// </summary>
    public static bool TakePress(Selectable control) => TakeFrame() && Counts(control);

    /// <summary>Call this when an arrow key is pressed: the next press is then meant for the control that the frame shows.</summary>
    public static void ForgetPress() => state.Value.presses.Forget();

    /// <summary>Returns false if this is the second half of a double press that was not meant for the control.</summary>
    static bool Counts(Selectable control)
    {
        if (state.Value.presses.IsUnmeantFor(control.Object)) return false;
        state.Value.presses.Remember(control.Object);
        return true;
    }

    static bool TakeFrame()
    {
        if (state.Value.answeredInFrame == Time.FrameCount) return false;
        state.Value.answeredInFrame = Time.FrameCount;
        return true;
    }

    protected override void Created() => button = Get<Button>()!;

    protected override void Enabled() => lastPress = Time.SeenNow;

    protected override void Frame()
    {
        // While the player writes a text, the space bar only writes a space.
        if (!Input.WentDown(Key.Enter) && (Input.WantsText || !Input.WentDown(Key.Space))) return;
        var focus = GetInParents<KeyFocus>();
        var isChosen = button.IsUsable && IsOnTop() && !(focus?.Chosen is { } chosen and not Slider && chosen != button);
        var isReady = IsGrey || Time.SeenNow >= lastPress + Calm && (!Pays || focus != null && focus.IsMeant(button));
        if (!isChosen || !TakeFrame()) lastPress = Time.SeenNow;
        else if (isReady)
        {
            if (!Counts(button)) return;
            UIButtonScaleAnim.Sound();
            button.Click();
        }
        // Without this message, Enter would do nothing, and the player would not learn why. After a mere double press it would only hide the price.
        else if (Pays && !state.Value.presses.IsUnmeantFor(Object))
            FloatingErrorText.Show(PriceAbove ?? button, LocalizedUIText.GetString("arrow_before_paying"));
    }

    /// <summary>Call this when the arrow keys have led to the button: then the player means it, and it reacts at once.</summary>
    public void Expect() => lastPress = float.NegativeInfinity;

    bool IsOnTop()
    {
        var middle = this.Rect.ToScreen((this.Rect.Min + this.Rect.Max) / 2);
        return InterfaceEvents.FindHandler<IPointerClick>(InterfaceEvents.ElementAt(middle)) == Object;
    }
}
