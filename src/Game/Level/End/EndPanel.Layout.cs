namespace Game;

public abstract partial class EndPanel
{
    const int CommentCount = 10;

    public Label title;
    public Rect commentGround;
    public Label comment;
    public List<Rect> buttons = [];

    /// <summary>One of these texts is said, by chance.</summary>
    public List<string> comments = [];

    /// <param name="name">What the keys of its texts begin with.</param>
    /// <param name="dim">how dark the battle gets</param>
    /// <param name="titleLook">how the one big word is written</param>
    /// <param name="build">Adds what lies behind the words, and the way on; the way back stands below it.</param>
    protected static Template<T> End<T>(string name, float dim, TextLook titleLook, Action<T, Rect, Rect> build)
        where T : EndPanel, new() => Recipe.Of<T>((panel, root) =>
    {
        root.Dim(dim);
        var behind = root.Cover();
        behind.FillsWindow = true;
        panel.comments = [.. Enumerable.Range(1, CommentCount).Select(number => $"{name}_{number}")];
        var words = root.Column(gap: 30).Pin(Align.Top, 0, 190).Wide(Theme.WindowMargin);
        panel.title = words.Text($"{name}_title", titleLook with { Size = 230 });
        panel.commentGround = words.Row().Padded(56, 16);
        panel.commentGround.Object.Add<WellFace>().Corner = Theme.PanelCorner;
        panel.comment = panel.commentGround.Label(TextLook.Text with { Size = 68 });
        var ways = root.Column(gap: 34).Pin(Align.Bottom, 0, 80);
        build(panel, behind, ways);
        var leave = ways.Button("back_to_agency", panel.ExitScreen, ButtonLook.Quiet, height: Theme.LeastButton);
        leave.Object.Add<AndroidBackButton>();
        panel.buttons.Add(leave.Rect);
    });
}
