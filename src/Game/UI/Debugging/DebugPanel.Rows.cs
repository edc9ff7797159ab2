/*
 * Creates the panel's rows and keeps them in step with the values they show. Each Create method
 * puts a row into the current section and, if the row shows a value, leaves an action in
 * rowUpdates. Refresh runs these actions after a change and whenever the panel is enabled.
 * CreatePage must run before any row is created, because it sets the list and the first section.
 */
namespace Game;

// The rows of the panel, such as buttons and sliders. {0} in a label stands for the row's value.
public abstract partial class DebugPanel
{
    const float RowWidth = 1040, RowHeight = 128, RowGap = 24, Inset = 36, SliderWidth = 380, ValueWidth = 120;

    static readonly TextLook words = TextLook.Button with { Size = 56, LeastSize = 30 }, setting = TextLook.Text.Left with { Size = 50 },
        heading = TextLook.Number with { Size = 74, Color = Theme.Power };

    /// <summary>
    /// Run in the order in which they were added; a slider's number relies on this.
    /// </summary>
    readonly List<Action> rowUpdates = [];

    Rect itemList = null!;
    Rect section = null!;

    /// <summary>The variable that a row shows and changes.</summary>
    protected delegate ref T Setting<T>();

    /// <summary>Updates all rows, because one can change the value of another.</summary>
    protected void Refresh() => rowUpdates.ForEach(static update => update());

    /// <summary>
    /// Later rows go into the new grid, while earlier ones stay in theirs.
    /// </summary>
    protected void CreateSection(string title)
    {
        itemList.Label(heading with { Size = 60 }, title);
        section = itemList.Grid(RowWidth, RowHeight, RowGap);
    }

    /// <param name="pressed">what a click does; null for a row that only shows something</param>
    protected void CreateButton(string label, Action? pressed = null, ButtonLook? look = null, Func<object>? value = null)
    {
        var button = section.EmptyButton(look ?? ButtonLook.Plain, pressed, RowHeight);
        button.Clicked += Refresh;
        Write(button.Rect, label, value, Inset, Inset, words with { OutlineColor = button.Get<ButtonFace>()!.Look.Line });
    }

    /// <summary>
    /// The setting is asked for its reference at each read and write, so it may point to a variable
    /// whose owner is replaced. The new value is stored before the callback runs, which can
    /// therefore read it.
    /// </summary>
    protected void CreateToggle(string label, Setting<bool> setting, Action? changed = null) => CreateToggle(label, () => setting(), isOn =>
    {
        setting() = isOn;
        changed?.Invoke();
    });

    protected void CreateToggle(string label, Func<bool> isOn, Action<bool> changed)
    {
        var row = CreateRow();
        var toggle = row.Toggle(changed);
        toggle.Changed += _ => Refresh();
        toggle.Rect.Pin(Align.Right, 4);
        Write(row, label, value: null, Inset, toggle.Rect.Width + Inset, setting);
        // Set quietly, so that a refresh is not taken for a click by the player.
        rowUpdates.Add(() => toggle.SetQuietly(isOn()));
    }

    /// <summary>
    /// The slider works in floats, so the number is cast back to int when stored.
    /// </summary>
    protected void CreateSlider(string label, Setting<int> setting, int min, int max, Func<object>? value = null) =>
        CreateSlider(label, () => setting(), number => setting() = (int)number, min, max, value, wholeNumbers: true);

    protected void CreateSlider(string label, Setting<float> setting, float min, float max) =>
        CreateSlider(label, () => setting(), number => setting() = number, min, max, value: null, wholeNumbers: false);

