/*
 * Builds the loot lists of minibosses and of the boxes found in a stage. A list is created with
 * its source and drop rules, Fill generates its content from the special loot data for a level,
 * and cash is split or added last, when the content exists. NewList sets the shared random source
 * and the cash rules, and NewBox adds the weapon rules. The gem box skips Fill and draws its
 * amount from the game config.
 */
namespace Game;

// The loot of minibosses, and of the boxes of a stage.
public static partial class LootGenerator
{
    public static LootList GetMinibossLoot(int enemyLevel)
    {
        var list = NewList("miniboss");
        list.allowWeapons = GetItemDropState() != DropState.BLOCKED;
        list.allowCurrency = CanDropCurrency();
        Fill(list, SpecialLootSource.MINI_BOSSES, enemyLevel);
        list.SplitCash(RandomSource.Range(4, 7));
        return list;
    }

    public static LootList GetLootboxLoot(int level)
    {
        var list = NewBox("lootbox");
        Fill(list, SpecialLootSource.LOOTBOX_REGULAR, level);
        list.SplitCash(RandomSource.Range(5, 9));
        return list;
    }

    public static LootList GetLootboxWeaponScrapLoot(int level)
    {
        var list = NewBox("lootbox_weaponscrap");
        Fill(list, SpecialLootSource.LOOTBOX_SCRAP, level);
        list.SplitCash(RandomSource.Range(3, 6));
        return list;
    }

    public static LootList GetLootboxAgentCardsLoot(int level)
    {
        var list = NewList("lootbox_agentcards");
        Fill(list, SpecialLootSource.LOOTBOX_AGENT_CARDS, level);
        // Adds two to three times an elite's cash roll for this level on top of the generated
        // loot: a roll of 40 gives 80 to 120.
        list.AddCash((int)MathF.Round(RandomSource.Range(2f, 3f) * RollCashDrop(GetDropConfigRow(level), elite: true)));
        return list;
    }

    public static LootList GetOperationLootboxLoot(int level, OperationDifficulty difficulty)
    {
        var list = new LootList { source = GetSource("operation_lootbox") };
        var isHarder = difficulty is OperationDifficulty.MEDIUM or OperationDifficulty.HARD or OperationDifficulty.EXTREME;
        // The difficulty is used as an offset from the EASY source, so the chest sources must keep
        // the same spacing as the difficulties. Any difficulty not listed above uses the EASY
        // chest.
        Fill(list, SpecialLootSource.OPERATIONS_CHEST_EASY + (isHarder ? (int)difficulty : 0), level);
        list.SplitCash(RandomSource.Range(3, 7));
        return list;
    }

    public static LootList GetLootboxGemsLoot()
    {
        var list = new LootList { source = GetSource("lootbox_gems") };
        var balance = Corvane.gameConfig;
        // Negative limits in the config count as 0.
        list.AddGems(RandomSource.Range(Math.Max(0, balance.lc_lootboxgems_gems_min), Math.Max(0, balance.lc_lootboxgems_gems_max)));
        return list;
    }

    static LootList NewBox(string source)
    {
        var list = NewList(source);
        // Boxes in a tutorial level get no weapons, whatever the drop state says.
        list.allowWeapons = !TutorialFlow.IsInTutorialLevel() && GetItemDropState() != DropState.BLOCKED;
        list.useWeaponOrder = true;
        return list;
    }

    static LootList NewList(string source) => new()
    {
        source = GetSource(source), customRandom = Random, allowCash = CanDropCash(), cashAddMultiplier = GetCashFactor(),
    };

    /// <summary>
    /// The running level's analytics context takes precedence; the given name is used when there is
    /// no level controller or no context.
    /// </summary>
    static string GetSource(string otherwise) => SceneReferences.LevelController?.GetCurrentAnalyticsContext() ?? otherwise;

    /// <summary>
    /// Each source passed in must have an entry in the database, as a missing one is not handled
    /// here.
    /// </summary>
    static void Fill(LootList list, SpecialLootSource source, int level) =>
        list.GenerateFromConfig(Database.GetSpecialLootData(source)!, level);
}
