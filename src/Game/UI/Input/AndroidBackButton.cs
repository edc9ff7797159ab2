namespace Game;

/// <summary>
/// Lets the back key press the button on the same object. If there are several such buttons, the key presses the one that appeared last.
/// On a computer the back key is Escape.
/// </summary>
public sealed class AndroidBackButton : Component
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public readonly List<Registered> stack = [];
        public int handledInFrame = -1;
    }

    readonly record struct Registered(AndroidBackButton By, Button Button);

    /// <summary>Whether the key can press this button again and again.</summary>
    public bool dontPopOnPush;

    Button? button;

    public static int GetButtonCount() => state.Value.stack.Count;

    /// <summary>Whether the back key went down in this frame. Only the first caller gets true, so each press does one thing.</summary>
    public static bool TakePress()
    {
        if (!Input.WentDown(Key.Escape) || state.Value.handledInFrame == Time.FrameCount) return false;
        state.Value.handledInFrame = Time.FrameCount;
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
        // A screen that is already closing ignores the back key.
        if (top.Button.GetInParents<UIScreen>() is { IsInteractable: false }) return;
        if (!top.By.dontPopOnPush) stack.RemoveAt(stack.Count - 1);
        UIButtonScaleAnim.Sound();
        top.Button.Click();
    }
}
