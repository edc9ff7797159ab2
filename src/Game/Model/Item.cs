namespace Game;

/// <summary>A weapon or a piece of gear. The uuid distinguishes it from other copies of the same kind.</summary>
public abstract class Item
{
    /// <summary>Set when the item is made for an inventory; null for items that are only shown, or carried by enemies.</summary>
    public string? uuid;

    /// <summary>The player has not looked at the item yet.</summary>
    public bool isNew = true;
}
