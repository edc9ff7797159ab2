namespace Game;

public enum UpgradeType
{
    REGULAR = 0,
    RANK = 1,
    LIMIT_BREAK = 2,
}

/// <summary>
/// The steps that brought a weapon to its upgrade level: regular upgrades, rank-ups and limit breaks. The weapon starts at rank 0, and each
/// limit break sets the rank back to 0. The first limit break needs rank 0, the second needs rank 1, the third needs rank 2, and so on.
/// </summary>
public struct UpgradePath
{
    readonly ItemControllerConfig config;
    readonly int upgradeLevel;
    int taken;
    int regularTaken;
    int rankUps;
    int from;
    int rank;
    int limitBreaks;
    bool ended;

    /// <summary>A series of regular upgrades, and the rank-up or limit break that followed.</summary>
    /// <param name="End">REGULAR if neither a rank-up nor a limit break has followed yet</param>
    public readonly record struct Stretch(int From, int To, int Rank, int LimitBreaks, UpgradeType End);

    public UpgradePath(int upgradeLevel, ItemControllerConfig config)
    {
        this.config = config;
        this.upgradeLevel = regularTaken = upgradeLevel;
    }

    public Stretch Current { get; private set; }

    public readonly UpgradePath GetEnumerator() => this;

    public bool MoveNext()
    {
        if (ended) return false;
        var length = config.GetRankUpgradeIncrement(rank);
        if (taken >= upgradeLevel - length)
        {
            ended = true;
            Current = new(from, regularTaken - rankUps - limitBreaks, rank, limitBreaks, UpgradeType.REGULAR);
            return true;
        }
        taken += length + 1;
        if (rank < limitBreaks)
        {
            Current = new(from, from + length, rank, limitBreaks, UpgradeType.RANK);
            from += length;
            rank++;
            rankUps++;
        }
        else
        {
            Current = new(from, from + length, rank, limitBreaks, UpgradeType.LIMIT_BREAK);
            regularTaken -= from + length;
            from = 0;
            rank = 0;
            limitBreaks++;
        }
        return true;
    }
}
