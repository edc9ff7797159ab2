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

    /// <summary>
    /// Whether the button costs the player something. If Enter comes too early, the wait then begins again, and a message asks for it.
    /// </summary>
    public bool Pays;

    Button button = null!;
    float lastPress;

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
        var isMeant = button.IsUsable && IsOnTop() && !(GetInParents<KeyFocus>()?.Chosen is { } chosen and not Slider && chosen != button);
        // A grey button only says why it can't be used: the player need not wait for that.
        var isCalm = Time.SeenNow >= lastPress + Calm || Get<ButtonFace>()?.Look == ButtonLook.Off;
        if (isMeant && isCalm && TakeFrame())
        {
            if (!Counts(button)) return;
            UIButtonScaleAnim.Sound();
            button.Click();
            return;
        }
        // If Enter comes too early for this button, the wait goes on. It begins again only if the button costs something.
        if (Pays || !isMeant || !TakeFrame()) lastPress = Time.SeenNow;
        // Without this message, quick presses of Enter would do nothing, and the player would not learn why. After a mere double press it would
        // only hide the price.
        if (isMeant && Pays && !state.Value.presses.IsUnmeantFor(Object) && TakeFrame())
            FloatingErrorText.Show(button, LocalizedUIText.GetString("wait_before_paying"));
    }

    /// <summary>Call this when the arrow keys have led to the button: then the player means it, and it reacts at once.</summary>
    public void Expect() => lastPress = float.NegativeInfinity;

    bool IsOnTop()
    {
        var middle = this.Rect.ToScreen((this.Rect.Min + this.Rect.Max) / 2);
        return InterfaceEvents.FindHandler<IPointerClick>(InterfaceEvents.ElementAt(middle)) == Object;
    }
}
