/*
 * Starts a game, runs it briefly and checks the reported version.
 */
namespace Game.Tests;

public class StartTests
{
    [Fact]
    public void TheGameStartsInMemory()
    {
        using var game = Quellmark.Start();
        game.Run(0.1f);
        Assert.Equal(Quellmark.Version, Application.Version);
    }
}
