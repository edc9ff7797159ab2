/*
 * Runs StageCritic for each stage id and CampaignCritic once for the campaign, with a game started
 * first and disposed after the check.
 */
using Stages;

namespace Game.Tests.Content;

public sealed class StageTests
{
    public static TheoryData<int> All => [.. StageLibrary.Ids];

    [Theory, MemberData(nameof(All))]
    public void NoStageHasAFault(int id)
    {
        using var game = Quellmark.Start();
        Faults.ExpectNone(StageCritic.FindFaults(id));
    }

    [Fact]
    public void EveryLevelHasSuitableStages()
    {
        using var game = Quellmark.Start();
        Faults.ExpectNone(CampaignCritic.FindFaults());
    }
}
