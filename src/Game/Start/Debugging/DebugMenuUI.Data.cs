using DefaultValue = System.ComponentModel.DefaultValueAttribute;

namespace Game;

/// <summary>The testers' panel in the menu. It changes what the player owns, the progress in the story, and the offers.</summary>
public sealed partial class DebugMenuUI : DebugPanel
{
    public const string KEY = "DEBUGMENU_UI_DATA";

    Data data = new();

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>Whether the home page has arrows that lead to any level and world.</summary>
        public bool showLevelSelectButtons;

        // The rarity and level of the weapons that "Give all weapons" gives; 1 is the lowest.
        [DefaultValue(1)] public int weaponRarity = 1;
        [DefaultValue(1)] public int weaponLevel = 1;

        public bool freeWeaponUpgrades;
    }

    /// <summary>Outside the menu, this returns the default settings.</summary>
    public static Data GetData() => SceneReferences.DebugMenuUI?.data ?? new();

    public override void LoadPrefs() => data = GameStorage.LoadOrNew<Data>();

    protected override void SavePrefs() => GameStorage.Save(data);
}
