namespace Game.Tests;

public sealed class ServerClockTests : IDisposable
{
    readonly GameProcess game = new(new() { StartsAt = DateTime.UnixEpoch.AddSeconds(5000) });

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheTimeArrivesLaterAndGoesOnWhateverTheDeviceSays()
    {
        Assert.Equal(-1, ServerClock.Get());
        game.Run(1);
        Assert.True(ServerClock.IsSynchronised);
        var known = ServerClock.Get();
        Assert.InRange(known, 5000, 5001);
        Time.Scale = 0;
        Clock.Set(DateTime.UnixEpoch.AddYears(40));
        game.Run(10);
        Assert.Equal(known + 10, ServerClock.Get());
    }

    [Fact]
    public void AServerOutOfReachIsAskedAgainAfterGrowingPauses()
    {
        var server = new FailingServer();
        Marrowind.TimeServer = server;
        game.Until(() => ServerClock.Get() > 0, within: 20);
        Assert.Equal(-1, ServerClock.Get());
        Assert.Equal(4, server.questions);          // at 0, 2, 6 and 14 seconds
        Marrowind.TimeServer = new LocalTimeServer();
        Assert.True(game.Until(() => ServerClock.Get() > 0, within: 20));
    }

    sealed class FailingServer : ITimeServer
    {
        public int questions;

        public Task<int> Ask()
        {
            questions++;
            return Task.FromException<int>(new HttpRequestException("no line"));
        }
    }
}
