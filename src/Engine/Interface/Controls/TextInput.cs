/*
 * Edits a single string while this control is the one stored in Input.Writer, so only one field
 * takes keys at a time. A press or a call of Begin claims that place, Frame applies the typed text
 * and keys, and End gives the place up and reports the text. Show redraws the label, the caret and
 * the placeholder.
 */
namespace Engine;

/// <summary>A line of text that the player can write.</summary>
public sealed class TextInput : Selectable
{
    const float BlinkSeconds = 0.5f;

    string text = "";
    /// <summary>
    /// Starts the caret's blinking and also marks the frame in which writing began, which Frame
    /// skips.
    /// </summary>
    float writingSince;

    /// <summary>Raised with the whole text when the player stops writing.</summary>
    public event Action<string>? Edited;

    public Label Label = null!;

    public SceneObject? Placeholder;
    public int MostLetters = 200;

    public bool IsWriting => Input.Writer == this;

    public bool IsLeaving => Input.WentDown(Key.Up) || Input.WentDown(Key.Down);

    public string Text
    {
        get => text;
        set
        {
            var kept = value.Length > MostLetters ? value[..MostLetters] : value;
            if (kept == text) return;
            text = kept;
            Show();
        }
    }

    public override void PointerDown(PointerGesture gesture)
    {
        base.PointerDown(gesture);
        Begin();
    }

    public void Begin()
    {
        if (!IsUsable || IsWriting) return;
        // The former writer must end first: its End sets Input.Writer to null and would wipe out
        // the new entry.
        Input.Writer?.End();
        Input.Writer = this;
        writingSince = Time.RealNow;
        Show();
    }

    protected override void Created() => Show();

    protected override void Frame()
    {
        // If a key press started the writing, the text field must not react to the same press.
        if (!IsWriting || writingSince == Time.RealNow) return;
        // Runs before the check for the end, so letters typed in the same frame as Enter are still
        // reported.
        Write();
        if (Input.WentDown(Key.Enter) || Input.WentDown(Key.Escape) || IsLeaving || WasPressedElsewhere()) End();
        else Show();
    }

    protected override void Disabled()
    {
        base.Disabled();
        // A field that is switched off while writing also reports its text and frees Input.Writer.
        if (IsWriting) End();
    }

    void Write()
    {
        if (Input.Text.Length > 0) Text += Input.Text;
        for (var i = 0; i < Input.Keys.Count; i++)
        {
            var key = Input.Keys[i];
            if (!key.IsDown) continue;
            if (key.Key == Key.Backspace && text.Length > 0) Text = text[..^1];
            if (key.Key == Key.V && (Input.IsDown(Key.LeftControl) || Input.IsDown(Key.RightControl))) Text += Input.Clipboard;
        }
    }

    bool WasPressedElsewhere()
    {
        for (var i = 0; i < Input.Pointers.Count; i++)
            if (Input.Pointers[i].Phase == PointerPhase.Down && !this.Rect.Contains(Input.Pointers[i].Position)) return true;
        return false;
    }

    void End()
    {
        // Cleared before Show, so that the caret disappears, and before the event, so that a
        // handler can call Begin again.
        Input.Writer = null;
        Show();
        Edited?.Invoke(text);
    }

    void Show()
    {
        if (Placeholder.Exists()) Placeholder.Active = text.Length == 0;
        if (!Label.Exists()) return;
        // The caret shows in even half seconds: after 0.7 seconds the quotient is cut to 1, so it
        // is hidden.
        var showsCaret = IsWriting && (int)((Time.RealNow - writingSince) / BlinkSeconds) % 2 == 0;
        Label.Text = showsCaret ? text + "|" : text;
    }
}
