namespace Robot;

sealed class CampaignMap
{
    readonly List<(int[] Stages, bool HasBoss)> levels = [];
    readonly int[] arenas;

    public CampaignMap()
    {
        using var game = Quellmark.Start();
        foreach (var area in WorldController.GetConfig().worlds.SelectMany(static world => world.areas))
            for (var level = 0; level < area.levels.Length; level++)
                levels.Add((area.GetStages(level), area.HasMiniboss() && level == area.levels.Length - 1));
        arenas = Utils.JsonWrap<int>.FromJson(Corvane.gameConfig.miniboss_stages);
        StagesOfNoLevel = [.. StageLibrary.Ids.Except(levels.SelectMany(static level => level.Stages))];
    }

    public int LevelCount => levels.Count;

    /// <summary>The stages that no level of the campaign uses. Raids or episodes may use them.</summary>
    public IReadOnlyList<int> StagesOfNoLevel { get; }

    /// <summary>
    /// Returns the levels that contain the stage. If there are none, returns all levels that suit the stage: a boss arena suits levels with a boss,
    /// and any other stage suits levels without a boss.
    /// </summary>
    public List<int> LevelsWith(int stage)
    {
        var numbers = Enumerable.Range(1, levels.Count);
        List<int> own = [.. numbers.Where(number => levels[number - 1].Stages.Contains(stage))];
        return own.Count > 0 ? own : [.. numbers.Where(number => levels[number - 1].HasBoss == arenas.Contains(stage))];
    }

    public int LevelFor(int stage, int turn) => LevelsWith(stage) is var fitting ? fitting[turn * 7 % fitting.Count] : 1;
}
