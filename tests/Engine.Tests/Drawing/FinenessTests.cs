/*
 * Checks how Fineness adapts the resolution scale to the time that pictures take. Play feeds it
 * made-up picture lengths, so no real time passes.
 */
namespace Engine.Tests;

public sealed class FinenessTests
{
    readonly Fineness fineness = new();

    [Theory]
    [InlineData(0.03f)]
    [InlineData(0.4f)]
    public void Slow_pictures_lower_the_resolution_and_quick_pictures_raise_it_again(float slow)
    {
        Play(30, _ => slow);
        Assert.Equal(0.5f, fineness.Scale);
        Play(30, _ => 1 / 60f);
        Assert.Equal(1, fineness.Scale);
    }

    [Fact]
    public void A_50_Hz_screen_keeps_the_full_resolution()
    {
        fineness.Fastest = 50;
        // 0.02 s would be slow for a 60 Hz screen but is the best that this one can do.
        Play(30, _ => 1 / 50f);
        Assert.Equal(1, fineness.Scale);
    }

    [Fact]
    public void A_few_long_waits_between_pictures_keep_the_full_resolution()
    {
        // The average here is 0.04 s, longer than the 0.03 s that lowers the scale above, so
        // single long waits must not count like steady slowness.
        Play(60, picture => picture % 20 == 0 ? 0.5f : 1 / 60f);
        Assert.Equal(1, fineness.Scale);
    }

    [Fact]
    public void A_resolution_that_proves_too_high_is_tried_less_and_less_often()
    {
        var changes = new List<float>();
        float time = 0, scale = 1;
        // Only pictures at the full resolution are slow.
        Play(600, _ =>
        {
            var length = fineness.Scale > 0.9f ? 0.025f : 1 / 60f;
            time += length;
            if (fineness.Scale > scale) changes.Add(time);
            scale = fineness.Scale;
            return length;
        });
        Assert.InRange(changes.Count, 4, 15);
        // The last pause between two attempts must be over four times the first.
        Assert.True(changes[^1] - changes[^2] > 4 * (changes[1] - changes[0]));
    }

    /// <summary>
    /// Lengths must be above zero, or the loop would not end.
    /// </summary>
    void Play(float seconds, Func<int, float> length)
    {
        for (var picture = 0; seconds > 0; picture++)
        {
            var now = length(picture);
            fineness.Count(now);
            seconds -= now;
        }
    }
}
