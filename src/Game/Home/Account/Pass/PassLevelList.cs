/*
 * Draws the column of level markers with a grey-to-coloured progress line behind the count, and
 * sells the next level for gems. PassPanel calls Build once, which must come first, and Setup on
 * each refresh; Setup reads the level from PassController and sizes and places everything in units
 * of reward rows, so markers stay beside their rewards. A purchase runs from OnBuyLevel through
 * the confirming popup to BuyLevel, which pays, skips the level and has the panel flash the new
 * marker.
 */
namespace Game;

/// <summary>The line of levels between the free and the elite rewards, with a button that buys the next level.</summary>
public sealed class PassLevelList : Component
{
    const float MarkSize = 92, CurrentSize = 146, WayWidth = 20, BuyWidth = 232, BuyHeight = 120, FlashSize = 420, FlashSeconds = 0.8f,
        FlashSwell = 0.35f;

    sealed class Marker : Component
    {
        public Image face = null!;
        public Image icon = null!;
        public Label number = null!;
        public Image flash = null!;

        public static readonly Template<Marker> Template = Recipe.Of<Marker>((marker, root) =>
        {
            marker.flash = root.Child().Sized(FlashSize, FlashSize).Pin(Align.Center).Object.Add<Image>();
            marker.flash.Shape = QuadShape.Glow;
            marker.flash.Color = Color.Clear;
            // The glow is 420 wide but the column only 236, so it reaches over the reward cells
            // beside it and must not catch their taps.
            marker.flash.TakesPointer = false;
            marker.face = root.Cover().Object.Add<Image>();
            marker.face.TakesPointer = false;
            marker.icon = root.Icon(null, MarkSize * 0.74f);
            marker.number = root.Label(TextLook.Number);
        });

        public void Setup(int index, int level)
        {
            // Level 0 counts as reached from the start and is never current. At level 3, markers 0
            // to 2 are reached and show an icon, 3 is current and large, and 4 onwards are quiet;
            // those from 3 up show their number.
            var (isReached, isCurrent) = (index < level || index == 0, index == level && index > 0);
            var size = isCurrent ? CurrentSize : MarkSize;
            PassRewardList.Place(this.Rect, index + 0.5f).Size = new(size);
            (face.Color, face.Foot) = isReached || isCurrent ? (Theme.UpgradeTop, Theme.UpgradeFoot) : (ButtonLook.Quiet.Top, ButtonLook.Quiet.Foot);
            face.Edge = isReached || isCurrent ? Color.White : ButtonLook.Quiet.Edge;
            face.EdgeWidth = isCurrent ? 11 : 7;
            face.Corner = size / 2;
            icon.Object.Active = isReached;
            icon.Icon = Icon.Of(index == 0 ? "SILVER_GIFT_CHEST" : "SeasonStar");
            number.Object.Active = !isReached;
            (number.Text, number.FontSize) = ($"{index}", isCurrent ? 92 : 56);
        }
    }

    public Rect lineLocked = null!;
    public Rect lineRegular = null!;
    public Rect lvlParent = null!;
    public Button buyButton = null!;
    public Label labelPrice = null!;

    PassPanel owner = null!;

    internal void Build(PassPanel panel)
    {
        owner = panel;
        lineLocked = Line(Theme.Ink, Theme.Ink);
        lineRegular = Line(Theme.UpgradeTop, Theme.UpgradeFoot);
        lvlParent = this.Rect.Cover();
        buyButton = this.Rect.EmptyButton(ButtonLook.Gems, OnBuyLevel, BuyHeight);
        buyButton.Rect.Padded(8, 0).Sized(BuyWidth, BuyHeight);
        buyButton.Rect.Icon(Icon.Of("Gems"), 84);
        labelPrice = buyButton.Rect.Label(TextLook.Number with { Size = 66, OutlineColor = ButtonLook.Gems.Line });

        Rect Line(Color top, Color foot) => this.Rect.Child().Sized(WayWidth, 0).Ground(top, foot, WayWidth / 2).Rect;
    }

    public void Setup()
    {
        var (level, max) = (PassController.GetLevel(), PassController.GetMaxLevel());
        // The range includes the highest level, hence max + 1 markers. Flash finds a marker by its
        // position among the children, so they must stay in level order from 0.
        lvlParent.ShowCells([.. Enumerable.Range(0, max + 1)], Marker.Template, (marker, index) => marker.Setup(index, level));
        Span(lineLocked, max);
        Span(lineRegular, level);
        buyButton.Object.Active = level < max;
        labelPrice.Text = $"{PassController.GetLevelSkipPrice()}";
        PassRewardList.Place(buyButton.Rect, level + 1);
    }

    /// <summary>
    /// The line begins in the middle of row 0 and is one row height long per level, so at level 3
    /// it ends in the middle of row 3. At level 0 the height is kept at 1 instead of 0.
    /// </summary>
    static void Span(Rect line, int level) =>
        line.Pin(Align.Top, 0, PassRewardList.RowHeight / 2).Height = MathF.Max(level * PassRewardList.RowHeight, 1);

    public void Flash(int level)
    {
        if (lvlParent.Object.Children.ElementAtOrDefault(level)?.Get<Marker>() is not { } marker) return;
        // A flash may still be running on this marker. Stopping it and resetting colour and scale
        // lets the new one start from full glow and normal size, not from a half-swollen marker.
        Tween.Kill([marker.flash, marker.Object]);
        marker.flash.Color = Theme.Power;
        marker.flash.FadeTo(0, FlashSeconds).RealTime();
        marker.Object.LocalScale = new(1);
        marker.Rect.PunchScale(FlashSwell, FlashSeconds, 3).RealTime();
    }

    void OnBuyLevel()
    {
        // The level is captured before the question opens, so that BuyLevel can tell whether it
        // changed while the popup waited for an answer.
        var level = PassController.GetLevel();
        if (GemPayment.HasEnough(buyButton, PassController.GetLevelSkipPrice())) PassSkipConfirmPopup.Open(() => BuyLevel(level), level);
    }

    void BuyLevel(int levelBefore)
    {
        // The order matters: the level is compared first, so no gems are taken if the player has
        // meanwhile moved to another level or season.
        if (PassController.GetLevel() != levelBefore || !GemPayment.TryPay(buyButton, PassController.GetLevelSkipPrice(), "pass_skip_level")) return;
        // Adds the stars of one whole level, so progress is kept: with 3 of 10 stars, 13 give one
        // level and leave 3. It also raises OnPassChanged, and GetLevel below already returns the
        // new level.
        PassController.SkipLevel();
        PassXpChangedReactor.ForceUpdate();
        owner.PlayUnclaimedLevelAnimationForLevel(PassController.GetLevel());
    }
}
