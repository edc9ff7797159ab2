namespace Game;

/// <summary>Shows one thing that the player has or gets. All kinds of cells have the same size.</summary>
public abstract class LootCell : Component
{
    public const float Width = 266, Height = 280;

    public Button? buttonSelf;

    public List<SceneObject> amountBlocks = [];

    public virtual void SetAmountShown(bool shown)
    {
        foreach (var block in amountBlocks) block.Active = shown;
    }
}
