using PassReward = Game.PassData.PassReward;

namespace Game.Tests.Uncalled;

public class HomeTests
{
    [Fact]
    public void RewardsAndWeapons()
    {
        var choice = new PassReward { type = PassRewardType.SELECT_SHARDS, amount = 1 };
        Assert.Equal((true, false), (choice.IsChoice(), new PassReward { type = PassRewardType.CHEST }.IsChoice()));
        Assert.True(choice.IsSameType(new() { type = PassRewardType.SELECT_SHARDS, amount = 2 }));

        using var game = new ItemsGame();
        var early = LootGenerator.GetWeaponsForEnemyLevel(3);
        Assert.NotEmpty(early);
        Assert.All(early, static weapon => Assert.InRange(weapon.minimumEnemyLevel, int.MinValue, 3));
    }
}
