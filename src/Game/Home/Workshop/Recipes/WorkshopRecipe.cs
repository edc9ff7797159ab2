namespace Game;

/// <summary>What one craft takes and gives: a file of <c>content/recipes</c>, named as its <see cref="RecipeId"/>.</summary>
[ContentOf("recipes")]
public sealed class WorkshopRecipe
{
    [FileName] public RecipeId id;

    public RecipeCategory category;
    public RecipeSubCategory subCategory;

    /// <summary>The level of the workshop from which on the recipe can be used.</summary>
    public int unlockLevel = 1;

    /// <summary>The experience that the workshop gets.</summary>
    public int xpReward;

    public int cashPrice;

    /// <summary>The player may put in enough for several crafts at once.</summary>
    public bool dynamicRequirement;

    /// <summary>At least one, and nothing may fit two of them.</summary>
    public List<WorkshopRecipeRequirement> requirements = [];

    /// <summary>At least one. The first is the one that is shown.</summary>
    public List<WorkshopRecipeReward> rewards = [];

    /// <summary>How many things one craft takes.</summary>
    public int GetTotalRequirementAmount() => requirements.Sum(static requirement => requirement.amount);

    /// <summary>Whether there is nothing to choose: it takes one exact thing.</summary>
    public bool IsRequirementSingular() => requirements is [{ identifier.type: LootIdentifierType.S_LOOT_ELEMENT }];

    public bool HaveResourcesForCraft() => requirements.TrueForAll(static requirement => requirement.IsOwnedMoreOrSame());

    public bool IsUnlocked() => Workshop.GetCurrentWorkshopLevel() >= unlockLevel;
}

public struct WorkshopRecipeRequirement
{
    /// <summary>Which things count.</summary>
    public LootIdentifier identifier;

    /// <summary>For one craft.</summary>
    public int amount;

    /// <summary>Whether the player has enough. Things in a loadout are not counted.</summary>
    public readonly bool IsOwnedMoreOrSame() => identifier.GetOwnedLoot().Sum(static owned => (long)owned.amount) >= amount;

    /// <summary>Whether only one exact thing will do.</summary>
    public readonly bool IsSingleUnique()
    {
        if (identifier.type is LootIdentifierType.UNSET || !Enum.IsDefined(identifier.type))
            Log.Error($"[WorkshopRecipeRequirement.IsSingleUnique()] Unknown type: <{identifier.type}>");
        return identifier.type == LootIdentifierType.S_LOOT_ELEMENT;
    }
}
