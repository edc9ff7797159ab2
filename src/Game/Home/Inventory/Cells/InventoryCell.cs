namespace Game;

/// <summary>A cell that is drawn only while it is visible, so that a bag with hundreds of items costs no more than a small bag.</summary>
public abstract class InventoryCell : LootCell
{
    Rect visual = null!;
    bool isSeen = true, isBuilt, isDrawn;

    /// <summary>Set by the list around the cell; true for a cell without a list.</summary>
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

    /// <summary>Without this call a tap goes to the element that contains the cell.</summary>
    public void MakeButton() => buttonSelf ??= Object.Add<Button>().Calls(OnCellButton);

    protected void Build(Rect root)
    {
        root.Pin(Align.Center).Sized(Width, Height);
        visual = root.Child("Visual").Pin(Align.Center).Sized(Width, Height);
        root.SizeChanged += () => visual.Object.LocalScale = new(MathF.Min(root.Width / Width, root.Height / Height));
    }

    protected void Redraw()
    {
        isDrawn = isSeen;
        if (!isSeen) return;
        if (!isBuilt)
        {
            BuildVisual(visual);
            // The new parts wake in this frame, so that the cell does not blink.
            if (Object.ActiveInTree)
                foreach (var part in visual.Object.Children) part.Wake();
        }
        isBuilt = true;
        Draw();
    }

    /// <summary>Called when the cell is first seen.</summary>
    protected abstract void BuildVisual(Rect visual);

    protected abstract void Draw();
}
