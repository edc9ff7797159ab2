namespace Game;

/// <summary>What a craft in the workshop uses up, and what it produces.</summary>
[ContentOf("recipes")]
public sealed class WorkshopRecipe
{
    [FileName] public RecipeId id;

    public RecipeCategory category;
    public RecipeSubCategory subCategory;

    public int unlockLevel = 1;

    public int xpReward;

    public int cashPrice;

    /// <summary>Whether the player can use the recipe several times in one go.</summary>
    public bool dynamicRequirement;

    /// <summary>What a craft uses up: at least one entry. No material may match two entries, because it would be counted twice.</summary>
    public List<WorkshopRecipeRequirement> requirements = [];

    /// <summary>What a craft produces: at least one entry. Screens show the first.</summary>
    public List<WorkshopRecipeReward> rewards = [];

    public int GetTotalRequirementAmount() => requirements.Sum(static requirement => requirement.amount);

    /// <summary>Whether a craft uses up only one particular material. The player then has nothing to choose.</summary>
    public bool IsRequirementSingular() => requirements is [{ identifier.type: LootIdentifierType.S_LOOT_ELEMENT }];

    public bool HaveResourcesForCraft() => requirements.TrueForAll(static requirement => requirement.IsOwnedMoreOrSame());

    public bool IsUnlocked() => Workshop.GetCurrentWorkshopLevel() >= unlockLevel;
}

public struct WorkshopRecipeRequirement
{
    public LootIdentifier identifier;

    public int amount;

    /// <summary>Whether the player owns enough for this requirement. Things in a loadout are not counted.</summary>
    public readonly bool IsOwnedMoreOrSame() => identifier.GetOwnedLoot().Sum(static owned => (long)owned.amount) >= amount;

    /// <summary>True for one particular material, such as gear fragments. False for a group, such as any helmet.</summary>
    public readonly bool IsSingleUnique()
    {
        if (identifier.type is LootIdentifierType.UNSET || !Enum.IsDefined(identifier.type))
            Log.Error($"[WorkshopRecipeRequirement.IsSingleUnique()] Unknown type: <{identifier.type}>");
        return identifier.type == LootIdentifierType.S_LOOT_ELEMENT;
    }
}
