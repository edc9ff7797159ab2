/*
 * Builds the VIP popup from a template and defines the pass button it sells with. The template
 * fills the popup's fields, which Init and OnBuy then rely on. The foot holds two blocks in the
 * same place, the time left and the row of passes, and Init shows one of them at a time.
 * VipPass.AddTo creates a pass without a product; Show gives it product, texts and look, and a
 * click passes its index to OnBuy, which reads Product back.
 */
namespace Game;

public sealed partial class VipPopup
{
    const float WideCard = 1570, LeastWideWindow = 1640, StageHeight = 1240, PersonHeight = 930, FootHeight = 420, Sides = 60;

    public static readonly PackLook Midnight = new(Color.Hex("#0E1440"), Color.Hex("#4658C8"), Color.Hex("#9FB4FF"));

    public Rect activeBlock;
    public TimeLeft activeTimer;

    public Rect buttonBlock;
    public VipPass passShort;
    public VipPass passLong;

    public static readonly Template<VipPopup> Template = Dialog<VipPopup>((vip, card) =>
    {
        // Without padding or gap the rows meet without a seam: 1240 for the stage, 420 for the
        // foot and 110 for the purse line, 1770 in all.
        card.Padded(0, 0).Filled().Get<ColumnLayout>()!.Gap = 0;
        card.Fit(LeastWideWindow, wide: static rect => rect.Sized(WideCard, 0), narrow: static rect => rect.Sized(Theme.PopupWidth, 0));
        var sky = card.Cover().Loose().Object.Add<PackGround>();
        sky.Look = Midnight;
        sky.Corner = Theme.PopupCorner;
        sky.Light = new(-330, 260);
        sky.Reach = 820;
        vip.AddStage(card.Child("Stage").Sized(0, StageHeight));
        var foot = card.Child("Foot").Sized(0, FootHeight);
        vip.activeBlock = foot.Column(gap: 24);
        // Limited by the narrow card's width less 60 on each side, so the line also fits in a
        // narrow window.
        vip.activeBlock.Text("still_important", TextLook.Button with { Size = 84 }).AtMost(Theme.PopupWidth - 2 * Sides);
        vip.activeTimer = vip.activeBlock.TimeLeft(size: 110);
        // When the pass runs out while the popup is open, Init runs again and swaps the timer for
        // the pass buttons.
        vip.activeTimer.OnTimeUp += vip.Init;
        vip.buttonBlock = foot.Row(gap: 50).Pin(Align.Center).Wide(Sides);
        // The row must keep the width and height set here. Its passes start with a width of 0 and
        // only grow into the room the row has, so a row fitted to its content would give them
        // none.
        vip.buttonBlock.Object.Get<ContentFit>()!.IsEnabled = false;
        vip.buttonBlock.Height = VipPass.Height;
        // The indexes 0 and 1 must match the order in Passes, because OnBuy finds the product by
        // index.
        vip.passShort = VipPass.AddTo(vip.buttonBlock, ButtonLook.Pay, vip.OnBuy, 0);
        vip.passLong = VipPass.AddTo(vip.buttonBlock, ButtonLook.Go, vip.OnBuy, 1);
        PurseLine.AddTo(card.Child("Foot line").Sized(0, 110), TextLook.Small with { Size = 54 });
        var close = card.CloseButton(vip.OnCloseButton);
        close.Object.Add<GoKey>();
        vip.scaleLaterObjects = [close.Rect];
    }, WideCard);

    void AddStage(Rect stage)
    {
        // The corner shrinks by the same 6 as the inset, which keeps the curve parallel to the
        // card's edge. Only the agent hangs in this masked window; title and perks are children of
        // the stage and are not clipped.
        var window = stage.Cover(6);
        window.Object.Add<Mask>().Corner = Theme.PopupCorner - 6;
        var agent = window.Child("Agent")
            .Fit(LeastWideWindow, wide: static rect => rect.Pin(Align.Bottom, -390, 30), narrow: static rect => rect.Pin(Align.Bottom, -330, 30));
        agent.Person(nameof(SkinId.Vanguard_VIP), "HandsOnHips", PersonHeight, turned: -14);
        var title = stage.Text("very_important", TextLook.PopupTitle with { Size = 170 });
        title.Rect.Pin(Align.Top, 0, 40).Wide(150);
        // Narrow windows scale the whole column instead of wrapping it anew: a line of 170 + 26 +
        // 480 = 676 shrinks to about 581.
        var perks = stage.Column(gap: 46, Align.Left).Pin(Align.Right, Sides, -60)
            .Fit(LeastWideWindow, wide: static rect => rect.Object.LocalScale = new(1), narrow: static rect => rect.Object.LocalScale = new(0.86f));
        // Read once, when the popup is built; Init does not refresh the perks.
        Perk("RaidTicket", LocalizedUIText.GetString("n_tickets_every_day", Vip.GetConfig().daily_ticket_count));
        Perk("Television", LocalizedUIText.GetString("vip_gifts"));
        Perk("Outfits", LocalizedUIText.GetString("vip_suit"));

        void Perk(string look, string text)
        {
            var line = perks.Row(gap: 26);
            line.Icon(Icon.Of(look), 170);
            line.Label(TextLook.Number.Left with { Size = 62, Wraps = true }, text).Rect.Sized(480, 0);
        }
    }
}

public sealed class VipPass : Component
{
    public const float Height = 300;

    public Label days = null!;
    public Label price = null!;

    /// <summary>
    /// Active only while Show is given a usual product.
    /// </summary>
    public Label usualPrice = null!;

    /// <summary>
    /// The look of a pass that can be paid for, kept so that Show can return to it after
    /// ButtonLook.Off.
    /// </summary>
    ButtonLook look = null!;

    /// <summary>
    /// Empty until the first Show. Init calls Show on both passes whenever it makes their row
    /// visible.
    /// </summary>
    public string Product { get; private set; } = "";

    public static VipPass AddTo(Rect row, ButtonLook look, Action<int> buy, int index)
    {
        var button = row.EmptyButton(look, null, Height).Calls(buy, index);
        // A base width of 0 plus Grow lets the passes share the row evenly. On the wide card that
        // is (1570 - 2 * 60 - 50) / 2 = 700 each.
        button.Rect.Sized(0, Height).Grow();
        button.NeedsReading = true;
        var pass = button.Object.Add<VipPass>();
        pass.look = look;
        var words = button.Rect.Column(gap: 0);
        pass.days = words.Label(TextLook.Number with { Size = 68 });
        pass.price = words.Label(TextLook.GoButton with { Size = 104 });
        pass.usualPrice = words.Label(TextLook.Small with { Size = 54 });
        return pass;
    }

    /// <param name="product">one of <see cref="ProductIds"/></param>
    /// <param name="usual">the same pass at full price, or null if <paramref name="product"/> is not discounted</param>
    public void Show(string product, int days, string? usual = null)
    {
        Product = product;
        this.days.Text = LocalizedUIText.GetString("n_days", days);
        price.Text = Purchaser.GetPrice(product);
        usualPrice.Object.Active = usual != null;
        // For the discounted week pass, the large price is the discounted one and this line names
        // the price of the full week pass.
        if (usual != null) usualPrice.Text = LocalizedUIText.GetString("price_later", Purchaser.GetPrice(usual));
        this.SetLook(InAppStore.Provider.CanPay(product) ? look : ButtonLook.Off);
    }
}
