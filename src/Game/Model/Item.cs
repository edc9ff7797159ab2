namespace Game;

/// <summary>A weapon or a piece of gear.</summary>
public abstract class Item
{
    /// <summary>The unique id by which a loadout refers to the item. Null for items that are only shown, or carried by enemies.</summary>
    public string? uuid;

    /// <summary>True while the item counts as new: until the player looks at it, or the game equips it automatically.</summary>
    public bool isNew = true;
}
