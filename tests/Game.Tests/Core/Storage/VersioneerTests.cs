/*
 * Checks how Versioneer compares versions and decides whether an update has to run. Start launches
 * a game with a given version and calls CheckFirstLaunch before Versioneer.Init. The starts of one
 * test share a folder, so each one finds the version record that the one before it left.
 */
namespace Game.Tests;

public sealed class VersioneerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("versions-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    GameProcess Start(string version)
    {
        var game = new GameProcess(new() { DataFolder = folder, Version = version });
        GameStorage.CheckFirstLaunch();
        Versioneer.Init();
        return game;
    }

    static bool Runs(string key, string version)
    {
        var runs = false;
        // The flag is returned right after the registration, so the action counts only if
        // RegisterUpdate calls it at once.
        Versioneer.RegisterUpdate(key, version, () => runs = true);
        return runs;
    }

    /// <summary>
    /// Numbers decide, not text: 10 is above 9. An additional zero makes a version higher, and
    /// anything is higher than null.
    /// </summary>
    [Theory]
    [InlineData("1.1.0", "1.1", true)]
    [InlineData("1.1", "1.1.0", false)]
    [InlineData("1.2.1", "1.1.9", true)]
    [InlineData("1.10", "1.9.9", true)]
    [InlineData("1.x", "1.0", false)]
    [InlineData("1", null, true)]
    public void Versions_compare_by_their_numbers(string version, string? other, bool isHigher) =>
        Assert.Equal(isHigher, Versioneer.IsHigher(version, other));

    [Fact]
    public void An_update_runs_only_if_it_is_newer_than_the_players_first_version()
    {
        using (Start("1.0.6"))
        {
            Assert.False(Runs("A", "1.0.6"));
            var runs = false;
            Versioneer.RegisterUpdateAnyVersion("A", () => runs = true);
            Assert.False(runs);
        }
        using (Start("1.1.6"))
        {
            Assert.True(Runs("CURRENCIES_STORAGE", "1.1.0"));
            Assert.False(Runs("CURRENCIES_STORAGE", "1.1.0"));
            // The exception reaches the caller and B is missing from the record below, so B runs
            // at the next start.
            Assert.Throws<InvalidOperationException>(() => Versioneer.RegisterUpdate("B", "1.1.0", () => throw new InvalidOperationException()));
            Assert.Equal("""{"currentVersion":"1.1.6","firstVersion":"1.0.6","previousVersion":"1.0.6","registeredElements":["""
                + """{"key":"CURRENCIES_STORAGE","versions":["1.1.0"]}]}""",
                GameStorage.GetString("VERSIONEER_VERSION_DATA_STORE"));
        }
        using (Start("1.1.6"))
        {
            Assert.False(Runs("CURRENCIES_STORAGE", "1.1.0"));
            Assert.True(Runs("B", "1.1.0"));
        }
    }

    [Fact]
    public void A_player_without_a_stored_version_gets_every_update_once()
    {
        using (var game = Start("1.1.6")) Versioneer.Reset();
        using (var game = Start("1.1.6")) game.Store.Delete("VERSIONEER_VERSION_DATA_STORE");
        for (var launch = 0; launch < 2; launch++)
        {
            using var game = Start("1.1.6");
            // An update for 1.0.6 is older than FirstVersion, yet it runs once because no version
            // was stored at the first of these launches.
            Assert.Equal(launch == 0, Runs("A", "1.0.6"));
            Assert.Equal("1.1.6", Versioneer.FirstVersion);
        }
    }
}
