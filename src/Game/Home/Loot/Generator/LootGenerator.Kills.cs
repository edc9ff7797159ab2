/*
 * Decides what a killed enemy drops. RollEnemyDrop first makes one draw for each kind of loot
 * against its chance, then reads the row for the enemy's level and fills the list with amounts.
 * The chance methods combine the configured percentages with the game mode, tutorial progress,
 * pass and raid bonuses, and give 0 for loot that is barred at the moment. Weapons also depend on
 * GetItemDropState, which replaces chance with fixed rules early in the campaign.
 */
namespace Game;

// The loot of a fallen enemy.
public static partial class LootGenerator
{
    /// <summary>
    /// The two arrays are matched by position: 1 scrap has weight 60, 2 have 30 and 3 have 10.
    /// </summary>
    static readonly int[] scrapAmounts = [1, 2, 3], scrapAmountWeights = [60, 30, 10];

    /// <summary>
    /// An element is picked by random draw, so reordering or extending this array changes what a
    /// given seed drops.
    /// </summary>
    static readonly WeaponCategory[] scrapCategories =
    [
        WeaponCategory.PISTOL, WeaponCategory.SUBMACHINE_GUN, WeaponCategory.SHOTGUN, WeaponCategory.ASSAULT_RIFLE,
        WeaponCategory.SNIPER, WeaponCategory.EXPLOSIVE,
    ];

    public enum DropState
    {
        DEFAULT = 0,
        BLOCKED = 1,
        GUARANTEED = 2,
    }

    static PlayType PlayType => GameController.GetData().playType;

    /// <summary>Draws the loot of a killed enemy. Keep the order of the random draws: the same seed must give the same drops.</summary>
    public static LootList RollEnemyDrop(int enemyLevel, bool elite, LootList? list = null)
    {
        // A list passed in is emptied and filled again, and the same object is returned. Read
        // earlier loot before calling.
        list ??= new();
        list.Clear();
        // Without this, the elite shortcut for cash below would pay out in an operation, where the
        // normal cash chance is 0.
        if (PlayType == PlayType.OPERATION) elite = false;
        var random = Random;
        // An elite gets cash for certain where the mode permits it. The draw stands to the left of
        // the || so that it is made even then; otherwise the later draws would shift for elites.
        var cash = Draw(random) < GetCashDropChance() || elite && CanDropCash();
        var weapon = Draw(random) < GetItemDropChance(elite);
        var gem = Draw(random) < GetGemDropChance();
        var scrap = Draw(random) < GetScrapDropChance(elite);
        var tool = Draw(random) < GetToolsDropChance();
        var fragment = Draw(random) < GetGearFragmentDropChance(enemyLevel);

        var row = GetDropConfigRow(enemyLevel);
        if (cash)
        {
            var amount = RollCashDrop(row, elite);
            // Each pile holds half the rolled amount, rounded down. A normal enemy drops 1 to 3
            // piles and an elite 3 to 6, so a roll of 100 pays 50 to 150, or 150 to 300 from an
            // elite.
            var piles = Utils.RandomRange(random, 1, 3) + (elite ? Utils.RandomRange(random, 2, 3) : 0);
            for (var pile = 0; pile < piles; pile++) list.AddCash(amount / 2);
        }
        if (gem) list.AddGems(1);
        // A row without weights yields no weapon, even when the draw succeeded.
        if (weapon && row.itemWeights != null) list.AddWeapon(GenerateItemWeapon(row, useGuaranteedOrder: true), skip: false);
        if (scrap)
        {
            var category = scrapCategories.RandomElement(random);
            list.AddWeaponScrap(category, Utils.WeightedRandom([.. scrapAmountWeights], [.. scrapAmounts], random));
        }
        if (tool) list.AddTools(1);
        if (fragment) list.AddGearFragments(1);
        Tell("----------------------------");
        return list;
    }

    public static int RollCashDrop(DropConfigRow row, bool elite)
    {
        // For a cashDrop of 100, a drop multiplier of 1, an elite multiplier of 2 and a random
        // factor of 1.1, the result is 220. A raid cash bonus of 0.5 would make it 330.
        var balance = Balance;
        var cash = Corvane.gameConfig.loot_cash_drop_multiplier * row.cashDrop * (elite ? Corvane.gameConfig.loot_cash_elite_multiplier : 1)
            * float.Lerp(balance.cashMultiplierMin, balance.cashMultiplierMax, Draw(Random)) * GetCashFactor();
        var amount = (int)MathF.Round(cash);
        Tell($"CashDrop : {amount}");
        return amount;
    }

    /// <summary>
    /// Callers compare the result with a strict &lt;, so a chance of 0 can't succeed.
    /// </summary>
    static float Draw(MersenneTwister random) => Utils.RandomExclusive(random);

    static float GetCashFactor() => PlayType == PlayType.RAID ? 1 + RaidController.GetCurrentBonusMultiplierCash() : 1;

    // ---- Which loot can drop

