namespace Game;

/// <summary>
/// The numbers that decide what a weapon's regular upgrades or rank-ups cost. A <c>stepCash</c> of 5 means that the price in cash rises once
/// every five levels.
/// </summary>
[BalanceTable(nameof(CorvaneGameConfig.weapon_upgrade_requirements))]
[BalanceTable(nameof(CorvaneGameConfig.weapon_rankup_requirements))]
public struct UpgradeConfig
{
    public int baseCash;
    public int baseWrench;
    public int baseScraps;
    public int cashPerLevel;
    public int wrenchesPerLevel;
    public int scrapsPerLevel;
    public float cashExponentPower;
    public float wrenchExponentPower;
    public float scrapExponentPower;
    public int cashExponentValue;
    public int wrenchExponentValue;
    public int scrapExponentValue;
    public int stepCash;
    public int stepWrench;
    public int stepScraps;

    public readonly GameUtils.UpgradePrice GetPrice(int level)
    {
        var cash = Stairs(level, stepCash);
        var wrenches = Stairs(level, stepWrench);
        var scrap = Stairs(level, stepScraps);
        return new()
        {
            cashPrice = (int)MathF.Floor(baseCash + MathF.Pow(cash, cashExponentPower) * (cashPerLevel + cashExponentValue * cash)),
            // Intended: the scrap price also depends on stepWrench, and the wrench price on stepScraps.
            scrapPrice = (int)MathF.Round(
                baseScraps + MathF.Pow(wrenches, scrapExponentPower) * (scrapsPerLevel + scrapExponentValue * scrap)),
            wrenchPrice = (int)MathF.Round(
                baseWrench + MathF.Pow(scrap, wrenchExponentPower) * (wrenchesPerLevel + wrenchExponentValue * wrenches)),
        };
    }

    static int Stairs(int level, int step) => Math.Max(level / Math.Max(step, 1), 0);
}

/// <summary>What a weapon's limit break costs.</summary>
[BalanceTable(nameof(CorvaneGameConfig.weapon_limitbreak_requirements))]
public sealed class LimitBreakRequirement
{
    public GameUtils.WeaponPartGeneral[]? parts;
}
