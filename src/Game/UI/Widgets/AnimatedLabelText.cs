namespace Game;

/// <summary>Shows one text after the other.</summary>
public sealed class AnimatedLabelText : Component
{
    const float ShortestInterval = 0.001f;

    /// <summary>The label that shows the texts. If it is null, the label on the same object is used.</summary>
    public Label? target;
    public List<string> labels = [];
    public float changeInterval;

    int index;
    float timer;

    public void SetLabels(params ReadOnlySpan<string> texts) => labels = [.. texts];

    public void SetChangeInterval(float seconds) => changeInterval = seconds;

    protected override void Enabled()
    {
        target ??= Get<Label>();
        index = Math.Clamp(index, 0, Math.Max(labels.Count - 1, 0));
        Show();
    }

    protected override void Frame()
    {
        if (!target.Exists()) return;
        if (labels.Count > 0 && Utils.IntervalTimeStep(timer, Time.Delta, Math.Max(ShortestInterval, changeInterval)))
        {
            index = (index + 1) % labels.Count;
            Show();
        }
        timer += Time.Delta;
    }

    void Show()
    {
        if (target != null && labels.Count > 0) target.Text = labels[index];
    }
}
