/*
 * Draws a reward in one of two ways: a real loot cell for an exact product, or a picture made of a
 * background, an icon and a die for a random one. `Setup` chooses between them by the reward type
 * and writes the amount, and `ShowRandom` fills the random picture. Both are laid out at the full
 * size of a loot cell inside `visual`, which `Fit` scales to the space that the parent gives.
 */
namespace Game;

/// <summary>Shows the product of a recipe. Random products have a dice icon.</summary>
public sealed class WorkshopRewardCell : Component
{
    const float IconSize = 190, DieSize = 96, Inset = 14;

    public LootElementUICell lootElementUiCell = null!;

    /// <summary>The picture of a random product. For an exact product, <see cref="lootElementUiCell"/> is shown instead.</summary>
    public Rect specailRewardCell = null!;
    public RarityGround background = null!;
    public GoodsGround backgroundGear = null!;
    public Image icon = null!;
    public Image randomDice = null!;
    public RaritySigns signs = null!;

    public Label labelAmount = null!;

    Rect visual = null!;

    public static readonly Template<WorkshopRewardCell> Template = Recipe.Of<WorkshopRewardCell>((cell, root) =>
    {
        root.Pin(Align.Center).Sized(LootCell.Width, LootCell.Height);
        cell.visual = root.Child("Visual").Pin(Align.Center).Sized(LootCell.Width, LootCell.Height);
        // The parent sets the size only after the template has run, so the scale has to follow
        // each change of size.
        root.SizeChanged += cell.Fit;
        // Lets clicks through to what lies behind, such as the button of a recipe cell.
        cell.visual.Object.Add<CanvasGroup>().BlocksPointer = false;
        cell.lootElementUiCell = cell.visual.Part(LootElementUICell.Template);

        var special = cell.specailRewardCell = cell.visual.Cover();
        cell.background = special.Cover().Object.Add<RarityGround>();
        cell.backgroundGear = special.Cover().Object.Add<GoodsGround>();
        cell.backgroundGear.Look = GoodsLook.Chests;
        cell.icon = special.Icon(null, IconSize);
        cell.icon.Rect.AnchoredPosition = new(0, 8);
        cell.randomDice = special.Icon(null, DieSize);
        cell.randomDice.Rect.Pin(Align.TopRight, Inset / 2, Inset / 2);
        cell.signs = ItemFoot.AddSigns(special, radius: 21, bottom: Inset);

        cell.labelAmount = cell.visual.Label(TextLook.Number.Left with { Size = 62, Outline = 0.135f });
        cell.labelAmount.Rect.Pin(Align.TopLeft, Inset, 4);
    });

    public void Setup(WorkshopRecipeReward reward)
    {
        // The random picture starts hidden, and `ShowRandom` turns it on. With an unsupported type
        // both pictures therefore stay hidden.
        var isExact = reward.type == RecipeRewardType.LOOT_ELEMENT;
        (lootElementUiCell.Object.Active, specailRewardCell.Object.Active) = (isExact, false);
        // An exact product keeps its amount in the loot element, a random one in the reward
        // itself.
        labelAmount.Text = $"x{GameUtils.FormatGroupedNumber(isExact ? reward.lootElement.amount : reward.amount)}";
        switch (reward.type)
        {
            case RecipeRewardType.LOOT_ELEMENT:
                lootElementUiCell.Setup(reward.lootElement, interactable: false);
                // `labelAmount` already shows the number.
                lootElementUiCell.SetAmountShown(false);
                break;
            case RecipeRewardType.RANDOM_WEAPON_PART:
                ShowRandom(reward.rarity, Icon.OfParts(reward.rarity));
                break;
            case RecipeRewardType.RANDOM_GEAR or RecipeRewardType.RELATIVE_GEAR:
                // Gear without a fixed slot has no icon of its own, so null lets the die take its
                // place.
                ShowRandom(reward.rarity, reward.gearCategory == GearCategory.UNSET ? null : Icon.Of(reward.gearCategory));
                break;
            default:
                labelAmount.Text = "";
                Log.Error($"[WorkshopRewardCell.SetupVisual()] Unsupported reward type <{reward.type}>");
                break;
        }
    }

    void ShowRandom(Rarity rarity, Icon? kindIcon)
    {
        var hasRarity = rarity != Rarity.UNSET;
        specailRewardCell.Object.Active = true;
        background.IsEnabled = hasRarity;
        backgroundGear.IsEnabled = !hasRarity;
        signs.Object.Active = hasRarity;
        background.Rarity = signs.Rarity = rarity;
        // Without a rarity the die borrows the look of EXCEPTIONAL, while the rarity background
        // and signs stay off.
        var die = Icon.OfDice(hasRarity ? rarity : Rarity.EXCEPTIONAL);
        icon.Icon = kindIcon ?? die;
        randomDice.Icon = die;
        // The small die in the corner appears only beside another icon. If the die is already the
        // main picture, it would be there twice.
        randomDice.Object.Active = kindIcon != null;
    }

    /// <summary>
    /// Takes the smaller ratio, so that the picture keeps its shape and fits both ways. With half
    /// the width and a quarter of the height, the scale is 0.25.
    /// </summary>
    void Fit() => visual.Object.LocalScale = new(MathF.Min(this.Rect.Width / LootCell.Width, this.Rect.Height / LootCell.Height));
}
