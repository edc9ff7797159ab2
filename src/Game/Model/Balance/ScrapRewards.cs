namespace Game;

/// <summary>What is left of a salvaged weapon before its upgrades are paid back.</summary>
public struct ScrapRewards
{
    public int cash;
    public int wrenches;
    public List<GameUtils.WeaponCategoryWithCount>? scraps;

    public readonly bool IsEmpty() => cash < 1 && (scraps?.Sum(scrap => scrap.count) ?? 0) < 1 && wrenches < 1;

    /// <summary>Both together. The first one's list is the sum's list.</summary>
    public static ScrapRewards Join(ScrapRewards one, ScrapRewards other)
    {
        var sum = new ScrapRewards { cash = one.cash + other.cash, scraps = one.scraps ?? other.scraps };
        if (one.scraps == null) return sum;
        foreach (var scrap in other.scraps ?? [])
        {
            var index = one.scraps.FindIndex(own => own.category == scrap.category);
            if (index < 0) one.scraps.Add(scrap);
            else one.scraps[index] = scrap with { count = scrap.count + one.scraps[index].count };
        }
        return sum;
    }
}
