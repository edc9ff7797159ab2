/*
 * Lays out the screen of an ordinary won level: victory, loot, a panel for the chest and the
 * button onwards. The panel is built with its variants all at once: the three open buttons and the
 * contents share its lower left corner, and the waiting text and the warning both stand among the
 * names. Whoever fills the screen has to show those that fit and hide the rest.
 */
namespace Game;

public sealed partial class GameWinInternalRegular
{
    const float ChestHeight = 420, ChestSize = 460, OpenWidth = 700, OpenHeight = 140;

    public RunLoot loot;

    public Rect chestBlock;
    public Image chestIconImage;
    public Label chestName;
    public Label chestLevel;
    public Rect chestTitleBlock;

    /// <summary>All places for chests are taken.</summary>
    public Label chestNotReceivedWarn;

    /// <summary>Nothing has to be done about it now: it says what one can look forward to.</summary>
    public Label chestWaits;
    public Rect chestContents;

    public Button buttonOpenNow;
    public Label chestOpenPrice;
    public Button buttonOpenNowAd;
    public Button buttonOpenNowVip;
    public AdFetchSpinner openNowSpinner;
    public Button buttonNext;

    public static readonly Template<GameWinInternalRegular> Template = Recipe.Of<GameWinInternalRegular>((win, root) =>
    {
        win.AddVictory(root);
        win.loot = RunLoot.AddTo(root, WonLootTop, AdPlacements.RewardedClaimItemsWin, "claim_items_win");
        win.AddChest(root);
        win.buttonNext = root.GoButton("on_we_go", win.OnNextButton);
        win.buttonNext.Rect.Sized(1010, 250).Pin(Align.Bottom, 0, 80);
        win.buttonNext.Object.Add<AndroidBackButton>();
    });

    void AddChest(Rect root)
    {
        chestBlock = root.Panel().Pin(Align.Top, 0, WonLootTop + RunLoot.YoursHeight + RunLoot.BlockGap).Wide(Theme.WindowMargin);
        chestBlock.Height = ChestHeight;
        // It starts without a picture. At 460 it is 40 higher than its panel of 420, so it stands
        // out over the edge.
        chestIconImage = chestBlock.Icon(null, ChestSize);
        chestIconImage.Rect.Pin(Align.Left, 20, 36);
        chestBlock.LetterButton("i", OnInfoButton).Rect.Pin(Align.TopRight, 28, 34);
        // The picture ends at 20 + 460 = 480 and the texts begin at 510, which leaves 30 between
        // them.
        var beside = chestBlock.Child("Beside").Stretch(ChestSize + 50, 40, 20, 36);
        // Both names mean the same Rect, so hiding chestTitleBlock takes the name, the level and
        // both notes with it.
        var names = chestTitleBlock = beside.Column(gap: 0, Align.Left).Pin(Align.TopLeft).Wide();
        // Draws the right edge in by the size of a button, so that a long name does not run under
        // the info button.
        names.OffsetMax = names.OffsetMax with { X = -Theme.LeastButton };
        chestName = names.Label(TextLook.Button with { Size = 96, LeastSize = 60 });
        chestLevel = names.Pair("lvl_short", TextLook.Number with { Size = 66, Color = Theme.Level });
        // Placed in the parent of the level number, so it shares that line and disappears when the
        // line is hidden.
        chestWaits = chestLevel.Rect.Parent!.Text("chest_waits", TextLook.QuietText with { Size = 46 });
        chestNotReceivedWarn = names.Text("chest_no_room", TextLook.Small with { Size = 56, Color = Theme.Worse });
        chestContents = beside.Row(gap: 20).Pin(Align.BottomLeft);

        buttonOpenNow = Open(ButtonLook.Gems, OnOpenNowButton, null);
        buttonOpenNow.Rect.Icon(Icon.Of("Gems"), 90);
        chestOpenPrice = buttonOpenNow.Rect.Label(TextLook.Number with { Size = 76, OutlineColor = ButtonLook.Gems.Line });
        buttonOpenNowAd = Open(ButtonLook.Pay, OnOpenButtonAd, Icon.Of("Television"));
        openNowSpinner = AdFetchSpinner.AddTo(buttonOpenNowAd, AdPlacements.RewardedOpenNowChestWin);
        buttonOpenNowVip = Open(ButtonLook.Pay, OnOpenButtonVip, null);

        // The buttons made here have the same size and corner, so at most one of them may be
        // active at a time.
        Button Open(ButtonLook look, Action operation, Icon? icon)
        {
            var button = beside.Button("open", operation, look, icon: icon, height: OpenHeight);
            button.Rect.Sized(OpenWidth, OpenHeight).Pin(Align.BottomLeft);
            return button;
        }
    }
}
