namespace Game.Tests;

/// <summary>Tests with a game that saves into a folder. So a test can end the game and start it again.</summary>
public abstract class SavedGameTests : IDisposable
{
    protected readonly string saves = Directory.CreateTempSubdirectory("saves").FullName;
    protected GameProcess game = null!;

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    protected void StartInMenu()
    {
        game = Quellmark.Start(saves, seed: 1);
        KnownAmounts.Use();
        game.EnterMenu();
    }
}
