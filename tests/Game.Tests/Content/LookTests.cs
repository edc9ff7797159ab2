/*
 * Looks for names, models and abilities that places and agents lack, and reports each as a string
 * that starts with the content file concerned. Both tests build two lazy queries and join them, so
 * they run when ExpectNone enumerates them and one failure shows both sorts of fault.
 */
namespace Game.Tests.Content;

public sealed class LookTests
{
    /// <summary>A place borrows missing things from Lantern Row, and could then not be told from it.</summary>
    [Fact]
    public void EachPlaceHasANameAndItsOwnThings()
    {
        var places = ContentLibrary.Game.All<PlaceLook>().ToList();
        var names = from place in places
                    let key = $"world_{place.world.ToString().ToLowerInvariant()}"
                    where !GameTexts.Has(key)
                    select $"content/places/{place.world}.json: There is no text {key}.";
        // The place's own besides are added to a fixed list that is required of each place. The
        // model's key joins world and thing with a dot.
        var things = from place in places
                     from thing in place.besides.Concat(["Landmark", "Gate", "Fence", "Post", "Block", "Row", "SideLongObject", "Mark", "Facade_0"])
                     where !GameModels.All.Has($"{place.world}.{thing}")
                     select $"content/places/{place.world}.json: There is no model {place.world}.{thing}.";
        Faults.ExpectNone(names.Concat(things));
    }

    [Fact]
    public void EachAgentForHireHasAnAbilityAndASignOfTheUltimate()
    {
        var agents = ContentLibrary.Game.All<AgentData>().Where(static agent => agent.allowedInGame).ToList();
        var abilities = from agent in agents
                        where agent.ability == AgentAbility.None
                        select $"content/agents/{agent.id}.json: No ability is named.";
        // An agent without an ultimate needs no sign, so it is skipped here.
        var signs = from agent in agents
                    where agent.ultimate != null && !GameModels.All.Has($"Ultimate_{agent.id}")
                    select $"content/agents/{agent.id}.json: There is no model Ultimate_{agent.id}.";
        Faults.ExpectNone(abilities.Concat(signs));
    }
}
