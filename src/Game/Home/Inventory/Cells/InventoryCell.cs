namespace Game;

/// <summary>A cell that is drawn only while it is visible, because a bag may hold hundreds.</summary>
public abstract class InventoryCell : LootCell
{
    Rect visual = null!;
    bool isSeen = true, isBuilt, isDrawn;

    /// <summary>Always true outside a list.</summary>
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

    /// <summary>From now on the cell itself gets taps, not its parent.</summary>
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
