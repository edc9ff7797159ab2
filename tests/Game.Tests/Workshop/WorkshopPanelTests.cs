/*
 * Checks what the workshop panel shows and how its views lead to one another: recipe list,
 * crafting, finished craft, chances and choice of amount. Every test calls Enter, which writes
 * saved levels, loads the menu and opens the panel. Some then hand items straight to
 * OnItemsReceived, which shows the finished view without a craft. The properties search the
 * current scene on each read, so they are of use only once the menu is loaded.
 */
namespace Game.Tests;

public sealed class WorkshopPanelTests : IDisposable
{
    readonly GameProcess game = Quellmark.Start(seed: 1);

    public WorkshopPanelTests() => KnownAmounts.Use();

    static UIDirector Director => SceneReferences.UIDirector!;
    static WorkshopPanel Panel => Director.GetPanel<WorkshopPanel>()!;

    /// <summary>
    /// The order in the tree is taken as the order on screen. The list has to be read again after a
    /// change of tab.
    /// </summary>
    static List<WorkshopRecipeCell> Cells => Panel.viewRecipes.Object.AllInChildren<WorkshopRecipeCell>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void RecipesOfASectionAreSortedByLevelAndNewOnesAreMarkedUntilOpened()
    {
        // The fragments are claimed before the panel opens, because a recipe is marked as new only
        // if the player has the resources for it.
        LootElement.Claim(new() { type = LootType.GEAR_FRAGMENTS, amount = 10 });
        Enter(level: 3);
        var all = Workshop.GetAllRecipesCopy().FindAll(static recipe => recipe.category == RecipeCategory.GEAR);
        // A cell shows only a title, so its recipe is found by that title. The count of distinct
        // recipes then fails if one is missing or if two share a title.
        var shown = Cells.ConvertAll(cell => all.Find(recipe => WorkshopTexts.GetRecipeTitle(recipe.id) == cell.title.Text)!);
        Assert.Equal(all.Count, shown.Distinct().Count());
        // Compares each cell with its neighbour: the subcategory decides first, then the unlock
        // level, and equal levels may stand in either order.
        foreach (var (before, after) in shown.Zip(shown.Skip(1)))
            Assert.True(before.subCategory < after.subCategory || before.subCategory == after.subCategory && before.unlockLevel <= after.unlockLevel);
        Assert.All(Cells.Zip(shown), static one =>
        {
            Assert.Equal(one.Second.unlockLevel > 3, one.First.blockLocked.Object.Active);
            Assert.Equal(one.Second.unlockLevel <= 3 && one.Second.HaveResourcesForCraft(),
                one.First.newRecipe.Object.Active && one.First.newRecipe.visual.Object.Active);
        });

        Assert.True(Cells[0].newRecipe.visual.Object.Active);
        game.Tap(Cells[0].Get<Button>()!);
        Assert.Equal((true, false), (Panel.viewCraft.Object.Active, Panel.viewRecipes.Object.Active));
        // The first click goes back from the recipe to the list. The second must not close the
        // panel as well.
        game.DoubleClick(Panel.exitButton);
        Assert.Equal((true, false), (Panel.IsVisible, Cells[0].newRecipe.visual.Object.Active));
        game.Tap(Panel.viewRecipes.tabResources);
        Assert.NotEmpty(Cells);
        // Leaving the panel from another tab and coming back must open the GEAR tab again.
        Director.EnterPanel<MenuViewer>();
        game.Run(0.5f);
        Assert.Equal((false, true), (Panel.IsVisible, SceneReferences.PodiumAgent!.Object.ActiveInTree));
        Director.EnterPanel<WorkshopPanel>();
        Assert.Equal(RecipeCategory.GEAR, Panel.viewRecipes.currentTab);
    }

    [Fact]
    public void TheKeyboardFocusReturnsToTheRecipeThatWasOpen()
    {
        Enter(level: 3);
        game.Press(Key.Down, Key.Down);
        var opened = Chosen();
        Assert.NotNull(opened);
        game.Press(Key.Enter);
        game.Run(1);
        // While the recipe is open the focus is on no recipe cell, so the name is null.
        Assert.Null(Chosen());
        game.Press(Key.Escape);
        game.Run(1);
        Assert.Equal(opened, Chosen());

        // Compares titles rather than cells, so the test holds even if the list makes new cells.
        static string? Chosen() => Director.Get<KeyFocus>()!.Chosen?.Get<WorkshopRecipeCell>()?.title.Text;
    }

