namespace Game;

/// <summary>A part of the game that the player unlocks by reaching a level.</summary>
/// <param name="Key">the text key of the feature's name, such as "new_raids"; the description's key is then "new_raids_explanation"</param>
/// <param name="GoKey">the text key of the button that opens the feature; null for no button</param>
public sealed record UnlockedFeature(
    string Look, string Key, MenuTile.MenuTileType? Tile, Func<int, bool> IsNewSince, string? GoKey = null)
{
    /// <summary>Opens the feature's screen. Features with a tile in the menu don't need this action, because the tile opens their screen.</summary>
    public Action<UIDirector>? Enter { get; init; }

    /// <summary>Creates a gift for trying out the feature, such as a raid ticket. Features without a gift leave this null.</summary>
    public Func<LootElement>? Gift { get; init; }

    public static readonly IReadOnlyList<UnlockedFeature> All =
    [
        new("Calls", "new_calls", MenuTile.MenuTileType.OPERATIONS, AreOperationsNew, "answer"),
        new("Calls", "new_harder_calls", MenuTile.MenuTileType.OPERATIONS, AreOperationsHarder),
        new("EXPEDITION_LARGE", "new_tower", MenuTile.MenuTileType.OPERATIONS,
            static level => !Account.IsExpeditionsUnlockedAtLevel(level) && Account.IsExpeditionsUnlocked(), "lift_go_in"),
        new("Shop", "new_dailies", MenuTile.MenuTileType.SHOP,
            static level => !Account.IsShopDailiesUnlockedAtLevel(level) && Account.IsShopDailiesUnlocked()),
        new("Brewer", "new_workshop", null, static level => !Account.IsWorkshopUnlockedAtLevel(level) && Account.IsWorkshopUnlocked(), "build")
        {
            Enter = static director => director.EnterPanel<WorkshopPanel>(withAnimation: true),
            Gift = static () => new() { type = LootType.GEAR_FRAGMENTS, amount = Account.GetWorkshopUnlockFragmentReward() },
        },
        new("Raid", "new_raids", null, static level => !Account.IsRaidsUnlockedAtLevel(level) && Account.IsRaidsUnlocked(), "have_a_look")
        {
            Enter = static _ => RaidStartPopup.Open(isPatient: true),
            Gift = static () => new() { type = LootType.RAID_TICKET, amount = Account.GetRaidUnlockTicketReward() },
        },
    ];

    public static List<UnlockedFeature> Since(int level) =>
        [.. All.Where(feature => feature.IsNewSince(level) && (feature.Enter != null || feature.FindTile() != null))];

    public void Go(UIDirector director)
    {
        if (Enter != null) Enter(director);
        else director.GetPanel<MenuViewer>()!.OnTileClick(FindTile()!);
    }

    MenuTile? FindTile() => Tile is { } tile ? SceneReferences.UIDirector?.GetPanel<MenuViewer>()?.tileLayout.GetTile(tile) : null;

    static bool AreOperationsNew(int level) => !Account.IsOperationsUnlockedAtLevel(level) && Account.IsOperationsUnlocked();

    /// <summary>Returns true if the player already had operations at the given level, and has unlocked harder ones since then.</summary>
    static bool AreOperationsHarder(int level)
    {
        var now = Account.GetUnlockedOperationDifficulties();
        return !AreOperationsNew(level) && now.Count != Account.GetUnlockedOperationDifficultiesForLevel(level).Count
            && (now.Contains(OperationDifficulty.HARD) || now.Contains(OperationDifficulty.EXTREME));
    }
}
