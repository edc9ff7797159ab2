using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>Adds one change, such as a purchase, to a stored record. Other changes, such as the loot of the current fight, stay unsaved.</summary>
public static class JsonChange
{
    // This member tells the elements of a list apart.
    const string Id = "uuid";

    // The number of things in a stack. Stacks of the same kind differ only in this number.
    const string Amount = "amount";

    /// <summary>
    /// Returns the stored record with the change from <paramref name="before"/> to <paramref name="after"/>. If a whole number grew from 5 to 7,
    /// the stored number grows by 2.
    /// </summary>
    public static string Apply(string stored, string before, string after) =>
        (Merge(Parse(stored), Parse(before), Parse(after)) ?? new JObject()).ToString(Newtonsoft.Json.Formatting.None);

    static JObject Parse(string text) => JObject.Parse(text.Length == 0 ? "{}" : text);

    static JToken? Merge(JToken? stored, JToken? before, JToken? after)
    {
        if (JToken.DeepEquals(before, after)) return stored;
        if ((after ?? before) is JObject) return MergeMembers(stored as JObject, before as JObject, after as JObject);
        if ((after ?? before) is JArray) return MergeLists(stored as JArray ?? [], before as JArray ?? [], after as JArray ?? []);
        if ((after ?? before)!.Type == JTokenType.Integer)
            return Shift(stored?.Value<long>() ?? 0, before?.Value<long>() ?? 0, after?.Value<long>() ?? 0);
        return after;
    }

    static JValue? Shift(long stored, long before, long after)
    {
        var sum = stored + after - before;
        // The sum is below 0 if the player paid with loot that is not stored yet.
        if (stored >= 0 && after >= 0) sum = Math.Max(sum, 0);
        return sum == 0 ? null : new JValue(sum);   // zeros are not stored
    }

    static JObject MergeMembers(JObject? stored, JObject? before, JObject? after)
    {
        var merged = new JObject();
        foreach (var name in new[] { stored, before, after }.OfType<JObject>().SelectMany(record => record.Properties()).Select(member => member.Name)
            .Distinct())
            if (Merge(stored?[name], before?[name], after?[name]) is { } value) merged[name] = value.DeepClone();
        return merged;
    }

    static JArray MergeLists(JArray stored, JArray before, JArray after)
    {
        // If the lists are equally long, and their elements have no uuid and no amount, merge the elements that have the same index.
        if (stored.Count == before.Count && before.Count == after.Count && !after.Any(HasIdentity))
            return new(stored.Select((element, place) => Merge(element, before[place], after[place])));

        var identities = stored.Concat(before).Concat(after).Select(IdentityOf).Distinct(JToken.EqualityComparer);
        return new(identities.Select(id => MergeElement(id, Find(stored, id), Find(before, id), Find(after, id))).OfType<JToken>());
    }

    static JToken? MergeElement(JToken identity, JToken? stored, JToken? before, JToken? after)
    {
        if (JToken.DeepEquals(before, after)) return stored;
        // A stack that is not stored yet counts as a stored stack with amount 0.
        if (stored == null && before != null) stored = identity as JObject;
        return after == null || stored == null && before != null ? null : Merge(stored, before, after);
    }

    static bool HasIdentity(JToken element) => element is JObject record && (record[Id] ?? record[Amount]) != null;

    static JToken IdentityOf(JToken element)
    {
        if (element is not JObject record) return element;
        if (record[Id] is { } id) return id;
        var kind = (JObject)record.DeepClone();
        kind.Remove(Amount);
        return kind;
    }

    static JToken? Find(JArray list, JToken identity) => list.FirstOrDefault(element => JToken.DeepEquals(IdentityOf(element), identity));
}
