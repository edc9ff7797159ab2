/*
 * Builds the popup's controls and places them on the card. Template calls the Add methods, which
 * fill the fields that the Setup methods later write to. Place is the part that depends on the
 * window: it gives the chest picture a wide or narrow column and the specials the rest of the row.
 * The buttons and the timer are wired here to handlers in the other half of the class.
 */
namespace Game;

public sealed partial class ShopChestInfoPopup
{
    const float Sides = 64, TitleRoom = 150, PictureTop = 330, PictureHeight = 740, ChestWidth = 740, NarrowChestWidth = 520;

    const float PossibleTop = 1110, PossibleHeight = 480, PossibleGap = 12, WideScale = 1.2f, TokensTop = 1650;

    const float ButtonsBottom = 70, ButtonWidth = 560, PriceHeight = 200;

    public Label labelChestTitle;
    public Image imgChestIcon;

    public Rect blockSpecial;
    public Rect specialCells;
    public TimeLeft timerOffer;

    public Label labelPossible;
    public Rect possibleCells;

    public Rect blockOpenPaidSpecial;
    public FillBar fillOpenPaidSpecial;
    public Label labelProgressOpenPaidSpecial;

    public Rect blockButtons;
    public Button buttonOpenPaid;
    public Button buttonOpenX10Paid;
    public Button buttonOpenSpecialWeaponChest;
    public PriceTag priceOpenPaid;
    public PriceTag priceOpenX10Paid;
    public PriceTag priceOpenSpecial;

    public static readonly Template<ShopChestInfoPopup> Template = Card<ShopChestInfoPopup>(static (popup, card) =>
    {
        popup.labelChestTitle = card.Label(TextLook.PopupTitle);
        popup.labelChestTitle.Get<ContentFit>()!.IsEnabled = false;
        popup.labelChestTitle.Rect.Sized(0, TitleRoom).Pin(Align.Top, 0, 90).Wide(TitleRoom);

        var picture = card.Child("Picture");
        picture.Rays(1300);
        popup.imgChestIcon = picture.Icon(null, ChestWidth);
        popup.AddSpecials(card);
        popup.AddPossible(card);
        popup.AddTokens(card);
        popup.AddButtons(card);
        // Place moves blockSpecial, so this has to come after AddSpecials.
        card.Fit(Theme.WideWindow, _ => Place(ChestWidth), _ => Place(NarrowChestWidth));

        // Lays out the picture and the specials side by side. The specials start at 64 + 740 + 32
        // = 836 in a wide window and at 64 + 520 + 32 = 616 in a narrow one.
        void Place(float width)
        {
            picture.Sized(width, PictureHeight).Pin(Align.TopLeft, Sides, PictureTop);
            popup.imgChestIcon.Rect.Sized(width, width);
            // Stretch ties the block to the card's edges. The next steps move its lower anchor to
            // the top edge and give it a fixed height, so that it stays as high as the picture
            // whatever the card's height.
            popup.blockSpecial.Stretch(left: Sides + width + Sides / 2, right: Sides, top: PictureTop);
            popup.blockSpecial.Pivot = new(0.5f, 1);
            (popup.blockSpecial.AnchorMin, popup.blockSpecial.Height) = (new(0, 1), PictureHeight);
            // Y counts upwards from the top anchor, hence the minus. It is set after pivot and
            // anchors, which decide the points it is measured between.
            popup.blockSpecial.AnchoredPosition = popup.blockSpecial.AnchoredPosition with { Y = -PictureTop };
        }
    });

    void AddSpecials(Rect card)
    {
        blockSpecial = card.Well(Theme.PanelCorner);
        var name = blockSpecial.Chip(LocalizedUIText.GetString("special_today"));
        // With its pivot in the middle and no offset, the name sits half above and half below the
        // well's upper edge.
        name.Rect.Parent!.Pin(Align.Top, 0, 0).Pivot = new(0.5f);
        specialCells = blockSpecial.Row(Theme.CellGap).Stretch(30, 30, 60, 120);
        // The row keeps the size it was stretched to. Its cells ask for a width of 0 and rely on
        // Spreads to divide the space.
        specialCells.Object.Get<ContentFit>()!.IsEnabled = false;
        specialCells.Object.Get<RowLayout>()!.Spreads = true;
        timerOffer = blockSpecial.Row(gap: 18).Pin(Align.Bottom, 0, 24).EndWithTimeLeft(TextLook.Number, clockSize: 80);
        // When the offer runs out, OnTimerEnd sets up the whole popup again.
        timerOffer.OnTimeUp += OnTimerEnd;
    }

    void AddPossible(Rect card)
    {
        var block = card.Child("Possible").Pin(Align.Top, 0, PossibleTop).Wide(Sides / 2);
        block.Height = PossibleHeight;
        labelPossible = block.Label(TextLook.QuietText);
        labelPossible.Rect.Pin(Align.Top);
        possibleCells = block.Row(PossibleGap).Pin(Align.Bottom);
        // Scaling the row enlarges pictures and texts together, without another set of cell sizes.
        possibleCells.Fit(Theme.WideWindow, static row => row.Object.LocalScale = new(WideScale), static row => row.Object.LocalScale = new(1));
    }

    void AddTokens(Rect card)
    {
        blockOpenPaidSpecial = card.Row(gap: 26).Pin(Align.Top, 0, TokensTop);
        fillOpenPaidSpecial = blockOpenPaidSpecial.Bar(420, 84, Theme.UpgradeTop, Theme.UpgradeFoot);
        // Half of the icon's 130 hangs over the left end of the bar.
        fillOpenPaidSpecial.Rect.Icon(Icon.Of("WeaponToken"), 130).Rect.Pin(Align.Left, -65);
        labelProgressOpenPaidSpecial = fillOpenPaidSpecial.Rect.Label(TextLook.Number);
        blockOpenPaidSpecial.Text("opens_one_free", TextLook.Small with { Size = 54 });
    }

    /// <summary>
    /// Each button stands in a column of its own below its count. SetupButtons therefore switches
    /// the button's parent on and off, so that the count goes with it. The single and the token
    /// button are added next to each other because only one of them shows at a time.
    /// </summary>
    void AddButtons(Rect card)
    {
        blockButtons = card.Row(gap: 32).Pin(Align.Bottom, 0, ButtonsBottom);
        (buttonOpenPaid, priceOpenPaid) = Add(OnOpenPaidButton, 1);
        buttonOpenPaid.Pays();
        (buttonOpenSpecialWeaponChest, priceOpenSpecial) = Add(OnOpenSpecialWeaponChestButton, 1);
        buttonOpenSpecialWeaponChest.Pays();
        (buttonOpenX10Paid, priceOpenX10Paid) = Add(OnOpenPaidX10Button, Many);
        buttonOpenX10Paid.NeedsReading = true;

        (Button, PriceTag) Add(Action operation, int count)
        {
            var column = blockButtons.Column(gap: 6);
            column.Label(TextLook.Number, LocalizedUIText.GetString("open_count", count));
            var button = column.EmptyButton(ButtonLook.Gems, operation, PriceHeight);
            button.Rect.Sized(ButtonWidth, PriceHeight);
            return (button, PriceTag.AddTo(button.Rect, 120));
        }
    }
}
