namespace Game;

/// <summary>A weapon or a piece of gear.</summary>
public abstract class Item
{
    /// <summary>Null for items that are only shown, or carried by enemies.</summary>
    public string? uuid;

    /// <summary>True until the player has looked at the item.</summary>
    public bool isNew = true;
}
