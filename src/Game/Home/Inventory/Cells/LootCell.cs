namespace Game;

/// <summary>Shows one thing that the player has or gets. Every kind of cell is of one size; callers that need it smaller scale it.</summary>
public abstract class LootCell : Component
{
    public const float Width = 266, Height = 280;

    /// <summary>Makes the cell itself a button.</summary>
    public Button? buttonSelf;

    /// <summary>The elements that show the amount.</summary>
    public List<SceneObject> amountBlocks = [];

    public virtual void SetAmountShown(bool shown)
    {
        foreach (var block in amountBlocks) block.Active = shown;
    }
}
