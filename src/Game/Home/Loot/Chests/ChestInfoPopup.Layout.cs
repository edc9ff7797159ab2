/*
 * Builds the chest card once as a template: picture, title and level, contents, special rewards,
 * timer, buttons and a note about the clock. It creates every button and block that any kind of
 * chest may need and leaves the choice to SetupActions, SetupSpecial and SetupTimer, which switch
 * them on and off for the chest at hand. The button handlers are bound here but live in the other
 * half of the class.
 */
namespace Game;

public sealed partial class ChestInfoPopup
{
    /// <summary>
    /// Inside is CardWidth less the card's padding of 64 on both sides: 1280 - 128 = 1152. Change
    /// them together.
    /// </summary>
    const float CardWidth = 1280, Inside = 1152, IconSize = 560, IconAbove = 330, RaysSize = 1500, ButtonHeight = 190, SpecialTitleWidth = 410;

    const float LineHeight = 132, LineGap = 22, BeamStrength = 0.45f;

    public RaysGround rays;
    public Image icon;

    public Label title;
    public Label level;

    public Rect basicBlock;
    public Rect basicLines;

    public Rect specialBlock;
    public Specials certain;
    public Specials best;

    public Rect timerBlock;
    public UITextTimer timer;
    public CircleClock clock;

    public Rect buttonBlock;
    public Button buttonStart;
    public Label labelChestTime;
    public Button buttonOpenNow;
    public Image iconOpenNowPrice;
    public Label labelOpenNowPrice;
    public Button buttonSkipFull;
    public AdFetchSpinner skipSpinner;
    public Button buttonOpenNowVip;
    public Button buttonOpen;
    public Button buttonElitePass;
    public Button closeButton;

    /// <summary>Makes Enter close the card if the chest can only be opened for gems.</summary>
    public GoKey closeKey;
    public Label aboutClock;

    public static readonly Template<ChestInfoPopup> Template = Dialog<ChestInfoPopup>((info, card) =>
    {
        card.Padded(64, 0);
        // Centres the card together with the chest above it.
        card.AnchoredPosition = new(0, -IconAbove / 2);
        var behind = card.Child("Icon").Pin(Align.Top).Loose();
        info.rays = behind.Rays(RaysSize);
        info.icon = behind.Icon(null, IconSize);
        (info.rays.Rect.AnchoredPosition, info.icon.Rect.AnchoredPosition) = (new(0, IconAbove / 3), new(0, IconAbove / 3));
        // Keeps the title clear of the picture. Half the icon is 280, it is raised by 110, and 10
        // more are left as a gap, which makes 180.
        card.Space(IconSize / 2 - IconAbove / 3 + 10);
        info.title = card.Label(TextLook.PopupTitle with { Size = 116 });
        // The static Show hides this label's parent for chests without a level, so that the
        // caption beside the number disappears too.
        info.level = card.Pair("lvl_short", TextLook.Number with { Size = 72, Color = Theme.Level });

        info.basicBlock = Block(card);
        // Two columns share the width that remains after three gaps: the block's padding on the
        // left and right, and one between the columns.
        info.basicLines = info.basicBlock.Grid((Inside - 3 * Theme.CellGap) / 2, LineHeight, LineGap, columns: 2);
        info.specialBlock = Block(card);
        (info.certain, info.best) = (Specials.AddTo(info.specialBlock), Specials.AddTo(info.specialBlock));
        info.AddTimer(card);
        info.AddButtons(card);
        info.aboutClock = card.Text("", TextLook.QuietText with { Size = 50 });
        card.Space(8);
        info.closeButton = card.CloseButton(info.OnCloseButton);
        info.closeKey = info.closeButton.Object.Add<GoKey>();
        // Must come after AddTimer, AddButtons and the close button, because it reads the fields
        // that they fill.
        info.scaleLaterObjects = [info.basicBlock, info.specialBlock, info.timerBlock, info.buttonBlock, info.closeButton.Rect];
    }, CardWidth);

    public sealed record Specials(Rect Row, Label Title, Rect Cells)
    {
        internal static Specials AddTo(Rect block)
        {
            var row = block.Row();
            var title = row.Label(TextLook.QuietText);
            // The fixed width lets the cells of both rows start at the same place, whatever the
            // length of their titles.
            title.Rect.Sized(SpecialTitleWidth, 200);
            return new(row, title, row.Row());
        }

        public void Show(string titleKey, List<ChestPromiseCell.Promise> things)
        {
            Row.Object.Active = things.Count > 0;
            Title.Text = LocalizedUIText.GetString(titleKey);
            Cells.ShowCells(things, ChestPromiseCell.Template, static (cell, shown) => cell.Setup(shown));
        }
    }

    static Rect Block(Rect card)
    {
        var block = card.Column(gap: 16).Padded(Theme.CellGap);
        block.Sized(Inside, 0).Object.Add<WellFace>().Corner = Theme.PanelCorner;
        return block;
    }

    void AddTimer(Rect card)
    {
        timerBlock = card.Row(gap: 24);
        clock = CircleClock.AddTo(timerBlock, 110);
        timer = timerBlock.Label(TextLook.BigNumber).Object.Add<UITextTimer>();
        timer.format = TimerFormat.HOURS;
    }

    void AddButtons(Rect card)
    {
        buttonBlock = card.Row(gap: 32);
        buttonSkipFull = Add("open", OnSkipAdButton, ButtonLook.Pay, Icon.Of("Television"));
        skipSpinner = AdFetchSpinner.AddTo(buttonSkipFull, AdPlacements.RewardedSkipChestTime);
        buttonOpenNowVip = Add("open", OnOpenNowVipButton, ButtonLook.Pay, null);
        buttonStart = Add("start", OnStartOpeningButton, ButtonLook.Go, null);
        labelChestTime = buttonStart.Rect.Label(TextLook.Number with { Size = 76, OutlineColor = ButtonLook.Go.Line });
        buttonOpen = Add("open", OnOpenButton, ButtonLook.Go, null);
        buttonElitePass = Add("go_elite", OnElitePassButton, ButtonLook.Go, null);
        // The button that costs gems comes last, so that the player doesn't press it by habit.
        buttonOpenNow = Add("open", OnOpenNowButton, ButtonLook.Gems, null);
        iconOpenNowPrice = buttonOpenNow.Rect.Icon(Icon.Of("Gems"), 90);
        labelOpenNowPrice = buttonOpenNow.Rect.Label(TextLook.Number with { Size = 76, OutlineColor = ButtonLook.Gems.Line });
        // Each button can answer Enter, though two may be visible together. SetupActions and
        // OfferToOpenNow switch off the key of the start button or the gem button where it would
        // compete or spend gems.
        foreach (var next in (Button[])[buttonStart, buttonSkipFull, buttonOpenNowVip, buttonOpen, buttonElitePass, buttonOpenNow])
            next.Object.Add<GoKey>();

        Button Add(string word, Action operation, ButtonLook look, Icon? picture)
        {
            var button = buttonBlock.Button(word, operation, look, icon: picture, height: ButtonHeight);
            // Two buttons and the row's gap of 32 fill the inside exactly: 2 × 560 + 32 = 1152. A
            // third would not fit, so SetupActions must not show more than two.
            button.Rect.Padded(24, 0).Sized((Inside - 32) / 2, ButtonHeight);
            return button;
        }
    }
}
