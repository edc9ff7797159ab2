/*
 * Drives a GameProcess through chosen spans of time and checks the clocks, physics steps, tweens
 * and tasks that follow from them. xUnit makes a new instance for each test, so every test starts
 * with its own process at time zero, and Dispose ends it. Tests move time on with Run, Frame or
 * Until and then read the static Time.
 */
namespace Engine.Tests;

public sealed class TimeTests : IDisposable
{
    readonly GameProcess game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void PhysicsTakesFiftyStepsASecondAtEveryTimeScale()
    {
        var steps = 0;
        var stepTime = 0f;
        game.On(FrameStep.Physics, () => { steps++; stepTime += Time.Delta; });
        game.Run(1);
        Assert.InRange(steps, 49, 50);
        Assert.Equal(Time.Now, stepTime, 0.021f);
        steps = 0;
        Time.Scale = 0.25f;
        game.Run(1);
        // Now gains only 0.25 in this second, yet about 50 steps still run, so each step has to
        // cover a quarter of the game time.
        Assert.InRange(steps, 49, 51);
        Assert.Equal(1.25f, Time.Now, 0.01f);
        steps = 0;
        Time.Scale = 0;
        game.Run(1);
        Assert.Equal(0, steps);
        Assert.Equal(1.25f, Time.Now, 0.01f);
        Assert.Equal(3, Time.RealNow, 0.01f);
        Assert.True(Time.FixedDelta > 0);
    }

    [Fact]
    public void AFrameAdvancesMovementsByAtMostATenthOfASecond()
    {
        var share = 0f;
        Tween.Value(null, 0f, 1f, 1, now => share = now).With(Ease.Linear).RealTime();
        game.Run(0.5f);
        // The real clock takes this 20 second frame whole, but Now gains only 0.1, from 0.5 to
        // 0.6. The tween obeys the same limit even though it runs in real time.
        game.Frame(20);
        Assert.Equal(20.5f, Time.RealNow, 0.01f);
        Assert.Equal(20, Time.RealDelta);
        Assert.Equal(0.6f, Time.Now, 0.01f);
        Assert.Equal(0.6f, share, 0.02f);
    }

    [Fact]
    public void TasksContinueInLaterFramesAndTheirExceptionsAreLogged()
    {
        async Task<float> Later()
        {
            await Wait.Seconds(0.5f);
            await Wait.Frame();
            return Time.Now;
        }
        Assert.InRange(game.Until(Later()), 0.5f, 0.56f);

        async Task Fails()
        {
            await Wait.Frame();
            throw new InvalidOperationException("lost");
        }
        Fails().Forget();
        game.Run(0.1f);
        Assert.True(game.Log.Has(LogLevel.Error, "lost"));
    }

    [Fact]
    public void EachGameProcessHasItsOwnTime()
    {
        game.Run(1);
        using (var other = new GameProcess(new() { StartsAt = new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc) }))
        {
            other.Run(0.5f);
            Assert.Equal(0.5f, Time.RealNow, 0.01f);
            Assert.Equal(1767225600, Clock.UnixSeconds);
        }
        // Once the second process is disposed, the static Time reads from the first again, which
        // still stands at 1 second.
        Assert.Equal(1, Time.RealNow, 0.01f);
    }
}
