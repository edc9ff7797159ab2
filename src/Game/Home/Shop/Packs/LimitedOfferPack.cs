/*
 * Lays out and sells one pack, which is paid either with gems, if Pack.Pile is set, or with real
 * money through Pack.Product. Refresh rebuilds the cells from the pack's goods, and the other
 * methods work on those cells: ShowAnimation lets them jump out, and OnBuyButton takes the chosen
 * one and starts the payment. Both ways of paying end in OnPurchased, which sends the goods to the
 * kit, closes the card and opens the chests one by one.
 */
namespace Game;

/// <summary>The card on which the player buys a pack. When it appears, the pack's goods jump out of a parcel.</summary>
public sealed class LimitedOfferPack : LimitedOfferPopupBase
{
    const float Width = 1480, Height = 1990, WideScale = 1.06f, NarrowScale = 0.87f, Lowered = 10, GoodsTop = 346, GoodsHeight = 930;

    const float TitleSides = 110, ButtonWidth = 820, ParcelSize = 940, FirstJump = 0.25f, JumpsApart = 0.065f, SparksAfter = 0.3f;

    const float LargestCell = 640, LargestOnTop = 470, LargestInRows = 380, CellGap = 34, Sides = 70;
    const int MostInRow = 4;

    static readonly PackLook evening = new(Color.Hex("#3F3398"), Color.Hex("#FF9A94"), Color.Hex("#FFE3D6"));
    static readonly Color warm = Color.Hex("#FFF0B8");

    public SparkBurst sparks = null!;

    public Rect goods = null!;

    public Label available = null!;
    public Button buyButton = null!;
    public GoKey buyKey = null!;
    public PriceTag price = null!;

    public PurseLine purse = null!;
    public Button closeButton = null!;
    public GoKey closeKey = null!;

    /// <summary>
    /// All cells in the order of their appearance, including the choices. Refresh fills the list
    /// again each time.
    /// </summary>
    readonly List<PackCell> cells = [];
    /// <summary>
    /// The cells of which the player gets only one. Empty if the pack has no choice.
    /// </summary>
    readonly List<PackCell> choices = [];
    readonly Queue<ChestQuality> chestsToOpen = [];
    /// <summary>
    /// The selected one of the choices; null until the player clicks one, and again after each
    /// Refresh.
    /// </summary>
    PackCell? chosen;

    public static readonly Template<LimitedOfferPack> Template = Recipe.Of<LimitedOfferPack>(static (body, root) =>
    {
        var card = root.Child("Card").Sized(Width, Height).Pin(Align.Center, 0, -Lowered)
            .Fit(WideWindow, static card => card.Object.LocalScale = new(WideScale), static card => card.Object.LocalScale = new(NarrowScale));
        var sky = card.Object.Add<PackGround>();
        sky.Look = evening;
        sky.Corner = Theme.PopupCorner;
        sky.Light = new(0, -330);
        sky.Reach = 900;
        body.title = card.Label(TextLook.PopupTitle with { Size = 150 });
        body.title.Get<ContentFit>()!.IsEnabled = false;
        body.title.Rect.Sized(0, 180).Pin(Align.Top, 0, 40).Wide(TitleSides);
        body.AddTime(card);
        body.timer.Rect.Pin(Align.Top, 0, 232);
        body.available = card.Label(TextLook.Number with { Size = 72 });
        body.available.Rect.Pin(Align.Top, 0, 232);

        card.Icon(Icon.Of("OpenParcel"), ParcelSize).Rect.Pin(Align.Bottom, 0, 66);
        body.sparks = card.Child().Pin(Align.Center, 0, -330).Object.Add<SparkBurst>();
        body.goods = card.Column(CellGap).Pin(Align.Top, 0, GoodsTop).Wide();
        // With the fit off, the area keeps the height set below, however many rows Refresh adds.
        body.goods.Object.Get<ContentFit>()!.IsEnabled = false;
        body.goods.Height = GoodsHeight;

        body.buyButton = card.EmptyButton(ButtonLook.Pay, body.OnBuyButton, height: 210);
        body.buyButton.Rect.Sized(ButtonWidth, 210).Pin(Align.Bottom, 0, 122);
        body.buyKey = body.buyButton.Pays();
        body.price = PriceTag.AddTo(body.buyButton.Rect, 140);
        body.purse = PurseLine.AddTo(card, TextLook.Small with { Size = 54 });
        body.purse.Rect.Pin(Align.Bottom, 0, 32);
        body.closeButton = card.CloseButton(body.OnCloseButton);
        body.closeKey = body.closeButton.Object.Add<GoKey>();
    });

