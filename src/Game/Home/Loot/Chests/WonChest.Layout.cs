namespace Game;

public sealed partial class WonChest
{
    public const float Height = 420;

    const float ChestSize = 460, OpenWidth = 700, OpenHeight = 140;

    public Image chestIconImage;
    public Label chestName;
    public Label chestLevel;
    public Rect chestTitleBlock;
    public Label chestNotReceivedWarn;
    public Label chestWaits;
    public Rect chestContents;

    public Button buttonOpenNow;
    public Label chestOpenPrice;
    public Button buttonOpenNowAd;
    public Button buttonOpenNowVip;
    GoKey openKey;
    public AdFetchSpinner openNowSpinner;

    /// <param name="source">the name of the purchase in analytics</param>
    public static WonChest AddTo(Rect screen, string placement, string source, string discountedSource)
    {
        var block = screen.Panel();
        block.Height = Height;
        var won = block.Object.Add<WonChest>();
        won.placement = placement;
        won.source = source;
        won.discountedSource = discountedSource;
        won.AddPicture(block);
        won.AddWays(block);
        Recipe.NameElements(won);
        return won;
    }

    void AddPicture(Rect block)
    {
        chestIconImage = block.Icon(null, ChestSize);
        chestIconImage.Rect.Pin(Align.Left, 20, 36);
        block.LetterButton("i", OnInfoButton).Rect.Pin(Align.TopRight, 28, 34);
    }

    void AddWays(Rect block)
    {
        var beside = block.Child("Beside").Stretch(ChestSize + 50, 40, 20, 36);
        var names = chestTitleBlock = beside.Column(gap: 0, Align.Left).Pin(Align.TopLeft).Wide();
        names.OffsetMax = names.OffsetMax with { X = -Theme.LeastButton - 20 };
        chestName = names.Label(TextLook.Button with { Size = 96, LeastSize = 44 });
        chestLevel = names.Pair("lvl_short", TextLook.Number with { Size = 66, Color = Theme.Level });
        chestWaits = chestLevel.Rect.Parent!.Text("chest_waits", TextLook.QuietText with { Size = 46 });
        chestNotReceivedWarn = names.Text("chest_no_room", TextLook.Small with { Size = 56, Color = Theme.Worse });
        chestContents = beside.Row(gap: 20).Pin(Align.BottomLeft);

        buttonOpenNow = Open(ButtonLook.Gems, OnOpenNowButton, null);
        buttonOpenNow.Pays();
        buttonOpenNow.Rect.Icon(Icon.Of("Gems"), 90);
        chestOpenPrice = buttonOpenNow.Rect.Label(TextLook.Number with { Size = 76, OutlineColor = ButtonLook.Gems.Line });
        buttonOpenNowAd = Open(ButtonLook.Pay, OnOpenButtonAd, Icon.Of("Television"));
        buttonOpenNowAd.Object.Add<GoKey>();
        openNowSpinner = AdFetchSpinner.AddTo(buttonOpenNowAd, placement);
        buttonOpenNowVip = Open(ButtonLook.Pay, OnOpenButtonVip, null);
        openKey = buttonOpenNowVip.Object.Add<GoKey>();
        beside.SizeChanged += () =>
        {
            chestContents.Object.LocalScale = new(MathF.Min(1, beside.Width / contentWidths.Sum()));
            foreach (var way in Ways) way.Rect.Sized(MathF.Min(OpenWidth, beside.Width), OpenHeight);
        };

        Button Open(ButtonLook look, Action operation, Icon? icon)
        {
            var button = beside.Button("open", operation, look, icon: icon, height: OpenHeight);
            button.Rect.Sized(OpenWidth, OpenHeight).Pin(Align.BottomLeft);
            return button;
        }
    }
}
