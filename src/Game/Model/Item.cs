namespace Game;

/// <summary>One thing that the player owns, told from others of its kind by its uuid.</summary>
public abstract class Item
{
    /// <summary>Given when the item is made for an inventory; what is only shown or carried by enemies has none.</summary>
    public string? uuid;

    /// <summary>The player has not looked at it yet.</summary>
    public bool isNew = true;
}
