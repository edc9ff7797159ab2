/*
 * Plays runs to their end and checks what the end screens offer, what the wallet receives and what
 * the save holds afterwards. The constructor starts a level in the inherited save directory and
 * keeps the process in the inherited field game. The tests prepare loot or money, end the run by
 * leaving, dying or winning, wait until the panel has settled, and then use its buttons. The
 * static properties look up the scene references again at each use, so they follow the level that
 * is loaded at that moment. Two tests then restart the game, one from the same save and one from
 * copies of it.
 */
namespace Game.Tests;

public sealed class EndOfRunTests : SavedGameTests
{
    /// <summary>
    /// Price must match what the gem button charges: paying leaves 50 - 20 = 30 gems, and Price - 1
    /// = 19 is the largest amount that is still too small.
    /// </summary>
    const int Cash = 480, Gems = 50, Price = 20;

    public EndOfRunTests() => game = StartLevel();

    static DropController Drops => SceneReferences.DropController!;
    static GameLose Lost => SceneReferences.UIDirector!.GetPanel<GameLose>()!;
    /// <summary>
    /// The cast throws if the lose panel shows another kind of inner screen, so a wrong screen
    /// fails here and not later at a button.
    /// </summary>
    static RunLoot Loot => ((GameLoseInternalRegular)Lost.activeInternal!).loot;

    /// <summary>After a lost run, the player can still get the loot that was left in the stage. It costs an ad or gems.</summary>
    [Theory]
    [InlineData("ad", Cash, Gems)]
    [InlineData("ad that fails", 0, Gems)]
    [InlineData("gems", Cash, Gems - Price)]
    [InlineData("too few gems", 0, Price - 1)]
    [InlineData("leave it", 0, Gems)]
    public void LootThatWasLeftBehindIsGivenOnce(string way, int cash, int gems)
    {
        ((HouseAds)Ads.Provider).course = way == "ad" ? HouseAds.Course.Pays : HouseAds.Course.Fails;
        // This is 1 for "gems" and "too few gems", the two ways that press the gem button below,
        // and 0 for the ad ways and "leave it".
        Corvane.gameConfig.remove_video_rewards = way.EndsWith("gems", StringComparison.Ordinal) ? 1 : 0;
        CurrencyWallet.SetGems(way == "too few gems" ? Price - 1 : Gems);
        Drops.Unpicked.currencyData.cash = Cash;
        SceneReferences.GameController!.AbandonWorld();
        Assert.True(game.Until(() => Loot.buttonLose.Object is { Active: true, LocalScale.X: 1 }, within: 8));
        // Without this wait, the first tap would come within DoublePress.Seconds of the moment the
        // buttons are ready.
        game.Run(DoublePress.Seconds);

        var button = way == "leave it" ? Loot.buttonLose : way.StartsWith("ad", StringComparison.Ordinal) ? Loot.buttonClaim : Loot.buttonClaimGems;
        if (way == "gems") game.PayWithKeys();
        game.Tap(button);
        // The second tap must change nothing: a doubled claim would show as 960 cash instead of
        // 480, or as 10 gems instead of 30.
        game.Tap(button);
        game.Run(3);
        // A failed ad or a lack of gems leaves the offer open, so in these two cases the next
        // button must still be hidden.
        var isDecided = way is not ("too few gems" or "ad that fails");
        Assert.Equal(isDecided, ((GameLoseInternalRegular)Lost.activeInternal!).buttonNext.Object.Active);
        Assert.Equal((cash, gems), (CurrencyWallet.GetCash(), CurrencyWallet.GetGems()));
        Assert.Equal(way == "gems" ? 1 : 0, Marrowind.Events.Count(static sent => sent is { Name: "claim_items_lose", Text: "gems" }));

        // The second process reads the same directory, so the amounts must have reached the save
        // before the kill. The loot of the old run must not come back in the new one.
        game.Kill();
        game = StartLevel();
        Assert.Equal((cash, gems), (CurrencyWallet.GetCash(), CurrencyWallet.GetGems()));
        Assert.False(Drops.HasCollectedLoot() || Drops.HasUncollectedLoot());
    }

    [Fact]
    public void TheEndScreenAlsoOffersLootThatDropsAfterTheAgentsDeath()
    {
        // The order matters: the cash drops after the death but before the screen opens, so the
        // screen must not take its list at the moment of death.
        SceneReferences.Player!.LostAllHealth();
        DropCash(Cash, SceneReferences.Player.Object.Position + Vector3.UnitY);
        Assert.True(game.Until(() => Lost.IsVisible, within: 10));
        Assert.Equal(Cash, Loot.lootNotPicked.cells.Single().GetData().amount);
    }

