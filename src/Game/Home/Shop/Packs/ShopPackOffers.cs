/*
 * Lists the packs on sale as tiles, in one or two columns depending on the width of the window.
 * Setup collects the packs, gives one to each tile and then calls Arrange, which also runs when
 * the window crosses the wide limit. A tile must be set up before it is arranged, because its
 * layout depends on the pack and on whether that pack is still there. Purchases and expired timers
 * go back from the tile to the section's Recheck.
 */
namespace Game;

public sealed class ShopPackOffers : ShopOffer
{
    const float RowHeight = 452, Gap = 40, LargerPart = 0.66f;

    const string SeenKey = "SHOP_STARTER_PACK_OFFER_SEEN_IN_VIEW";

    public static readonly Template<ShopPackOffers> Template = Recipe.Of<ShopPackOffers>(static (offers, root) =>
        root.Fit(Theme.WideWindow, _ => offers.Arrange(), _ => offers.Arrange()));

    /// <summary>Whether the player has ever been in the shop.</summary>
    public static bool WereSeen => GameStorage.GetInt(SeenKey) == 1;

    public static void SetSeen() => GameStorage.SetInt(SeenKey, 1);

    public static void ResetSeen() => GameStorage.SetInt(SeenKey, 0);

    public override void Setup(MenuViewShop view)
    {
        base.Setup(view);
        List<Pack> packs = [.. Packs.InShop.Where(static pack => pack.IsAvailable)];
        // The resource pack and the scrap pack stay until both are sold out.
        if (ShopController.IsAvailableResourcePack() || ShopController.IsAvailableUpgradePack())
            packs.AddRange([Packs.CurrentResourcePack, Packs.CurrentScrapPack]);
        if (PassController.IsPassAvailable() && !PassController.IsPassPurchased()) packs.Add(Packs.ElitePass);
        Object.Active = packs.Count > 0;
        this.Rect.ShowCells(packs, PackTile.Template, (tile, pack) => tile.Setup(pack, Recheck));
        Arrange();
    }

    /// <summary>
    /// Price texts are written only in PackTile.Setup, so new prices have to come through a recheck
    /// of the section.
    /// </summary>
    protected override void InitPrice() => Recheck();

    void Arrange()
    {
        // Takes only active children, so a hidden tile leaves no hole in the grid and does not
        // count towards its height.
        PackTile[] tiles = [.. Object.Children.Where(static child => child.Active).Select(static child => child.Get<PackTile>()!)];
        var perRow = Screen.WindowSize.X >= Theme.WideWindow ? 2 : 1;
        // Rounds up, so that a last odd tile gets its own row. Five tiles in two columns make (5 +
        // 1) / 2 = 3 rows, with a height of 3 * 492 - 40 = 1436.
        var rows = (tiles.Length + perRow - 1) / perRow;
        this.Rect.Sized(0, rows * (RowHeight + Gap) - Gap);
        for (var i = 0; i < tiles.Length; i++)
        {
            // A tile is alone in a single column, or when it starts a row and is also the last
            // one. Of five tiles in two columns, only the one at index 4 is alone, and it takes
            // the full width.
            var (isAlone, isFirst) = (perRow == 1 || i % perRow == 0 && i == tiles.Length - 1, i % perRow == 0);
            var tile = tiles[i].Rect;
            tile.Pivot = new(0.5f, 1);
            (tile.AnchorMin, tile.AnchorMax) = (new(isFirst ? 0 : LargerPart, 1), new(isAlone || !isFirst ? 1 : LargerPart, 1));
            tile.SizeDelta = new(isAlone ? 0 : -Gap / 2, RowHeight);
            // Each tile of a pair is 20 narrower than its share and is moved 10 away from the
            // split. The outer edges then touch the sides, and 20 stays free on each side of the
            // split, which makes the full gap of 40.
            tile.AnchoredPosition = new(isAlone ? 0 : isFirst ? -Gap / 4 : Gap / 4, -(i / perRow) * (RowHeight + Gap));
            tiles[i].Arrange(isLarge: isAlone || isFirst);
        }
    }
}

