namespace Game;

/// <summary>Warns while the disk can't be written. The game goes on, and saves everything as soon as possible.</summary>
[KnownIn(SceneKind.Menu | SceneKind.Game, Order = 10)]
public sealed class UnsavedPopover : UIPopover
{
    /// <summary>No text is wider than this. A longer text is written smaller, so that the warning fits into a narrow window.</summary>
    const float MostWidth = 1200;

    public static readonly Template<UnsavedPopover> Template = Recipe.Of<UnsavedPopover>((_, root) =>
    {
        var card = root.Column(gap: 8).Padded(60, 30).Pin(Align.Top, 0, 400);
        card.Object.Add<PanelFace>();
        card.Text("not_saved", TextLook.Number).AtMost(MostWidth);
        card.Text("not_saved_explanation", TextLook.QuietText).AtMost(MostWidth);
    });

    bool wasUnsaved;

    /// <summary>Shows the warning as long as <paramref name="isUnsaved"/> is true. Call this in every frame.</summary>
    public void ShowWhile(bool isUnsaved)
    {
        if (isUnsaved == wasUnsaved) return;
        wasUnsaved = isUnsaved;
        if (isUnsaved) Show(withAnimation: true);
        else Hide(withAnimation: true);
    }
}
