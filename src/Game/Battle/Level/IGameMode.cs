namespace Game;

/// <summary>
/// Everything about a level that depends on what is being played: the story, a call, a raid, or a floor of the tower.
/// A stage index counts the stages of the level from 0.
/// </summary>
public interface IGameMode
{
    /// <summary>The miniboss of the current stage, if it has one.</summary>
    MinibossConfig? GetMinibossConfig();

    bool ShouldStageHaveMiniboss();

    /// <summary>The world whose look and people the level borrows.</summary>
    WorldType GetWorldType();

    int GetNumStages();

    /// <summary>Spots up to this density level are used. A fraction is the chance that the next level is used too.</summary>
    float GetDensity(int stageIndex);

    EnemyCount GetEnemyCount(int stageIndex);

    /// <summary>Enemies beyond this number wait until only a few of the others are left.</summary>
    int MostAtOnce => int.MaxValue;

    int GetEnemyLevel(int stageIndex);

    /// <summary>The stage that is played next.</summary>
    int GenerateNewStageId(int stageIndex);

    /// <summary>The same seed always gives the same stage; usually it is another one each time.</summary>
    uint GetSeed(int stageIndex) => (uint)RandomSource.Range(1, int.MaxValue);

    bool IsEnemyTypeAllowed(EnemyType type);

    /// <summary>The kind that the player meets in this stage for certain, because no level before had it.</summary>
    EnemyType? GetNewFace(int stageIndex) => null;

    float GetEliteChance(int stageIndex) => Corvane.gameConfig.enemy_convert_elite_chance;

    /// <summary>How many levels elites have more than the others.</summary>
    int GetEliteLevelAdd(int stageIndex) => 0;

    /// <summary>The level of a director, from the level of the stage's other enemies.</summary>
    int GetMinibossLevel(int enemyLevel) => enemyLevel;

    /// <summary>A stage was won.</summary>
    void StageWon(int stageId)
    {
    }

    // ---- What the player is told

    /// <summary>Over the battle, beside the place.</summary>
    string GetTitle() => "";

    /// <summary>Over the victory: the player has moved on by then.</summary>
    string GetWonTitle(LevelController.RunData run) => GetTitle();

    /// <summary>Stamped over the first stage, with the colour of its line.</summary>
    (string Text, Color Line)? GetStamp() => null;

    /// <summary>Whether the stages are counted over the battle.</summary>
    bool CountsStages => true;

    /// <summary>Null for a run without an end screen.</summary>
    Template? GetEndScreen(bool isWon) => null;

    // ---- What it pays

    /// <summary>Whether the player finds money and boxes during the run; otherwise it pays at its end.</summary>
    bool PaysOnTheWay => false;

    /// <summary>The level of the enemies that a victory's chest is made for; null when it brings no chest.</summary>
    int? GetChestLevel(LevelController.RunData run) => null;

    /// <summary>Whether the run is about a box: the exit stays shut until it is open, and the player gets all loot that was left lying.</summary>
    bool IsForLoot => false;

    /// <summary>Whether the player can also be revived in the first moments of a run.</summary>
    bool MayReviveAtOnce => false;

    // ---- What is reported

    /// <summary>Names the level in reports.</summary>
    string GetAnalyticsContext();

    /// <summary>The level's number in the whole campaign, from 1; 0 outside of it.</summary>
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
