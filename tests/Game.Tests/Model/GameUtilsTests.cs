/*
 * Checks number formulas and display texts: percent multipliers, the power curve and its inverse,
 * range and list picks, launch speed and formatting. The first two tests call the helpers
 * directly, while the ballistic and text tests start a game first and dispose it when they end.
 */
namespace Game.Tests;

public class GameUtilsTests
{
    [Fact]
    public void Percents_and_the_power_curve_follow_their_formulas()
    {
        Assert.Equal(1, GetPercentSumMultiplier());
        Assert.Equal(1.3f, GetPercentSumMultiplier(10, 20), 5);
        // Reductions are not added up: 10 and 25 give 0.75, which is what 25 gives alone, and
        // neither 0.65 nor 0.675.
        Assert.Equal(0.75f, GetReductionMultiplier(10, 25));
        Assert.Equal(466, EvaluatePowerCurve(10));
        // The inverse of 466 lies a little below 10, so a trip through the curve and back need not
        // return the exact start.
        Assert.Equal(9.996f, InvertPowerCurve(466), 2);
    }

    /// <summary>
    /// A missing list gives 0, and t = 2 stays on the last entry. GetMin and GetMax return the
    /// first and last entries, so 4, 9, 1 gives 4 and 1, not the smallest and largest.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0, 0, 0)]
    [InlineData(0.5f, 3, 3, 3, 3f)]
    [InlineData(0.5f, 2, 1, 3, 1f, 3f)]
    [InlineData(2f, 3, 1, 3, 1f, 3f)]
    [InlineData(0.6f, 9, 4, 1, 4f, 9f, 1f)]
    public void Random_values_come_from_a_range_or_a_list(float t, float value, float min, float max, params float[] v)
    {
        var randomized = new RandomizedValue { v = v };
        Assert.Equal((value, min, max), (randomized.Evaluate(t), randomized.GetMin(), randomized.GetMax()));
    }

    [Fact]
    public void A_throw_at_the_calculated_speed_hits_its_target()
    {
        using var game = new GameProcess();
        var angle = MathF.PI / 4;
        var speed = SolveBallistic(new(1, 2, 3), new(7, 0, 11), angle, gravityFactor: 1);
        // The target is 6 and 8 away on the ground, so 10 in all, and 2 lower. With a
        // gravityFactor of 1, gravity counts twice in the height formula below.
        var seconds = 10 / (speed * MathF.Cos(angle));
        Assert.Equal(-2, speed * MathF.Sin(angle) * seconds + Physics.Gravity.Y * 2 / 2 * seconds * seconds, 3);
        // At 45 degrees even a straight line rises only 1 over a distance of 1, so a height of 5
        // cannot be reached and the result is NaN.
        Assert.True(float.IsNaN(SolveBallistic(default, new(1, 5, 0), angle, 0)));
    }

    [Fact]
    public void Values_and_names_become_texts()
    {
        using var game = Quellmark.Start();
        Assert.Equal(("12.3", "100", "0.0", "-1.5"),
            (FormatStatValue(12.34f), FormatStatValue(100.4f), FormatTenths(float.NaN), FormatTenths(-1.5f)));
        // A half is rounded away from zero here: 0.25 becomes 0.3.
        Assert.Equal(("0.3", "0.2"), (FormatTenths(0.25f), FormatTenths(0.2f)));
        Assert.Equal("shredding Machine gun weapons", GetSalvageWeaponsText(WeaponCategory.LIGHT_MACHINE_GUN));
        Assert.Equal("Pistol weapon upgrade ", GetCategoryWeaponText(WeaponCategory.PISTOL));
        Assert.Equal(("ERROR", "ERROR", ""),
            (GetStringForCategory((WeaponCategory)7), GetRarityName(Rarity.UNSET), GetStringForResistType(ResistType.NONE)));
        // An undefined category does not throw. It yields the text ERROR and leaves this entry in
        // the log.
        Assert.True(game.Log.Has(LogLevel.Error, "unsupported weapon category <7>"));
        Assert.Equal("v" + Quellmark.Version, GetVersionText());
    }
}
