using static Game.LimitedOfferPopup;

namespace Game;

/// <summary>
/// A button at home for each pack that is there for a time. Most players see one or two. Whoever has not been in the shop yet is left alone.
/// </summary>
public sealed class MiniOfferLayout : Component
{
    /// <summary>There is no room for more; the others are in the shop.</summary>
    const int Columns = 2, Most = 4;

    /// <summary>So few stand one below the other, and are larger.</summary>
    const int Few = 2;
    const float ScaleOfFew = 1.18f;

    /// <summary>In this order.</summary>
    static readonly OfferType[] atHome =
    [
        OfferType.STARTER_PACK, OfferType.TRIPLE_OFFER_PACK, OfferType.TOOLS_PACK, OfferType.MATERIALS_MEGA_BUNDLE, OfferType.LIMITBREAK_PACK,
        OfferType.RAID_TICKET_PACK, OfferType.CHEST_PACK,
    ];

    Rect cellParent = null!;
    bool isOnline, knowsShop;

    public static readonly Template<MiniOfferLayout> Template = Recipe.Of<MiniOfferLayout>(static (layout, root) =>
    {
        root.Sized(Columns * (MiniOffer.Size + MiniOffer.Gap), MiniOffer.Size);
        layout.cellParent = root.Grid(MiniOffer.Size, MiniOffer.Size, MiniOffer.Gap, Columns).Pin(Align.TopLeft);
    });

    public IReadOnlyList<Pack> Shown { get; private set; } = [];

    /// <summary>Buttons come and go with their packs.</summary>
    public void CheckState()
    {
        isOnline = ServerClock.IsSynchronised;
        Shown = isOnline && knowsShop ? [.. atHome.Select(static type => Packs.Of(type)!).Where(static pack => pack.IsAvailable).Take(Most)] : [];
        var areFew = Shown.Count <= Few;
        cellParent.Object.Get<GridLayout>()!.Columns = areFew ? 1 : Columns;
        cellParent.Object.LocalScale = new(areFew ? ScaleOfFew : 1);
        cellParent.ShowCells(Shown, MiniOffer.Template, (offer, pack) =>
        {
            offer.layout = this;
            offer.Setup(pack);
        });
    }

    /// <summary>None while the pack isn't there.</summary>
    public MiniOffer? GetMiniOffer(OfferType type) =>
        cellParent.Object.Children.Where(static child => child.Active).Select(static child => child.Get<MiniOffer>()!).FirstOrDefault(offer => offer.Type == type);

    /// <summary>Who has just discovered it is not met by a pack on his way back.</summary>
    protected override void Created() => knowsShop = ShopPackOffers.WereSeen || ShopController.AreAllOffersTested;

    protected override void Enabled() => CheckState();

    /// <summary>The server's time may come after the menu.</summary>
    protected override void Frame()
    {
        if (isOnline != ServerClock.IsSynchronised) CheckState();
    }
}

/// <summary>The way to a pack from home, and how long it is still there.</summary>
public sealed class MiniOffer : Component
{
    public const float Size = 180, Gap = 14;

    const float PictureSize = 164, HopHeight = 34, HopSeconds = 0.22f;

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

    /// <summary>Here I am.</summary>
    public void Hop()
    {
        var rect = button.Rect;
        Tween.Kill(rect);
        rect.AnchoredPosition = default;
        Tween.Sequence(owner: rect).Append(rect.AnchorYTo(HopHeight, HopSeconds).With(Ease.OutQuad)).Append(rect.AnchorYTo(0, HopSeconds).With(Ease.OutBounce)).RealTime();
    }

    void CheckState() => layout.CheckState();
}
