using DefaultValue = System.ComponentModel.DefaultValueAttribute;

namespace Game;

/// <summary>The testers' panel in the menu: changes the player's goods, progress and offers.</summary>
public sealed partial class DebugMenuUI : DebugPanel
{
    public const string KEY = "DEBUGMENU_UI_DATA";

    Data data = new();

    [StoredAs(KEY)]
    public sealed class Data
    {
        public bool showLevelSelectButtons;

        // The button "Give all weapons" creates weapons of this rarity, where 1 is the lowest.
        // The weapons' item level is one less than weaponLevel, but at least 1.
        [DefaultValue(1)] public int weaponRarity = 1;
        [DefaultValue(1)] public int weaponLevel = 1;

        public bool freeWeaponUpgrades;
    }

    public static Data GetData() => SceneReferences.DebugMenuUI?.data ?? new();

    public override void LoadPrefs() => data = GameStorage.LoadOrNew<Data>();

    protected override void SavePrefs() => GameStorage.Save(data);
}
