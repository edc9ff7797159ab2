/*
 * Provides a template that Recipe.Of builds without extra content, and switches the view's whole
 * object on and off with Show and Hide.
 */
namespace Game;

/// <summary>One recipe.</summary>
public sealed partial class WorkshopViewCrafting : Component
{
    public WorkshopPanel owner = null!;

    public static readonly Template<WorkshopViewCrafting> Template = Recipe.Of<WorkshopViewCrafting>((_, _) => { });

    public void InitialSetup() { }

    public void Setup(WorkshopRecipe recipe) { }

    public void Show() => Object.Active = true;

    public void Hide() => Object.Active = false;
}
