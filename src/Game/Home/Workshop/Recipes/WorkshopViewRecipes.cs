/*
 * Lists the recipes of one category under headings, with a tab for each of two categories. `Setup`
 * does the main work: it throws the old rows away, sorts the recipes of the tab and creates a
 * heading or a cell for each step of the list. A tab click reaches it through `Open`, and a cell
 * click goes through `OnCellClicked` to the workshop panel. `Show` and `Hide` only switch the view
 * on and off, so the list has to be filled by `Setup`.
 */
namespace Game;

/// <summary>All recipes, in a tab for gear and a tab for materials.</summary>
public sealed class WorkshopViewRecipes : Component
{
    const float ListTop = 1010, Inset = 30, ThumbRoom = 22, AppearSeconds = 0.45f, CellsApart = 0.075f, SectionHeight = 92, MoreHeight = 160;

    static readonly TextLook sectionLook = TextLook.Button.Left with { Size = 70 };

    public ScrollView scroll = null!;
    public Rect cellParent = null!;
    public Button tabGear = null!, tabResources = null!;
    public WorkshopPanel owner = null!;

    public RecipeCategory currentTab;

    public static readonly Template<WorkshopViewRecipes> Template = Recipe.Of<WorkshopViewRecipes>((view, root) =>
    {
        var panel = root.ListPanel(ListTop);
        view.scroll = panel.ScrollList();
        // The list reaches 22 units further right to make room for the scroll thumb: 30 - 22 = 8
        // units remain at the edge. The padding of 22 below brings the cells back to 30.
        view.scroll.Rect.Stretch(Inset, Inset - ThumbRoom);
        view.cellParent = view.scroll.Content.Filled();
        view.cellParent.Object.Get<ColumnLayout>()!.Padding = new(0, ThumbRoom, Inset / 2, Inset);

        var tabs = root.Foot().AfterWayBack();
        view.tabGear = Tab("tab_gear", RecipeCategory.GEAR, view.OnGearTabClick);
        view.tabResources = Tab("tab_resources", RecipeCategory.RESOURCES, view.OnResourceTabClick);

        Button Tab(string key, RecipeCategory category, Action open)
        {
            var tab = tabs.Button(key, open, text: TextLook.GoButton with { Size = 104 }, height: LowerPart.ButtonHeight);
            tab.Rect.Grow();
            tab.Rect.Bubble(NotificationBubble.BubbleType.WORKSHOP_NEW_RECIPE_CATEGORY).workshopRecipeCategory = category;
            return tab;
        }
    });

    public void Show()
    {
        Object.Active = true;
        WorkshopPanel.SlideIn(this.Rect);
    }

    public void Hide() => Object.Active = false;

    /// <summary>
    /// With `animate`, the cells grow in one after another and the list scrolls back to its start.
    /// Without it, the scroll position is not set here, which suits a refresh of the same tab.
    /// </summary>
    public void Setup(RecipeCategory tab, bool animate)
    {
        cellParent.Object.DestroyChildrenImmediate();
        // Must be set before `UpdateTabs`, which compares each tab with it.
        currentTab = tab;
        UpdateTabs();
        // Null differs from any subcategory, so the first recipe also gets a heading. The recipes
        // come sorted by subcategory, so each heading appears once.
        RecipeSubCategory? section = null;
        var count = 0;
        foreach (var recipe in GetSorted(tab))
        {
            if (recipe.subCategory != section) AddWords(WorkshopTexts.GetSubCategoryTitle(recipe.subCategory), sectionLook, SectionHeight);
            section = recipe.subCategory;
            var cell = WorkshopRecipeCell.Template.Create(cellParent.Object);
            cell.owner = this;
            cell.Setup(recipe);
            // The delays are 0, 0.075, 0.15 seconds and so on. Headings don't count.
            if (animate) cell.Object.GrowIn(AppearSeconds, CellsApart * count++).With(Theme.Spring);
        }
        if (!Workshop.IsMaxLevel()) AddWords(LocalizedUIText.GetString("more_recipes"), TextLook.Text with { Color = Theme.Quiet }, MoreHeight);
        scroll.Content.Rebuild();
        if (animate) scroll.VerticalPosition = 1;
    }

    /// <summary>Moves the frame of the arrow keys to a recipe, because all cells of the list are new.</summary>
    public void PointTo(WorkshopRecipe recipe)
    {
        // Compares ids, so another copy of the recipe matches too. If the recipe isn't in the open
        // tab, nothing happens.
        if (Object.AllInChildren<WorkshopRecipeCell>().Find(cell => cell.recipe?.id == recipe.id) is { } cell)
            GetInParents<KeyFocus>()?.PointTo(cell.Get<Button>()!);
    }

    void AddWords(string words, TextLook look, float height)
    {
        var row = cellParent.Child("Words").Sized(0, height);
        var label = row.Label(look, words);
        label.Get<ContentFit>()!.IsEnabled = false;
        label.Rect.Stretch();
        row.Object.Wake();
    }

    /// <summary>
    /// The subcategory must stay the first key, because `Setup` starts a new heading wherever it
    /// changes. The later keys read the first reward and the first requirement, so a recipe without
    /// either would throw here.
    /// </summary>
    static IEnumerable<WorkshopRecipe> GetSorted(RecipeCategory tab) => Workshop.GetAllRecipesCopy().Where(recipe => recipe.category == tab)
        .OrderBy(static recipe => recipe.subCategory).ThenByDescending(static recipe => recipe.IsUnlocked())
        .ThenBy(static recipe => recipe.unlockLevel).ThenBy(static recipe => recipe.rewards[0].type)
        .ThenBy(static recipe => recipe.requirements[0].identifier.rarity).ThenBy(static recipe => recipe.cashPrice);

    public void OnGearTabClick() => Open(RecipeCategory.GEAR, "gears");

    public void OnResourceTabClick() => Open(RecipeCategory.RESOURCES, "resources");

    void Open(RecipeCategory tab, string tracked)
    {
        // A click on the open tab builds nothing anew, but is still tracked.
        if (tab != currentTab) Setup(tab, animate: true);
        Corvane.trackClick("workshop", tracked);
    }

    void UpdateTabs()
    {
        foreach (var (tab, category) in ((Button, RecipeCategory)[])[(tabGear, RecipeCategory.GEAR), (tabResources, RecipeCategory.RESOURCES)])
        {
            var isOpen = category == currentTab;
            tab.SetLook(isOpen ? ButtonLook.Plain : ButtonLook.Quiet);
            tab.GetInChildren<Label>()!.Color = isOpen ? Color.White : Theme.Quiet;
            tab.GetInChildren<NotificationBubble>()!.ManualCheckState();
        }
    }

    public void OnCellClicked(WorkshopRecipe recipe) => owner.OpenCraftForRecipe(recipe);
}
