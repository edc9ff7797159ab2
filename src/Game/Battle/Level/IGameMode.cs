namespace Game;

/// <summary>
/// Everything about a level that depends on the game mode: the story, a call, a raid, or a floor of the tower. A stage index counts from 0.
/// </summary>
public interface IGameMode
{
    MinibossConfig? GetMinibossConfig();

    bool ShouldStageHaveMiniboss();

    /// <summary>The world in which the level takes place.</summary>
    WorldType GetWorldType();

    int GetNumStages();

    /// <summary>With 2.3, a spot whose <see cref="EnemySpot.densityLevel"/> is 3 is used with a chance of 0.3.</summary>
    float GetDensity(int stageIndex);

    EnemyCount GetEnemyCount(int stageIndex);

    /// <summary>A stage begins with at most this many enemies. The others come when only a few enemies are left.</summary>
    int MostAtOnce => int.MaxValue;

    int GetEnemyLevel(int stageIndex);

    int GenerateNewStageId(int stageIndex);

    /// <summary>By default a new seed each time.</summary>
    uint GetSeed(int stageIndex) => (uint)RandomSource.Range(1, int.MaxValue);

    bool IsEnemyTypeAllowed(EnemyType type);

    /// <summary>A kind of enemy that appears in this stage for certain, because no earlier level had it.</summary>
    EnemyType? GetNewFace(int stageIndex) => null;

    float GetEliteChance(int stageIndex) => Corvane.gameConfig.enemy_convert_elite_chance;

    /// <summary>How many levels an elite is above the stage's other enemies.</summary>
    int GetEliteLevelAdd(int stageIndex) => 0;

    int GetMinibossLevel(int enemyLevel) => enemyLevel;

    void StageWon(int stageId)
    {
    }

    // ---- What the player is told

    /// <summary>Shown above the battle beside the name of the place.</summary>
    string GetTitle() => "";

    /// <summary>The title of the won level, for the end screen. After a victory in the story, <see cref="GetTitle"/> names the next level.</summary>
    string GetWonTitle(LevelController.RunData run) => GetTitle();

    /// <summary>A title that is stamped over the first stage, and the colour of its outline.</summary>
    (string Text, Color Line)? GetStamp() => null;

    /// <summary>Whether the header above the battle shows the level's stages.</summary>
    bool CountsStages => true;

    /// <summary>Null for a run without an end screen.</summary>
    Template? GetEndScreen(bool isWon) => null;

    // ---- What it pays

    /// <summary>Whether the player finds money and boxes during the run; otherwise the run pays at its end.</summary>
    bool PaysOnTheWay => false;

    /// <summary>The enemy level for which the chest of a victory is made. Null if a victory brings no chest.</summary>
    int? GetChestLevel(LevelController.RunData run) => null;

    /// <summary>If true, the player must open a box to leave the last stage, and also gets the loot that was left lying.</summary>
    bool IsForLoot => false;

    /// <summary>Whether the player can also be revived in the first moments of a run.</summary>
    bool MayReviveAtOnce => false;

    // ---- What is reported

    string GetAnalyticsContext();

    /// <summary>The level's number in the whole campaign, from 1; 0 outside the campaign.</summary>
    int GetNumber() => 0;

    void Describe(ref LevelController.TrackingData report, LevelController.RunData run)
    {
    }

    void ReportStageStart(int stageIndex)
    {
    }

    void ReportStageWon(int stageIndex, string place)
    {
    }

    void ReportWon(string place)
    {
    }

    void ReportLost(int stageIndex, string place)
    {
    }

    void ReportStart(LevelController.TrackingData report, int stageIndex)
    {
        if (stageIndex == 0) AnalyticsEvents.SendEvent_level_start_info(report, GetAnalyticsContext());
    }

    void ReportEnd(LevelController.TrackingData report, int revivesUsed) =>
        AnalyticsEvents.SendEvent_level_finish_info(report, report.completed, revivesUsed, GetAnalyticsContext());
}
