namespace Game;

/// <summary>Shows a random tip for the player's level.</summary>
public sealed class LoadingTips : Component
{
    static readonly (string Key, int MinLevel)[] table =
    [
        ("tip_0", 1), ("tip_1", 0), ("tip_2", 2), ("tip_3", 2), ("tip_4", 3), ("tip_5", 0), ("tip_6", 2), ("tip_7", 7), ("tip_8", 7),
        ("tip_9", 7), ("tip_10", 8), ("tip_11", 0), ("tip_12", 1), ("tip_13", 5), ("tip_14", 8), ("tip_15", 4), ("tip_16", 4), ("tip_17", 6),
    ];

    public Label text = null!;

    Tip[] tips = [];

    readonly record struct Tip(int minLevel, string text);

    internal static IEnumerable<string> Keys => table.Select(static tip => tip.Key);

    public void BuildTips() => tips = [.. table.Select(tip => new Tip(tip.MinLevel, LocalizedUIText.GetString(tip.Key)))];

    public bool AreTipsCorrupt() => tips.Length == 0 || tips.Any(static tip => IsMissing(tip.text));

    /// <summary>
    /// A missing text is replaced by its key, such as "tip_0". So any text with the letters "tip" counts as missing.
    /// Don't write a tip with a word such as "multiple".
    /// </summary>
    internal static bool IsMissing(string text) => text.Length == 0
        || text.Contains("NOT FOUND", StringComparison.Ordinal) || text.Contains("tip", StringComparison.Ordinal);

    public void ShowRandomTip()
    {
        var block = text.Object.Parent!;
        block.Active = !AreTipsCorrupt();
        if (block.Active) text.Text = PickTip().text;
    }

    protected override void Created() => BuildTips();

    protected override void Enabled()
    {
        if (AreTipsCorrupt()) BuildTips();
        ShowRandomTip();
    }

    Tip PickTip()
    {
        var level = Account.IsInitialised ? Account.GetLevel() : 1;
        var fitting = tips.Where(tip => tip.minLevel <= level).ToList();
        return fitting.Count > 0 ? fitting[RandomSource.Range(0, fitting.Count)] : tips[0];
    }
}
