namespace Game;

/// <summary>A cell for an item or a material. It is drawn only while it is visible, because a bag may hold hundreds of cells.</summary>
public abstract class InventoryCell : LootCell
{
    Rect visual = null!;
    bool isSeen = true, isBuilt, isDrawn;

    /// <summary>Whether the cell shows its contents. A list sets this to false for cells that are out of sight.</summary>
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

    /// <summary>Makes the cell a button that calls <see cref="OnCellButton"/>. If this method is not called, taps go to the cell's parent.</summary>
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
            // Without this, the cell would be empty for a frame.
            if (Object.ActiveInTree)
                foreach (var part in visual.Object.Children) part.Wake();
        }
        isBuilt = true;
        Draw();
    }

    protected abstract void BuildVisual(Rect visual);

    protected abstract void Draw();
}
