/*
 * Checks that StoredTime.SecondsSince counts real elapsed time although the clock was wrong when
 * the start was stored or read. The calls of a test build on each other, since a start in the
 * future counts from its first reading.
 */
namespace Game.Tests;

public sealed class StoredTimeTests : IDisposable
{
    const int Hour = 3600, Day = 24 * Hour, Year = 365 * Day, Now = 1_800_000_000;

    readonly GameProcess game = new(new());

    public void Dispose() => game.Dispose();

    /// <summary>The countdown began while the clock was ahead, so its stored start lies in the future.</summary>
    [Theory]
    [InlineData(4 * Hour, Hour)]
    [InlineData(4 * Hour, 9 * Hour)]
    [InlineData(4 * Day, Hour)]
    [InlineData(40 * Day, 9 * Hour)]
    public void AClockThatWasAheadDoesNotDelayACountdown(int ahead, int pause)
    {
        // With ahead at 4 hours, the clock reaches the stored start when passed is 14400. The
        // result must stay 14400 there and not fall to 0.
        for (var passed = 0; passed < ahead + 2 * Day; passed += pause)
            Assert.Equal(passed, StoredTime.SecondsSince(Now + ahead, Now + passed));
    }

    [Fact]
    public void TheElapsedTimeIsCorrectAgainWhenTheClockIsCorrected()
    {
        Assert.Equal(Day, StoredTime.SecondsSince(Now - Day, Now));
        foreach (var behind in (int[])[Year, 2 * Year])
        {
            Assert.Equal(0, StoredTime.SecondsSince(Now - Day, Now - behind));
            Assert.Equal(Hour, StoredTime.SecondsSince(Now - Day, Now - behind + Hour));
            Assert.Equal(Day + Hour, StoredTime.SecondsSince(Now - Day, Now + Hour));
        }
    }
}
