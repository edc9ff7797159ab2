using System.Globalization;

namespace Game;

/// <summary>The strength of each kind of enemy at each level, and the names of the minibosses.</summary>
public static class EnemyStats
{
    /// <summary>The strength of each kind of enemy, from the server's table. If that can't be read, the game's built-in table is used.</summary>
    static readonly FromBalance<Dictionary<EnemyType, Row>> rows = new(
        static balance => Read(balance.enemy_base_data) is { Count: > 0 } read ? read : Read(new CorvaneGameConfig().enemy_base_data));

    static Dictionary<EnemyType, Row> Read(string table)
    {
        var rows = new Dictionary<EnemyType, Row>();
        foreach (var row in Utils.JsonWrap2<string>.FromJson(table))
            if (row.Length >= 4 && Enum.TryParse<EnemyType>(row[0], out var kind) && Enum.IsDefined(kind))
                rows[kind] = new(Number(row[1]), Number(row[2]), Number(row[3]));
        return rows;

        static int Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? (int)MathF.Round(number) : 0;
    }

    static Row? Of(EnemyType type) => rows.Value.TryGetValue(type, out var row) ? row : null;

    /// <summary>
    /// Minibosses call other enemies to help, and pay for each from a budget. This is the price of an enemy in each category.
    /// Don't change the order of the categories: the same random seed would then call different enemies.
    /// </summary>
    public static readonly IReadOnlyList<(EnemyCategory Category, int Weight)> categoryWeights =
    [
        (EnemyCategory.Melee, 10), (EnemyCategory.Ranged, 15), (EnemyCategory.Heavy, 20), (EnemyCategory.Sniper, 10),
        (EnemyCategory.Throwing, 10), (EnemyCategory.Turret, 100),
    ];

    readonly record struct Row(int Health, int Damage, int CombatPower);

    static CorvaneGameConfig Balance => Corvane.gameConfig;

    /// <summary>Returns the health of an enemy of this kind and level, or -1 if the table lacks the kind.</summary>
    public static int GetHealth(EnemyType type, int level) =>
        Of(type) is { } row ? (int)MathF.Round(row.Health * Growth(level, Balance.enemy_health_level_exponent)) : -1;

    public static float GetDamage(EnemyType type, int level) => Of(type) is { } row ? row.Damage * GetDamageMultiplier(level) : -1;

    public static float GetDamageMultiplier(int level) => 1 + Balance.enemy_damage_level_multiplier * (level - 1);

    /// <param name="offset">0 for the normal enemy, 1 for its elite</param>
    public static int GetCombatPower(EnemyType type, int level, int offset) => Of(type + offset) is { } row
        ? (int)MathF.Round(Balance.enemy_base_cp_multiplier * row.CombatPower * Growth(level, Balance.enemy_cp_level_exponent))
        : -1;

    public static int GetReferenceHealth(int level) => GetHealth(EnemyType.Pistol, level);

    public static string GetMinibossName(EnemyType type, int nameIndex) => GetMinibossNameCount(type) is > 0 and var count
        ? LocalizedUIText.GetString($"mbn_{type.ToString().ToLowerInvariant()}_{nameIndex % count}").ToUpperInvariant()
        : LocalizedUIText.GetString("the_boss");

    public static int GetMinibossNameCount(EnemyType type) => Array.FindLast(Utils.JsonWrap2<string>.FromJson(Balance.miniboss_name_counts),
        row => Enum.TryParse<EnemyType>(row[0], out var kind) && kind == type) is [_, var said, ..]
        && int.TryParse(said, CultureInfo.InvariantCulture, out var count) ? count : 0;

    public static string GetAffixName(AffixType affix) => affix != AffixType.None && Enum.IsDefined(affix)
        ? LocalizedUIText.GetString("mba_" + affix.ToString().ToLowerInvariant())
        : LocalizedUIText.GetString("unknown_trait");

    static float Growth(int level, float exponent) => 1 + (MathF.Pow(level, exponent) - 1) * Balance.enemy_health_level_multiplier;
}
