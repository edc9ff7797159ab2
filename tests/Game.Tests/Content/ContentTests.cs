/*
 * Validates the shipped game data and reports the whole list of faults of a test at once, not just
 * the first. Some tests query the content library for rows, texts or products that are missing and
 * build a ContentProblem for each; others run a loader through FaultsOf, which turns a thrown
 * ContentException into its list of problems. Both ways end in ExpectNone, which fails when the
 * list is not empty. Tests that need a running game start one themselves and dispose it at the
 * end.
 */
using static Game.Tests.Content.Faults;

namespace Game.Tests.Content;

/// <summary>Checks the files in <c>content/</c>. A failed test lists the faults that it found.</summary>
public sealed class ContentTests
{
    /// <summary>
    /// Static because xUnit creates a new instance of the class for each test; the tests share this
    /// one library.
    /// </summary>
    static readonly ContentLibrary content = new(ContentLibrary.Game.Root);

    /// <summary>
    /// With inherit: false, a class derived from a marked type is not a kind unless it carries the
    /// attribute itself.
    /// </summary>
    static IEnumerable<Type> Kinds =>
        from type in new[] { typeof(ContentLibrary).Assembly, typeof(CorvaneGameConfig).Assembly }.SelectMany(assembly => assembly.GetTypes())
        where type.IsDefined(typeof(ContentOfAttribute), inherit: false)
        select type;

    [Fact]
    public void The_content_has_no_faults() => ExpectNone(content.Check(Kinds));

    /// <summary>
    /// The constructor runs just for the ContentException it may throw. CheckTables runs in either
    /// case, so one failure shows the faults of both.
    /// </summary>
    [Fact]
    public void The_balance_files_set_every_game_setting() =>
        ExpectNone([.. FaultsOf(() => _ = new CorvaneGameConfig()), .. CorvaneGameConfig.CheckTables()]);

    [Fact]
    public void The_packaged_configuration_can_be_read()
    {
        // ContentJson receives this list and adds its problems to it, so the list is compared
        // after Check has run.
        var problems = new List<ContentProblem>();
        const string file = "remote-config.json";
        new ContentJson(problems)
            .Check(ContentSection.Parse($"content/{file}", File.ReadAllBytes(Path.Combine(content.Root, file))), typeof(RemoteConfig));
        ExpectNone(problems);
    }

    /// <summary>
    /// The keys are lower-cased as a whole: a recipe with the id Foo needs wrt_foo and wrd_foo.
    /// </summary>
    [Fact]
    public void Every_recipe_has_a_title_and_a_description() => ExpectNone(
    [
        .. from recipe in content.All<WorkshopRecipe>()
           from key in (string[])[$"wrt_{recipe.id}".ToLowerInvariant(), $"wrd_{recipe.id}".ToLowerInvariant()]
           where !GameTexts.Has(key)
           select new ContentProblem($"content/recipes/{recipe.id}.json", 0, $"There is no text {key}."),
    ]);

    [Fact]
    public void Every_bonus_of_weapons_has_values_and_a_text()
    {
        var config = ItemControllerConfig.Parse(new());
        // Only enemies poison.
        var types = Enum.GetValues<BonusType>().Except([BonusType.MOD_POISON]).ToList();
        // A missing row shows as null rankValues. The two queries are independent, so a type that
        // lacks both its row and its text gives two faults.
        ExpectNone(
        [
            .. from type in types
               where config.GetWeaponBonusConfig(type).rankValues == null
               select new ContentProblem("content/balance/weapons.json", 0, $"There is no row for {type} in weapon_attribute_config."),
            .. from type in types
               let key = GameUtils.AffixKey(type)
               where !GameTexts.Has(key)
               select new ContentProblem("content/texts/model.json", 0, $"There is no text {key}."),
        ]);
    }

    [Fact]
    public void Every_bonus_of_gear_has_values_and_texts()
    {
        var config = ItemControllerConfig.Parse(new());
        // UNSET is excluded, so it needs neither a row nor texts.
        var ids = Enum.GetValues<GearBonusId>().Except([GearBonusId.UNSET]).ToList();
        ExpectNone(
        [
            .. from id in ids
               where config.GetGearBonusConfig(id).values == null
               select new ContentProblem("content/balance/gear.json", 0, $"There is no row for {id} in gear_bonus_config."),
            .. from id in ids
               from key in (string[])[$"gbt_{id}".ToLowerInvariant(), $"gbid_{id}".ToLowerInvariant()]
               where !GameTexts.Has(key)
               select new ContentProblem("content/texts/model.json", 0, $"There is no text {key}."),
        ]);
    }

    [Fact]
    public void Every_product_is_in_the_store_and_every_pack_has_a_title() => ExpectNone(
    [
        .. from product in PurchaseController.Products
           where StoreCatalogue.Find(product) == null
           select new ContentProblem("content/catalogues/store.json", 0, $"There is no product {product}."),
        .. from pack in Packs.InShop
           where !GameTexts.Has(pack.TitleKey)
           select new ContentProblem("content/texts/shop.json", 0, $"There is no text {pack.TitleKey}."),
    ]);

    [Fact]
    public void Every_tip_can_be_shown() => ExpectNone(
        from key in LoadingTips.Keys
        where LoadingTips.IsMissing(GameTexts.Find(key))
        select new ContentProblem("content/texts/ui.json", 0,
            $"{key} is missing, or contains the letters \"tip\", as in \"multiple\". Then the loading screen shows no tips at all."));

    [Fact]
    public void Loot_with_weapons_has_tables_up_to_the_level_of_the_last_enemies()
    {
        using var game = Quellmark.Start();
        // Levels are counted from zero, so an area with 10 levels is asked for level index 9. The
        // maximum is taken over the areas of all episodes, because a later area need not have the
        // strongest enemies.
        var highest = EpisodeController.GetConfig().episodes.SelectMany(static episode => episode.areas)
            .Max(static area => area.GetEnemyLevelForLevel(area.levels.Length - 1));
        // Compares just the last table, which relies on tables sorted by rising level and on at
        // least one table being there. With a highest enemy level of 40, a last table for level 35
        // is a fault and one for 40 passes. A last table without weapons passes at any level.
        ExpectNone(
            from loot in content.All<SpecialLootConfigData>()
            let last = loot.levelTables[^1]
            where last.weaponDropData.Length > 0 && last.level < highest
            select new ContentProblem($"content/loot/{loot.id}.json", 0,
                $"The last table is for level {last.level}, but enemies reach level {highest}. Their weapons would be too weak."));
    }

    /// <summary>
    /// Each template gets its own FaultsOf call, so one that can't be built does not hide the
    /// faults of the next.
    /// </summary>
    [Fact]
    public void Every_template_can_be_built() =>
        ExpectNone([.. content.TemplateNames.SelectMany(name => FaultsOf(() => content.Template(name).Build()))]);

    [Fact]
    public void Loading_the_items_logs_no_warnings_and_no_errors()
    {
        using var game = new ItemsGame();
        ExpectNone([.. game.Complaints]);
    }

    /// <summary>
    /// Catches ContentException alone. Any other exception leaves the method and fails the test
    /// with its own stack trace.
    /// </summary>
    static IReadOnlyList<ContentProblem> FaultsOf(Action read)
    {
        try
        {
            read();
            return [];
        }
        catch (ContentException fault)
        {
            return fault.Problems;
        }
    }
}
