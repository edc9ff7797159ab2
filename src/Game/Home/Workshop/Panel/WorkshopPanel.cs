/*
 * Switches between the recipe list and the crafting view and keeps the level card up to date.
 * Every change of main view goes through HideAllViews, which also cancels a running craft, and
 * then sets up and shows the next view. Experience changes arrive through an event while the panel
 * is enabled; they animate the level bar at once, or after the result view has closed.
 */
namespace Game;

/// <summary>The screen of the workshop, which turns spare things into better ones. It shows the list of recipes or one recipe.</summary>
[KnownIn(SceneKind.Menu, Order = 1)]
public sealed partial class WorkshopPanel : DoorPanel
{
    const float GainSeconds = 0.45f, SlideSeconds = 0.35f, SlidesFrom = -220;

    static readonly (float Feet, float Height) fromAfar = (0.388f, 0.225f), fromNearby = (0.552f, 0.335f);

    /// <summary>
    /// The values last given to the level card. RefreshLevel compares new ones with them, and Grow
    /// starts its animation from them.
    /// </summary>
    int shownLevel, shownXp, shownGoal;

    /// <summary>
    /// Set when experience changes behind the open result view, and cleared when that view closes.
    /// </summary>
    bool mustRefreshLevel;

    protected override SoundEffect? OpenSound => Sounds.craftPanelOpen;

    protected override SoundEffect? CloseSound => Sounds.craftPanelClose;

    public CoffeeMachine? Machine { get; private set; }

    /// <summary>
    /// The owners come first, because viewCraft.InitialSetup reads owner.levelCard.
    /// </summary>
    protected override void OnSetup()
    {
        viewRecipes.owner = this;
        viewCraft.owner = this;
        viewFinishedCraft.owner = this;
        viewFinishedCraft.OnClose += OnFinishedCraftClosed;
        viewCraft.InitialSetup();
    }

    /// <summary>
    /// Changes made while the panel is disabled are not heard; Show makes up for them by refreshing
    /// the level without animation.
    /// </summary>
    protected override void Enabled() => Workshop.OnExperienceChanged += OnWorkshopExperienceChanged;

    protected override void Disabled() => Workshop.OnExperienceChanged -= OnWorkshopExperienceChanged;

    /// <summary>Builds the list of recipes before the panel opens, because the first build is slow.</summary>
    public void Prepare()
    {
        // Setting up the list while the panel is visible would throw the player back to the gear
        // tab.
        if (!IsVisible) viewRecipes.Setup(RecipeCategory.GEAR, animate: false);
    }

