namespace Game;

/// <summary>What happens before every new run, while the menu is still open.</summary>
public static class NewGamePreparation
{
    public static void PrepareNewGame(PlayType playType)
    {
        WorldController.SaveData();
        LevelController.ClearData();
        var run = GameController.GetData();
        (run.revived, run.inProgress, run.playerWasAlive, run.playType, run.extraLivesUsed) = (false, true, true, playType, 0);
        GameController.SaveData();
    }
}
