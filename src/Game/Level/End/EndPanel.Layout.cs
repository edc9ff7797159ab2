namespace Game;

public abstract partial class EndPanel
{
    const int CommentCount = 10;

    public Label title;
    public Label comment;
    public List<Rect> buttons = [];

    /// <summary>One of these texts is said, by chance.</summary>
    public List<string> comments = [];

    /// <param name="name">What the keys of its texts begin with.</param>
    /// <param name="build">Adds the ways on.</param>
    protected static Template<T> End<T>(string name, Action<T, Rect> build) where T : EndPanel, new() => Recipe.Of<T>((panel, root) =>
    {
        root.Dim(alpha: 0.3f);
        panel.comments = [.. Enumerable.Range(1, CommentCount).Select(number => $"{name}_{number}")];
        var words = root.Column(gap: 30).Pin(Align.Top, 0, 190).Wide(Theme.WindowMargin);
        panel.title = words.Text($"{name}_title", TextLook.ScreenTitle with { Size = 230 });
        panel.comment = words.Label(TextLook.Text with { Size = 72, Wraps = false });
        build(panel, root.Column(gap: 40).Pin(Align.Bottom, 0, 240));
    });
}