    // ---- Opening and closing

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        // Stays null without a roof stage, so users of Machine must allow for that. It is set
        // before ShowRecipes, whose hiding of the crafting view puts the machine to rest.
        Machine = SceneReferences.RoofStage?.Show(CoffeeMachine.Template);
        ShowRecipes(RecipeCategory.GEAR, animate: true);
        Corvane.trackScreen("workshop");
        RefreshLevel(animated: false);
    }

    protected override void OnClosed() => Machine = null;

    /// <summary>Returns from a recipe to the list, or from the list to the menu.</summary>
    public override void OnExitButton()
    {
        if (viewRecipes.Object.Active)
        {
            base.OnExitButton();
            return;
        }
        Sounds.backButton?.Play();
        // Keeps the tab the player came from. The crafting view still holds its recipe after being
        // hidden, so the list can then point to it.
        ShowRecipes(viewRecipes.currentTab, animate: false);
        viewRecipes.PointTo(viewCraft.recipe);
    }

    // ---- The views

    void HideAllViews()
    {
        viewRecipes.Hide();
        viewCraft.Hide();
        viewSelect.Hide();
        viewFinishedCraft.Hide();
        viewCraftInfo.Hide();
    }

    void ShowRecipes(RecipeCategory tab, bool animate)
    {
        HideAllViews();
        labelScreen.Text = LocalizedUIText.GetString("workshop");
        viewRecipes.Show();
        viewRecipes.Setup(tab, animate);
        SceneReferences.PortraitView?.Show(fromAfar.Feet, fromAfar.Height);
    }

    internal static void SlideIn(Rect lowerPart)
    {
        // Stops an earlier slide, which would otherwise compete with this one for the same
        // position.
        Tween.Kill(lowerPart);
        lowerPart.AnchoredPosition = new(0, SlidesFrom);
        lowerPart.AnchorYTo(0, SlideSeconds).With(Ease.OutCubic).RealTime();
    }

    public void OpenCraftForRecipe(WorkshopRecipe recipe)
    {
        Workshop.OnRecipeEntered(recipe.id);
        // Hiding must come before viewCraft.Setup, since Hide switches off the experience label
        // that Setup may switch on.
        HideAllViews();
        labelScreen.Text = WorkshopTexts.GetRecipeTitle(recipe.id);
        viewCraft.Setup(recipe);
        viewCraft.Show();
        SceneReferences.PortraitView?.Show(fromNearby.Feet, fromNearby.Height);
    }

    public void TryOpenRecipe(RecipeId id)
    {
        if (Workshop.GetRecipeForId(id) is { } recipe) OpenCraftForRecipe(recipe);
    }

    /// <summary>
    /// Entering the panel shows the list first; the recipe then replaces it. If no recipe has this
    /// id, the list simply stays.
    /// </summary>
    public static void OpenAt(RecipeId id)
    {
        var director = SceneReferences.UIDirector!;
        director.EnterPanel<WorkshopPanel>();
        director.GetPanel<WorkshopPanel>()!.TryOpenRecipe(id);
    }

    public void OnItemsReceived(IReadOnlyList<LootElement> claimed) => viewFinishedCraft.Open(claimed);

    public void OnInfoButton() => viewCraftInfo.Show();

    // ---- The workshop's level

    void OnWorkshopExperienceChanged()
    {
        if (viewFinishedCraft.IsOpen) mustRefreshLevel = true;
        else RefreshLevel(animated: true);
    }

    void OnFinishedCraftClosed()
    {
        if (!mustRefreshLevel) return;
        mustRefreshLevel = false;
        RefreshLevel(animated: true);
    }

    void RefreshLevel(bool animated)
    {
        var (level, xp, goal) = (Workshop.GetCurrentWorkshopLevel(), Workshop.GetCurrentExperience(), Workshop.GetCurrentExperienceGoal());
        Tween.Kill(labelProgressAmount);
        // The bar grows only if something has changed, the level shown before was not the highest,
        // and the level has not dropped. In all other cases the new values are written directly.
        if (animated && (level, xp) != (shownLevel, shownXp) && !Workshop.IsLevelMaxLevel(shownLevel) && level >= shownLevel) Grow(level, xp);
        else ShowLevel(level, xp, goal);
        shownLevel = level;
        shownXp = xp;
        shownGoal = goal;
    }

    /// <summary>Fills the bar once for each new level, and then up to the present experience.</summary>
    void Grow(int level, int xp)
    {
        var course = Tween.Sequence(owner: labelProgressAmount).RealTime();
        var (from, goal) = (shownXp, shownGoal);
        ShowLevel(shownLevel, from, goal);
        // From level 3 at 80/100 to level 5 at 30, the bar fills from 80 to 100, restarts at level
        // 4 and fills to that level's goal, then restarts at level 5 and fills to 30.
        for (var next = shownLevel + 1; next <= level; next++)
        {
            // The callback runs after the loop has ended, and a for loop's variable is shared by
            // all its callbacks, so each one needs its own copy.
            var reached = next;
            course.Append(Gain(from, goal, goal)).Call(() =>
            {
                LevelUp();
                ShowLevel(reached, 0, Workshop.GetExperienceGoalAtLevel(reached));
            });
            (from, goal) = (0, Workshop.GetExperienceGoalAtLevel(next));
        }
        if (!Workshop.IsLevelMaxLevel(level)) course.Append(Gain(from, xp, goal));
        course.Call(() => ShowLevel(level, xp, goal));
    }

    /// <summary>
    /// Has no owner of its own, because Grow puts it into a sequence owned by labelProgressAmount,
    /// which RefreshLevel kills.
    /// </summary>
    Tween Gain(int from, int to, int goal) =>
        Tween.Value(owner: null, (float)from, to, GainSeconds, xp => ShowProgress((int)MathF.Round(xp), goal)).With(Ease.InOutSine);

    void ShowLevel(int level, int xp, int goal)
    {
        labelTitle.Text = LocalizedUIText.GetString("workshop_lvl_n", $"<color={GameUtils.ColorPalette.HighlightColor}>{level}</color>");
        // Written first, so that the highest level can replace the numbers and fill the bar below.
        ShowProgress(xp, goal);
        if (!Workshop.IsLevelMaxLevel(level)) return;
        labelProgressAmount.Text = LocalizedUIText.GetString("max_level");
        fillProgress.FillAmount = 1;
    }

    void ShowProgress(int xp, int goal)
    {
        labelProgressAmount.Text = $"{GameUtils.FormatGroupedNumber(xp)}/{GameUtils.FormatGroupedNumber(goal)}";
        // The cast avoids integer division, which would give 0 for 30/120 instead of 0.25.
        // Experience above the goal shows as a full bar.
        fillProgress.FillAmount = Math.Clamp(xp / (float)goal, 0, 1);
    }
}
