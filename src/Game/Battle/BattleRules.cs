using Newtonsoft.Json;
using DefaultValue = System.ComponentModel.DefaultValueAttribute;

namespace Game;

/// <summary>
/// Rules of the fight that testers can change on their panel. The panel also saves them.
/// New rules, and saves that lack a field, have its <c>[DefaultValue]</c>. Without this attribute the field is 0, false or null.
/// </summary>
public class BattleRules
{
    static readonly BattleRules usual = new();

    /// <summary>The rules of the present scene. Don't keep this object, because the panel can replace it.</summary>
    public static BattleRules Current => SceneReferences.DebugUI?.data ?? usual;

    public BattleRules() => JsonConvert.PopulateObject("{}", this, GameStorage.SerializerSettings());

    // The stage and its look.
    public bool useMainListIndex;
    public int mainListIndex;
    public bool overrideVisual;
    public int worldIndex;

    // If one of these is 0, the game chooses the value.
    public int stageSeed;
    public int enemyLevel;

    // The fighters.
    public bool playerInvulnerable;
    public bool enemiesInvulnerable;
    public bool friendlyFire;
    public bool enemyCountOverride;
    public bool allowAllEnemies;
    public bool alwaysSpawnElites;
    public bool alwaysSpawnMiniBosses;
    [DefaultValue(EnemyType.BatMiniBoss)] public EnemyType miniboss;
    public List<AffixType>? affixes;

    /// <summary>The number of times that a miniboss calls for help. -1 keeps the usual number.</summary>
    [DefaultValue(-1)] public int minibossBreakpoints;
    public bool minibossAnimSkip;

    // The loot.
    public bool forceLootboxes;
    public bool forceGemLootboxes;
    public bool forceScrapLootboxes;
    public bool forceAgentLootboxes;
    public bool ignoreDropMinimumEnemyLevel;
    public bool ignoreDropMinimumRarity;

    // The agent, the weapons and the controls.

    /// <summary>
    /// If true, the agent switches to another weapon when the clip is empty. The player can't select the empty weapon until it is reloaded.
    /// </summary>
    [DefaultValue(true)] public bool autoWeaponSwitch;
    public bool reloadWeaponOnSwitch;

    /// <summary>If true, the player can reload the current weapon before its clip is empty.</summary>
    [DefaultValue(true)] public bool reloadWeaponOnTap;

    /// <summary>If true, the player reloads by holding the weapon's button. If false, a short press is enough.</summary>
    [DefaultValue(true)] public bool reloadHold;

    [DefaultValue(true)] public bool joystickVisible;
    public bool joystickForceMax;

    /// <summary>The agent's speed without bonuses, in metres a second.</summary>
    [DefaultValue(7f)] public float moveSpeed;

    public bool forceHaveUltimate;
    public bool infiniteRevives;
    public bool debugButtonsVisible;
}
