/*
 * Gets the workshop recipes from the content library when a `Reference` is constructed.
 */
namespace Game;

public sealed partial class Reference
{
    public readonly List<WorkshopRecipe> workshopRecipes = ContentLibrary.Game.All<WorkshopRecipe>();
}
