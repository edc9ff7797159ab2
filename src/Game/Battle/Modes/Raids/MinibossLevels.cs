namespace Game;

/// <summary>The kinds and traits of minibosses in raids and towers. The number beside each is the enemy level from which it can appear.</summary>
[ContentOf("catalogues/minibosses.json")]
public sealed class MinibossLevels
{
    public Dictionary<EnemyType, int> kinds = [];
    public Dictionary<AffixType, int> traits = [];

    static MinibossLevels Loaded => ContentLibrary.Game.One<MinibossLevels>();

    /// <summary>Returns the kinds of minibosses for this enemy level. Their order is fixed, so that a seed always draws the same kind.</summary>
    public static List<EnemyType> GetKinds(int enemyLevel) => UpTo(enemyLevel, Loaded.kinds);

    public static List<AffixType> GetTraits(int enemyLevel) => UpTo(enemyLevel, Loaded.traits);

    static List<T> UpTo<T>(int level, Dictionary<T, int> levels) where T : struct, Enum =>
        [.. levels.Where(entry => entry.Value <= level).Select(static entry => entry.Key).Order()];
}
