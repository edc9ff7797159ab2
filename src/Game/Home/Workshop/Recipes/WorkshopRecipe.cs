namespace Game;

/// <summary>What a craft in the workshop uses up, and what it produces.</summary>
[ContentOf("recipes")]
public sealed class WorkshopRecipe
{
    [FileName] public RecipeId id;

    public RecipeCategory category;
    public RecipeSubCategory subCategory;

    /// <summary>The workshop's level that unlocks the recipe.</summary>
    public int unlockLevel = 1;

    public int xpReward;

    public int cashPrice;

    /// <summary>Whether the player can use the recipe several times at once.</summary>
    public bool dynamicRequirement;

    /// <summary>At least one requirement. No thing may fit two requirements, because it would count for both.</summary>
    public List<WorkshopRecipeRequirement> requirements = [];

    /// <summary>At least one product. Screens show the first product.</summary>
    public List<WorkshopRecipeReward> rewards = [];

    /// <summary>How many things one craft takes.</summary>
    public int GetTotalRequirementAmount() => requirements.Sum(static requirement => requirement.amount);

    /// <summary>Whether the recipe takes only one certain material, such as gear fragments. Then the player has nothing to choose.</summary>
    public bool IsRequirementSingular() => requirements is [{ identifier.type: LootIdentifierType.S_LOOT_ELEMENT }];

    public bool HaveResourcesForCraft() => requirements.TrueForAll(static requirement => requirement.IsOwnedMoreOrSame());

    public bool IsUnlocked() => Workshop.GetCurrentWorkshopLevel() >= unlockLevel;
}

public struct WorkshopRecipeRequirement
{
    public LootIdentifier identifier;

    /// <summary>How many things one craft takes.</summary>
    public int amount;

    /// <summary>Things in a loadout are not counted.</summary>
    public readonly bool IsOwnedMoreOrSame() => identifier.GetOwnedLoot().Sum(static owned => (long)owned.amount) >= amount;

    /// <summary>Whether only one exact thing meets the requirement.</summary>
    public readonly bool IsSingleUnique()
    {
        if (identifier.type is LootIdentifierType.UNSET || !Enum.IsDefined(identifier.type))
            Log.Error($"[WorkshopRecipeRequirement.IsSingleUnique()] Unknown type: <{identifier.type}>");
        return identifier.type == LootIdentifierType.S_LOOT_ELEMENT;
    }
}
