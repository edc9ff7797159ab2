/*
 * Builds each stage of the library and asks its navigation for paths from the start to the enemy
 * spots and the exit, which finds places that are walled off or too narrow.
 */
namespace Game.Tests;

public class StageRecipeTests
{
    const float Slim = 0.35f, Broad = 0.6f;

    public static TheoryData<int> AllStages => [.. StageLibrary.Ids];

    /// <summary>Nobody stands in a wall, and everybody gets to everybody, also the broadest.</summary>
    [Theory, MemberData(nameof(AllStages))]
    public void EveryStageCanBeWalked(int id)
    {
        using var game = Quellmark.Start();
        var stage = StageRecipe.Build(id, WorldType.CITY).Get<Stage>()!;
        var path = new WalkPath();
        foreach (var radius in new[] { Slim, Broad })
        {
            foreach (var spot in stage.text.Spots)
            {
                stage.navigation.FindPath(stage.text.Start, spot.Position, path, radius);
                // The path must arrive, and the spot itself must have ground within 0.5 that is
                // wide enough for this radius.
                Assert.Equal((PathStatus.Complete, true), (path.Status, stage.navigation.Nearest(spot.Position, 0.5f, out _, radius)));
            }
            // The finish may be inactive in a newly built stage, so the search includes inactive
            // objects.
            var exit = stage.GetInChildren<StageFinish>(inactiveToo: true)!.playerPosition.Position;
            stage.navigation.FindPath(stage.text.Start, exit, path, Slim);
            Assert.Equal(PathStatus.Complete, path.Status);
        }
    }
}
