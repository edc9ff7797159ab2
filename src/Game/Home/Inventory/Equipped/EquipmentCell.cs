namespace Game;

/// <summary>A slot for an item that the agent carries or wears. The player can tap the item or drag it away.</summary>
public abstract class EquipmentCell<T> : LootCell where T : Item
{
    const float FlightTime = 0.25f;

    public MenuViewInventory owner = null!;
    public T? data;

    /// <summary>Shows the item. The player can drag this part of the cell.</summary>
    public Rect item = null!;
    public Draggable drag = null!;

    public void Setup(T? shown)
    {
        data = shown;
        item.Object.Active = shown != null;
        if (shown != null) Draw(shown);
    }

    public void PlayEquipAnimation(Vector3 from) => drag.FlyFrom(from, FlightTime);

    public void HideWeapon() => item.Object.Active = false;

    public void ShowWeapon() => item.Object.Active = data != null;

    public abstract void OnClick();

    protected abstract void Draw(T shown);

    protected virtual void DragBegan() { }

    /// <summary>Called when the player has dragged the item and drops it.</summary>
    /// <param name="place">the place on the screen</param>
    /// <returns>false if the item must fly back to its slot</returns>
    protected abstract bool Drop(Vector2 place);

    protected void Build(Rect root, Icon sign)
    {
        root.Pin(Align.Center).Sized(Width, Height);
        buttonSelf = root.Object.Add<Button>().Calls(OnClick);
        // The first click may put a weapon here. Then a second one would open that weapon's card.
        buttonSelf.PauseAfterPress = DoublePress.Seconds;
        root.Object.Add<WellFace>().Corner = Theme.CellCorner;
        var ghost = root.Icon(sign, Width * 0.62f);
        (ghost.Flat, ghost.Color) = (1, Theme.Quiet.WithAlpha(0.28f));
        item = root.Child("Item").Pin(Align.Center).Sized(Width, Height);
        drag = root.Object.Add<Draggable>();
        drag.carried = item;
        drag.mayBegin = () => data != null && !owner.IsInComparisonMode();
        drag.began = DragBegan;
        drag.dropped = Drop;
        root.SizeChanged += () => item.Object.LocalScale = ghost.Object.LocalScale = new(MathF.Min(root.Width / Width, root.Height / Height));
    }
}
