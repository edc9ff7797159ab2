namespace Robot;

/// <summary>One run of the robot through a level of the campaign. Chosen stages can replace the level's own stages.</summary>
/// <param name="Level">the level's number in the whole campaign, from 1</param>
/// <param name="Stages">the chosen stages, in order; if empty, the level's own stages are played</param>
sealed record Trial(int Level, params int[] Stages)
{
    /// <summary><see cref="OfStage"/> makes at most this many runs.</summary>
    const int LevelsForAStage = 5;

    /// <summary>All levels, then the stages that belong to no level.</summary>
    public static IEnumerable<Trial> All(CampaignMap map) =>
        [.. Enumerable.Range(1, map.LevelCount).Select(static level => new Trial(level)),
         .. map.StagesOfNoLevel.Select((stage, place) => new Trial(map.LevelFor(stage, place), stage))];

    /// <summary>Several runs of one stage, each with the enemies of a different level.</summary>
    public static IEnumerable<Trial> OfStage(CampaignMap map, int stage)
    {
        var levels = map.LevelsWith(stage);
        return Enumerable.Range(0, LevelsForAStage).Select(turn => levels[turn * (levels.Count - 1) / (LevelsForAStage - 1)]).Distinct()
            .Select(level => new Trial(level, stage));
    }
}
