/*
 * Compares the data of places and agents with the models and texts they refer to, and the models
 * of cover with their colliders. The queries produce strings that name the file or model to
 * change, and ExpectNone prints them together. FindLacks supplies the messages for one agent, so
 * an agent with several lacks gets a line for each.
 */
namespace Game.Tests.Content;

public sealed class PlaceAndAgentTests
{
    /// <summary>This test finds missing models. The game does not report them: it shows the model from Lantern Row instead, or nothing.</summary>
    [Fact]
    public void EachPlaceHasANameAndItsOwnModels()
    {
        var places = ContentLibrary.Game.All<PlaceLook>().ToList();
        var names = from place in places
                    let key = $"world_{place.world.ToString().ToLowerInvariant()}"
                    where !GameTexts.Has(key)
                    select $"content/places/{place.world}.json: There is no text {key}.";
        // Has is asked for the place's own key, so a model borrowed from another place does not
        // count.
        var things = from place in places
                     from thing in place.besides.Concat(["Landmark", "Gate", "Fence", "Post", "Block", "Row", "SideLongObject", "Mark", "Facade_0"])
                     where !GameModels.All.Has($"{place.world}.{thing}")
                     select $"content/places/{place.world}.json: There is no model {place.world}.{thing}.";
        Faults.ExpectNone(names.Concat(things));
    }

    /// <summary>Shots fly through the parts of a model that reach beyond its collider.</summary>
    [Fact]
    public void CoverIsAsLargeAsItLooks()
    {
        // The largest overhang allowed on one side, in metres.
        const float most = 0.25f;
        WorldElementType[] cover = [WorldElementType.ShortCube1x1, WorldElementType.ShortCube1x2, WorldElementType.ShortCube2x2,
            WorldElementType.Cube1x1, WorldElementType.Cube1x2];
        // Measures how far the model sticks out on its worse side, per axis. With a collider from
        // -0.5 to 0.5 and a model from -0.7 to 0.8, the overhangs are 0.2 and 0.3, so 0.3 is
        // reported. A model smaller than its collider gives a negative number and passes. Height
        // is not compared. SolidOf must return a collider for these elements, or Value throws.
        Faults.ExpectNone(
            from place in ContentLibrary.Game.All<PlaceLook>()
            from thing in cover
            let model = Bounds.Of(PlaceModels.Get(place.world, thing).Mesh)
            let solid = StageRecipe.SolidOf(place.world, thing)!.Value
            let beyond = Vector3.Max(solid.Lowest - model.Lowest, model.Highest - solid.Highest)
            where MathF.Max(beyond.X, beyond.Z) > most
            select $"The model {place.world}.{thing} reaches {beyond.X:0.00} m (x) and {beyond.Z:0.00} m (z) beyond its collider.");
    }

    [Fact]
    public void EachPlayableAgentHasAnAbilityAndAnUltimate() => Faults.ExpectNone(
        from agent in ContentLibrary.Game.All<AgentData>()
        where agent.allowedInGame
        from lack in FindLacks(agent)
        select $"content/agents/{agent.id}.json: {lack}");

    /// <summary>
    /// The checks are independent: an agent without an ultimate is still asked for its model.
    /// </summary>
    static IEnumerable<string> FindLacks(AgentData agent)
    {
        if (agent.ability == AgentAbility.None) yield return "No ability is named.";
        if (agent.ultimate == null) yield return "No ultimate is named.";
        if (!GameModels.All.Has($"Ultimate_{agent.id}")) yield return $"There is no model Ultimate_{agent.id}.";
        if (!agent.enhancementTiers.Exists(static tier => tier.enhancements.Exists(static step => step.id == EnhancementId.ULTIMATE_UNLOCK)))
            yield return "No tier of enhancementTiers has ULTIMATE_UNLOCK, so the ultimate can't be learned.";
    }
}
