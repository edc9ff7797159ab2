/*
 * Clears the stored level, drops and player of the last run and writes the starting flags of the
 * next, before the game scene is loaded.
 */
namespace Game;

public static class NewGamePreparation
{
    public static void PrepareNewGame(PlayType playType)
    {
        CrashMetadata.Set("prepare_new_game", playType.ToString());
        WorldController.SaveData();
        LevelController.ClearData();
        GameStorage.DeleteKey(DropController.KEY);
        // No weapons drop in the run if the player has no room for them.
        LootGenerator.SetWeaponDropsAllowed(playType is PlayType.STORY or PlayType.RAID
            && !(ItemController.Instance?.inventory.IsFull(ItemKind.WEAPONS) ?? false));
        LootGenerator.Save();
        var run = GameController.GetData();
        // The ad revivals are not touched here, because GetRevivesLeft renews them by time and not
        // by run.
        run.revived = false;
        run.inProgress = true;
        run.playerWasAlive = true;
        run.playType = playType;
        run.extraLivesUsed = 0;
        GameController.SaveData();
        Player.ClearData();
    }
}
