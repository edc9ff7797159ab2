/*
 * Keeps the player's workshop progress: level, experience, seen recipes and craft counts.
 * Everything goes through Record, which loads the stored data on first use and caches it; methods
 * that change it call Save themselves. Level goals, rarity weights and free crafts come from the
 * balance through GetOfLevel and Balance. GainExperience raises the level and tells listeners,
 * while OnRecipeCrafted only counts crafts, so a craft's experience has to be added separately.
 */
namespace Game;

/// <summary>
/// The workshop, where the player crafts gear and materials. With each craft the workshop gains experience, which raises its level.
/// A higher level unlocks recipes and makes better gear more likely.
/// </summary>
public static partial class Workshop
{
    public const string KEY = "WORKSHOP_DATA_STORE";

    const int GoalWithoutTable = 500;

    internal static readonly Rarity[] Rarities = [.. Enum.GetValues<Rarity>().Where(static rarity => rarity != Rarity.UNSET)];

    static readonly PerProcess<State> state = new();

    [StoredAs(KEY)]
    public sealed class Data
    {
        public int level = 1;

        /// <summary>The experience gained since the last level-up.</summary>
        public int exp;

        public List<RecipeId>? seenRecipes;

        public List<GameUtils.RecipeIdInteger>? recipeCrafts;
    }

    sealed record Config(int MaxLevel, int[] XpRequirements, int[][] GearRarityCraftWeights, int FreeCraftsGearBody);

    sealed class State
    {
        public Data? data;
        public Action? experienceChanged;
    }

    public static event Action OnExperienceChanged
    {
        add => state.Value.experienceChanged += value;
        remove => state.Value.experienceChanged -= value;
    }

    static Data Record => state.Value.data ??= GameStorage.LoadOrNew<Data>();

    /// <summary>
    /// The lower limits keep a bad balance usable: the top level is at least 1, and free crafts are
    /// never negative.
    /// </summary>
    static readonly FromBalance<Config> config = new(static balance => new(
        Math.Max(1, balance.workshop_max_level),
        Utils.JsonWrap<int>.FromJson(balance.workshop_xp_requirements),
        Utils.JsonWrap2<int>.FromJson(balance.workhshop_gear_rarity_craft_weights),
        Math.Max(0, balance.workshop_free_crafts_gear_body)));

    static Config Balance => config.Value;

    /// <summary>
    /// Drops the cached values without saving or telling listeners. The next access loads the
    /// stored data again.
    /// </summary>
    public static void Clear()
    {
        state.Value.data = null;
        config.Clear();
    }

    public static void ResetData()
    {
        state.Value.data = new();
        Save();
        state.Value.experienceChanged?.Invoke();
    }

    static void Save() => GameStorage.Save(Record);

    // ---- Recipes

    public static List<WorkshopRecipe> GetAllRecipesCopy() => [.. Database.Reference.workshopRecipes];

    public static List<WorkshopRecipe> GetAllAvailableRecipes() => Database.Reference.workshopRecipes.FindAll(static recipe => recipe.IsUnlocked());

    public static WorkshopRecipe? GetRecipeForId(RecipeId id) => Database.Reference.workshopRecipes.Find(recipe => recipe.id == id);

    public static void OnRecipeEntered(RecipeId id)
    {
        // A second visit neither adds a duplicate nor writes to storage.
        if (IsRecipeSeen(id)) return;
        (Record.seenRecipes ??= []).Add(id);
        Save();
    }

    public static bool IsRecipeSeen(RecipeId id) => Record.seenRecipes?.Contains(id) ?? false;

    public static bool AnyNewRecipes() => GetAllAvailableRecipes().Exists(IsInviting);

    public static bool AnyNewRecipesInCategory(RecipeCategory category) =>
        GetAllAvailableRecipes().Exists(recipe => recipe.category == category && IsInviting(recipe));

    /// <summary>
    /// A recipe invites while it is unseen and the player can pay for it. Entering it ends that for
    /// good, even if it wasn't crafted.
    /// </summary>
    static bool IsInviting(WorkshopRecipe recipe) => !IsRecipeSeen(recipe.id) && recipe.HaveResourcesForCraft();

    // ---- Level

    public static int GetCurrentWorkshopLevel() => Record.level;
    public static int GetCurrentExperience() => Record.exp;
    public static int GetCurrentExperienceGoal() => GetExperienceGoalAtLevel(Record.level);

    public static int GetExperienceGoalAtLevel(int level) => GetOfLevel(Balance.XpRequirements, level, GoalWithoutTable);