    [Fact]
    public void TheEndScreenSortsAndSumsTheLoot()
    {
        // The goods are added in another order than the expected one, so the row has to sort them
        // itself.
        var list = new LootList();
        list.AddWeapon(LootGenerator.CreateItemWeapon(Rarity.RARE, WeaponId.UZI, 3), skip: false);
        list.AddCash(50);
        list.AddGems(3);
        list.AddTools(1);
        list.AddWeapon(LootGenerator.CreateItemWeapon(Rarity.UNCOMMON, WeaponId.AKM, 3), skip: false);
        list.AddWeaponScrap(WeaponCategory.PISTOL, 7);
        var row = Loot.lootNotPicked;
        row.Setup(list, LayoutGameOver.LayoutContent.ALL, 1);
        Assert.Equal(2.305f, row.totalDelay, 3);
        Assert.Equal([LootType.WEAPON, LootType.WEAPON, LootType.WEAPON_SCRAP, LootType.GEMS, LootType.CASH, LootType.TOOLS],
            row.cells.Select(cell => cell.GetData().type));
        // The rare weapon was added first, so an uncommon one in front proves that weapons are
        // sorted among themselves, too.
        Assert.Equal(Rarity.UNCOMMON, row.cells[0].GetData().weapon!.rarity);

        var mine = Loot.lootCurrencies;
        mine.Setup(list, LayoutGameOver.LayoutContent.CURRENCY, 0);
        // The currency row already holds the list's currencies and now gets them a second time: 7
        // scrap become 14, 3 gems 6, 50 cash 100 and 1 tool 2. The two weapons are new to it and
        // are appended with 1 each.
        foreach (var cell in row.cells) mine.UpdateForCell(cell);
        // Equal goods are added up in one cell, but each weapon keeps its own cell.
        Assert.Equal([14, 6, 100, 2, 1, 1], mine.cells.Select(cell => cell.GetData().amount));
    }

    [Fact]
    public void TheNameOfARewardPointsAtIt()
    {
        Screen.Resize(1280, 720);
        var list = new LootList();
        // One kind of scrap for each category gives seven different cells, the number that the
        // wait below expects.
        for (var category = WeaponCategory.PISTOL; category <= WeaponCategory.LIGHT_MACHINE_GUN; category++) list.AddWeaponScrap(category, 7);
        Drops.Picked.Append(list.GetDropsCollection());
        SceneReferences.GameController!.AbandonWorld();
        Assert.True(game.Until(static () => Loot.lootCurrencies.cells.Count == 7, within: 8));
        game.Run(2);
        var cell = Loot.lootCurrencies.cells[0];
        cell.visual.OnButtonClicked();
        Assert.Equal(cell.Rect.Center.X, Popover.Instance!.arrow.Center.X, 0.01f);
    }

    [Fact]
    public void TheUpgradeHintLeadsToTheWeapon()
    {
        // The hint needs these amounts before the lose screen opens. Pistols are the one category
        // that gets anything here, so the hint must lead to a pistol.
        CurrencyWallet.SetCash(10_000);
        CurrencyWallet.Add(WeaponCategory.PISTOL, 90, raiseEvent: false);
        Drops.Picked.currencyData.cash = Cash;
        SceneReferences.GameController!.AbandonWorld();
        var hint = ((GameLoseInternalRegular)Lost.activeInternal!).upgradeBlob.Object;
        Assert.True(game.Until(() => hint is { Active: true, LocalScale.X: 1 }, within: 8));
        game.Tap(hint.Get<Button>()!);
        // The tap leads from the level to the menu, which has its own UIDirector, so the reference
        // is read again at each check.
        Assert.True(game.Until(static () => SceneReferences.UIDirector is UIDirectorMenu menu && menu.IsPopupFirst<MenuItemPopup>()));
        Assert.Equal(WeaponCategory.PISTOL, SceneReferences.UIDirector!.GetPopup<MenuItemPopup>()!.data!.GetWeaponData()!.category);
    }

