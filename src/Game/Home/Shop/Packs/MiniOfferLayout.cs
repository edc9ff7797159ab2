using static Game.LimitedOfferPopup;

namespace Game;

/// <summary>
/// The buttons on the home page for packs that are only sold for some time. There are none before the player's first visit to the shop.
/// </summary>
public sealed class MiniOfferLayout : Component
{
    /// <summary>Up to <see cref="Few"/> buttons are larger and stand one below the other. More than <see cref="Some"/> buttons are smaller.</summary>
    const int Few = 2, Some = 4;
    const float ScaleOfFew = 1.18f, ScaleOfMany = 0.9f;

    /// <summary>The places of the buttons, in cells. If the season's button stands above, some buttons stand beside it.</summary>
    static readonly Vector2[] alone = [new(0, 0), new(1, 0), new(0, 1), new(1, 1), new(0, 2), new(1, 2), new(0, 3)],
        belowTheSeason = [new(0, 0), new(1, 0), new(0, 1), new(1, 1), new(1.32f, -1), new(1.32f, -2), new(2, 1)];

    static readonly OfferType[] atHome =
    [
        OfferType.STARTER_PACK, OfferType.TRIPLE_OFFER_PACK, OfferType.TOOLS_PACK, OfferType.MATERIALS_MEGA_BUNDLE, OfferType.LIMITBREAK_PACK,
        OfferType.RAID_TICKET_PACK, OfferType.CHEST_PACK,
    ];

    public PassButton season = null!;

    Rect cellParent = null!;
    bool isOnline, knowsShop;

    public static readonly Template<MiniOfferLayout> Template = Recipe.Of<MiniOfferLayout>(static (layout, root) =>
    {
        root.Sized(MiniOffer.Size, MiniOffer.Size);
        layout.cellParent = root.Child().Pin(Align.TopLeft);
    });

    public IReadOnlyList<Pack> Shown { get; private set; } = [];

    public void CheckState()
    {
        isOnline = ServerClock.IsSynchronised;
        Shown = isOnline && knowsShop ? [.. atHome.Select(static type => Packs.Of(type)!).Where(static pack => pack.IsAvailable)] : [];
        cellParent.Object.LocalScale = new(Shown.Count <= Few ? ScaleOfFew : Shown.Count <= Some ? 1 : ScaleOfMany);
        cellParent.ShowCells(Shown, MiniOffer.Template, (offer, pack) =>
        {
            offer.layout = this;
            offer.Setup(pack);
        });
        var places = season.Object.Active ? belowTheSeason : alone;
        foreach (var (i, offer) in cellParent.Object.Children.Take(Shown.Count).Index())
        {
            var place = (Shown.Count <= Few ? new(0, i) : places[i]) * (MiniOffer.Size + MiniOffer.Gap);
            offer.Get<Rect>()!.Pin(Align.TopLeft, place.X, place.Y).Sized(MiniOffer.Size, MiniOffer.Size);
        }
    }

    /// <summary>Null while the pack isn't offered.</summary>
    public MiniOffer? GetMiniOffer(OfferType type) =>
        cellParent.Object.Children.Where(static child => child.Active).Select(static child => child.Get<MiniOffer>()!)
        .FirstOrDefault(offer => offer.Type == type);

    /// <summary>Checked only when the menu starts, so that no pack opens right after the player's first visit to the shop.</summary>
    protected override void Created() => knowsShop = ShopPackOffers.WereSeen || ShopController.AreAllOffersTested;

    protected override void Enabled() => CheckState();

    /// <summary>The server's time may arrive later than the menu.</summary>
    protected override void Frame()
    {
        if (isOnline != ServerClock.IsSynchronised) CheckState();
    }
}

/// <summary>A button on the home page that opens a pack and shows how long it is still sold.</summary>
public sealed class MiniOffer : Component
{
    public const float Size = 180, Gap = 14;

    const float PictureSize = 164;

    public Button button = null!;
    public Image picture = null!;
    public UITextTimer timer = null!;
    public MiniOfferLayout layout = null!;

    Pack pack = null!;

    public static readonly Template<MiniOffer> Template = Recipe.Of<MiniOffer>(static (offer, root) =>
    {
        offer.button = root.IconButton(null, offer.OnClick, ButtonLook.Plain, Size);
        offer.button.Rect.Stretch();
        offer.picture = offer.button.GetInChildren<Image>()!;
        offer.picture.Rect.Sized(PictureSize, PictureSize).AnchoredPosition = new(0, 22);
        var time = offer.button.Rect.Label(TextLook.Small with { LeastSize = 34 });
        time.Get<ContentFit>()!.IsEnabled = false;
        time.Rect.Sized(0, 60).Pin(Align.Bottom, 0, 6).Wide(6);
        offer.timer = time.Object.Add<UITextTimer>();
        (offer.timer.format, offer.timer.formattingString) = (TimerFormat.MAJOR_MINOR, "[MJ] [MN]");
        offer.timer.OnTimerUp += offer.CheckState;
    });

    public LimitedOfferPopup.OfferType Type => pack.Type;

    public void Setup(Pack shown)
    {
        pack = shown;
        picture.Icon = shown.Picture;
        timer.InitTimer(shown.Offer!().GetSecondsRemaining());
    }

    public void OnClick() => Open(Type, CheckState, specialClose: true);

    void CheckState() => layout.CheckState();
}
