namespace Game;

public sealed partial class GameWinInternalRegular
{
    const float LootTop = 1060, ChestHeight = 420, ChestSize = 460, OpenWidth = 700, OpenHeight = 140;

    /// <summary>In a narrower window the counters stand above the title, and the agent's face right below it.</summary>
    const float LeastWidthForComment = 1600;

    static readonly TextLook pillText = TextLook.Small with { Size = 54 };

    public Label labelPlayTitle;
    public Label comment;
    public RunLoot loot;

    public Rect xpBlock;
    public Label labelXpGained;

    public Rect chestBlock;
    public Image chestIconImage;
    public Label chestName;
    public Label chestLevel;
    public Rect chestTitleBlock;

    /// <summary>All places for chests are taken.</summary>
    public Label chestNotReceivedWarn;

    /// <summary>Nothing has to be done about it now.</summary>
    public Label chestWaits;

    public Button buttonOpenNow;
    public Label chestOpenPrice;
    public Button buttonOpenNowAd;
    public Button buttonOpenNowVip;
    public AdFetchSpinner openNowSpinner;
    public Button buttonNext;

    /// <summary>Hides the change from the battle to the picture.</summary>
    public Image flash;

    public static readonly Template<GameWinInternalRegular> Template = Recipe.Of<GameWinInternalRegular>((win, root) =>
    {
        win.background = root.Dim(0.06f);
        var behind = root.Cover();
        behind.FillsWindow = true;
        win.flash = behind.Cover().Object.Add<Image>();
        win.flash.TakesPointer = false;
        behind.Cover().Object.Add<Confetti>();

        var title = root.Column(gap: 0).Fit(LeastWidthForComment,
            wide: static rect => rect.Pin(Align.Top, 0, 50).Wide(Theme.WindowMargin),
            narrow: static rect => rect.Pin(Align.Top, 0, 190).Wide(Theme.WindowMargin));
        win.rectTitle = title.Object.Add<CanvasGroup>();
        win.labelPlayTitle = title.Pill(pillText);
        title.Text("victory_title", TextLook.ScreenTitle with { Size = 210 });
        win.comment = title.Label(TextLook.Small with { Size = 56, Wraps = true, Outline = 0.16f });
        var said = win.comment.Object.Add<CanvasGroup>();
        win.comment.Rect.Fit(LeastWidthForComment, wide: _ => said.Alpha = 1, narrow: _ => said.Alpha = 0);

        win.AddExperience(root);
        win.loot = RunLoot.AddTo(root, LootTop, AdPlacements.RewardedClaimItemsWin, "claim_items_win");
        win.AddChest(root);
        win.buttonNext = root.GoButton("on_we_go", win.OnNextButton);
        win.buttonNext.Rect.Sized(1010, 250).Pin(Align.Bottom, 0, 80);
        win.buttonNext.Object.Add<AndroidBackButton>();
    });

    /// <summary>What the level brought for the account, beside the agent.</summary>
    void AddExperience(Rect root)
    {
        xpBlock = root.Panel(40).Pin(Align.TopLeft, Theme.WindowMargin, LootTop - 250).Sized(390, 150);
        xpBlock.Icon(Icon.Of("Experience"), 120).Rect.Pin(Align.Left, 14);
        labelXpGained = xpBlock.Label(TextLook.BigNumber with { Size = 82 });
        labelXpGained.Rect.Pin(Align.TopRight, 34, 6);
        xpBlock.Text("xp_level", TextLook.QuietText with { Size = 48 }).Rect.Pin(Align.BottomRight, 60, 12);
    }

    void AddChest(Rect root)
    {
        chestBlock = root.Panel().Pin(Align.Top, 0, LootTop + RunLoot.YoursHeight + RunLoot.BlockGap).Wide(Theme.WindowMargin);
        chestBlock.Height = ChestHeight;
        chestIconImage = chestBlock.Icon(null, ChestSize);
        chestIconImage.Rect.Pin(Align.Left, 20, 36);
        chestBlock.LetterButton("i", OnInfoButton).Rect.Pin(Align.TopRight, 28, 34);
        var beside = chestBlock.Child("Beside").Stretch(ChestSize + 50, 40, 20, 36);
        var names = chestTitleBlock = beside.Column(gap: 0, Align.Left).Pin(Align.TopLeft).Wide();
        names.OffsetMax = names.OffsetMax with { X = -Theme.LeastButton };
        chestName = names.Label(TextLook.Button with { Size = 96, LeastSize = 60 });
        chestLevel = names.Pair("lvl_short", TextLook.Number with { Size = 66, Color = Theme.Level });
        chestNotReceivedWarn = names.Text("chest_no_room", TextLook.Small with { Size = 56, Color = Theme.Worse });
        chestWaits = beside.Text("chest_waits", TextLook.QuietText);
        chestWaits.Rect.Pin(Align.BottomLeft, 0, 24);

        buttonOpenNow = Open(ButtonLook.Gems, OnOpenNowButton, null);
        buttonOpenNow.Rect.Icon(Icon.Of("Gems"), 90);
        chestOpenPrice = buttonOpenNow.Rect.Label(TextLook.Number with { Size = 76, OutlineColor = ButtonLook.Gems.Line });
        buttonOpenNowAd = Open(ButtonLook.Pay, OnOpenButtonAd, Icon.Of("Television"));
        openNowSpinner = AdFetchSpinner.AddTo(buttonOpenNowAd, AdPlacements.RewardedOpenNowChestWin);
        buttonOpenNowVip = Open(ButtonLook.Pay, OnOpenButtonVip, null);

        Button Open(ButtonLook look, Action operation, Icon? icon)
        {
            var button = beside.Button("open", operation, look, icon: icon, height: OpenHeight);
            button.Rect.Sized(OpenWidth, OpenHeight).Pin(Align.BottomLeft);
            return button;
        }
    }
}
