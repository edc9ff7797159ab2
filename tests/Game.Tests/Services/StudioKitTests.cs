/*
 * Starts the game in a temporary folder and checks the events that Marrowind records, as well as
 * the answer of StudioTimeServer. The tests begin with Start, which returns only once an app_start
 * event is there; Heard then filters the static Marrowind.Events by name. Because the folder
 * outlives a single game process, a test can start the game again on the same files.
 */
namespace Game.Tests;

public sealed class StudioKitTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("studio").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    GameProcess Start()
    {
        var game = Quellmark.Start(folder, seed: 1, startsAt: DateTime.UnixEpoch.AddYears(56));
        Assert.True(game.Until(static () => Heard("app_start").Any()));
        return game;
    }

    static IEnumerable<StudioEvent> Heard(string name) => Marrowind.Events.Where(happened => happened.Name == name);

    /// <summary>
    /// The game loses focus for the given seconds: after 119 the one app_start from Start remains,
    /// after 120 a second one is counted.
    /// </summary>
    [Theory]
    [InlineData(119, 1)]
    [InlineData(120, 2)]
    public void ComingBackAfterTwoMinutesIsANewStart(int seconds, int starts)
    {
        using var game = Start();
        Application.SetFocus(false);
        game.Frame(seconds);
        Application.SetFocus(true);
        Assert.Equal(starts, Heard("app_start").Count());
    }

    [Fact]
    public void FrameRatesAreReportedWithLevelAndStage()
    {
        using var game = Start();
        game.Run(7.5f);
        Marrowind.LevelStart(3);
        Marrowind.StageStart(3, 2);
        game.Run(22);
        Assert.Equal([(0, 0, 7), (3, 2, 19)], Heard("ping").Select(static ping => (ping.Level, ping.Stage, ping.FrameRates.Split(',').Length)));
        Assert.StartsWith("[60,", Heard("ping").First().FrameRates);
    }

    [Fact]
    public void TheDeviceIdAndLevelAreKeptAfterARestart()
    {
        string device;
        using (Start())
        {
            Marrowind.LevelStart(5);
            device = Heard("app_start").Single().DeviceId;
            Assert.NotEmpty(device);
        }
        // Single also demands that the events of the earlier process are gone. Below, the
        // unreadable settings file costs the level, which becomes 0, but not the device id.
        using (Start()) Assert.Equal((device, 5), (Heard("app_start").Single().DeviceId, Heard("app_start").Single().Level));
        File.WriteAllText(Path.Combine(folder, "MarrowindSettings.json"), "{ broken");
        using (Start()) Assert.Equal((device, 0), (Heard("app_start").Single().DeviceId, Heard("app_start").Single().Level));
    }

    [Theory]
    [InlineData(200, """{ "ts_int": 1700000000 }""", 1700000000)]
    [InlineData(500, """{ "ts_int": 1700000000 }""", -1)]
    [InlineData(200, "{}", -1)]
    public void TheStudiosServerTellsTheTime(int status, string text, int time)
    {
        using var game = Start();
        Web.Line = new Server(new(status, text));
        Assert.Equal(time, game.Until(new StudioTimeServer("https://studio.example", "token").Ask()));
    }

    /// <summary>
    /// The prepared reply is given only to a request with the right address and token; without a
    /// token the answer is 401, with a wrong one 404.
    /// </summary>
    sealed class Server(WebReply reply) : IWeb
    {
        public Task<WebReply> Send(string address, string? body, float timeOut) => Task.FromResult(new WebReply(401, ""));

        public Task<WebReply> Send(string address, string? body, float timeOut, string token) =>
            Task.FromResult((address, token) == ("https://studio.example/mobile/info", "token") ? reply : new(404, ""));
    }
}
