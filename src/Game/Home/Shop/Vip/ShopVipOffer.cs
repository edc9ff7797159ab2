/*
 * A wide cell with a person, the number of daily tickets and the time left, which opens the VIP
 * popup when pressed. The template lays out the picture and the words, and Setup fills in the
 * numbers from Vip. When the timer runs out, it calls Recheck, so Setup runs again and hides it.
 */
namespace Game;

/// <summary>Leads to the VIP passes, and shows how long the player's pass still lasts.</summary>
public sealed class ShopVipOffer : ShopOffer
{
    const float Height = 560, PersonHeight = 860, PersonAt = 260, PersonFeet = -430, WordsAt = 520, WordsWidth = 900, LineWidth = 740,
        LeastWideWindow = 1740;

    public Label labelTickets = null!;
    public TimeLeft labelTimer = null!;

    public static readonly Template<ShopVipOffer> Template = Section<ShopVipOffer>("vip", Height, static (offer, panel) =>
    {
        var cell = panel.Child("Cell").Stretch(Sides, Sides, Top, Foot);
        var sky = cell.Object.Add<PackGround>();
        sky.Look = VipPopup.Midnight;
        sky.Light = new(-500, 40);
        sky.Reach = 420;
        cell.Object.Add<Button>().Calls(offer.OnClick);
        cell.Object.Add<UIButtonScaleAnim>().scaleTo = 0.97f;
        var window = cell.Cover(5);
        // The window lies 5 inside the cell, so its corner is 5 smaller to follow the same curve.
        window.Object.Add<Mask>().Corner = Theme.CellCorner - 5;
        // Half of the 860 lies below the window and is cut off by the mask. The upper 430 fit into
        // its height of 452.
        window.Child("Agent").Pin(Align.BottomLeft, PersonAt, PersonFeet)
            .Person(nameof(SkinId.Vanguard_VIP), "HandsOnHips", PersonHeight, turned: -12);

        // In a narrow window the words start at 457.6 and are scaled to 0.8, so their 900 take up
        // 720.
        var words = cell.Column(gap: 26, Align.Left).Fit(LeastWideWindow,
            wide: static rect => Place(rect, WordsAt, 1), narrow: static rect => Place(rect, WordsAt * 0.88f, 0.8f));
        words.Text("very_important", TextLook.Button with { Size = 110 }).AtMost(WordsWidth);
        var line = words.Row(gap: 18);
        line.Icon(Icon.Of("RaidTicket"), 120);
        offer.labelTickets = line.Label(TextLook.Number with { Size = 58, LeastSize = 30 });
        offer.labelTimer = words.TimeLeft(size: 66);
        offer.labelTimer.OnTimeUp += offer.Recheck;

        static void Place(Rect words, float at, float scale) => words.Pin(Align.Left, at).Object.LocalScale = new(scale);
    });

    public override void Setup(MenuViewShop view)
    {
        base.Setup(view);
        labelTickets.Text = LocalizedUIText.GetString("n_tickets_every_day", Vip.GetConfig().daily_ticket_count);
        labelTickets.AtMost(LineWidth);
        // IsActive also applies pending passes, and is false until the server's clock is
        // synchronised, so the timer stays hidden until then.
        labelTimer.Object.Active = Vip.IsActive();
        if (Vip.IsActive()) labelTimer.Show(Vip.GetSecondsRemaining());
    }

    public void OnClick() => VipPopup.Open();
}
