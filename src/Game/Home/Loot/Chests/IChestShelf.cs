namespace Game;

/// <summary>The page that shows the player's chests.</summary>
public interface IChestShelf
{
    /// <summary>The place from which new chests fly in.</summary>
    Rect GetWorldIconTransform();

    /// <summary>Called when the player taps a chest that can't be opened yet.</summary>
    void OnChestClicked(ChestRewardCell cell);
}
