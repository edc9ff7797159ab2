namespace Game;

/// <summary>What happens before every new run.</summary>
public static class NewGamePreparation
{
    public static void PrepareNewGame(PlayType playType)
    {
        CrashMetadata.Set("prepare_new_game", playType.ToString());
        WorldController.SaveData();
        LevelController.ClearData();
        GameStorage.DeleteKey(DropController.KEY);
        // A player without room for weapons finds none.
        LootGenerator.SetWeaponDropsAllowed(playType is PlayType.STORY or PlayType.RAID
            && !(ItemController.Instance?.inventory.IsFull(ItemKind.WEAPONS) ?? false));
        LootGenerator.Save();
        var run = GameController.GetData();
        (run.revived, run.inProgress, run.playerWasAlive, run.playType, run.extraLivesUsed) = (false, true, true, playType, 0);
        GameController.SaveData();
        Player.ClearData();
    }
}
