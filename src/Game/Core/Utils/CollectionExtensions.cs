/*
 * Picks elements at random and shuffles. RandomItem and RandomElementSeeded each hand Pick a
 * function that turns a count into an index. Shuffle and TakeRandom build new lists, while
 * ShuffleInPlace and Keep change the collection they are given.
 */
namespace Game;

/// <summary>Shuffles sequences, and draws from them at random. Drawing a single element from an empty sequence throws.</summary>
public static partial class CollectionExtensions
{
    public static T RandomItem<T>(this IEnumerable<T> sequence) => Pick(sequence, static count => RandomSource.Range(0, count));

    public static T RandomElement<T>(this IEnumerable<T> sequence) => sequence.RandomItem();

    /// <summary>
    /// RandomRange includes its upper bound, hence count - 1.
    /// </summary>
    public static T RandomElementSeeded<T>(this IEnumerable<T> sequence, MersenneTwister mt) =>
        Pick(sequence, count => Utils.RandomRange(mt, 0, count - 1));

    public static List<T> Shuffle<T>(this IEnumerable<T> sequence) => [.. sequence.OrderBy(static _ => RandomSource.NewGuid())];

    public static List<T> TakeRandom<T>(this IEnumerable<T> sequence, int count) => [.. sequence.Shuffle().Take(count)];

    public static T[] ShuffleInPlace<T>(this T[] array, MersenneTwister mt)
    {
        for (var i = array.Length; i > 0; i--)
        {
            // With i = 5, j is 0 to 4; the drawn element lands in slot 4, which later rounds leave
            // alone.
            var j = (int)(Utils.RandomExclusive(mt) * i);
            (array[i - 1], array[j]) = (array[j], array[i - 1]);
        }
        return array;
    }

    public static void Keep<T>(this Queue<T> queue, T item, int most)
    {
        if (queue.Count == most) queue.Dequeue();
        queue.Enqueue(item);
    }

    static T Pick<T>(IEnumerable<T> sequence, Func<int, int> draw)
    {
        // Copies a sequence that has no indexer, so counting and indexing enumerate it once.
        var items = sequence as IReadOnlyList<T> ?? [.. sequence];
        if (items.Count == 0) throw new ArgumentException("There is nothing to choose from.", nameof(sequence));
        return items[draw(items.Count)];
    }
}
