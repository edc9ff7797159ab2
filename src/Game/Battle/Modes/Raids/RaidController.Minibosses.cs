namespace Game;

// Chooses the minibosses of raids and towers.
public sealed partial class RaidController
{
    const int MinibossNames = 100;

    public static bool HaveMinibossConfig() => GetData().instance?.minibossConfig is { type: not EnemyType.None };

    static void GenerateMinibossConfig()
    {
        Run.minibossConfig = GenerateMinibossConfigForLevel(GetPlayedDifficultyConfig().MaxLevel, seed: 0);
        SaveData();
    }

    /// <param name="seed">0 for a random miniboss</param>
    public static MinibossConfig GenerateMinibossConfigForLevel(int enemyLevel, uint seed)
    {
        var random = seed == 0 ? null : new MersenneTwister(seed);
        var kinds = MinibossLevels.GetKinds(enemyLevel);
        var pool = MinibossLevels.GetTraits(enemyLevel);
        var affixes = new AffixType[enemyLevel switch { < 16 => 1, < 54 => 2, < 121 => 3, _ => 4 }];
        for (var i = 0; i < affixes.Length; i++)
        {
            pool.Remove(affixes[i] = Draw(pool));
            // A miniboss with DecayAura never has Lifesteal or Teleporter, because the fight would be too hard.
            if (affixes[i] == AffixType.DecayAura) pool.RemoveAll(static affix => affix is AffixType.Lifesteal or AffixType.Teleporter);
            else if (affixes[i] is AffixType.Lifesteal or AffixType.Teleporter) pool.Remove(AffixType.DecayAura);
        }
        // A miniboss with DecayAura is never a melee enemy, because the agent could not get away from the aura.
        if (affixes.Contains(AffixType.DecayAura))
            kinds.RemoveAll(static kind => EnemyMap.Loaded.GetCategory(EnemyTemplates.GetOrdinaryKind(kind)) == EnemyCategory.Melee);
        return new()
        {
            affixes = affixes,
            type = Draw(kinds),
            name = random == null ? RandomSource.Range(0, MinibossNames) : Utils.RandomRange(random, 0, MinibossNames),
        };

        T Draw<T>(List<T> list) => (random == null ? list.RandomElement() : list.RandomElement(random))!;
    }
}
