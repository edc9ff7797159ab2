/*
 * Builds the pass panel's tree of objects: the season card with its progress bar, the scrolled
 * lists with the level column between them, the burst for claimed rewards, and the foot with its
 * buttons. The template runs the Add methods in turn and stores what they create in the fields.
 * Texts, fill, visibility and the height of the content are left to SetupProgress and SetupLists,
 * which rely on these fields being set.
 */
namespace Game;

public sealed partial class PassPanel
{
    // Distances from the canvas's top.
    const float CardTop = 190, ListTop = 706;

    const float Sides = 24, Inset = 26, BarHeight = 84, BadgeSize = 150, BelowHeads = 42, ListPadding = 10, MostTextWidth = 760;

    /// <summary>
    /// Half keeps this width free between the two sides, and AddLists gives it to the level column;
    /// both must use the same value or the cells and markers overlap.
    /// </summary>
    internal const float LevelsWidth = 236;

    public SeasonCard seasonCard;

    public Rect progressBlock;
    public FillBar fillLevel;
    public Label labelFill;
    public Label labelLevel;
    public Label completedBlock;

    public ScrollView scroll;

    public Rect content;
    public PassRewardList listFree;
    public PassRewardList listPaid;
    public PassLevelList listLevels;

    public SparkBurst claimed;

    public Button buyButton;
    public GoKey buyKey;

    public static readonly Template<PassPanel> Template = Recipe.Of<PassPanel>((panel, root) =>
    {
        panel.seasonCard = root.Part(SeasonCard.Template);
        panel.seasonCard.Rect.Pin(Align.Top, 0, CardTop).Wide(Sides).Height = SeasonCard.Height;
        panel.AddProgress(panel.seasonCard.words);
        panel.AddLists(root.ListPanel(ListTop));
        // Only a point on the root, outside the scrolled content: SpawnClaimParticles moves it to
        // the claimed cell before each burst.
        panel.claimed = root.Child().Sized(1, 1).Object.Add<SparkBurst>();
        panel.AddFoot(root);
    });

    void AddProgress(Rect words)
    {
        var place = words.Child("Progress").Sized(0, BadgeSize - 20);
        progressBlock = place.Cover();
        fillLevel = progressBlock.Bar(0, BarHeight, Theme.UpgradeTop, Theme.UpgradeFoot);
        fillLevel.Rect.Pin(Align.Center).Wide();
        // Ends the bar 75 short of the right edge, under the middle of the 150 wide round badge,
        // so no gap shows between them.
        fillLevel.Rect.OffsetMax -= new Vector2(BadgeSize / 2, 0);
        labelFill = fillLevel.Rect.Label(TextLook.Number with { Size = 60 });
        var badge = progressBlock.Child("Badge").Sized(BadgeSize, BadgeSize).Pin(Align.Right);
        badge.Ground(Theme.UpgradeTop, Theme.UpgradeFoot, BadgeSize / 2).Edged(Color.White, 10);
        labelLevel = badge.Label(TextLook.BigNumber with { Size = 100 });
        // Belongs to the place and not to progressBlock, because SetupProgress hides progressBlock
        // at the highest level and shows this text instead.
        completedBlock = place.Label(TextLook.Number with { Size = 72 });
    }

    void AddLists(Rect panel)
    {
        // The tint and frame of the elite side hang on the panel, not on the scrolled content, so
        // they stay still while the rewards move.
        var elite = Half(panel, isRight: true)
            .Ground(GoodsLook.Tickets.Deep.WithAlpha(0.55f), GoodsLook.Cards.Deep.WithAlpha(0.3f), Theme.PanelCorner);
        var frame = elite.Rect.Cover().Object.Add<FrameFace>();
        frame.Color = Theme.UpgradeTop;
        frame.Corner = Theme.PanelCorner;
        frame.Width = 7;
        scroll = panel.ScrollList();
        scroll.Rect.Stretch(0, 0, BelowHeads, 10);
        scroll.Content.Filled().Padded(0, ListPadding);
        // SetupLists sets this height to one row per level; the lists and the level column are
        // stretched inside it and follow.
        content = scroll.Content.Child();
        listFree = AddList(isPaid: false);
        listPaid = AddList(isPaid: true);
        var levels = content.Child("Levels").Stretch();
        // Both anchors lie at half the width, so the column stays centred at a fixed width while
        // its height follows the content.
        levels.AnchorMin = new(0.5f, 0);
        levels.AnchorMax = new(0.5f, 1);
        levels.SizeDelta = new(LevelsWidth, 0);
        listLevels = levels.Object.Add<PassLevelList>();
        listLevels.Build(this);
        Head("everybody", ButtonLook.Quiet, 0.25f);
        Head("elite", ButtonLook.Go, 0.75f);

        // Centres a pill on the panel's top edge. The fractions 0.25 and 0.75 are the middles of
        // the left and right halves.
        void Head(string key, ButtonLook look, float at)
        {
            var word = panel.Pill(TextLook.Small with { Size = 58 }, look);
            word.Text = LocalizedUIText.GetString(key);
            var pill = word.Rect.Parent!;
            pill.Pivot = new(0.5f);
            pill.Anchor(at, 1).AnchoredPosition = default;
        }
    }

    PassRewardList AddList(bool isPaid)
    {
        var half = Half(content, isPaid);
        // Only the outer side is inset; the inner side stays flush with the level column.
        half.OffsetMin += new Vector2(isPaid ? 0 : Inset, 0);
        half.OffsetMax -= new Vector2(isPaid ? Inset : 0, 0);
        var list = half.Object.Add<PassRewardList>();
        (list.owner, list.isPaid) = (this, isPaid);
        return list;
    }

    /// <summary>
    /// Returns one side of the whole without its share of the level column. In a whole 1000 wide,
    /// the left side spans 0 to 382 and the right 618 to 1000.
    /// </summary>
    static Rect Half(Rect whole, bool isRight)
    {
        var half = whole.Child().Stretch();
        (half.AnchorMin, half.AnchorMax) = (new(isRight ? 0.5f : 0, 0), new(isRight ? 1 : 0.5f, 1));
        half.OffsetMin = new(isRight ? LevelsWidth / 2 : 0, 0);
        half.OffsetMax = new(isRight ? 0 : -LevelsWidth / 2, 0);
        return half;
    }

    void AddFoot(Rect root)
    {
        var foot = root.Foot();
        exitButton = foot.WayBack(OnExitButton);
        buyButton = foot.GoButton("go_elite", OnBuyButton);
        buyButton.Rect.Grow();
        // SetupLists enables this key only while no reward can be claimed; otherwise the key of
        // the next reward's cell is on, so the two don't compete.
        buyKey = buyButton.Get<GoKey>()!;
    }
}
