/*
 * Builds one chest card of the shop's chest section and keeps it in step with the chest it sells.
 * Template creates the children once and hands them to the cell's fields, then Setup writes the
 * chest's picture, title, price and token state. Arrange places the parts; it runs at the end of
 * Setup and again through the window-width hook in Template. A click passes the stored purchase
 * data to ShopChestInfoPopup, so the card takes no payment itself.
 */
namespace Game;

/// <summary>A chest that the shop sells for gems. Once the player has enough tokens, the weapon chest costs tokens instead.</summary>
public sealed class ShopChestCell : Component
{
    const float PriceHeight = 136, PriceSize = 96, Margin = 36, BarHeight = 76, TokenSize = 116;

    /// <summary>
    /// Only the weapon chest in a wide window uses the Beside values. Its flexible width of 1.38
    /// against 1 gives it a larger share of the row than a material chest.
    /// </summary>
    const float PictureAbove = 400, PictureOverTokens = 300, PictureBeside = 580, StandsOut = 84, BesideShare = 1.38f, WordsBeside = 0.66f,
        TitleBeside = 480, TitleBelow = 520;

    const float GlitterEvery = 5, GlitterSize = 105, GlitterWidth = 0.3f, GlitterHeight = 0.5f, HopHeight = 34, HopSeconds = 0.42f;

    public PackGround background = null!;
    public Button button = null!;
    public Image icon = null!;
    public Glints glitter = null!;
    public Rect words = null!;
    public Label titleLabel = null!;

    public Rect blockSpecial = null!;
    public FillBar specialProgress = null!;
    public Label specialLabel = null!;
    public PriceTag price = null!;

    /// <summary>Tells that the player has enough tokens.</summary>
    public Rect collectBubble = null!;

    /// <summary>
    /// Kept for Arrange and OnClick, which get no chest passed to them.
    /// </summary>
    ShopChestOffers.ChestPurchaseData purchaseData;

    public static readonly Template<ShopChestCell> Template = Recipe.Of<ShopChestCell>((cell, root) =>
    {
        root.Object.Add<LayoutElement>().FlexibleWidth = 1;
        cell.background = root.Object.Add<PackGround>();
        cell.button = root.Object.Add<Button>().Calls(cell.OnClick);
        root.Object.Add<UIButtonScaleAnim>().scaleTo = 0.96f;
        cell.icon = root.Icon(null, PictureAbove);
        cell.glitter = cell.icon.Rect.Child().Object.Add<Glints>();
        (cell.glitter.count, cell.glitter.every, cell.glitter.size) = (2, GlitterEvery, GlitterSize);

        cell.words = root.Column(gap: 14, Align.Bottom).Padded(Margin, 0);
        // Arrange stretches this column over the card, so it must not shrink to its content.
        cell.words.Object.Get<ContentFit>()!.IsEnabled = false;
        cell.titleLabel = cell.words.Label(TextLook.Button with { Size = 62, Outline = 0.1f, LeastSize = 36 });
        // The column stacks its children in the order they are added, so the token bar belongs
        // between the title and the price.
        cell.AddTokens();
        var foot = cell.words.Row(gap: 8).Sized(0, PriceHeight);
        foot.Object.Get<LayoutElement>()!.FlexibleWidth = 1;
        foot.Object.Add<ButtonFace>();
        cell.price = PriceTag.AddTo(foot, PriceSize);
        cell.AddBubble(root);
        root.Fit(Theme.WideWindow, _ => cell.Arrange(), _ => cell.Arrange());
    });

    /// <summary>
    /// Needs words to exist already. The icon is shifted left by half its size, 58 of 116, so that
    /// it sits across the left end of the bar.
    /// </summary>
    void AddTokens()
    {
        blockSpecial = words.Column(gap: 4);
        specialProgress = blockSpecial.Bar(360, BarHeight, Theme.UpgradeTop, Theme.UpgradeFoot);
        specialProgress.Rect.Icon(Icon.Of("WeaponToken"), TokenSize).Rect.Pin(Align.Left, -TokenSize / 2);
        specialLabel = specialProgress.Rect.Label(TextLook.Number with { Size = 56 });
        blockSpecial.Text("opens_one_free", TextLook.Small);
    }

