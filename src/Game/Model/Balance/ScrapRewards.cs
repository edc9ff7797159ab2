namespace Game;

/// <summary>What is left of a salvaged weapon before its upgrades are paid back.</summary>
public partial struct ScrapRewards
{
    public int cash;
    public int wrenches;
    public List<GameUtils.WeaponCategoryWithCount>? scraps;
}
