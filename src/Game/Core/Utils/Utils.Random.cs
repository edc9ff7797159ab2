using System.Runtime.InteropServices;

namespace Game;

/// <summary>Helpers for the whole game. This file contains those that use random numbers.</summary>
public static partial class Utils
{
    /// <summary>Both bounds are included.</summary>
    public static int RandomRange(MersenneTwister mt, int min, int max) => (int)(min + mt.GenrandInt31() % ((long)max - min + 1));

    /// <summary>Returns a random number from 0 to just below 1.</summary>
    public static float RandomExclusive(MersenneTwister mt) =>
        MathF.Min((float)mt.GenrandReal2(), MathF.BitDecrement(1));     // the cast rounds the largest numbers up to 1

    public static int GenerateSeedFromList(IReadOnlyList<int> list)
    {
        var seed = 18;
        for (var i = 0; i < list.Count; i++) seed = unchecked(seed + 10 * (i + 1) * list[i]);
        return seed;
    }

    /// <summary>Returns a random outcome: the greater its weight, the more likely it is. If all weights are 0, returns the last outcome.</summary>
    public static T WeightedRandom<T>(List<int> weights, List<T> outcomes)
    {
        CutToOneLength(weights, outcomes);
        return outcomes[PickWeighted(CollectionsMarshal.AsSpan(weights), RandomSource.Range(1, Total(weights) + 1))];
    }

    public static T WeightedRandom<T>(List<int> weights, List<T> outcomes, Random? customRandom)
    {
        if (customRandom == null) return WeightedRandom(weights, outcomes);
        CutToOneLength(weights, outcomes);
        return outcomes[PickWeighted(CollectionsMarshal.AsSpan(weights), customRandom.Next(1, Total(weights) + 1))];
    }

    public static T WeightedRandom<T>(List<int> weights, List<T> outcomes, MersenneTwister mt)
    {
        CutToOneLength(weights, outcomes);
        return outcomes[PickWeighted(CollectionsMarshal.AsSpan(weights), RandomRange(mt, 1, Math.Max(1, Total(weights))))];
    }

    public static T WeightedRandom<T>(int[] weights, T[] outcomes, Random? customRandom = null) =>
        WeightedRandom(weights.ToList(), outcomes.ToList(), customRandom);

    public static int WeightedRandomIndex(int[] weights)
    {
        var draw = RandomSource.Range(0, Total(weights));
        for (var i = 0; i < weights.Length; i++)
        {
            if (draw < weights[i]) return i;
            draw -= weights[i];
        }
        return 0;
    }

    static void CutToOneLength<T>(List<int> weights, List<T> outcomes)
    {
        if (weights.Count != outcomes.Count)
        {
            Log.Error("WeightedRandom() : weights and outcomes are different sizes.");
            var length = Math.Min(weights.Count, outcomes.Count);
            weights.RemoveRange(length, weights.Count - length);
            outcomes.RemoveRange(length, outcomes.Count - length);
        }
        if (outcomes.Count == 0) throw new ArgumentException("There is nothing to choose from.", nameof(outcomes));
    }

    static int Total(IEnumerable<int> weights)
    {
        var total = 0;
        foreach (var weight in weights) total = unchecked(total + weight);
        return total;
    }

    /// <param name="draw">from 1 to the sum of the weights</param>
    static int PickWeighted(ReadOnlySpan<int> weights, int draw)
    {
        var before = 0;
        for (var i = 0; i < weights.Length; i++)
        {
            if (before < draw && draw <= before + weights[i]) return i;
            before += weights[i];
        }
        return weights.Length - 1;
    }
}
