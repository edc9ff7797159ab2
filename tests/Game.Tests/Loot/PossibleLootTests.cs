/*
 * Checks how the popup of possible loot picks the highest rarity from a list of weights and which
 * weapons it lists for a level.
 */
namespace Game.Tests;

public sealed class PossibleLootTests
{
    /// <summary>
    /// The position of a weight is its rarity. In 50, 30, 0, 20 the search stops at the 0, so the
    /// 20 is ignored and UNCOMMON wins. A leading 0 or an empty list gives COMMON.
    /// </summary>
    [Theory]
    [InlineData(Rarity.UNCOMMON, 50, 30, 0, 20)]
    [InlineData(Rarity.COMMON, 0, 40)]
    [InlineData(Rarity.COMMON)]
    public void RaritiesAfterAZeroWeightAreIgnored(Rarity best, params int[] weights) =>
        Assert.Equal(best, MenuPossibleLootPopup.GetHighestRarity(weights));

    [Fact]
    public void AtMostEightWeaponsAreShown()
    {
        using var game = Quellmark.Start(seed: 1);
        Assert.Empty(MenuPossibleLootPopup.GetWeapons(-1));
        var levels = MenuPossibleLootPopup.GetWeapons(60).ConvertAll(weapon => weapon.minimumEnemyLevel);
        Assert.Equal(8, levels.Count);
        // The weapons must come with the highest minimum level first.
        Assert.Equal(levels.OrderDescending(), levels);
    }
}