/// <summary>
/// Shows one pack and opens it on a click. The section fills it with Setup and then sizes it with
/// Arrange.
/// </summary>
public sealed class PackTile : Component
{
    const float PictureSize = 460, SmallPicture = 240, Margin = 36, ButtonHeight = 150, PictureShare = 0.4f,
        TitleHeight = 100, SmallTitleHeight = 70, ComesBackAfter = 0.5f, ComesBackSeconds = 0.5f, WordGap = 20;
    const int MostWords = 3;

    static readonly TextLook amountLook = TextLook.Number with { Size = 54, Color = Theme.Power };
    static readonly PackLook large = new(Color.Hex("#43348F"), Color.Hex("#FF9A94"), Color.Hex("#FFE3D6")),
        small = new(Color.Hex("#5A2E9C"), Color.Hex("#C98BFF"), Color.Hex("#EBD4FF")), empty = new(Theme.LockedTop, Theme.LockedFoot, Theme.Quiet);

    public PackGround ground = null!;
    public Button button = null!;
    public Image picture = null!;
    public Rect words = null!;
    public Label title = null!;

    public Rect goods = null!;

    public PriceTag price = null!;
    public TimeLeft timer = null!;
    public SparkBurst sparks = null!;

    public Label soldOut = null!;

    Pack pack = null!;
    Action updatePacks = null!;
    /// <summary>
    /// False only for a resource or scrap pack that is sold out. The section adds these two
    /// together while either is available, so one of them can be on show without being for sale.
    /// </summary>
    bool isThere;

    public static readonly Template<PackTile> Template = Recipe.Of<PackTile>(static (tile, root) =>
    {
        tile.ground = root.Object.Add<PackGround>();
        tile.ground.Reach = 330;
        tile.button = root.Object.Add<Button>().Calls(tile.OnClick);
        root.Object.Add<UIButtonScaleAnim>().scaleTo = 0.97f;
        tile.sparks = root.Child().Object.Add<SparkBurst>();
        tile.picture = root.Icon(null, PictureSize);
        tile.words = root.Column(gap: 12, Align.Bottom).Padded(0, 0);
        // Arrange gives the words and the title their sizes, so the automatic fit to the content
        // is switched off for both.
        tile.words.Object.Get<ContentFit>()!.IsEnabled = false;
        tile.title = tile.words.Label(TextLook.Button with { Size = 88, Outline = 0.1f, LeastSize = 38 });
        tile.title.Get<ContentFit>()!.IsEnabled = false;
        tile.goods = tile.words.Row(WordGap);
        var foot = tile.words.Row(gap: 8).Sized(0, ButtonHeight).Padded(60, 0);
        foot.Object.Add<ButtonFace>();
        tile.price = PriceTag.AddTo(foot, 96);
        tile.soldOut = tile.words.Text("all_gone", TextLook.Button with { Color = Theme.Quiet });
        tile.timer = root.TimeLeft();
        tile.timer.Rect.Pin(Align.TopRight, 40).Pivot = new(1, 0.5f);
        tile.timer.OnTimeUp += tile.Recheck;
    });

    public void Setup(Pack shown, Action updatePacks)
    {
        (pack, this.updatePacks) = (shown, updatePacks);
        isThere = shown.Type switch
        {
            _ when shown == Packs.CurrentResourcePack => ShopController.IsAvailableResourcePack(),
            _ when shown == Packs.CurrentScrapPack => ShopController.IsAvailableUpgradePack(),
            _ => true,
        };
        button.Interactable = isThere;
        picture.Icon = shown.Picture;
        title.Text = shown.Title;
        timer.Object.Active = shown.Offer != null;
        // The timer ends 2 seconds after the offer. Then the shop checks again which packs are on sale.
        if (shown.Offer is { } offer) timer.Show(offer().GetSecondsRemaining() + 2);
        soldOut.Object.Active = !isThere;
        price.Object.Active = isThere && shown.Product != null;
        if (shown.Product is { } product) price.ShowStorePrice(product);
    }

