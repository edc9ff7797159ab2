/*
 * Makes the selected world playable as a game mode and works out which enemies are new in a level.
 * Created loads the progress before it subscribes to the end of a run, where the stages collected
 * through StageWon are merged into the world's progress. In the tutorial level, the stages come
 * from TutorialFlow and the progress is not consulted.
 */
namespace Game;

public sealed partial class WorldController
{
    const int SeedsOfAWorld = 10000;

    protected override void Created()
    {
        EnsureInitialized();
        if (SceneReferences.LevelController is { } level) level.OnFinishPlaythrough += LevelController_OnFinishPlaythrough;
    }

    EpisodeController.AreaConfig IStoryMode.Area => GetSelectedAreaConfig();

    int IStoryMode.Level => GetSelectedLevel();

    public int GenerateNewStageId(int stageIndex)
    {
        if (TutorialFlow.IsInTutorialLevel()) return TutorialFlow.GetTutorialStageId(stageIndex);
        var progress = GetSelectedWorldProgress();
        return GetSelectedAreaConfig()
            .ChooseStage(progress.level, stageIndex, progress.completedStages, GetData().playthroughStages, GetSeed(0), startOver: () =>
        {
            progress.completedStages = [];
            SaveData();
        });
    }

    /// <summary>
    /// A world with the enum value 2 gives 20003 for stage 3; area and level do not enter the sum.
    /// </summary>
    public uint GetSeed(int stageIndex) => (uint)(stageIndex + (int)GetSelectedWorldType() * SeedsOfAWorld);

    /// <summary>Returns a kind of enemy that is new in this level, or null if there is none. The stages show the new kinds in turn.</summary>
    public EnemyType? GetNewFace(int stageIndex)
    {
        var faces = GetNewFaces(GetSelectedWorldType(), GetSelectedWorldProgress().area, GetSelectedLevel());
        // With two new kinds, stages 0, 1 and 2 show the first, the second and the first again.
        // The count check also prevents a remainder by zero.
        return faces.Count > 0 ? faces[stageIndex % faces.Count] : null;
    }

    /// <summary>The kinds of enemies that no earlier level has.</summary>
    public static List<EnemyType> GetNewFaces(WorldType world, int area, int level)
    {
        var known = new HashSet<EnemyType>();
        foreach (var earlier in GetConfig().worlds)
            for (var (a, areas) = (0, earlier.areas); a < areas.Length; a++)
                for (var l = 0; l < areas[a].levels.Length; l++)
                {
                    var kinds = areas[a].GetEnemyTypes(l);
                    // The comparison must come before the level's own kinds join the known ones,
                    // or nothing would be new.
                    if ((earlier.type, a, l) == (world, area, level)) return [.. kinds.Except(known)];
                    known.UnionWith(kinds);
                }
        return [];
    }

    /// <summary>
    /// Completing a world that has a successor selects that successor. The overload without an
    /// argument looks at the selected world, so it tells the end of the story from the end of one
    /// world.
    /// </summary>
    public string? GetWorldWonComment(LevelController.RunData run) =>
        !IsWorldCompleted(run.worldType) ? null
        : IsWorldCompleted() ? LocalizedUIText.GetString("victory_last_world")
        : LocalizedUIText.GetString("victory_world", GetWorldName(run.worldType));

    public void StageWon(int stageId) => AddToCompletedStages(stageId);
}
