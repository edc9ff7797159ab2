namespace Game;

/// <summary>A part of the game that the player unlocks by reaching a level.</summary>
/// <param name="Key">the text key of the feature's name, such as "new_raids"; the description's key is then "new_raids_explanation"</param>
public sealed record UnlockedFeature(string Look, string Key, Func<int, bool> IsNewSince)
{
    /// <summary>The button that opens the feature's screen: the key of its text, and what it does. Null if there is no button.</summary>
    public (string Key, Action<UIDirector> Open)? Button { get; init; }

    /// <summary>Creates a gift for trying out the feature, such as a raid ticket. Features without a gift leave this null.</summary>
    public Func<LootElement>? Gift { get; init; }

    public static readonly IReadOnlyList<UnlockedFeature> All =
    [
        new("Calls", "new_calls", AreOperationsNew)
        {
            Button = ("answer", static director => director.GetPanel<MenuViewer>()!.EnterView<MenuViewOperations>(animated: true)),
        },
        new("Calls", "new_harder_calls", AreOperationsHarder),
        new("EXPEDITION_LARGE", "new_tower", static level => !Account.IsExpeditionsUnlockedAtLevel(level) && Account.IsExpeditionsUnlocked()),
        new("Shop", "new_dailies", static level => !Account.IsShopDailiesUnlockedAtLevel(level) && Account.IsShopDailiesUnlocked()),
        new("Brewer", "new_workshop", static level => !Account.IsWorkshopUnlockedAtLevel(level) && Account.IsWorkshopUnlocked())
        {
            Button = ("build", static director => director.EnterPanel<WorkshopPanel>()),
            Gift = static () => new() { type = LootType.GEAR_FRAGMENTS, amount = Account.GetWorkshopUnlockFragmentReward() },
        },
        new("Raid", "new_raids", static level => !Account.IsRaidsUnlockedAtLevel(level) && Account.IsRaidsUnlocked())
        {
            Gift = static () => new() { type = LootType.RAID_TICKET, amount = Account.GetRaidUnlockTicketReward() },
        },
    ];

    public static List<UnlockedFeature> Since(int level) => [.. All.Where(feature => feature.IsNewSince(level))];

    public static List<LootElement> GiftsOf(List<UnlockedFeature> features) =>
        [.. features.Where(static feature => feature.Gift != null).Select(static feature => feature.Gift!())];

    static bool AreOperationsNew(int level) => !Account.IsOperationsUnlockedAtLevel(level) && Account.IsOperationsUnlocked();

    /// <summary>Returns true if the player already had operations at the given level, and has unlocked harder ones since then.</summary>
    static bool AreOperationsHarder(int level)
    {
        var now = Account.GetUnlockedOperationDifficulties();
        return !AreOperationsNew(level) && now.Count != Account.GetUnlockedOperationDifficultiesForLevel(level).Count
            && (now.Contains(OperationDifficulty.HARD) || now.Contains(OperationDifficulty.EXTREME));
    }
}
