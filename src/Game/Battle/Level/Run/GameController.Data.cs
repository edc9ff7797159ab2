namespace Game;

public sealed partial class GameController
{
    public const string DATA_KEY = "GAME_CONTROLLER_DATA";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Data? data;
    }

    /// <summary>The present run. A new run does not reset the lootbox and adRevive fields.</summary>
    [StoredAs(DATA_KEY)]
    public sealed class Data
    {
        public bool inProgress;

        /// <summary>Stages until the next lootbox, or -1 to draw the number again.</summary>
        public int lootboxCooldown = -1;

        public int lootboxOrderIndex;
        public int adRevivesLeft;
        public int adRevivesLastStamp;

        /// <summary>Whether the player has already been revived in this run. Revivals by an extra life do not count.</summary>
        public bool revived;

        public int extraLivesUsed;
        public PlayType playType;

        /// <summary>Whether the player is alive and has not left the level. If not, the next start of the game does not continue the run.</summary>
        public bool playerWasAlive = true;
    }

    public static Data GetData() => state.Value.data ??= GameStorage.LoadOrNew<Data>();

    public static void SaveData() => GameStorage.Save(GetData());

    public static void Clear() => state.Value.data = null;

    /// <summary>
    /// Turns the saving of loot and progress off or on. It is off during a stage, so a game that is killed there does not keep the stage's loot.
    /// </summary>
    public static void SetSavingDisabled(bool disabled)
    {
        GameStorage.IsStagePlayed = disabled;
        if (!disabled && SceneReferences.GameController != null) SaveStageData();
    }

    /// <summary>Makes the change and saves it immediately, even during a stage.</summary>
    public static void WithSaving(Action change) => GameStorage.SaveNow(SaveStageData, change);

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
