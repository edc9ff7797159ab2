namespace Game;

public abstract partial class DialogPopup
{
    public CanvasGroup background;

    public Rect popup;

    /// <summary>Buttons and other parts that appear one after the other, a moment after the popup.</summary>
    public List<Rect> scaleLaterObjects = [];

    /// <summary>Describes a popup: a card on a darkened background. The card is a column that grows with its content.</summary>
    protected static Template<T> Dialog<T>(Action<T, Rect> build, float width = 1180) where T : DialogPopup, new() => Recipe.Of<T>((dialog, root) =>
    {
        dialog.background = root.Dim();
        dialog.background.Object.Add<ClickBeside>();
        var card = root.Column(gap: 56).Sized(width, 0).Padded(64, 80);
        card.Object.Add<PanelFace>().Corner = Theme.PopupCorner;
        dialog.popup = card;
        build(dialog, card);
    });
}
