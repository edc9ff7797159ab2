/*
 * Checks what Runner keeps up to date while scenes change: the stored play time and the details
 * attached to a crash report.
 */
namespace Game.Tests;

public class RunnerTests
{
    [Fact]
    public void Pauses_do_not_count_as_played_time()
    {
        using var game = Start();
        Scenes.Load("Any");
        game.Run(11);
        Assert.Equal($$"""{"gems":{{Corvane.gameConfig.account_starting_gems}}}""", GameStorage.GetString("CURRENCIES_STORAGE"));
        var played = game.Store.GetFloat("GAME_BASICS_TOTAL_TIME_PLAYED");
        // After 11 seconds the store holds only about 10, so it lags behind the time really
        // played.
        Assert.InRange(played, 10, 10.1f);
        Time.Scale = 0;
        game.Run(30);
        Scenes.Load("Any");
        game.Run(9.5f);
        // Brings the store up to date: 11 + 9.5 = 20.5 seconds, without the 30 paused ones.
        Runner.UpdateTotalTimePlayed();
        Assert.InRange(game.Store.GetFloat("GAME_BASICS_TOTAL_TIME_PLAYED"), 20, 21);
    }

    [Fact]
    public void ACrashReportNamesTheAccount()
    {
        using var game = Start();
        CloudController.GetData().accountId = "an account";
        Scenes.Load("Any");
        game.Frame();
        Assert.Equal("an account", game.CrashMetadata["account_id"]);
    }

    [Fact]
    public void ACrashInTheFirstMenuNamesThePlaceInTheCampaign()
    {
        using var game = Quellmark.Start(seed: 1);
        game.EnterMenu();
        Assert.Equal(CampaignProgress.GetAnalyticsContext(), game.CrashMetadata.GetValueOrDefault("context"));
    }

    /// <summary>
    /// A scene with nothing but a Runner keeps other objects out of the measurement.
    /// </summary>
    static GameProcess Start() => new(new() { Scenes =
        new Dictionary<string, Action<Scene>> { ["Any"] = static scene => scene.Add(new SceneObject("Start")).Add<Runner>() } });
}
