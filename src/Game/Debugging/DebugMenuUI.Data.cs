namespace Game;

/// <summary>What developers have switched on for the menu.</summary>
public static class DebugMenuUI
{
    public const string KEY = "DEBUGMENU_UI_DATA";

    [StoredAs(KEY)]
    public sealed class Data
    {
        /// <summary>Arrows at home lead to any level and world.</summary>
        public bool showLevelSelectButtons;
    }

    public static Data GetData() => GameStorage.LoadOrNew<Data>();
}
