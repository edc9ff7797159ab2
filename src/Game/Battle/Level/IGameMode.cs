namespace Game;

/// <summary>Everything about a level that depends on the game mode. The modes are the story, operations, raids and the tower.</summary>
public interface IGameMode
{
    MinibossConfig? GetMinibossConfig();

    bool ShouldStageHaveMiniboss();

    WorldType GetWorldType();

    int GetNumStages();

    /// <summary>Returns the stage's density of enemies. With a higher density, enemies can appear at more spots.</summary>
    float GetDensity(int stageIndex);

    EnemyCount GetEnemyCount(int stageIndex);

    int GetEnemyLevel(int stageIndex);

    int GenerateNewStageId(int stageIndex);

    uint GetSeed(int stageIndex) => (uint)RandomSource.Range(1, int.MaxValue);

    bool IsEnemyTypeAllowed(EnemyType type);

    /// <summary>Returns a kind of enemy that is new in this level, or null if there is none.</summary>
    EnemyType? GetNewFace(int stageIndex) => null;

    float GetEliteChance(int stageIndex) => Corvane.gameConfig.enemy_convert_elite_chance;

    int GetEliteLevelAdd(int stageIndex) => 0;

    int GetMinibossLevel(int enemyLevel) => enemyLevel;

    void StageWon(int stageId)
    {
    }

    // ---- What the player is told

    /// <summary>Returns the level's name, which the top of the screen shows during the battle.</summary>
    string GetTitle() => "";

    /// <summary>Returns the title of the victory screen, usually the name of the level that the player has won.</summary>
    string GetWonTitle(LevelController.RunData run) => GetTitle();

    /// <summary>Returns what the victory screen says after a victory that ends a world or the story. Null after other victories.</summary>
    string? GetWorldWonComment(LevelController.RunData run) => null;

    /// <summary>Returns a text that is shown briefly when the battle begins, and the colour of its outline. Null if there is none.</summary>
    (string Text, Color Line)? GetStamp() => null;

    /// <summary>Whether the header shows the level's stages.</summary>
    bool CountsStages => true;

    Template? GetEndScreen(bool isWon) => null;

    // ---- What the run pays

    /// <summary>Whether the player finds money and boxes during the run.</summary>
    bool PaysOnTheWay => false;

    /// <summary>The level of the loot in the chest that the player wins. Null if there is no chest.</summary>
    int? GetChestLevel(LevelController.RunData run) => null;

    /// <summary>Whether the last stage ends only when the player opens a box. The player then also gets all loot that was not picked up.</summary>
    bool IsForLoot => false;

    /// <summary>Whether a revive is possible even in the first moments of a run.</summary>
    bool MayReviveAtOnce => false;

    // ---- What is reported

    string GetAnalyticsContext();

    /// <summary>The level's number in the campaign, from 1. Other modes return 0.</summary>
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
