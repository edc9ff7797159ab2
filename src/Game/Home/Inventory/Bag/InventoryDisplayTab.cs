/*
 * Shares the show, hide and refresh logic of the bag's tabs. A subclass draws its content in
 * Refresh, whose result decides whether the text for an empty tab appears.
 */
namespace Game;

/// <summary>A tab of the bag. A closed tab is not updated until it opens.</summary>
public abstract class InventoryDisplayTab : Component
{
    public InventoryDisplay owner = null!;
    public Rect elementParent = null!;

    public Label emptyBlock = null!;

    bool isStale = true;

    public void Show()
    {
        Object.Active = true;
        if (isStale) TryUpdate();
    }

    public void Hide() => Object.Active = false;

    public void TryUpdate()
    {
        // A closed tab does no work and becomes stale, and Show then catches up. Show must
        // therefore activate the object first.
        isStale = !Object.Active;
        if (!isStale) emptyBlock.Object.Active = !Refresh();
    }

    /// <returns>false if the tab is empty</returns>
    protected abstract bool Refresh();

    protected void Build(Rect root, string emptyKey)
    {
        emptyBlock = root.Text(emptyKey, TextLook.Text with { Color = Theme.Quiet });
        emptyBlock.Rect.Sized(0, 400);
    }

    protected static Template<T> Make<T>(Action<T, Rect> build) where T : InventoryDisplayTab, new() => Recipe.Of<T>((tab, root) =>
    {
        var column = root.Object.Add<ColumnLayout>();
        (column.Gap, column.Fills) = (Theme.PanelGap, true);
        build(tab, root);
    });
}
