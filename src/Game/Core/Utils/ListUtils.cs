/*
 * Reads random elements from a list, or takes them out through TakeAt, which shifts later elements
 * down. RandomElement and TakeFirst give default for an empty list.
 */
namespace Game;

public static partial class ListUtils
{
    public static T? RandomElement<T>(this IReadOnlyList<T> list) => list.Count == 0 ? default : list[RandomSource.Range(0, list.Count)];

    public static T? RandomElement<T>(this IReadOnlyList<T> list, MersenneTwister mt) =>
        list.Count == 0 ? default : list[Utils.RandomRange(mt, 0, list.Count - 1)];

    /// <param name="keepLast">if true, the last remaining element stays in the list</param>
    public static T TakeRandom<T>(this List<T> list, bool keepLast) => TakeAt(list, RandomSource.Range(0, list.Count), keepLast);

    public static T? TakeFirst<T>(this List<T> list) => list.Count == 0 ? default : TakeAt(list, 0, keepLast: false);

    static T TakeAt<T>(List<T> list, int place, bool keepLast)
    {
        var element = list[place];
        // With keepLast, a list of one returns its element but still holds it, so repeated draws
        // never empty it.
        if (!keepLast || list.Count > 1) list.RemoveAt(place);
        return element;
    }
}
