/*
 * Checks how an area's values are found for a level and stage, what the controllers do with
 * campaign data they can't play, and how enemies grow with their level. Each test runs against a
 * freshly started game, because most of them read or change the static config. The campaign tests
 * write JSON there, clear the controllers so that it is read again, and then ask for the selected
 * area.
 */
using AreaConfig = Game.EpisodeController.AreaConfig;

namespace Game.Tests;

public sealed class AreaConfigTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each test case, so this starts a game before the test and
    /// Dispose ends it afterwards.
    /// </summary>
    readonly GameProcess game = Quellmark.Start();

    public void Dispose() => game.Dispose();

    /// <summary>An area of three levels with three stages each. The second and the third level have some values of their own.</summary>
    static AreaConfig Area => new()
    {
        baseConfig = new()
        {
            enemyLevel = [10, 20], density = [1, 3], eliteChance = [0.2f], eliteLevelAdd = 4,
            enemyCounts = [new() { min = 3, chance = 0 }, new() { min = 7, chance = 1 }],
        },
        levels =
        [
            new() { stageCount = 3 },
            new() { stageCount = 3, density = [1, 2, 3, 4, 5], eliteLevelAdd = 0 },
            new() { stages = [5, 6, 7], enemyLevel = [8, 12] },
        ],
    };

    [Fact]
    public void ALevelCanReplaceValuesOfTheArea()
    {
        var area = Area;
        // Three stages spread the range evenly, so stage 1 of 10 to 20 gives 15.
        Assert.Equal((10, 15), (area.GetEnemyLevel(0, 0), area.GetEnemyLevel(1, 1)));
        Assert.Equal((15, 12), (area.GetEnemyLevelForLevel(1), area.GetEnemyLevelForLevel(2)));
        Assert.Equal([8, 10, 12], Enumerable.Range(0, 3).Select(stage => area.GetEnemyLevel(2, stage)));
        // A level's own list is read by stage index, and an index past the end gets the last
        // value: stage 9 gives 5.
        Assert.Equal([1, 2, 5, 5], new[] { 0, 1, 4, 9 }.Select(stage => area.GetDensity(1, stage)));
        Assert.Equal(new EnemyCount { min = 5, chance = 0.5f }, area.GetEnemyCount(1, 1));
        // The 0 of the second level counts as a value and replaces the area's 4.
        Assert.Equal([4, 0, 4], Enumerable.Range(0, 3).Select(area.GetEliteLevelAdd));
        Assert.Equal((1, false, true), (area.GetStageCount(9), area.IsFixedStageOrder(1), area.IsFixedStageOrder(2)));
    }

    [Theory]
    [InlineData("[null]")]
    [InlineData("[{}]")]
    [InlineData("""[{ "areas": [null, {}, {}] }]""")]
    [InlineData("""[{ "areas": [{ "levels": [null] }, { "levels": [null] }, { "levels": [null] }] }]""")]
    [InlineData("""[{ "areas": [{ "levels": [{}] }, { "levels": [{}] }, { "levels": [{}] }] }]""")]
    public void AnUnplayableCampaignFromAServerIsNotUsed(string received)
    {
        // Has to come before the controllers are cleared, or they could go on with the campaign
        // they already have.
        Corvane.gameConfig.worlds = Corvane.gameConfig.episodes = received;
        WorldController.Clear();
        EpisodeController.Clear();
        Assert.NotEmpty(WorldController.GetSelectedAreaConfig().GetStages(0));
        Assert.NotEmpty(EpisodeController.GetAreaConfig().GetStages(0));
    }

    [Fact]
    public void AWorldWithoutAreasFromAServerIsSkipped()
    {
        // With all known worlds completed, the added one would be next in line.
        foreach (var world in WorldController.GetConfig().worlds) WorldController.GetWorldProgress(world.type).completed = true;
        WorldController.SaveData();
        // Cuts off the closing bracket and appends one more world that has a type but no areas.
        Corvane.gameConfig.worlds = $$"""{{Corvane.gameConfig.worlds.TrimEnd()[..^1]}}, { "type": {{(int)WorldType.PORT}} }]""";
        WorldController.Clear();
        Assert.NotEmpty(WorldController.GetSelectedAreaConfig().GetStages(0));
    }

    [Fact]
    public void AnAreaWithoutValuesGetsDefaults()
    {
        var area = new AreaConfig { levels = [new()] };
        Assert.Equal((3f, 100, 1f), (area.GetDensity(0, 0), area.GetEnemyCount(0, 0).min, area.GetAreaProgress(0, 0)));
        Assert.Equal(Corvane.gameConfig.enemy_convert_elite_chance, area.GetEliteChance(0, 0));
    }

    /// <summary>
    /// The results fit 75 * (1 + 0.15 * (level^1.5 - 1)): level 2 gives 95.6, rounded to 96. Combat
    /// power starts at 250 * 1.3 = 325.
    /// </summary>
    [Theory]
    [InlineData(1, 75, 325)]
    [InlineData(2, 96, null)]
    [InlineData(10, 420, 2108)]
    [InlineData(20, 1070, null)]
    public void EnemiesGetStrongerWithTheirLevel(int level, int health, int? combatPower)
    {
        var balance = Corvane.gameConfig;
        balance.enemy_base_data = "[[1, 75, 45, 250]]";
        (balance.enemy_health_level_multiplier, balance.enemy_health_level_exponent) = (0.15f, 1.5f);
        (balance.enemy_base_cp_multiplier, balance.enemy_cp_level_exponent) = (1.3f, 1.575f);
        Assert.Equal(health, EnemyStats.GetHealth(EnemyType.Pistol, level));
        // Rows with null check health only.
        if (combatPower is { } power) Assert.Equal(power, EnemyStats.GetCombatPower(EnemyType.Pistol, level, 0));
    }
}
