/*
 * Checks which requests and events the game sends about its campaign, its ad milestones and its
 * conversion values. Start runs a game whose web traffic goes to a fake, Servers, which answers
 * configuration requests directly, records each request with "/live/" in its address and answers
 * those from a queue. A test therefore writes the attribution file before Start and queues an
 * answer before the request that takes it. The temporary folder belongs to one test and outlives a
 * single game, so a second Start acts as a restart with the same saved data.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Game.Tests;

/// <summary>The game tells the publisher's servers which advertising campaign brought the player.</summary>
public sealed class CampaignTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("campaign").FullName;
    readonly Servers servers = new();

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <param name="host">the address of the publisher's servers, or empty if there are none</param>
    GameProcess Start(string host = "https://kit.example", string pingEvents = "")
    {
        var game = new GameProcess(new() { DataFolder = folder, Version = Quellmark.Version, StartsAt = DateTime.UnixEpoch.AddYears(56) });
        // The fake must be in place before Corvane.init, because the start itself fetches the
        // configuration through Web.Line.
        Web.Line = servers;
        servers.configuration = $$"""{ "ads_settings": { "ping_events": "{{pingEvents}}" } }""";
        Corvane.init(new() { appKey = "key", host = host });
        Assert.True(game.Until(static () => Corvane.isInitialized, within: 6));
        return game;
    }

    sealed class Servers : IWeb
    {
        public readonly List<string> requests = [];
        public readonly Queue<string> answers = new();
        public string configuration = "{}";

        public Task<WebReply> Send(string address, string? body, float timeOut)
        {
            // Configuration requests are not recorded, so the tests can count just the "/live/"
            // ones.
            if (!address.Contains("/live/", StringComparison.Ordinal)) return Task.FromResult(new WebReply(200, configuration));
            requests.Add($"{address} {body}");
            // With an empty queue the reply has status 0, as if there were no network. The request
            // has been recorded by then, so an unexpected one still shows up in the tests.
            return Task.FromResult(answers.TryDequeue(out var answer) ? new WebReply(200, answer) : new(0, "", "no network"));
        }
    }

    [Fact]
    public void ARequestWithJsonAlsoAsksForJson()
    {
        using var game = Quellmark.Start(folder, seed: 1);
        // Port 0 lets the system pick a free port, which LocalEndpoint then tells. A real socket
        // is needed here because the header is added below the level that Servers replaces.
        using var server = new TcpListener(IPAddress.Loopback, port: 0);
        server.Start();
        // Not awaited, because this server never answers and the call would last until its
        // time-out.
        Web.Post($"http://{server.LocalEndpoint}/", "{}", timeOut: 100).Forget();
        using var line = server.AcceptTcpClient();
        var request = new byte[4096];
        var length = line.GetStream().Read(request);
        Assert.Contains("\r\nAccept: application/json\r\n", Encoding.ASCII.GetString(request, 0, length), StringComparison.Ordinal);
    }

    void ChooseService(string service) =>
        File.WriteAllText(Path.Combine(folder, "corvane_attribution_settings"), $$"""{ "Attribution": "{{service}}" }""");

    [Fact]
    public void TheCampaignIsReportedAgainIfTheServersAskForIt()
    {
        ChooseService("adjust");
        // The first answer asks for another report after 30 seconds, so there is one request after
        // 20 seconds and a second one by 60. The "retry": 0 in the next answer ends the reports.
        servers.answers.Enqueue("""{ "retry": 30, "success": 1 }""");
        servers.answers.Enqueue("""{ "retry": 0, "success": 1 }""");
        using (var game = Start())
        {
            game.Run(20);
            Assert.Contains("&attempt=1 {\"adid\":\"\",\"network\":\"Organic\"", Assert.Single(servers.requests), StringComparison.Ordinal);
            game.Run(40);
            Assert.Contains("&attempt=2 ", servers.requests[^1], StringComparison.Ordinal);
            Assert.Equal(2, servers.requests.Count);
        }
        using (var game = Start()) game.Run(5);
        // The second game finds in the folder that the report is done. A third request would be
        // counted although no answer is left.
        Assert.Equal(2, servers.requests.Count);
    }

    [Fact]
    public void WithoutServersNoCampaignIsReported()
    {
        ChooseService("adjust");
        using var game = Start(host: "");
        game.Run(5);
        Assert.Empty(servers.requests);
        // The choice of service is still told as an event when there is no server to report to.
        Assert.Equal("adjust", Assert.Single(CorvaneEvents.Events, static happened => happened.Name == "attribution").Extra);
    }

    [Theory]
    [InlineData("tenjin", "attribution", "tenjin")]
    [InlineData("unknown", "attribution_error", "Attribution is not selected. Name: unknown")]
    public void WithTheseServicesNoCampaignIsReported(string service, string told, string extra)
    {
        ChooseService(service);
        using var game = Start();
        game.Run(5);
        Assert.Empty(servers.requests);
        Assert.Equal(extra, Assert.Single(CorvaneEvents.Events, happened => happened.Name == told).Extra);
    }

    [Fact]
    public void AdMilestonesAreReportedOnce()
    {
        using var game = Start(pingEvents: "imp_d1_1,imp_d1_2, imp_d1_3,ltv_d1_1,ltv_d1_2,imp_d8_1");
        void See(string type, float revenue) =>
            ImpressionStateChecker.RecordImpression(new() { Type = type, Timestamp = CorvaneClock.now() }, revenue);
        string[] Told() => [.. CorvaneEvents.Events.Select(static happened => happened.Name)
            .Where(static name => name.Contains("_d", StringComparison.Ordinal))];

        game.Run(5);
        // One impression of type "r" is enough for both imp_d1_1 and imp_d1_2.
        See("r", 0.01f);
        Assert.Equal(["imp_d1_1", "imp_d1_2"], Told());
        // Revenue is now 0.01 + 0.005 = 0.015, which brings ltv_d1_1. The impression without
        // revenue adds no further event.
        See("i", 0.005f);
        See("i", 0);
        Assert.Equal(["imp_d1_1", "imp_d1_2", "ltv_d1_1"], Told());
        // One frame of 604,800 seconds moves the clock on by seven days. Even an impression with a
        // revenue of 1 then adds no milestone.
        game.Frame(7 * 24 * 3600);
        See("i", 1);
        Assert.Equal(3, Told().Length);
    }

    [Fact]
    public void ConversionValuesAreRequestedRegularlyIfTheServersWantIt()
    {
        using var game = Start();
        ConversionManager.init();
        // Two values share the id "a", and the first one, 3, is kept. With "enabled": 0 no timer
        // requests follow.
        servers.answers.Enqueue("""
            { "config": { "enabled": 0, "timer": 9 }, "skadValues": [{ "id": "a", "value": 3 }, { "id": "a", "value": 4 }] }
            """);
        game.Until(ConversionManager.requestConversionData("start"));
        Assert.Equal([3], ConversionManager.Known.skadValues.Select(static said => said.value));
        servers.answers.Enqueue("""{ "config": { "enabled": 1, "timer": 9 } }""");
        game.Until(ConversionManager.requestConversionData("start"));
        // Both queued answers are used up, so the timer requests get the "no network" reply, and
        // the second one comes in spite of the first one's failure.
        game.Run(10);
        // A recorded request is the address, a space and the body. The split works because the
        // kind ends the address and these requests have no body.
        Assert.Equal(["start", "start", "timer", "timer"], servers.requests.Select(static request => request.Trim().Split("&kind=")[1]));
    }
}