    [Fact]
    public void WithoutAnEndScreenTheMenuOpensRightAfterTheRun()
    {
        var won = SceneReferences.UIDirector!.GetPanel<GameWin>()!;
        // With no inner screen to show, entering the panel must load the menu at once instead of
        // waiting for a button that doesn't exist.
        won.activeInternal = null;
        SceneReferences.UIDirector.EnterPanel<GameWin>();
        Assert.False(won.IsVisible);
        Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName)));
    }

    /// <summary>Instead of killing the game, the test copies the save at many moments, and starts the game with each copy.</summary>
    [Fact]
    public void KillingTheGameNeverLosesOrDoublesAReward()
    {
        // The near cash falls on the player and is picked up, while the far cash lies 60 units
        // away and stays behind. So the wallet may hold 100 or, after the claim, 400; a double
        // claim would give 700. The limit longest is in seconds of real time.
        const int near = 100, far = 300, framesBetweenCopies = 60, longest = 60;
        Corvane.gameConfig.remove_video_rewards = 1;
        // After two skipped stages the player is in the last one, so FinishStage below wins the
        // level.
        for (var stage = 0; stage < 2; stage++)
        {
            var before = SceneReferences.LevelController!.currentStage;
            SceneReferences.GameController!.FastSkipStage();
            Assert.True(game.Until(() => SceneReferences.LevelController is { stageLoaded: true } level && level.currentStage != before));
        }
        var player = SceneReferences.Player!.Object.Position;
        DropCash(near, player + Vector3.UnitY);
        DropCash(far, player + new Vector3(0, 1, 60));
        game.Run(2);
        Assert.Equal(near, CurrencyWallet.GetCash());
        SceneReferences.LevelController!.currentStage!.FinishStage();

        var killed = new List<(string Saves, int Cash, int Gems)>();
        var end = Time.RealNow + longest;
        for (var frame = 1; !Scenes.IsLoaded(GameUtils.MenuSceneName); frame++)
        {
            Assert.True(Time.RealNow < end);
            game.Frame();
            if (SceneReferences.UIDirector?.GetPanel<GameWin>()
                is { IsVisible: true, inputCatcher.Object.Active: false, activeInternal: GameWinInternalRegular won })
            {
                // The handlers are called directly and may be called again in later frames while
                // the buttons are still shown, so a repeated call must not pay twice.
                if (won.loot.buttonClaimGems.Object is { Active: true, LocalScale.X: 1 }) won.loot.OnClaimButtonGems();
                if (won.buttonNext.Object is { Active: true, LocalScale.X: 1 }) won.OnNextButton();
            }
            var shown = SceneReferences.DropController?.Picked.currencyData.cash ?? 0;
            // This reads the stored record, not the wallet in memory. The save may be ahead of the
            // picked cash, but must not be behind it.
            var kept = GameStorage.LoadOrNew<CurrencyData>();
            var (cash, gems) = (kept.cash, kept.gems);
            Assert.True(cash >= shown && cash is near or near + far);
            if (frame % framesBetweenCopies > 0) continue;
            var copy = Directory.CreateTempSubdirectory("killed").FullName;
            // The game is still running during the copy. The pattern also takes files whose names
            // go on after "save.db", so they stay together with the main file.
            foreach (var file in Directory.GetFiles(saves, "save.db*")) File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
            killed.Add((copy, cash, gems));
        }
        Assert.Equal(near + far, CurrencyWallet.GetCash());
        // Distinct keeps the order of first appearance, so copies must exist from before and from
        // after the claim. Otherwise the restarts below would prove little.
        Assert.Equal([near, near + far], killed.Select(static one => one.Cash).Distinct());
        game.Dispose();
        foreach (var (copy, cash, gems) in killed)
        {
            game = Quellmark.Start(copy, seed: 1);
            Scenes.Load(GameUtils.MenuSceneName);
            Assert.True(game.Until(() => Scenes.IsLoaded(GameUtils.MenuSceneName)));
            Assert.Equal((cash, gems), (CurrencyWallet.GetCash(), CurrencyWallet.GetGems()));
            game.Dispose();
            Directory.Delete(copy, recursive: true);
        }
    }

    /// <summary>
    /// Shows a cash drop from the pool at an exact place. The distance to the player then decides
    /// whether it is picked up.
    /// </summary>
    static void DropCash(int cash, Vector3 place) =>
        ObjectPool.Show(DropTemplates.Of(LootType.CASH)!, place, Quaternion.Identity)
        .Get<LootDrop>()!.Spawn(new() { type = LootType.CASH, amount = cash });

    GameProcess StartLevel()
    {
        var process = Quellmark.Start(saves, seed: 1);
        KnownAmounts.Use();
        NewGamePreparation.PrepareNewGame(PlayType.STORY);
        process.EnterLevel();
        return process;
    }
}
