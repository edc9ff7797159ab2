namespace Game;

/// <summary>
/// A cell that draws its content only while the cell is visible, so that a bag with hundreds of items costs no more than a small one. The content is
/// as large as the cell.
/// </summary>
public abstract class InventoryCell : LootCell
{
    Rect visual = null!;
    bool isSeen = true, isBuilt, isDrawn;

    /// <summary>Whether the cell is visible. Set by the list around the cell; true for a cell without a list.</summary>
    public bool IsSeen
    {
        get => isSeen;
        set
        {
            if (isSeen == value) return;
            isSeen = visual.Object.Active = value;
            if (value && !isDrawn) Redraw();
        }
    }

    public abstract void OnCellButton();

    /// <summary>Makes the cell a button. Without this, taps go to the element below it.</summary>
    public void MakeButton() => buttonSelf ??= Object.Add<Button>().Calls(OnCellButton);

    protected void Build(Rect root)
    {
        root.Pin(Align.Center).Sized(Width, Height);
        visual = root.Child("Visual").Pin(Align.Center).Sized(Width, Height);
        root.SizeChanged += () => visual.Object.LocalScale = new(MathF.Min(root.Width / Width, root.Height / Height));
    }

    /// <summary>Draws the cell again after a change.</summary>
    protected void Redraw()
    {
        isDrawn = isSeen;
        if (!isSeen) return;
        if (!isBuilt)
        {
            BuildVisual(visual);
            // Draw the cell in this frame, because a cell that a key press has changed would blink if it were drawn in the next one.
            if (Object.ActiveInTree)
                foreach (var part in visual.Object.Children) part.Wake();
        }
        isBuilt = true;
        Draw();
    }

    /// <summary>Builds the content, when the cell is first seen.</summary>
    protected abstract void BuildVisual(Rect visual);

    protected abstract void Draw();
}
