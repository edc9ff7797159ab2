/*
 * Sells a triple offer as a row of columns, one for each TripleOfferSize, each with its own price
 * and buy button. The template creates the columns and gives each its size. The base class's Setup
 * then calls Refresh, which fills the columns, and InitPrice, which writes the store prices. A
 * click on a buy button starts a purchase, and its callback either sets up the same popup again or
 * closes it. The offer is not stored here but asked from ShopController at each use.
 */
namespace Game;

/// <summary>The three packs of a triple offer, side by side.</summary>
public sealed class LimitedOfferTriple : LimitedOfferPopupBase
{
    /// <summary>
    /// Width is the row at full scale: three columns of 560 and two gaps of 30 make 1740. It must
    /// follow any change to TripleOfferColumn.Width or ColumnGap.
    /// </summary>
    const float ColumnGap = 30, Foot = 300, NarrowScale = 0.72f, Width = 1740;

    public Rect columns = null!;
    public Button closeButton = null!;

    public static readonly Template<LimitedOfferTriple> Template = Recipe.Of<LimitedOfferTriple>(static (body, root) =>
    {
        var head = root.Column(gap: 10).Fit(WideWindow, static head => head.Pin(Align.Top, 0, 130).Wide(200),
            static head => head.Pin(Align.Top, 0, 300).Wide(Theme.WindowMargin));
        body.title = head.Label(TextLook.PopupTitle with { Size = 170 });
        body.AddTime(head);
        body.columns = root.Row(ColumnGap, Align.Bottom).Pin(Align.Bottom, 0, Foot)
            .Fit(WideWindow, static row => row.Object.LocalScale = new(1), static row => row.Object.LocalScale = new(NarrowScale));
        // Size is set here, before the base class calls Setup, because the prices, rewards and
        // looks are all looked up by it.
        foreach (var size in Enum.GetValues<TripleOfferSize>())
        {
            var column = body.columns.Part(TripleOfferColumn.Template);
            column.Size = size;
            column.buyButton.Calls(body.OnBuyButton, column);
        }
        PurseLine.AddTo(root, TextLook.Small with { Size = 54 }).Rect.Pin(Align.Bottom, 0, 190);
        body.closeButton = root.SignButton(Sign.Cross, body.OnCloseButton, ButtonLook.Close, 132);
        // In a wide window the offset is 1740 / 2 - 66 = 804: half the row less half of the
        // button's 132.
        body.closeButton.Rect.Fit(WideWindow, static cross => cross.Pin(Align.Top, Width / 2 - 66, 190),
            static cross => cross.Pin(Align.TopRight, 40, 190));
        body.closeButton.Object.Add<AndroidBackButton>().dontPopOnPush = true;
        body.closeButton.Object.Add<GoKey>();
    });

    static OfferDataTripleOffer Offer => ShopController.GetTripleOfferData();

    /// <summary>
    /// Each child of the row must be a TripleOfferColumn. Any other child would give a null here
    /// and break the loops below.
    /// </summary>
    IEnumerable<TripleOfferColumn> Columns => columns.Object.Children.Select(static child => child.Get<TripleOfferColumn>()!);

    protected override void Refresh()
    {
        foreach (var column in Columns) column.Setup(Offer);
    }

    /// <summary>
    /// Also runs when the Purchaser becomes initialized while this is enabled. It needs just the
    /// column sizes from the template, not an earlier Setup.
    /// </summary>
    protected override void InitPrice()
    {
        foreach (var column in Columns) column.price.ShowStorePrice(Offer.GetProduct(column.Size));
    }

    public void OnBuyButton(TripleOfferColumn column)
    {
        // Looked up before the payment, because by the time of the callback the offer may hold
        // other rewards or none for this size. Setup hides the buy button when there are no
        // rewards, so a click implies a list.
        var rewards = Offer.GetRewards(column.Size)!;
        Purchaser.BuyProduct(Offer.GetProduct(column.Size), isBought =>
        {
            // The callback can outlive this body: LimitedOfferPopup destroys it when a pack of the
            // other kind is opened.
            if (!isBought || IsDestroyed) return;
            SceneReferences.MenuSounds.trippleOfferBuy?.Play();
            // Must come before OnCloseButton, because the hide animation reads it to choose
            // between flying to the home page and fading in place.
            specialClose = false;
            // While the offer goes on, the popup stays open and its columns and prices are filled
            // again.
            if (Offer.IsAvailable()) Setup(Pack);
            else OnCloseButton();
            TripleOfferClaimPopup.Open(rewards, column.Size);
            OnBuy?.Invoke();
        });
    }
}

/// <summary>One pack of a triple offer.</summary>
public sealed class TripleOfferColumn : Component
{
    const float Width = 560, Sides = 30, CellGap = 18, PictureHeight = 350, NameHeight = 120, LeftHeight = 80, ButtonHeight = 150, Foot = 36;
    const int CellsPerRow = 2;

