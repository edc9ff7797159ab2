namespace Robot;

/// <summary>One run to watch: a level of the campaign, or chosen stages with the enemies, the place and the strength of that level.</summary>
/// <param name="Level">the level's number in the whole campaign, from 1</param>
/// <param name="Stages">the stages, in their order; none for the level's own stages</param>
sealed record Trial(int Level, params int[] Stages)
{
    /// <summary>How many levels, from the first world to the last, give their enemies to a single stage.</summary>
    const int LevelsForAStage = 5;

    /// <summary>The whole campaign; then each stage that no level has played, with people from all over the campaign in turns.</summary>
    public static IEnumerable<Trial> All(CampaignMap map) =>
        [.. Enumerable.Range(1, map.LevelCount).Select(static level => new Trial(level)),
         .. map.StagesOfNoLevel.Select((stage, place) => new Trial(map.LevelFor(stage, place), stage))];

    /// <summary>One stage, in the levels that play it. A stage without a level is tried in some levels that could play it.</summary>
    public static IEnumerable<Trial> OfStage(CampaignMap map, int stage)
    {
        var levels = map.LevelsWith(stage);
        return Enumerable.Range(0, LevelsForAStage).Select(turn => levels[turn * (levels.Count - 1) / (LevelsForAStage - 1)]).Distinct()
            .Select(level => new Trial(level, stage));
    }
}
