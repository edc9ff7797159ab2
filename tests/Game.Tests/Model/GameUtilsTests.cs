namespace Game.Tests;

public class GameUtilsTests
{
    [Fact]
    public void Percents_and_accuracy_follow_their_formulas()
    {
        Assert.Equal(1, GetPercentSumMultiplier());
        Assert.Equal(1.3f, GetPercentSumMultiplier(10, 20), 5);
        Assert.Equal(0.75f, GetReductionMultiplier(10, 25));
        Assert.Equal(466, EvaluatePowerCurve(10));
        Assert.Equal(9.996f, InvertPowerCurve(466), 2);
    }

    [Theory]
    [InlineData(0.5f, 0, 0, 0)]
    [InlineData(0.5f, 3, 3, 3, 3f)]
    [InlineData(0.5f, 2, 1, 3, 1f, 3f)]
    [InlineData(2f, 3, 1, 3, 1f, 3f)]
    [InlineData(0.6f, 9, 4, 1, 4f, 9f, 1f)]
    public void A_randomized_value_is_a_number_a_range_or_a_list(float t, float value, float min, float max, params float[] v)
    {
        var randomized = new RandomizedValue { v = v };
        Assert.Equal((value, min, max), (randomized.Evaluate(t), randomized.GetMin(), randomized.GetMax()));
    }
}