    // ---- Contents

    protected override void Refresh()
    {
        // The old rows must be gone at once, because the loop at the end wakes all children of
        // goods.
        goods.Object.DestroyChildrenImmediate();
        cells.Clear();
        choices.Clear();
        chosen = null;
        var all = Pack.Goods();
        var weapon = all.FirstOrDefault(static good => good.Loot.weapon != null).Loot.weapon;
        if (weapon != null) cells.Add(AddRow().Part(PackCell.Template).ShowWeapon(weapon));
        var options = Pack.Choice?.From() ?? [];
        PackGood[] others = [.. all.Where(static good => good.Loot.weapon == null)];
        if (options.Count > 0) AddChoices(options);
        // Three goods without a weapon or choices form a pyramid: one cell of 470 on top, and two
        // of 380 below.
        var isPyramid = cells.Count == 0 && others.Length == 3;
        if (isPyramid) AddCells([others[0]], LargestOnTop);
        // Cells stay smaller when something is already above them. With more than four goods, all
        // get the width of a full row, so with five the single cell in the second row is as large
        // as the four above it.
        var largest = cells.Count > 0 ? LargestInRows : others.Length > MostInRow ? GetCellWidth(MostInRow) : LargestCell;
        foreach (var few in others.Skip(isPyramid ? 1 : 0).Chunk(MostInRow)) AddCells(few, largest);
        foreach (var row in goods.Object.Children) row.Wake();
        purse.Object.Active = Pack.Pile == null;
        available.Object.Active = Pack.Pile != null;
        if (Pack.Pile is { } pile) available.Text = LocalizedUIText.GetString("left_n", ShopController.GetMonthlyOffersLeft(pile));
    }

    Rect AddRow() => goods.Row(CellGap);

    /// <summary>
    /// Each cell takes one gap with it, and the last gap is added to the space beforehand. Four in
    /// a row get (1480 - 140 + 34) / 4 - 34 = 309.5.
    /// </summary>
    static float GetCellWidth(int inRow) => (Width - 2 * Sides + CellGap) / inRow - CellGap;

    List<PackCell> AddCells(IReadOnlyList<PackGood> shown, float largest)
    {
        // The limit matters in short rows: two cells would have room for 653 each, but get at most
        // 640.
        var size = MathF.Min(GetCellWidth(shown.Count), largest);
        var row = AddRow();
        var added = shown.Select(good => row.Part(PackCell.Template).Show(good, size)).ToList();
        cells.AddRange(added);
        return added;
    }

    void AddChoices(IReadOnlyList<LootElement> options)
    {
        choices.AddRange(AddCells([.. options.Select(static option => new PackGood(option))], LargestInRows));
        // An index outside the list, such as -1, marks no cell.
        var recommended = Pack.Choice!.Recommended();
        foreach (var (i, choice) in choices.Index())
        {
            choice.button.ForgetCalls();
            choice.button.Calls(OnCellClicked, choice);
            choice.SetRecommended(i == recommended);
        }
    }

    public void OnCellClicked(PackCell choice)
    {
        // The choice is fixed during a payment, because OnPurchased still reads chosen when the
        // payment is done.
        if (Purchaser.IsBuying) return;
        chosen?.SetChosen(false);
        chosen = choice;
        choice.SetChosen(true);
        FloatingErrorText.Clear(this);
        SceneReferences.MenuSounds.openInfo?.Play();
    }

    /// <summary>
    /// A pack without a pile must have a product, since its price comes from the store.
    /// </summary>
    protected override void InitPrice()
    {
        if (Pack.Pile is { } pile) price.Show(PriceCurrency.GEMS, ShopController.GetMonthlyOffersPrice(pile));
        else price.ShowStorePrice(Pack.Product!);
    }