    void AddBubble(Rect root)
    {
        collectBubble = root.Row(gap: 0).Padded(28, 4).Pin(Align.TopRight, -36, -34).Loose();
        collectBubble.Ground(Theme.DoneTop, Theme.DoneFoot, 32).Edged(Color.White, 6);
        collectBubble.Text("ready", new(Typeface.Loud, 56, Color.White));
        var hop = collectBubble.Object.Add<AnimationFloating>();
        (hop.offsetY, hop.t) = (HopHeight, HopSeconds);
    }

    /// <summary>
    /// Sets every state both ways, so a later call with another chest leaves nothing behind from
    /// the earlier one.
    /// </summary>
    public void Setup(ShopChestOffers.ChestPurchaseData chest)
    {
        purchaseData = chest;
        var isOfWeapons = chest.id == ChestQuality.SHOP_WEAPONS;
        icon.Icon = PictureOf(chest.id);
        glitter.shift = isOfWeapons ? 0 : 0.3f;
        titleLabel.Text = Database.GetChestDataForQuality(chest.id)!.title;
        var (tokens, needed) = (CurrencyWallet.GetWeaponChestTokens(), ShopController.GetConfig().weaponChestSpecialOpenTokens);
        var isFree = isOfWeapons && ShopController.IsWeaponChestFree();
        // The progress bar and the ready bubble exclude each other: the bar shows while tokens are
        // still missing, the bubble once there are enough. A material chest shows neither.
        blockSpecial.Object.Active = isOfWeapons && !isFree;
        collectBubble.Object.Active = isFree;
        // The cast avoids integer division: 3 of 10 tokens fills 0.3 of the bar instead of 0.
        specialProgress.FillAmount = tokens / (float)needed;
        specialLabel.Text = $"{tokens}/{needed}";
        if (isFree) price.Show(Icon.Of("WeaponToken"), needed);
        else price.Show(PriceCurrency.GEMS, chest.price);
        background.Look = isFree ? PackLook.Free : isOfWeapons ? PackLook.Weapons : PackLook.Materials;
        // Must come last, because Arrange reads both the stored chest and whether blockSpecial is
        // active.
        Arrange();
    }

    /// <summary>
    /// The popup uses this too, so that card and popup show the same picture. Any chest other than
    /// the weapon chest must have an entry in the database.
    /// </summary>
    public static Icon PictureOf(ChestQuality chest) =>
        Icon.Of(chest == ChestQuality.SHOP_WEAPONS ? "InstrumentCase" : Database.GetChestDataForQuality(chest)!.look);

    public void OnClick() => ShopChestInfoPopup.Open(purchaseData);

    void Arrange()
    {
        var isOfWeapons = purchaseData.id == ChestQuality.SHOP_WEAPONS;
        var isBeside = isOfWeapons && Screen.WindowSize.X >= Theme.WideWindow;
        Get<LayoutElement>()!.FlexibleWidth = isBeside ? BesideShare : 1;
        // In a narrow window a weapon chest gets a picture of 300 while its token bar is visible,
        // and 400 once the chest is free and the bar's room is available.
        var size = isBeside ? PictureBeside : blockSpecial.Object.Active ? PictureOverTokens : PictureAbove;
        icon.Rect.Size = new(size);
        // The glitter area follows the picture: at 580 it is 174 wide and 290 high.
        glitter.Rect.Size = new Vector2(GlitterWidth, GlitterHeight) * size;
        if (isBeside) icon.Rect.Pin(Align.Left, -Margin * 2, 24);
        // The weapon chest is below the section's title.
        else icon.Rect.Pin(Align.Top, 0, isOfWeapons ? 0 : -StandsOut);
        // Beside the picture, the words start at 580 * 0.66 = 382.8, so they overlap its right
        // third.
        words.Stretch(left: isBeside ? PictureBeside * WordsBeside : 0, bottom: Margin);
        titleLabel.Wraps = isBeside;
        titleLabel.Rect.Sized(isBeside ? TitleBeside : TitleBelow, 0);
    }
}
