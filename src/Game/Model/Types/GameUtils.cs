namespace Game;

/// <summary>Small rules and texts that the whole game shares. Its records stand beside it, a file each.</summary>
public static partial class GameUtils
{
    public const string GameSceneName = "GameScene";
    public const string MenuSceneName = "MainMenu";

    /// <summary>With so few free slots left the inventory's count turns to a warning colour.</summary>
    public const int InventoryAlmostFullSlots = 3;

    /// <summary>How much each weapon of a loadout counts in its combat power, the strongest first.</summary>
    public static readonly IReadOnlyList<float> CombatPowerWeaponWeights = [1, 0.5f, 0.5f, 0.5f];

    const float ClearlyBetter = 1.5f;
    const float ClearlyWorse = 0.8f;

    /// <summary>The spread of a weapon as a rating: wide spreads approach this number, tight ones grow without end.</summary>
    const float LowestAccuracy = 90.90909f;
    const float AccuracyScale = 6666.6665f;
    const float AccuracyExponent = 1.25f;

    public static float GetReductionMultiplier(params ReadOnlySpan<float> percents)
    {
        var largest = percents.IsEmpty ? 0 : percents[0];
        foreach (var percent in percents) largest = Math.Max(largest, percent);
        return 1 - largest / 100;
    }

    public static float GetPercentSumMultiplier(params ReadOnlySpan<float> percents)
    {
        var sum = 0f;
        foreach (var percent in percents) sum += percent;
        return 1 + sum / 100;
    }

    /// <summary>The accuracy rating of a spread angle above 0.</summary>
    public static int EvaluatePowerCurve(float spreadAngle) =>
        (int)MathF.Round(LowestAccuracy + AccuracyScale / MathF.Pow(spreadAngle, AccuracyExponent));

    /// <summary>The spread angle of an accuracy rating.</summary>
    public static float InvertPowerCurve(int rating) =>
        MathF.Pow(AccuracyScale / (rating - LowestAccuracy), 1 / AccuracyExponent);

    /// <summary>
    /// The speed at which something thrown upwards at an angle (in radians) lands on a point. Not a number when the point lies above
    /// that angle's line, and infinite when it is right above or below: callers guard against both.
    /// </summary>
    /// <param name="gravityFactor">How much stronger than everybody's the throw's gravity is.</param>
    public static float SolveBallistic(Vector3 from, Vector3 to, float angle, float gravityFactor)
    {
        var gravity = -(gravityFactor + 1) * Physics.Gravity.Y;
        var distance = new Vector2(to.X - from.X, to.Z - from.Z).Length();
        var slope = MathF.Tan(angle);
        return MathF.Sqrt(gravity) * MathF.Sqrt(distance) * MathF.Sqrt(1 + slope * slope)
            / MathF.Sqrt(2 * slope - 2 * (to.Y - from.Y) / distance);
    }

    /// <summary>Whether the game stands still.</summary>
    public static bool IsPaused => Time.Scale == 0;

    /// <summary>How much of the ultimate a hit charges: so much for each whole pistol man of the enemy's level.</summary>
    public static float GetUltimateChargeForDamage(float damage, Enemy enemy) =>
        damage / EnemyStats.GetReferenceHealth(enemy.level) / enemy.RatioHealthMultiplier * Corvane.gameConfig.ultimate_charge_base_enemy;

    /// <summary>The colour in which a value is shown that is so many times the one it is compared with.</summary>
    public static string GetComparisonColor(float ratio) => ratio switch
    {
        >= ClearlyBetter => ColorPalette.CompareBetterColor,
        <= ClearlyWorse => ColorPalette.CompareWorseColor,
        _ => ColorPalette.CompareEqualColor,
    };
}