    public override void ShowAnimation()
    {
        base.ShowAnimation();
        // The third cell jumps after 0.25 + 2 * 0.065 = 0.38 seconds. The sparks at 0.3 fall
        // between the first and the second jump.
        for (var i = 0; i < cells.Count; i++) cells[i].JumpOut(sparks.Rect, FirstJump + i * JumpsApart);
        AfterReal(SparksAfter, () => sparks.Play(warm, count: 26, thrown: 2300));
    }

    // ---- Buying

    public void OnBuyButton()
    {
        if (Purchaser.IsBuying) return;
        if (Pack.Choice is { } choice)
        {
            if (chosen == null)
            {
                FloatingErrorText.Show(buyButton, LocalizedUIText.GetString(choice.MissingKey));
                return;
            }
            // The pack must know the selected goods before the payment starts.
            choice.Pick(chosen.Good.Loot);
        }
        if (Pack.Pile is { } pile) BuyPile(pile);
        else MoneyPurchase.Buy(Pack.Product!, [.. cells.Select(static cell => (cell.Good.Loot.type, cell.Rect))], OnPurchased);
    }

    void BuyPile(MonthlyOfferId pile)
    {
        // A pile has its goods in the first cell. The copy carries the same source into the
        // payment and into the claim.
        var pileOf = cells[0].Good.Loot with { source = pile == MonthlyOfferId.PILE_OF_TOOLS ? "shop tools" : "shop materials" };
        // If the gems don't suffice, GemPayment tells the player, and nothing is bought or
        // claimed.
        if (!GemPayment.TryPay(buyButton, ShopController.GetMonthlyOffersPrice(pile), pileOf.source)) return;
        ShopController.PurchaseMonthlyOffer(pile);
        LootElement.Claim(pileOf);
        SceneReferences.MenuSounds.buy2?.Play();
        OnPurchased();
    }

    void OnPurchased()
    {
        var shop = SceneReferences.UIDirector!.GetPanel<MenuViewer>()?.GetView<MenuViewShop>();
        if (shop != null && chosen?.Good.Loot is { type: LootType.AGENT_SHARDS } shards)
            Marrowind.SendEvent("shards_purchased", $"agent_id: {shards.agentId}");
        // Chests wait in the queue, cash and gems are left out, and of the choices only the chosen
        // one flies to the kit. This needs the cells' places, so it comes before the card closes.
        foreach (var cell in cells)
        {
            if (cell.Good.Chest is { } chest) chestsToOpen.Enqueue(chest);
            else if (cell.Good.Loot.type is not (LootType.CASH or LootType.GEMS) && (cell == chosen || !choices.Contains(cell)))
                shop?.FlyToKit(cell.Good.Loot, cell.Rect);
        }
        specialClose = false;
        OnBuy?.Invoke();
        OnCloseButton();
        if (cells.Find(static cell => cell.Good.Loot.weapon != null) is { } weaponCell) MenuItemPopup.OpenForPreview(weaponCell.Good.Loot.weapon!);
        OpenNextChest();
    }

    /// <summary>
    /// Opens one chest and subscribes itself to the popup's closing, which leads to the next one.
    /// With two chests it runs three times: the last call finds the queue empty and ends the chain.
    /// </summary>
    void OpenNextChest()
    {
        if (SceneReferences.UIDirector is not { } director || director.GetPopup<ChestOpenPopup>() is not { } popup) return;
        // Removing the handler first keeps it from being added twice. If it was not there, this
        // does nothing.
        popup.OnHideStarted -= OpenNextChest;
        if (!chestsToOpen.TryDequeue(out var quality)) return;
        popup.OnHideStarted += OpenNextChest;
        SceneReferences.ChestController!.AddChestOpened(quality);
        if (Pack.Type == LimitedOfferPopup.OfferType.CHEST_PACK) AnalyticsEvents.SendEvent_chest_obtained(quality.ToString(), "chest pack");
        // A player who has not cleared any enemy level gets a chest of level 1.
        var chest = ChestController.ChestData.Create(quality, Math.Max(1, Account.GetMaxClearedEnemyLevel()));
        // The purchase has already given the player the contents.
        popup.Setup(chest, new LootList { loot = [.. Pack.Opened!(quality) ?? []] }, grant: false);
        director.PrependPopup<ChestOpenPopup>();
    }
}
