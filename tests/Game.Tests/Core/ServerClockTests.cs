/*
 * Checks that ServerClock takes its time from a server, carries it forward by itself whatever the
 * device clock says, and asks again after a sleep or a failure. Until a first answer arrives it
 * gives -1. Each test installs its own Server as Marrowind.TimeServer before the game runs, and
 * then moves time with Run, Until or Clock.Set.
 */
namespace Game.Tests;

public sealed class ServerClockTests : IDisposable
{
    readonly GameProcess game = new(new() { StartsAt = DateTime.UnixEpoch.AddSeconds(5000) });

    public void Dispose() => game.Dispose();

    [Fact]
    public void ServerTimeIgnoresChangesOfTheDeviceClock()
    {
        Marrowind.TimeServer = new Server();
        Assert.Equal(-1, ServerClock.Get());
        game.Run(1);
        Assert.True(ServerClock.IsSynchronised);
        var known = ServerClock.Get();
        Assert.InRange(known, 5000, 5001);
        // Neither a pause nor a device clock that jumps by decades may disturb the count of one
        // second per second.
        Time.Scale = 0;
        Clock.Set(DateTime.UnixEpoch.AddYears(40));
        for (var second = 1; second <= 10; second++)
        {
            game.Run(1);
            Assert.InRange(ServerClock.Get() - known - second, -1, 1);
        }
    }

    /// <summary>The computer slept with the game open, and woke without a network.</summary>
    [Fact]
    public void AfterASleepTheServerIsAskedAgain()
    {
        const int night = 8 * 3600;
        var server = new Server();
        Marrowind.TimeServer = server;
        Assert.True(game.Until(static () => ServerClock.IsSynchronised));
        var known = ServerClock.Get();
        Clock.Set(Clock.UtcNow.AddSeconds(night));
        (server.time, server.isOutOfReach) = (server.time + night, true);
        // Without an answer the clock must not add the night on its own account, so in 10 seconds
        // it gains no more than about 10.
        Assert.False(game.Until(() => ServerClock.Get() > known + 10, within: 10));
        server.isOutOfReach = false;
        Assert.True(game.Until(() => ServerClock.Get() > known + night, within: 20));
        Assert.InRange(ServerClock.SecondsSlept, night - 1, night + 1);
    }

    [Fact]
    public void AnUnreachableServerIsAskedLessAndLessOften()
    {
        var server = new Server { isOutOfReach = true };
        Marrowind.TimeServer = server;
        game.Until(() => ServerClock.Get() > 0, within: 20);
        // Twenty seconds of failures leave the clock unset.
        Assert.Equal(-1, ServerClock.Get());
        Assert.Equal(4, server.questions);          // at 0, 2, 6 and 14 seconds
        server.isOutOfReach = false;
        Assert.True(game.Until(() => ServerClock.Get() > 0, within: 20));
    }

    sealed class Server : ITimeServer
    {
        public int time = 5000, questions;
        public bool isOutOfReach;

        public Task<int> Ask()
        {
            questions++;
            // The time moves on with the real seconds of the game, cut to whole ones. A failure
            // comes as a faulted task, not as an exception thrown by Ask itself.
            return isOutOfReach ? Task.FromException<int>(new HttpRequestException("no network")) : Task.FromResult(time + (int)Time.RealNow);
        }
    }
}
