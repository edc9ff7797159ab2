using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>
/// Puts a single change into a stored record, without other changes that are still unsaved. For example, it adds a purchase but not
/// the loot of the current fight.
/// </summary>
public static class JsonChange
{
    // An element of a stored list is identified by its "uuid". A stack of equal things has no uuid.
    // It is identified by all its members except the amount.
    const string Name = "uuid", Amount = "amount";

    /// <summary>
    /// Applies the change from <paramref name="before"/> to <paramref name="after"/>. If an integer grew from 5 to 7, the stored one grows by 2.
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

    /// <summary>
    /// The player may pay with loot that is not stored yet. This must not make the stored amount negative. Zeros are not stored.
    /// </summary>
    static JValue? Shift(long stored, long before, long after)
    {
        var sum = stored + after - before;
        if (stored >= 0 && after >= 0) sum = Math.Max(sum, 0);
        return sum == 0 ? null : new JValue(sum);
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
        // In lists of equal length, elements with neither uuid nor amount are identified by their index.
        if (stored.Count == before.Count && before.Count == after.Count && !after.Any(HasName))
            return new(stored.Select((element, place) => Merge(element, before[place], after[place])));

        var names = stored.Concat(before).Concat(after).Select(NameOf).Distinct(JToken.EqualityComparer);
        return new(names.Select(name => MergeNamed(name, Find(stored, name), Find(before, name), Find(after, name))).OfType<JToken>());
    }

    static JToken? MergeNamed(JToken name, JToken? stored, JToken? before, JToken? after)
    {
        if (JToken.DeepEquals(before, after)) return stored;
        // A stack that is not stored yet starts from the amount 0.
        if (stored == null && before != null) stored = name as JObject;
        return after == null || stored == null && before != null ? null : Merge(stored, before, after);
    }

    static bool HasName(JToken element) => element is JObject record && (record[Name] ?? record[Amount]) != null;

    static JToken NameOf(JToken element)
    {
        if (element is not JObject record) return element;
        if (record[Name] is { } name) return name;
        var kind = (JObject)record.DeepClone();
        kind.Remove(Amount);
        return kind;
    }

    static JToken? Find(JArray list, JToken name) => list.FirstOrDefault(element => JToken.DeepEquals(NameOf(element), name));
}