    public static bool IsLevelMaxLevel(int level) => level >= Balance.MaxLevel;
    public static bool IsMaxLevel() => IsLevelMaxLevel(Record.level);

    /// <summary>
    /// Adds the goals of all finished levels to the current experience. At level 3 with goals 100
    /// and 200 and 50 gained since, the total is 350.
    /// </summary>
    public static int CalculateTotalExperience() => Enumerable.Range(1, Math.Max(Record.level - 1, 0)).Sum(GetExperienceGoalAtLevel) + Record.exp;

    public static void GainExperience(int amount)
    {
        if (amount < 1) return;
        var record = Record;
        record.exp += amount;
        // One gain can pass several levels. With goals 100 and 200, level 1 and 80 experience, a
        // gain of 250 makes 330, then 230 at level 2, then 30 at level 3.
        while (!IsMaxLevel() && record.exp >= GetCurrentExperienceGoal())
        {
            // Must come before the level rises, because the goal is looked up by the current
            // level.
            record.exp -= GetCurrentExperienceGoal();
            // The level is raised inside this call's argument. Without the call the level would
            // stay and the loop would take off the same goal again.
            AnalyticsEvents.SendEvent_workshop_levelup(++record.level);
        }
        // Experience isn't collected at the top level. Min also brings down a stored level that
        // lies above the balance's maximum.
        if (IsMaxLevel()) (record.level, record.exp) = (Math.Min(record.level, Balance.MaxLevel), 0);
        state.Value.experienceChanged?.Invoke();
        Save();
    }

    /// <summary>
    /// Gives exactly what is missing for the next level. At the top level the gain is dropped
    /// again.
    /// </summary>
    public static void DebugGainLevel() => GainExperience(GetCurrentExperienceGoal() - GetCurrentExperience());

    public static List<GameUtils.RarityNumber> GetCurrentRarityWeights()
    {
        var weights = GetOfLevel(Balance.GearRarityCraftWeights, Record.level, []);
        if (!Array.Exists(weights, static weight => weight > 0)) weights = [100];      // all common
        // The rarity's number is its position in the row. A row [70, 30] gives 70 and 30 to the
        // rarities numbered 0 and 1, and the rest get 0 because the row is too short.
        return [.. Rarities.Select(rarity => new GameUtils.RarityNumber { rarity = rarity, amount = weights.ElementAtOrDefault((int)rarity) })];
    }

    public static Rarity RollGearRarity()
    {
        var weights = GetCurrentRarityWeights();
        return Utils.WeightedRandom(weights.ConvertAll(static entry => entry.amount), weights.ConvertAll(static entry => entry.rarity));
    }

    /// <summary>
    /// Levels count from 1 and rows from 0. In a table of 3 rows, level 1 reads row 0, and level 5
    /// reads row 2, since the last row serves all higher levels.
    /// </summary>
    static T GetOfLevel<T>(T[] table, int level, T otherwise) => table.Length == 0 ? otherwise : table[Math.Clamp(level - 1, 0, table.Length - 1)];

    // ---- Crafts

    public static int GetTotalFreeCraftCount(RecipeId id) => id == RecipeId.GEAR_BODY ? Balance.FreeCraftsGearBody : 0;

    /// <returns>the remaining free crafts minus the planned crafts; -2 means that two planned crafts cost cash</returns>
    public static int GetFreeCraftCountLeft(RecipeId id, int plannedCrafts)
    {
        var crafted = Record.recipeCrafts?.Where(entry => entry.id == id).Sum(static entry => entry.value) ?? 0;
        // Overused free crafts are cut to 0 before the plan is taken off. With 3 free, 5 crafted
        // and 2 planned the result is -2, not -4, so only planned crafts count as paid.
        return Math.Max(0, GetTotalFreeCraftCount(id) - crafted) - plannedCrafts;
    }

    public static void OnRecipeCrafted(WorkshopRecipe recipe, int crafts, IReadOnlyList<LootElement> claimed)
    {
        // Only the first claimed element is reported, or a default one if nothing was claimed.
        AnalyticsEvents.SendEvent_blueprint_crafted(recipe, claimed is [var first, ..] ? first : default);
        var counts = Record.recipeCrafts ??= [];
        // Each recipe has one running total, which GetFreeCraftCountLeft reads. The index is
        // needed because the entry is replaced by a changed copy, not edited in place.
        var index = counts.FindIndex(entry => entry.id == recipe.id);
        if (index < 0) counts.Add(new() { id = recipe.id, value = crafts });
        else counts[index] = counts[index] with { value = counts[index].value + crafts };
        Save();
    }
}
