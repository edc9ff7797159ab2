namespace Game;

/// <summary>
/// Lets the player press this object's button with Escape, the back key. If several such buttons are active, Escape presses the newest.
/// </summary>
public sealed class AndroidBackButton : Component, IFocusRest
{
    /// <summary>The key of an old keyboard can bounce: one press then arrives as several, within this time.</summary>
    const float BounceSeconds = 0.1f;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly List<Registered> stack = [];
        public float pressedAt = float.NegativeInfinity;
    }

    readonly record struct Registered(AndroidBackButton By, Button Button);

    /// <summary>Whether Escape can press the button repeatedly.</summary>
    public bool dontPopOnPush;

    /// <summary>Whether Escape does nothing now, because the button would give up something of the player's.</summary>
    public bool ignoresKey;

    Button? button;

    public bool MayRest => IsEnabled && !ignoresKey;

    public static int GetButtonCount() => state.Value.stack.Count;

    /// <summary>Returns whether Escape was pressed in this frame. Only the first call in a frame can return true.</summary>
    public static bool TakePress()
    {
        if (!Input.WentDown(Key.Escape) || Time.RealNow < state.Value.pressedAt + BounceSeconds) return false;
        state.Value.pressedAt = Time.RealNow;
        return true;
    }

    protected override void Enabled()
    {
        button ??= Get<Button>();
        if (button != null) state.Value.stack.Add(new(this, button));
    }

    protected override void Disabled()
    {
        var index = state.Value.stack.FindIndex(entry => entry.By == this);
        if (index >= 0) state.Value.stack.RemoveAt(index);
    }

    protected override void Frame()
    {
        var stack = state.Value.stack;
        if (stack.Count == 0 || !TakePress()) return;
        var top = stack[^1];
        // A closing screen ignores the key.
        if (top.By.ignoresKey || top.Button.GetInParents<UIScreen>() is { IsInteractable: false }) return;
        if (!top.By.dontPopOnPush) stack.RemoveAt(stack.Count - 1);
        UIButtonScaleAnim.Sound();
        top.Button.Click();
    }
}
