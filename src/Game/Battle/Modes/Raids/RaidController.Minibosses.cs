namespace Game;

// Who may wait at the end of a run, and what he can do besides. The floors of expeditions draw theirs here too.
public sealed partial class RaidController
{
    const int MinibossNames = 100;

    /// <summary>From which level of the enemies on a miniboss may have a trait.</summary>
    public static readonly IReadOnlyList<(AffixType Affix, int Level)> AFFIX_LEVELS =
    [
        (AffixType.Tough, 0), (AffixType.Evasive, 0), (AffixType.Vicious, 0), (AffixType.FastAttacks, 0), (AffixType.DecayAura, 10),
        (AffixType.DamageAura, 10), (AffixType.Fast, 15), (AffixType.Regenerative, 15), (AffixType.Barrier, 20), (AffixType.Mercenary, 20),
        (AffixType.Gunslinger, 25), (AffixType.ExplosionResist, 25), (AffixType.Toxic, 30), (AffixType.Resistant, 30),
        (AffixType.ArcaneBeams, 35), (AffixType.VeryFast, 35), (AffixType.Lifesteal, 40), (AffixType.BigExplosions, 500),
        (AffixType.HealingAura, 45), (AffixType.Berserk, 45), (AffixType.Psycho, 50), (AffixType.Teleporter, 50), (AffixType.Mortar, 55),
        (AffixType.Electrified, 55), (AffixType.Disabling, 80),
    ];

    /// <summary>From which level of the enemies on a miniboss may come.</summary>
    public static readonly IReadOnlyList<(EnemyType Type, int Level)> MINIBOSS_LEVELS =
    [
        (EnemyType.PistolMiniBoss, 0), (EnemyType.BatMiniBoss, 0), (EnemyType.BatElectricMiniBoss, 0), (EnemyType.UziUserMiniBoss, 0),
        (EnemyType.ShotgunMiniBoss, 0), (EnemyType.ArcherMiniBoss, 19), (EnemyType.RocketLauncherMiniBoss, 23),
        (EnemyType.GrenadierMiniBoss, 35), (EnemyType.OfficeRiffleMiniBoss, 40), (EnemyType.ScimitarMiniBoss, 60),
        (EnemyType.EgyptsmgMiniBoss, 65), (EnemyType.ScientistGirlMiniBoss, 90), (EnemyType.MutantScientistMiniBoss, 95),
        (EnemyType.TwoHeadedSoldierMiniBoss, 100), (EnemyType.SumoMiniBoss, 125), (EnemyType.NinjaMiniBoss, 130),
        (EnemyType.KatanaMiniBoss, 135), (EnemyType.ForestHunterMiniBoss, 140),
    ];

    public static bool HaveMinibossConfig() => GetData().instance?.minibossConfig is { type: not EnemyType.None };

    static void GenerateMinibossConfig()
    {
        Run.minibossConfig = GenerateMinibossConfigForLevel(GetPlayedDifficultyConfig().MaxLevel, seed: 0);
        SaveData();
    }

    /// <param name="enemyLevel">The higher, the more traits, and the more to choose from.</param>
    /// <param name="seed">The same one always brings the same miniboss; 0 leaves it to chance.</param>
    public static MinibossConfig GenerateMinibossConfigForLevel(int enemyLevel, uint seed)
    {
        var random = seed == 0 ? null : new MersenneTwister(seed);
        var kinds = MINIBOSS_LEVELS.Where(entry => entry.Level <= enemyLevel).Select(static entry => entry.Type).ToList();
        var pool = AFFIX_LEVELS.Where(entry => entry.Level <= enemyLevel).Select(static entry => entry.Affix).Order().ToList();
        var affixes = new AffixType[enemyLevel switch { < 16 => 1, < 54 => 2, < 121 => 3, _ => 4 }];
        for (var i = 0; i < affixes.Length; i++)
        {
            pool.Remove(affixes[i] = Draw(pool));
            // A haze round somebody who lives on it, or who is suddenly near, is too much.
            if (affixes[i] == AffixType.DecayAura) pool.RemoveAll(static affix => affix is AffixType.Lifesteal or AffixType.Teleporter);
            else if (affixes[i] is AffixType.Lifesteal or AffixType.Teleporter) pool.Remove(AffixType.DecayAura);
        }
        // Nobody escapes from one that runs after him.
        if (affixes.Contains(AffixType.DecayAura)) kinds.RemoveAll(static kind => EnemyMap.Loaded.GetCategory(EnemyTemplates.GetOrdinaryKind(kind)) == EnemyCategory.Melee);
        return new()
        {
            affixes = affixes,
            type = Draw(kinds),
            name = random == null ? RandomSource.Range(0, MinibossNames) : Utils.RandomRange(random, 0, MinibossNames),
        };

        T Draw<T>(List<T> list) => (random == null ? list.RandomElement() : list.RandomElement(random))!;
    }
}