    /// <summary>
    /// Indexed by the number of a TripleOfferSize, so the rows must keep the order of that enum,
    /// and a new size needs a row.
    /// </summary>
    static readonly (string Container, string Name, float Picture, PackLook Look)[] sizes =
    [
        ("Pocket", "soldier_pack", 400, new(Color.Hex("#33429C"), Color.Hex("#8FA6FF"), Color.Hex("#D4DCFF"))),
        ("Bucket", "operator_pack", 520, new(Color.Hex("#5A2E9C"), Color.Hex("#E08CE8"), Color.Hex("#F6D8FF"))),
        ("Barrow", "juggernaut_pack", 640, new(Color.Hex("#B03E80"), Color.Hex("#FFC07A"), Color.Hex("#FFE8C0"))),
    ];

    static readonly PackLook empty = new(Theme.LockedTop, Theme.LockedFoot, Theme.Quiet);

    public PackGround ground = null!;
    public Image picture = null!;
    public Label title = null!;
    public Rect goods = null!;
    public Label left = null!;
    public Button buyButton = null!;
    public PriceTag price = null!;

    public Rect soldOut = null!;

    public TripleOfferSize Size;

    public static readonly Template<TripleOfferColumn> Template = Recipe.Of<TripleOfferColumn>(static (column, root) =>
    {
        column.ground = root.Object.Add<PackGround>();
        column.ground.Reach = 420;
        column.picture = root.Icon(null, 1);
        column.title = root.Label(TextLook.Button with { Size = 92, Outline = 0.1f });
        column.title.Rect.Pin(Align.Top, 0, PictureHeight - 6);
        // (560 - 2 * 30 - 18) / 2 = 241, so two cells and their gap fill the width between the
        // sides.
        const float cell = (Width - 2 * Sides - CellGap) / CellsPerRow;
        column.goods = root.Grid(cell, cell, CellGap, CellsPerRow).Pin(Align.Top, 0, PictureHeight + NameHeight);
        column.left = root.Label(TextLook.Number);
        column.left.Rect.Pin(Align.Bottom, 0, Foot + ButtonHeight + 12);
        column.buyButton = root.EmptyButton(ButtonLook.Pay, height: ButtonHeight);
        column.buyButton.NeedsReading = true;
        column.buyButton.Rect.Sized(Width - 2 * Sides, ButtonHeight).Pin(Align.Bottom, 0, Foot);
        column.price = PriceTag.AddTo(column.buyButton.Rect, 96);
        column.soldOut = root.Text("all_gone", TextLook.Button with { Color = Theme.Quiet }).Rect.Pin(Align.Bottom, 0, Foot + 30);
        column.soldOut.Tick(170).Pin(Align.Top, 0, -230);
    });

    public static Icon PictureOf(TripleOfferSize size, LootElement good) => Icon.OfFilled(sizes[(int)size].Container, [Icon.Of(good)]);

    public static string TitleOf(TripleOfferSize size) => LocalizedUIText.GetString(sizes[(int)size].Name);

    public void Setup(OfferDataTripleOffer offer)
    {
        // A null list counts as empty, and an empty list means that this size is sold out.
        var (count, rewards) = (offer.GetPurchasesLeft(Size), offer.GetRewards(Size) ?? []);
        var (container, _, size, look) = sizes[(int)Size];
        var isThere = rewards.Count > 0;
        ground.Look = isThere ? look : empty;
        picture.Icon = isThere ? PictureOf(Size, rewards[0]) : Icon.Of(container);
        // The picture's foot stays at 350 whatever its size. An offset of 350 - 640 = -290 lets
        // the largest one rise above the column's top.
        picture.Rect.Sized(size, size).Pin(Align.Top, 0, PictureHeight - size);
        title.Text = TitleOf(Size);
        goods.ShowCells(rewards, LootElementUICell.Template, static (cell, good) =>
        {
            cell.Setup(good, interactable: true);
            // Setup runs again after a purchase and may meet the same cells. Removing Tell first
            // keeps one click from opening the info twice.
            cell.OnClick -= Tell;
            cell.OnClick += Tell;
        });
        left.Text = LocalizedUIText.GetString("left_n", count);
        left.Object.Active = buyButton.Object.Active = isThere;
        soldOut.Object.Active = !isThere;
        // Rounds up, so 3 rewards take (3 + 1) / 2 = 2 rows. A sold-out column keeps the height of
        // one row.
        var rows = Math.Max(1, (rewards.Count + CellsPerRow - 1) / CellsPerRow);
        var cellHeight = (Width - 2 * Sides - CellGap) / CellsPerRow + CellGap;
        // One row gives 350 + 120 + 259 + 80 + 150 + 36 = 995, and each further row adds 259. The
        // columns are aligned at the bottom, so a taller one grows upwards.
        var height = PictureHeight + NameHeight + rows * cellHeight + LeftHeight + ButtonHeight + Foot;
        this.Rect.Sized(Width, height);
        ground.Light = new(0, height / 2 - 200);
    }

    static void Tell(LootElementUICell cell) => PopupCurrencyInfo.OpenFor(cell.GetLootElement());
}
