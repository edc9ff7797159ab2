/*
 * Shows one shredding reward and keeps whether the player takes it. Setup computes the price and
 * accepts a priced reward by default; OnClick then flips that choice, redraws the marks and raises
 * OnChosen. A free reward is always taken, and a tap on it opens its info instead. Callers read
 * ShouldAdd for what to grant and Price with IsPurchased for what to charge.
 */
namespace Game;

/// <summary>A reward of the shredder. Some rewards cost gems. The player can tap such a reward to refuse it, and tap again to accept it.</summary>
public sealed class ScrapRewardCell : Component
{
    public const float Width = 228, Height = Width * LootCell.Height / LootCell.Width;

    const float LeastWidth = 150, AppearSeconds = 0.35f, Swell = 1.25f, SwellSeconds = 0.25f, HopStrength = 0.14f, HopSeconds = 0.4f;

    public UICurrencyElement reward = null!;

    public Label labelPurchasePrice = null!;
    public Rect checkmarkPurchased = null!;
    public Image coverPurchasable = null!;

    public event Action? OnChosen;

    public static readonly Template<ScrapRewardCell> Template = Recipe.Of<ScrapRewardCell>((cell, root) =>
    {
        root.Object.Add<Button>().Calls(cell.OnClick);
        root.Object.Add<UIButtonScaleAnim>();
        var whole = root.Child("Whole").Sized(LootCell.Width, LootCell.Height);
        // The content is laid out at LootCell's size and scaled as a whole, so picture, price and
        // tick shrink together when the row squeezes the cell.
        root.SizeChanged += () => whole.Object.LocalScale = new(root.Width / LootCell.Width);
        root.Pin(Align.Center).Sized(Width, Height);
        root.Object.Get<LayoutElement>()!.MinWidth = LeastWidth;
        cell.reward = whole.Part(UICurrencyElement.Template);
        cell.coverPurchasable = whole.Cover().Ground(Theme.Ink.WithAlpha(0.6f), Theme.CellCorner);
        cell.labelPurchasePrice = whole.Pill(TextLook.Number, ButtonLook.Gems);
        var price = cell.labelPurchasePrice.Rect.Parent!.Padded(24, 2).Pin(Align.Top, 0, -46);
        price.Icon(Icon.Of("Gems"), 76).Object.SiblingIndex = 0;
        cell.checkmarkPurchased = whole.Tick(72).Pin(Align.BottomRight, -12, -12);
    });

    public LootElement Reward => reward.Element;

    public bool IsPurchased { get; private set; }

    /// <summary>In gems; 0 if free.</summary>
    public int Price { get; private set; }

    public bool ShouldAdd => Price == 0 || IsPurchased;

    public void Setup(LootElement element)
    {
        reward.Setup(element);
        var config = ItemController.GetConfig();
        // The price covers the whole amount: 3 tools at 2 gems each cost 6. Types without a gem
        // price in the config give 0.
        Price = element.amount * element.type switch
        {
            LootType.TOOLS => config.salvage_tools_gem_price,
            LootType.WEAPON_PARTS => config.salvage_weaponparts_gem_price,
            _ => 0,
        };
        // Each Setup undoes an earlier refusal. Free rewards keep false here, and ShouldAdd lets
        // them through by their price.
        IsPurchased = Price > 0;
        labelPurchasePrice.Text = $"{Price}";
        labelPurchasePrice.Rect.Parent!.Object.Active = Price > 0;
        UpdateVisuals();
    }

    public void OnClick()
    {
        if (Price == 0)
        {
            PopupCurrencyInfo.OpenFor(Reward);
            return;
        }
        IsPurchased = !IsPurchased;
        UpdateVisuals();
        // Raised after the flip, so listeners that ask for the price or rewards get the new
        // values.
        OnChosen?.Invoke();
    }

    public void PlayAppear(float delay) => Object.GrowIn(AppearSeconds, delay);

    public void PlayValueChange() => reward.amount.Object.SettleFrom(Swell, SwellSeconds).With(Ease.InBack);

    public void Hop() => this.Rect.PunchScale(HopStrength, HopSeconds, swingsPerSecond: 6).RealTime();

    /// <summary>
    /// A free reward has neither mark, an accepted one has the tick, and a refused one has the dark
    /// cover.
    /// </summary>
    void UpdateVisuals()
    {
        checkmarkPurchased.Object.Active = IsPurchased;
        coverPurchasable.Object.Active = !ShouldAdd;
    }
}
