/*
 * Keeps the offer buttons of the home page in step with the packs that are available now.
 * CheckState filters a fixed list of packs, gives each remaining one to a MiniOffer cell and
 * places the cells in a grid. It runs when the layout is enabled, when the clock gains or loses
 * synchronisation, when a button's time is up and after a purchase from a popup that a button
 * opened. LimitedOfferPopup calls GetMiniOffer to find the button it flies to.
 */
using static Game.LimitedOfferPopup;

namespace Game;

/// <summary>The buttons on the home page for packs that are on sale for a limited time.</summary>
public sealed class MiniOfferLayout : Component
{
    const int MostLargeButtons = 2;
    const int Columns = 3;

    /// <summary>
    /// The buttons appear in this order. Each type needs a row in Packs with an Offer: a pack
    /// without one counts as available, and MiniOffer.Setup would then call null.
    /// </summary>
    static readonly OfferType[] atHome =
    [
        OfferType.STARTER_PACK, OfferType.TRIPLE_OFFER_PACK, OfferType.TOOLS_PACK, OfferType.MATERIALS_MEGA_BUNDLE, OfferType.LIMITBREAK_PACK,
        OfferType.RAID_TICKET_PACK, OfferType.CHEST_PACK,
    ];

    Rect cellParent = null!;
    bool isOnline, knowsShop;

    public static readonly Template<MiniOfferLayout> Template = Recipe.Of<MiniOfferLayout>(static (layout, root) =>
    {
        root.Sized(MiniOffer.Large, MiniOffer.Large);
        layout.cellParent = root.Child().Pin(Align.TopLeft);
    });

    public IReadOnlyList<Pack> Shown { get; private set; } = [];

    public void CheckState()
    {
        isOnline = ServerClock.IsSynchronised;
        Shown = isOnline && knowsShop ? [.. atHome.Select(static type => Packs.Of(type)!).Where(static pack => pack.IsAvailable)] : [];
        var areLarge = Shown.Count <= MostLargeButtons;
        // One or two packs stand in a single column of 210, three or more in rows of three at 130.
        var (columns, size) = areLarge ? (1, MiniOffer.Large) : (Columns, MiniOffer.Small);
        cellParent.ShowCells(Shown, MiniOffer.Template, (offer, pack) =>
        {
            offer.layout = this;
            offer.Setup(pack, hasClock: areLarge);
        });
        foreach (var (i, offer) in cellParent.Object.Children.Take(Shown.Count).Index())
        {
            // With small buttons, i = 4 gives column 1, row 1, so the place is (144, 144). The
            // integer division is intended.
            var place = new Vector2(i % columns, i / columns) * (size + MiniOffer.Gap);
            offer.Get<Rect>()!.Pin(Align.TopLeft, place.X, place.Y).Sized(size, size);
        }
    }

    /// <summary>
    /// Returns null if the pack has no active button, and the popup then flies to the shop tile.
    /// </summary>
    public MiniOffer? GetMiniOffer(OfferType type) =>
        cellParent.Object.Children.Where(static child => child.Active).Select(static child => child.Get<MiniOffer>()!)
        .FirstOrDefault(offer => offer.Type == type);

    /// <summary>If the player has never been in the shop, there are no buttons. This is checked only once, when the menu is loaded.</summary>
    protected override void Created() => knowsShop = ShopPackOffers.WereSeen || ShopController.AreAllOffersTested;

    protected override void Enabled() => CheckState();

    protected override void Frame()
    {
        // isOnline holds the value from the last CheckState, so the buttons are rebuilt on a
        // change and not in each frame.
        if (isOnline != ServerClock.IsSynchronised) CheckState();
    }
}

/// <summary>A button that opens the popup of one pack. A large button also shows how long the pack is still on sale.</summary>
public sealed class MiniOffer : Component
{
    public const float Large = 210, Small = 130, Gap = 14;

    const float PictureShare = 0.9f, CornerShare = 0.26f, PictureAboveClock = 26;

    public Button button = null!;
    public Image picture = null!;
    public UITextTimer timer = null!;
    public MiniOfferLayout layout = null!;

    Pack pack = null!;

    public static readonly Template<MiniOffer> Template = Recipe.Of<MiniOffer>(static (offer, root) =>
    {
        offer.button = root.IconButton(null, offer.OnClick, ButtonLook.Plain, Large);
        offer.button.Rect.Stretch();
        offer.picture = offer.button.GetInChildren<Image>()!;
        // A cell may switch between large and small, so the picture and corner follow its width:
        // 189 and 54.6 at 210, 117 and 33.8 at 130.
        root.SizeChanged += () =>
        {
            offer.picture.Rect.Size = new(root.Width * PictureShare);
            offer.button.Get<ButtonFace>()!.Corner = root.Width * CornerShare;
        };
        var time = offer.button.Rect.Label(TextLook.Small with { LeastSize = 34 });
        time.Get<ContentFit>()!.IsEnabled = false;
        time.Rect.Sized(0, 60).Pin(Align.Bottom, 0, 6).Wide(20);
        offer.timer = time.Object.Add<UITextTimer>();
        (offer.timer.format, offer.timer.formattingString) = (TimerFormat.MAJOR_MINOR, "[MJ] [MN]");
        offer.timer.OnTimerUp += offer.CheckState;
    });

    public LimitedOfferPopup.OfferType Type => pack.Type;

    public void Setup(Pack shown, bool hasClock)
    {
        pack = shown;
        // Hides just the text. The timer is started below for small buttons too, so that the end
        // of their offer also refreshes the layout.
        timer.Get<Label>()!.IsEnabled = hasClock;
        picture.Rect.AnchoredPosition = new(0, hasClock ? PictureAboveClock : 0);
        picture.Icon = shown.Picture;
        timer.InitTimer(shown.Offer!().GetSecondsRemaining());
    }

    /// <summary>
    /// CheckState is passed as the action after a purchase, so a pack that is no longer available
    /// loses its button.
    /// </summary>
    public void OnClick() => Open(Type, CheckState, specialClose: true);

    void CheckState() => layout.CheckState();
}
