namespace Game;

/// <summary>
/// What is being played, as the level controller sees it: it answers everything about a level that depends on where the player is.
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

    /// <summary>Spots ask for at least this much before they are used.</summary>
    float GetDensity(int stageIndex);

    EnemyCount GetEnemyCount(int stageIndex);

    /// <summary>Whoever has a place beyond so many waits until only a few of the others are left.</summary>
    int MostAtOnce => int.MaxValue;

    int GetEnemyLevel(int stageIndex);

    /// <summary>The stage that is played next.</summary>
    int GenerateNewStageId(int stageIndex);

    /// <summary>The same seed always gives the same stage; usually it is another one each time.</summary>
    uint GetSeed(int stageIndex) => (uint)RandomSource.Range(1, int.MaxValue);

    bool IsEnemyTypeAllowed(EnemyType type);

    /// <summary>Whom the player meets in this stage for certain, because no level before had him.</summary>
    EnemyType? GetNewFace(int stageIndex) => null;

    float GetEliteChance(int stageIndex) => Corvane.gameConfig.enemy_convert_elite_chance;

    /// <summary>Levels that elites have above the others.</summary>
    int GetEliteLevelAdd(int stageIndex) => 0;

    /// <summary>Names the level in reports.</summary>
    string GetAnalyticsContext();
}
