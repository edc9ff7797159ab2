namespace Game;

/// <summary>What salvaging a weapon gives, besides the refund for its upgrades.</summary>
public partial struct ScrapRewards
{
    public int cash;
    public int wrenches;
    public List<GameUtils.WeaponCategoryWithCount>? scraps;
}
