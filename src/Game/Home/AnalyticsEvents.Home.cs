/*
 * Sends analytics events for pass points, workshop experience and levels, and crafts. The resource
 * methods hand their values to Send, with a level or total beside the amount, while the others
 * call trackEvent directly.
 */
namespace Game;

public static partial class AnalyticsEvents
{
    public static void SendEvent_resource_movement_pass_points(bool income, int amount, string source) =>
        Send(income, "pass points", "pass points", amount, PassController.GetLevel(), source);

    public static void SendEvent_workshop_levelup(int level) => CorvaneEvents.trackEvent("workshop_levelup", level);

    public static void SendEvent_resource_movement_workshop_experience(int amount, int total, string source) =>
        Send(income: true, "workshop_experience", "workshop_experience", amount, total, source);

    /// <param name="made">the crafted thing, or the first of several</param>
    public static void SendEvent_blueprint_crafted(WorkshopRecipe recipe, LootElement made)
    {
        // Gear takes its kind from the item, weapon parts from their identifier. Agent cards have
        // a rarity but no kind. Other loot leaves both empty, so the event keeps the same fields.
        var (kind, rarity) = made.type switch
        {
            LootType.GEAR => (Lower(GetCategory(made.gear!)), Lower(made.gear!.rarity)),
            LootType.WEAPON_PARTS => (Lower(made.wpIdentifier.category), Lower(made.wpIdentifier.rarity)),
            LootType.AGENT_CARDS => ("", Lower(made.rarity)),
            _ => ("", ""),
        };
        // Doubled braces become single ones, so the text forms one JSON object.
        CorvaneEvents.trackEvent("blueprint_crafted",
            extra: $"{{ \"category\":\"{Lower(made.type)}\", \"subcategory\":\"{kind}\", \"rarity\":\"{rarity}\""
            + $", \"craft_type\":\"{Lower(recipe.subCategory)}\", \"craft_id\":\"{Lower(recipe.id)}\" }}");
    }

    /// <summary>Returns the name that analytics give to a craft with this recipe.</summary>
    public static string GetCraftSource(WorkshopRecipe recipe) => $"craft_{Lower(recipe.subCategory)}";
}
