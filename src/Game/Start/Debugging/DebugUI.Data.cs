using DefaultValue = System.ComponentModel.DefaultValueAttribute;

namespace Game;

/// <summary>
/// The panel with which developers change a fight. Its record also holds rules of the shipped game, such as how weapons reload. So every game scene
/// has the panel, shown or not.
/// </summary>
public sealed partial class DebugUI : DebugPanel
{
    public const string KEY = "DEBUGUI_DATA";

    public Data data = new();

    /// <summary>
    /// Don't keep a reference to this record, because loading replaces it.
    /// Without <c>[DefaultValue]</c>, a field that is missing in the save becomes 0, false or null.
    /// </summary>
    [StoredAs(KEY)]
    public sealed class Data
    {
        // The stage and its look.
        public bool useMainListIndex;
        public int mainListIndex;
        public bool overrideVisual;
        public int worldIndex;

        /// <summary>Values of 1 or more replace the game's own seed and enemy level.</summary>
        public int stageSeed;
        public int enemyLevel;

        // The enemies.
        public bool playerInvulnerable;
        public bool enemiesInvulnerable;
        public bool friendlyFire;
        public bool enemyCountOverride;
        public bool allowAllEnemies;
        public bool alwaysSpawnElites;
        public bool alwaysSpawnMiniBosses;
        [DefaultValue(EnemyType.BatMiniBoss)] public EnemyType miniboss = EnemyType.BatMiniBoss;
        public List<AffixType>? affixes = [];

        /// <summary>How many times a miniboss calls for help; -1 means the usual number.</summary>
        [DefaultValue(-1)] public int minibossBreakpoints = -1;
        public bool minibossAnimSkip;

        // The loot.
        public bool forceLootboxes;
        public bool forceGemLootboxes;
        public bool forceScrapLootboxes;
        public bool forceAgentLootboxes;
        public bool ignoreDropMinimumEnemyLevel;
        public bool ignoreDropMinimumRarity;

        // Rules of the game.

        /// <summary>
        /// If true, the agent switches to the next weapon when the clip is empty, and the player can't choose a weapon that is reloading.
        /// </summary>
        [DefaultValue(true)] public bool autoWeaponSwitch = true;
        public bool reloadWeaponOnSwitch;

        /// <summary>
        /// Whether a press on the current weapon's button reloads the weapon. If <see cref="reloadHold"/> is true, it must be a long press.
        /// </summary>
        [DefaultValue(true)] public bool reloadWeaponOnTap = true;
        [DefaultValue(true)] public bool reloadHold = true;

        [DefaultValue(true)] public bool joystickVisible = true;
        public bool joystickForceMax;

        /// <summary>Metres a second.</summary>
        [DefaultValue(7f)] public float moveSpeed = 7;

        public bool forceHaveUltimate;
        public bool infiniteRevives;
        public bool debugButtonsVisible;
    }

    public override void LoadPrefs() => data = GameStorage.LoadOrNew<Data>();

    protected override void SavePrefs() => GameStorage.Save(data);
}