    void CreateSlider(string label, Func<float> read, Action<float> changed, float min, float max, Func<object>? value, bool wholeNumbers)
    {
        var row = CreateRow();
        var slider = row.Slider(SliderWidth);
        slider.Rect.Pin(Align.Right, ValueWidth);
        slider.WholeNumbers = wholeNumbers;
        slider.Min = min;
        slider.Max = max;
        slider.Changed += changed;
        // Subscribed after the setter, so that the refresh reads the value just stored.
        slider.Changed += _ => Refresh();
        // Added before the texts below, because the number on the right is read from the slider
        // and must follow its update.
        rowUpdates.Add(() => slider.Value = read());
        // The right margin is 380 + 120 + 36 = 536, which leaves 1040 - 36 - 536 = 468 for the
        // label.
        Write(row, label, value, Inset, SliderWidth + ValueWidth + Inset, setting);
        Write(row, "{0}", () => slider.Value.ToString("0.##"), RowWidth - ValueWidth, right: 12, words);
    }

    /// <param name="step">called with -1 by the left button, and with 1 by the right one</param>
    protected void CreateLeftRightButton(string label, Func<object> value, Action<int> step)
    {
        var row = CreateRow();
        CreateSide(row, Sign.Left, Align.Left, () => step(-1)).Object.Name = "Left";
        CreateSide(row, Sign.Right, Align.Right, () => step(1)).Object.Name = "Right";
        Write(row, label, value, RowHeight + 10, RowHeight + 10, words);
    }

    protected void CreateLeftRightRetriggerButton(string label, Func<object> value, Action<int> step)
    {
        CreateLeftRightButton(label, value, step);
        // The row just created is the section's last child, so this must directly follow its
        // creation.
        foreach (var side in section.Object.Children[^1].AllInChildren<Button>()) side.Object.Add<Retrigger>();
    }

    /// <summary>
    /// Adds nothing to rowUpdates, so a refresh leaves the typed text alone.
    /// </summary>
    protected void CreateTextInput(string hint, Action<string> edited) => section.TextInput(hint, RowWidth).Edited += edited;

    Button CreateSide(Rect row, Sign sign, Align side, Action step)
    {
        var button = row.SignButton(sign, step, ButtonLook.Pay, RowHeight);
        button.Clicked += Refresh;
        button.Rect.Pin(side);
        return button;
    }

    Rect CreateRow()
    {
        var row = section.Child();
        var ground = row.Object.Add<WellFace>();
        (ground.Corner, ground.Strength) = (Theme.ButtonCorner, 0.35f);
        return row;
    }

    /// <summary>
    /// Places a label between two margins, measured from the row's left and right edges. With a
    /// value, the text is a format string.
    /// </summary>
    void Write(Rect row, string text, Func<object>? value, float left, float right, TextLook look)
    {
        var label = row.Label(look, text);
        // The label's width must come from the margins, not from its content.
        label.Get<ContentFit>()!.IsEnabled = false;
        label.Rect.Stretch(left, right).Loose();
        // Formats the unchanged template each time, so {0} is still there for the next refresh.
        // Without a value the text is never formatted.
        if (value != null) rowUpdates.Add(() => label.Text = string.Format(text, value()));
    }
}

/// <summary>Repeats a button's click while the player holds the button down.</summary>
public sealed class Retrigger : Component, IPointerDown, IPointerUp
{
    /// <summary>
    /// In seconds: a button held for half a second repeats its click at about 0.4, 0.45 and 0.5.
    /// </summary>
    const float FirstAfter = 0.4f, NextAfter = 0.05f;

    float countdown;
    bool isHeld;

    public void PointerDown(PointerGesture gesture) => (isHeld, countdown) = (true, FirstAfter);

    public void PointerUp(PointerGesture gesture) => isHeld = false;

    /// <summary>
    /// A button disabled during a press may miss the release, and would go on clicking once enabled
    /// again.
    /// </summary>
    protected override void Disabled() => isHeld = false;

    protected override void Frame()
    {
        // The countdown falls only while the button is held, because the first condition ends the
        // check.
        if (!isHeld || (countdown -= Time.Delta) > 0) return;
        // Adding, not assigning, keeps the overshoot: at -0.01 the next click is due in 0.04
        // seconds, so the average pace holds. A frame gives one click at most.
        countdown += NextAfter;
        Get<Button>()!.Click();
    }
}
