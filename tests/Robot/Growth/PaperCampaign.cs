namespace Robot;

/// <summary>Plays the campaign with calculated fights, and spends the rewards at home.</summary>
static class PaperCampaign
{
    public static IEnumerable<PaperLevel> Play(GameProcess game)
    {
        TutorialFlow.ForceMainComplete();
        game.Scenes.Enter(BuildHome());
        if (!game.Until(static () => ServerClock.IsSynchronised)) throw new TimeoutException("The server does not tell its time.");
        var home = new AtHome();
        home.Look();
        for (var number = 1; number <= WorldController.GetTotalLevelCount(); number++)
        {
            StoryLevel.Select(number);
            yield return PaperLevel.Win(home);
        }
    }

    public static void Save(string dataFolder, int levelsWon)
    {
        using var game = Quellmark.Start(dataFolder, seed: 1);
        foreach (var _ in Play(game).Take(levelsWon))
        {
            // Play() wins a level at each step, so the loop itself has nothing to do.
        }
        StoryLevel.Select(levelsWon + 1);
        foreach (var world in WorldController.GetConfig().worlds.TakeWhile(static world => world.type != WorldController.GetSelectedWorldType()))
            WorldController.GetWorldProgress(world.type).completed = true;
        WorldController.SaveData();
        Account.SaveData();
        Account.SaveStats();
        SceneReferences.ChestController!.SaveData();
        game.Frame();
    }

    /// <summary>The menu's scene without its screens.</summary>
    static Scene BuildHome()
    {
        var scene = new Scene("Home");
        foreach (var holder in (ReadOnlySpan<Type>)[typeof(Runner), typeof(Database), typeof(ItemsOfScene), typeof(AccountOfScene),
            typeof(ChestController)])
            scene.Add(new SceneObject(holder.Name)).Add(holder);
        return scene;
    }
}
