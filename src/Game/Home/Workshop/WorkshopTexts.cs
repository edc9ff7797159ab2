namespace Game;

public static class WorkshopTexts
{
    public static string GetRecipeTitle(RecipeId id) => LocalizedUIText.GetString($"wrt_{Lower(id)}");

    /// <summary>Returns one line that says what goes into the recipe and what comes out. Rarities are written in pale tones of their colours.</summary>
    /// <param name="count">the number of things that the recipe needs, as a text that may contain colour tags</param>
    public static string GetRecipeDescription(WorkshopRecipe recipe, string count)
    {
        var (asked, made) = (recipe.requirements[0].identifier, recipe.rewards[0]);
        return LocalizedUIText.GetString($"wrd_{Lower(recipe.id)}", count,
            Colour(asked.type == LootIdentifierType.S_LOOT_ELEMENT ? asked.lootElement.rarity : asked.rarity),
            Colour(made.type == RecipeRewardType.LOOT_ELEMENT ? made.lootElement.rarity : made.rarity), made.lootElement.amount);

        static string Colour(Rarity rarity) => Database.GetRarityReference().GetColorHex(rarity, paleness: 0.5f);
    }

    public static string GetSubCategoryTitle(RecipeSubCategory subCategory) => LocalizedUIText.GetString($"wrsc_{Lower(subCategory)}");

    static string Lower<T>(T value) where T : struct, Enum => value.ToString().ToLowerInvariant();
}
