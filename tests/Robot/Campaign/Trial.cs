namespace Robot;

/// <summary>One run through a level of the campaign, with the level's own stages or with others.</summary>
/// <param name="Level">the number in the whole campaign, from 1</param>
/// <param name="Stages">the stages to play; none means the level's own stages</param>
sealed record Trial(int Level, params int[] Stages)
{
    const int LevelsForAStage = 5;

    /// <summary>If given, the agent carries this weapon and a plain pistol, and the robot plays as people do.</summary>
    public WeaponId? Weapon { get; init; }

    /// <summary>Other seeds bring other random numbers into the same fights.</summary>
    public int Seed { get; init; } = Level;

    public static IEnumerable<Trial> All(CampaignMap map) =>
        [.. Enumerable.Range(1, map.LevelCount).Select(static level => new Trial(level)),
         .. map.StagesOfNoLevel.Select((stage, place) => new Trial(map.LevelFor(stage, place), stage))];

    /// <summary>Up to five runs through one stage, each with the enemies of a different level.</summary>
    public static IEnumerable<Trial> OfStage(CampaignMap map, int stage)
    {
        var levels = map.LevelsWith(stage);
        return Enumerable.Range(0, LevelsForAStage).Select(turn => levels[turn * (levels.Count - 1) / (LevelsForAStage - 1)]).Distinct()
            .Select(level => new Trial(level, stage));
    }
}
