namespace Game;

/// <summary>The view on which the places for chests stand.</summary>
public interface IChestShelf
{
    /// <summary>The place from which new chests fly in.</summary>
    Rect GetWorldIconTransform();

    /// <summary>The player asks about a chest that cannot be opened yet.</summary>
    void OnChestClicked(ChestRewardCell cell);
}