    /// <summary>Whether cash can drop in this game mode. In the tower it can't, because each floor has its own rewards.</summary>
    public static bool CanDropCash() => PlayType != PlayType.EXPEDITION;

    /// <summary>
    /// Stricter than CanDropCash, which still permits cash in an operation.
    /// </summary>
    public static bool CanDropCurrency() => PlayType is not (PlayType.OPERATION or PlayType.EXPEDITION);

    /// <summary>Whether enemies can drop this type of loot now. In the campaign, they drop tools only from the second world on.</summary>
    public static bool IsLootTypeDroppable(LootType type) => PlayType switch
    {
        PlayType.OPERATION or PlayType.EXPEDITION => false,
        PlayType.RAID => true,
        _ when type == LootType.CASH => true,
        _ => TutorialFlow.IsMainComplete() && (type != LootType.TOOLS || WorldController.GetSelectedWorldType() != WorldType.CITY),
    };

    /// <summary>Returns how weapons drop at the moment. Usually they drop by chance, but the first levels of the game have fixed rules.</summary>
    public static DropState GetItemDropState()
    {
        const int FirstWeaponAfterKills = 3;
        // weaponDropsAllowed comes from storage, so the data must be loaded before it is read
        // below.
        EnsureInitialised();
        if (!TutorialFlow.IsMainComplete() || !state.Value.data.weaponDropsAllowed || PlayType == PlayType.EXPEDITION) return DropState.BLOCKED;
        var world = WorldController.GetSelectedWorldProgress();
        // The fixed rules apply only until the first world is completed. After the next two
        // checks, only its levels 1 and 2 remain.
        if (world.type != WorldType.CITY || world.completed) return DropState.DEFAULT;
        if (world.level == 0) return DropState.BLOCKED;
        if (world.level > 2 || SceneReferences.LevelController is not { } level) return DropState.DEFAULT;
        // One weapon per run is enough in these levels, so nothing more drops after the first.
        if (level.runData.weaponsDropped > 0) return DropState.BLOCKED;
        // In level 2 the weapon is due from the second stage on, or from the first if there is
        // just one, since Math.Min(1, 0) is 0. In level 1 it is due while exactly three enemies of
        // the current stage are dead. Without a current stage, the comparison is false and drops
        // stay blocked.
        var isDue = world.level == 2
            ? level.runData.currentStageIndex >= Math.Min(1, level.runData.totalStages - 1)
            : level.currentStage?.enemies.Count(static enemy => !enemy.alive) == FirstWeaponAfterKills;
        return isDue ? DropState.GUARANTEED : DropState.BLOCKED;
    }

    // ---- Chances

    public static float GetCashDropChance() => Chance(LootType.CASH, Corvane.gameConfig.loot_cash_drop_percent);

    public static float GetGemDropChance() => Chance(LootType.GEMS, Corvane.gameConfig.loot_gem_drop_percent);

    public static float GetToolsDropChance() => Chance(LootType.TOOLS, Corvane.gameConfig.loot_wrench_drop_percent);

    /// <summary>
    /// The elite factor is applied after the clamp, so the result can pass 1, which then acts as
    /// certainty: 0.6 with a factor of 2 gives 1.2.
    /// </summary>
    public static float GetScrapDropChance(bool elite) =>
        Chance(LootType.WEAPON_SCRAP, Corvane.gameConfig.loot_scrap_drop_percent) * GetEliteFactor(elite);

    public static float GetGearFragmentDropChance(int enemyLevel)
    {
        if (!Account.IsWorkshopUnlocked()) return 0;
        // The upper bounds are exclusive: level 24 gives 0.005 and level 25 gives 0.0075.
        return Chance(LootType.GEAR_FRAGMENTS, enemyLevel switch
        {
            < 25 => 0.005f,
            < 50 => 0.0075f,
            < 100 => 0.01f,
            < 200 => 0.0125f,
            < 300 => 0.0135f,
            _ => 0.015f,
        });
    }

    public static float GetItemDropChance(bool elite) => GetItemDropState() switch
    {
        DropState.BLOCKED => 0,
        DropState.GUARANTEED => 1,
        _ => Math.Clamp(Corvane.gameConfig.loot_item_drop_percent, 0, 1) * GetEliteFactor(elite) * GetPassFactor()
            * (PlayType == PlayType.RAID ? 1 + RaidController.GetCurrentBonusMultiplierGuns() : 1),
    };

    /// <summary>
    /// The configured chance is clamped before the pass bonus is applied: 0.5 with a bonus of 0.1
    /// becomes 0.55.
    /// </summary>
    static float Chance(LootType type, float chance) => IsLootTypeDroppable(type) ? Math.Clamp(chance, 0, 1) * GetPassFactor() : 0;

    static float GetPassFactor() => PassController.IsPassPurchased() ? 1 + Corvane.gameConfig.lc_bonus_droprate_from_pass : 1;

    static float GetEliteFactor(bool elite) => elite ? Corvane.gameConfig.loot_elite_item_drop_multiplier : 1;
}
