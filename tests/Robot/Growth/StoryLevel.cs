namespace Robot;

/// <summary>The story's levels by number, from 1. The levels of the worlds come first, then those of the episodes.</summary>
static class StoryLevel
{
    public static int Count => WorldController.GetTotalLevelCount()
        + EpisodeController.GetConfig().episodes.SelectMany(static episode => episode.areas).Sum(static area => area.levels.Length);

    /// <summary>Makes the level with this number the player's next level.</summary>
    public static void Select(int number)
    {
        var worlds = WorldController.GetTotalLevelCount();
        WorldController.SelectLevel(Math.Min(number, worlds));
        if (number <= worlds) return;
        WorldController.GetSelectedWorldProgress().completed = true;
        var episodes = EpisodeController.GetData();
        episodes.episode = 0;
        episodes.area = 0;
        episodes.level = 0;
        for (var before = worlds + 1; before < number; before++) EpisodeController.IncrementLevel();
    }
}
