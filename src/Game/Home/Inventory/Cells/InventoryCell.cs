namespace Game;

/// <summary>
/// A cell that draws what it shows only while it can be seen, so that a bag of hundreds costs no more than a small one. The drawing is
/// as large as there is room.
/// </summary>
public abstract class InventoryCell : LootCell
{
    Rect visual = null!;
    bool isSeen = true, isBuilt, isDrawn;

    /// <summary>Told by the list around it; alone it always is.</summary>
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

    /// <summary>For listeners to its taps; else the button is what it lies on.</summary>
    public void MakeButton() => buttonSelf ??= Object.Add<Button>().Calls(OnCellButton);

    protected void Build(Rect root)
    {
        root.Pin(Align.Center).Sized(Width, Height);
        visual = root.Child("Visual").Pin(Align.Center).Sized(Width, Height);
        root.SizeChanged += () => visual.Object.LocalScale = new(MathF.Min(root.Width / Width, root.Height / Height));
    }

    /// <summary>What it shows has changed.</summary>
    protected void Redraw()
    {
        isDrawn = isSeen;
        if (!isSeen) return;
        if (!isBuilt)
        {
            BuildVisual(visual);
            // At once, and not only with the next frame: a cell that a key has changed would blink.
            if (Object.ActiveInTree)
                foreach (var part in visual.Object.Children) part.Wake();
        }
        isBuilt = true;
        Draw();
    }

    /// <summary>Once, when the cell is first seen.</summary>
    protected abstract void BuildVisual(Rect visual);

    protected abstract void Draw();
}
