namespace Game;

/// <summary>Small changes of lists, and draws that an empty list answers with 0 or none.</summary>
public static class ListUtils
{
    public static T? RandomElement<T>(this IReadOnlyList<T> list) => list.Count == 0 ? default : list[RandomSource.Range(0, list.Count)];

    public static T? RandomElement<T>(this IReadOnlyList<T> list, MersenneTwister mt) =>
        list.Count == 0 ? default : list[Utils.RandomRange(mt, 0, list.Count - 1)];

    public static T? RandomElement<T>(this IReadOnlyList<T> list, Random? customRandom) =>
        customRandom == null ? list.RandomElement() : list.Count == 0 ? default : list[customRandom.Next(list.Count)];

    /// <summary>Takes an element out of the list, by chance.</summary>
    /// <param name="list">With one element at least.</param>
    /// <param name="keepLast">The only element is returned and stays.</param>
    public static T TakeRandom<T>(this List<T> list, bool keepLast) => TakeAt(list, RandomSource.Range(0, list.Count), keepLast);

    public static T TakeRandom<T>(this List<T> list, Random customRandom, bool keepLast) => TakeAt(list, customRandom.Next(list.Count), keepLast);

    /// <summary>Takes the first element out of the list; 0 or none when it is empty.</summary>
    public static T? TakeFirst<T>(this List<T> list) => list.Count == 0 ? default : TakeAt(list, 0, keepLast: false);

    public static void Swap<T>(this IList<T> list, int a, int b) => (list[a], list[b]) = (list[b], list[a]);

    /// <param name="list">Where the element is moved.</param>
    /// <param name="from">Its place now.</param>
    /// <param name="to">Its place in the end.</param>
    public static void Move<T>(this List<T> list, int from, int to)
    {
        var element = list[from];
        list.RemoveAt(from);
        list.Insert(to, element);
    }

    /// <summary>Moves an element; a list without it stays as it is.</summary>
    public static void Move<T>(this List<T> list, T element, int to)
    {
        if (list.Remove(element)) list.Insert(to, element);
    }

    public static void ForEach<T>(this IReadOnlyList<T> list, Action<T> action)
    {
        for (var i = 0; i < list.Count; i++) action(list[i]);
    }

    static T TakeAt<T>(List<T> list, int place, bool keepLast)
    {
        var element = list[place];
        if (!keepLast || list.Count > 1) list.RemoveAt(place);
        return element;
    }
}
