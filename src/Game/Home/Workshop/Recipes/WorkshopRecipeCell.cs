/*
 * Draws one recipe as a row of the recipe list and passes a click on it to the view that holds the
 * list. The template builds the parts once, and `Setup` then fills them from a recipe and decides
 * which button, lock and bubble are visible. The two buttons only show a look: the `Button` on the
 * whole cell takes the click, and `OnClick` hands the recipe to `owner`. So `owner` must be set
 * and `Setup` called before the player can click.
 */
namespace Game;

public sealed class WorkshopRecipeCell : Component, IFocusRest
{
    const float Height = 204, Inset = 16, RewardWidth = 164, WordsBegin = 208, ButtonWidth = 294, ButtonHeight = 130;

    public Label title = null!;
    public Label description = null!;
    public WorkshopRewardCell rewardCell = null!;

    /// <summary>
    /// At most one of the two is active, and neither while the recipe is locked.
    /// </summary>
    public Rect craftButton = null!, disassembleButton = null!;

    public Rect blockLocked = null!;
    public Label lockInfo = null!;

    public NotificationBubble newRecipe = null!;

    public WorkshopViewRecipes owner = null!;

    public WorkshopRecipe? recipe;

    public bool MayRest => true;

    public static readonly Template<WorkshopRecipeCell> Template = Recipe.Of<WorkshopRecipeCell>((cell, root) =>
    {
        root.Pin(Align.Center).Sized(0, Height);
        var face = root.Object.Add<Image>();
        face.Color = ButtonLook.Quiet.Top;
        face.Foot = ButtonLook.Quiet.Foot;
        face.Corner = Theme.CellCorner;
        (face.Edge, face.EdgeWidth) = (ButtonLook.Quiet.Edge, 5);
        root.Object.Add<UIButtonScaleAnim>().ignoreTimeScale = true;
        root.Object.Add<Button>().Calls(cell.OnClick);

        cell.rewardCell = root.Part(WorkshopRewardCell.Template);
        cell.rewardCell.Rect.Sized(RewardWidth, Height - 2 * Inset).Pin(Align.Left, Inset);
        // The title gets the 94 units from 10 to 104 below the top edge (204 - 10 - 100), and the
        // description the 84 units from 102 to 186.
        cell.title = Words(TextLook.Button.Left with { Size = 76, LeastSize = 52 }, top: 10, bottom: Height - 104);
        cell.description = Words(TextLook.Text.Left with { Size = 46, LeastSize = 28, Color = Theme.Quiet, Wraps = false }, top: 102, bottom: 18);
        cell.craftButton = Way("build", ButtonLook.Pay);
        cell.disassembleButton = Way("unpick", ButtonLook.Gems);

        cell.blockLocked = root.Cover();
        var dark = cell.blockLocked.Object.Add<Image>();
        dark.Color = Theme.DimTop.WithAlpha(0.62f);
        dark.Foot = Theme.DimFoot.WithAlpha(0.62f);
        dark.Corner = Theme.CellCorner;
        var reason = cell.blockLocked.Column(gap: 0).Padded(14, 12).Pin(Align.Right, Inset);
        reason.Object.Add<WellFace>().Strength = 1;
        reason.Icon(Icon.Of("Lock"), 60);
        cell.lockInfo = reason.Label(TextLook.Small with { Size = 42 });
        cell.newRecipe = root.Cover(24).Bubble(NotificationBubble.BubbleType.WORKSHOP_NEW_RECIPE_SINGLE);

        Label Words(TextLook look, float top, float bottom)
        {
            var words = root.Label(look);
            // The offsets below set the size, so the label must not fit itself to its text. On the
            // right they keep 294 + 2 * 16 + 10 = 336 units free for the button.
            words.Get<ContentFit>()!.IsEnabled = false;
            words.Rect.Stretch(WordsBegin, ButtonWidth + 2 * Inset + 10, top, bottom);
            return words;
        }

        Rect Way(string key, ButtonLook look)
        {
            var way = root.Child().Sized(ButtonWidth, ButtonHeight).Pin(Align.Right, Inset, 6);
            var button = way.Object.Add<ButtonFace>();
            (button.Look, button.TakesPointer) = (look, false);
            way.Text(key, TextLook.Button with { Size = 72, OutlineColor = look.Line.WithAlpha(0.9f) });
            return way;
        }
    });

    /// <summary>
    /// The recipe needs at least one reward, because the first is read here. The workshop level and
    /// the owned materials are also read here, so a later change shows only after another call.
    /// </summary>
    public void Setup(WorkshopRecipe shown)
    {
        recipe = shown;
        title.Text = WorkshopTexts.GetRecipeTitle(shown.id);
        description.Text = WorkshopTexts.GetRecipeDescription(shown,
            $"<color={GameUtils.ColorPalette.HighlightColor}>{shown.GetTotalRequirementAmount()}</color>");
        rewardCell.Setup(shown.rewards[0]);
        var (isOpen, takesApart) = (shown.IsUnlocked(), shown.id == RecipeId.GEAR_DISSASSEMBLE);
        (craftButton.Object.Active, disassembleButton.Object.Active) = (isOpen && !takesApart, isOpen && takesApart);
        // If the player lacks things for the craft, the button is dark, but a click still opens the recipe.
        var canMake = shown.HaveResourcesForCraft();
        craftButton.SetLook(canMake ? ButtonLook.Pay : ButtonLook.Off);
        disassembleButton.SetLook(canMake ? ButtonLook.Gems : ButtonLook.Off);
        blockLocked.Object.Active = !isOpen;
        lockInfo.Text = LocalizedUIText.GetString("workshop_lvl_n", shown.unlockLevel);
        // The bubble needs an unlocked recipe and enough materials. It gets its recipe id before
        // `ManualCheckState`, so that the check is about this recipe.
        newRecipe.Object.Active = isOpen && canMake;
        newRecipe.workshopRecipeId = shown.id;
        newRecipe.ManualCheckState();
    }

    public void OnClick()
    {
        // Compares the level again at the moment of the click. For a locked recipe nothing
        // happens.
        if (recipe!.IsUnlocked()) owner.OnCellClicked(recipe);
    }
}
