namespace Game;

public sealed partial class GameController
{
    public const string DATA_KEY = "GAME_CONTROLLER_DATA";

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Data? data;
    }

    /// <summary>Whether a run is being played, and how many revivals are left.</summary>
    [StoredAs(DATA_KEY)]
    public sealed class Data
    {
        public bool inProgress;

        /// <summary>Stages until the next lootbox; -1 to roll the number anew.</summary>
        public int lootboxCooldown = -1;

        public int lootboxOrderIndex;
        public int adRevivesLeft;
        public int adRevivesLastStamp;

        /// <summary>Whether the player was revived in this run, not counting extra lives.</summary>
        public bool revived;

        public int extraLivesUsed;
        public PlayType playType;

        /// <summary>If false, the game's next start does not resume the run.</summary>
        public bool playerWasAlive = true;
    }

    public static Data GetData() => state.Value.data ??= GameStorage.LoadOrNew<Data>();

    public static void SaveData() => GameStorage.Save(GetData());

    /// <summary>The next use loads the record again.</summary>
    public static void Clear() => state.Value.data = null;

    /// <summary>When saving is switched on again, the loot of the stage is saved immediately.</summary>
    public static void SetSavingDisabled(bool disabled)
    {
        GameStorage.IsStagePlayed = disabled;
        if (!disabled && SceneReferences.GameController != null) SaveStageData();
    }

    /// <summary>Makes a change, such as a purchase, and saves it immediately, even during a stage.</summary>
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