    [Fact]
    public void ANewLevelIsShownAfterATapOnContinue()
    {
        Enter(level: 9);
        var before = Panel.labelTitle.Text;
        Panel.OnItemsReceived([new() { type = LootType.TOOLS, amount = 1 }]);
        // The experience is far more than level 9 needs, so the workshop reaches level 10, the
        // highest. The title must keep the old level until the player leaves the finished view.
        Workshop.GainExperience(1_000_000);
        game.Run(2);
        Assert.Equal(before, Panel.labelTitle.Text);
        game.Tap(Panel.viewFinishedCraft.continueButton);
        game.Run(2);
        // The brackets belong to the markup around the number, so 10 can't match as part of a
        // longer number.
        Assert.Contains(">10<", Panel.labelTitle.Text);
        Assert.Equal((LocalizedUIText.GetString("max_level"), 1f), (Panel.labelProgressAmount.Text, Panel.fillProgress.FillAmount));
    }

    [Fact]
    public void TheButtonBesideNewGearOpensTheGearInTheBag()
    {
        Enter(level: 1);
        Panel.OnItemsReceived([new() { type = LootType.GEAR, amount = 1, gear = LootGenerator.CreateItemGear(Rarity.EPIC, GearId.CAP) }]);
        game.Run(4);
        game.Tap(Panel.viewFinishedCraft.gotoGearButton);
        game.Run(0.5f);
        // If another view is open the cast gives null, and the next assertion fails instead of
        // this line.
        var kit = Director.GetPanel<MenuViewer>()!.GetCurrentView() as MenuViewInventory;
        Assert.IsType<InventoryDisplayTabGear>(kit?.inventoryDisplay.GetOpenTab());
        Assert.False(Panel.IsVisible);
    }

    [Fact]
    public void ThePlayerCanSeeTheChanceOfEachRarityAndChooseHowManyToolsToUse()
    {
        Enter(level: 8);
        Panel.OnInfoButton();
        // The five chances add up to 100%: 55 + 27.5 + 14 + 3 + 0.5.
        var luck = Panel.viewCraftInfo;
        Assert.Equal(["55.0%", "27.5%", "14.0%", "3.0%", "0.5%"], ((Label[])[luck.labelChanceCommon, luck.labelChanceUncommon,
            luck.labelChanceExceptional, luck.labelChanceRare, luck.labelChanceEpic]).Select(static label => label.Text));
        luck.Hide();

        // Starts at -1, a value the slider can't give, so the result proves that the callback ran.
        var (select, chosen) = (Panel.viewSelect, -1);
        // The player has 20 tools but may use at most 12, so the choice starts at 12. Half of the
        // slider is then 6.
        select.Setup(new() { type = LootType.TOOLS, amount = 20 }, 0, 12, amount => chosen = amount);
        select.Show();
        Assert.Equal("12", select.labelSelectedNow.Text);
        select.slider.Value = 0.5f;
        select.OnOkButton();
        Assert.Equal((6, false), (chosen, select.Object.Active));
    }

    [Fact]
    public void AMaterialThatStaysInTheListKeepsItsCell()
    {
        Enter(level: 1);
        var row = Panel.Rect.Row();
        var list = row.Object.Add<WorkshopAddedCellList>();
        list.cellParent = row;
        LootElement Scrap(string id, int amount) => new() { type = LootType.WEAPON_SCRAP, amount = amount, customIdentifier = id };
        list.TryUpdate([Scrap("1", 5), Scrap("2", 5)]);
        var first = row.Object.Children[0];
        // The second update drops "2", adds "3" and raises "1" from 5 to 8. Though "1" is now
        // passed last, it keeps its cell and its place, and "3" goes behind it.
        list.TryUpdate([Scrap("3", 1), Scrap("1", 8)]);
        // Gives the cell of the dropped material time to disappear.
        game.Run(0.5f);
        Assert.Equal(["1 8", "3 1"], row.Object.Children.Select(static child => child.Get<WorkshopAddedCell>()!.GetLootElement())
            .Select(static element => $"{element.customIdentifier} {element.amount}"));
        Assert.Same(first, row.Object.Children[0]);
    }

    void Enter(int level)
    {
        TutorialFlow.ForceMainComplete();
        GameStorage.Save(new Account.Data { level = 9 });
        // The last claimed level equals the current one, so no level reward is waiting in the menu
        // to get in the way.
        GameStorage.Save(new XpChangedReactor.Data { level = 9, lastLevelUpClaimed = 9 });
        GameStorage.Save(new Workshop.Data { level = level });
        // Drops the data held in memory, so that the values saved above are read when the menu
        // loads. Clearing has to come after saving and before loading.
        Account.Clear();
        Workshop.Clear();
        Scenes.Load(GameUtils.MenuSceneName);
        // The scene alone is not enough: its menu panel must be visible before the workshop can be
        // entered.
        Assert.True(game.Until(static () => Scenes.IsLoaded(GameUtils.MenuSceneName) && Director.GetPanel<MenuViewer>()?.IsVisible == true));
        game.Run(0.5f);
        Director.EnterPanel<WorkshopPanel>();
        game.Run(3);
    }
}
