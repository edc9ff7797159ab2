namespace Game;

/// <summary>Small rules and texts that the whole game shares.</summary>
public static partial class GameUtils
{
    /// <summary>If the bag has at most this many free slots, it is almost full, and its counter changes its colour.</summary>
    public const int InventoryAlmostFullSlots = 3;

    public static float GetReductionMultiplier(params ReadOnlySpan<float> percents)
    {
        var largest = percents.IsEmpty ? 0 : percents[0];
        foreach (var percent in percents) largest = Math.Max(largest, percent);
        return 1 - largest / 100;
    }

    public static float GetPercentSumMultiplier(params ReadOnlySpan<float> percents)
    {
        var sum = 0f;
        foreach (var percent in percents) sum += percent;
        return 1 + sum / 100;
    }
}
