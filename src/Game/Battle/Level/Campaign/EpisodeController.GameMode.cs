/*
 * Makes the episodes playable as a game mode by giving the shared story rules the player's area,
 * level and stage lists, and by listening for the end of a run.
 */
namespace Game;

public sealed partial class EpisodeController
{
    const int SeedsOfAnArea = 10000, SeedsOfALevel = 100;

    protected override void Created()
    {
        Init();
        if (SceneReferences.LevelController is { } level) level.OnFinishPlaythrough += LevelController_OnFinishPlaythrough;
    }

    AreaConfig IStoryMode.Area => GetAreaConfig();

    int IStoryMode.Level => GetData().level;

    public int GenerateNewStageId(int stageIndex)
    {
        var data = GetData();
        // The callback replaces the list in the saved data, while the list already passed to
        // ChooseStage stays as it was.
        return GetAreaConfig().ChooseStage(data.level, stageIndex, data.completedStages, data.playthroughStages, GetSeed(0), startOver: () =>
        {
            data.completedStages = [];
            SaveData();
        });
    }

    /// <summary>
    /// Area 2, level 3 and stage 4 give 4 + 20000 + 300 = 20304.
    /// </summary>
    public uint GetSeed(int stageIndex) => (uint)(stageIndex + GetData().area * SeedsOfAnArea + GetData().level * SeedsOfALevel);

    public string? GetWorldWonComment(LevelController.RunData run) =>
        AreAllEpisodesCompleted() ? LocalizedUIText.GetString("victory_last_episode") : null;

    public void StageWon(int stageId) => AddToCompletedStages(stageId);
}
