namespace Game;

public sealed partial class GameController
{
    public const string DATA_KEY = "GAME_CONTROLLER_DATA";

    static readonly PerProcess<Data> data = new(static () => GameStorage.LoadOrNew<Data>());

    /// <summary>The present run. A new run does not reset the lootbox and adRevive fields.</summary>
    [StoredAs(DATA_KEY)]
    public sealed class Data
    {
        public bool inProgress;

        /// <summary>The number of stages until the next lootbox. If it is negative, the next stage replaces it with a random number.</summary>
        public int lootboxCooldown = -1;

        public int lootboxOrderIndex;
        public int adRevivesLeft;
        public int adRevivesLastStamp;

        /// <summary>Whether the player has already been revived in this run. Revivals by an extra life do not count.</summary>
        public bool revived;

        public int extraLivesUsed;
        public PlayType playType;

        /// <summary>False if the player is dead or has left the level. Such a run is not continued when the game starts again.</summary>
        public bool playerWasAlive = true;
    }

    public static Data GetData() => data.Value;

    public static void SaveData() => GameStorage.Save(GetData());

    public static void Clear() => data.Clear();

    /// <summary>
    /// Turns the saving of loot and progress off or on. Saving is off during a stage. If the game is closed during a stage, its loot is lost.
    /// </summary>
    public static void SetSavingDisabled(bool disabled)
    {
        if (!disabled && SceneReferences.GameController != null) SaveStageData();
        GameStorage.IsStagePlayed = disabled;
    }

    /// <summary>Makes the change and saves it immediately, even during a stage.</summary>
    public static void WithSaving(Action change)
    {
        GameStorage.SaveNow(SaveStageData, change);
        // During a stage, CurrencyWallet.Save doesn't raise OnCurrenciesChanged.
        if (GameStorage.IsStagePlayed) CurrencyWallet.RaiseCurrenciesChanged();
    }

    /// <summary>Saves the player's loot and progress.</summary>
    static void SaveStageData()
    {
        if (WorldController.IsInitialized) WorldController.SaveData();
        if (EpisodeController.IsInitialized) EpisodeController.SaveData();
        SceneReferences.DropController?.SaveData();
        ItemController.Instance?.SaveAllData();
        CurrencyWallet.Save(raiseEvent: false);
        Account.SaveStats();
    }
}
