namespace Game;

/// <summary>The rewards for salvaging a weapon, besides the refund for its upgrades.</summary>
public partial struct ScrapRewards
{
    public int cash;
    public int wrenches;
    public List<GameUtils.WeaponCategoryWithCount>? scraps;
}
