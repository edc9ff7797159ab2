namespace Robot;

/// <summary>One run of the robot: a level of the campaign, or chosen stages with the enemies of that level.</summary>
/// <param name="Level">the level's number in the whole campaign, from 1</param>
/// <param name="Stages">the chosen stages, in order; if empty, the level's own stages are played</param>
sealed record Trial(int Level, params int[] Stages)
{
    /// <summary>A single stage is played with the enemies of this many levels.</summary>
    const int LevelsForAStage = 5;

    /// <summary>All levels; then each stage that no level plays, with the enemies of one level.</summary>
    public static IEnumerable<Trial> All(CampaignMap map) =>
        [.. Enumerable.Range(1, map.LevelCount).Select(static level => new Trial(level)),
         .. map.StagesOfNoLevel.Select((stage, place) => new Trial(map.LevelFor(stage, place), stage))];

    /// <summary>One stage, with the enemies of several levels from <see cref="CampaignMap.LevelsWith"/>.</summary>
    public static IEnumerable<Trial> OfStage(CampaignMap map, int stage)
    {
        var levels = map.LevelsWith(stage);
        return Enumerable.Range(0, LevelsForAStage).Select(turn => levels[turn * (levels.Count - 1) / (LevelsForAStage - 1)]).Distinct()
            .Select(level => new Trial(level, stage));
    }
}