    /// <summary>
    /// Call this after the tile's own size and anchors are set, because the words start at a share
    /// of its width. In a large tile 1000 wide, they start at 400.
    /// </summary>
    public void Arrange(bool isLarge)
    {
        ground.Look = !isThere ? empty : isLarge ? large : small;
        var all = pack.Goods();
        var size = isLarge ? PictureSize : SmallPicture;
        picture.Rect.Sized(size, size).Pin(isLarge ? Align.Left : Align.Top, 0, isLarge ? 14 : -44);
        words.Stretch(left: isLarge ? this.Rect.Width * PictureShare : Margin, right: Margin, bottom: Margin);
        title.Rect.Sized(MathF.Max(words.Width, 1), isLarge ? TitleHeight : SmallTitleHeight);
        goods.Object.Active = isLarge && isThere && all.Count > 0;
        // A weapon is in the picture. Its name would make the whole line too small to read.
        goods.ShowCells([.. all.Where(static good => good.Loot.amount > 1).Take(MostWords)], GoodsWord.Template,
            static (word, good) => word.Show(good));
        // Counts a gap after each word, the last one included. Three words of 200 make 660, so in
        // a space of 600 the line is scaled to about 0.91. A line that fits keeps its full size.
        var width = goods.Object.Children.Where(static word => word.Active).Sum(static word => word.Get<Rect>()!.Width + WordGap);
        goods.Object.LocalScale = new(width > words.Width ? words.Width / width : 1);
    }

    /// <summary>
    /// Availability is checked again at the click, because an offer can end while its tile is on
    /// the screen. In that case the packs are updated and nothing opens.
    /// </summary>
    public void OnClick()
    {
        if (pack.IsAvailable) pack.Open(OnPackBought);
        else updatePacks();
    }

    /// <summary>
    /// Updates the packs after a purchase.
    /// If the next resource pack or scrap pack replaces the bought one, it appears with an animation.
    /// </summary>
    void OnPackBought()
    {
        // Must be kept before the update, which can run Setup on this same tile and replace its
        // pack.
        var before = pack;
        updatePacks();
        if (pack == before || before.Offer != null || !Object.Active) return;
        Tween.Kill(Object);
        // The tile stays at zero size for the half second of delay and then grows for another half
        // second. The particles and sparks wait for the growth to start, so they do not play over
        // an empty place.
        Object.LocalScale = default;
        Object.ScaleTo(1, ComesBackSeconds).After(ComesBackAfter).With(Ease.OutBack).RealTime().AtStart(() =>
        {
            SceneReferences.MenuSounds.shopBoughtParticles?.Play();
            sparks.Play(Color.White, count: 24, thrown: 1900);
        });
    }

    /// <summary>
    /// The template connects the timer to this method before Setup has stored a callback. Reading
    /// the field only when the timer ends makes sure that the latest callback is used.
    /// </summary>
    void Recheck() => updatePacks();

    sealed class GoodsWord : Component
    {
        const float PictureSize = 68;

        Image picture = null!;
        Label amount = null!;

        public static readonly Template<GoodsWord> Template = Recipe.Of<GoodsWord>(static (word, root) =>
        {
            word.picture = root.Icon(null, PictureSize);
            word.picture.Rect.Pin(Align.Left);
            word.amount = root.Label(amountLook.Left);
            word.amount.Rect.Pin(Align.Left, PictureSize + 4);
        });

        public void Show(PackGood good)
        {
            (picture.Icon, amount.Text) = (good.Picture, GameUtils.FormatGroupedNumber(good.Loot.amount));
            // The picture and the label are pinned, so the width is set by hand, after the text is
            // known. A text 100 wide gives 68 + 4 + 100 = 172, and Arrange adds up these widths to
            // scale the line.
            this.Rect.Sized(PictureSize + 4 + amount.PreferredWidth, PictureSize);
        }
    }
}
