/*
 * Builds the progress bar and places its level marks. Template creates the fixed pieces, while
 * ShowMarks adds marks as needed, gives them their states and calls Arrange. Arrange also runs
 * when the marks' area changes size, so shownLevels and isBossNext keep the result of the last
 * ShowMarks for it. Each level gets an equal share of the width, with its mark in the middle of
 * that share.
 */
namespace Game;

public sealed partial class WorldProgressBar
{
    public const float Height = 174;

    const float MarkSize = 88, CurrentSize = 124, BossSize = 148, ActiveBossSize = 188, WayHeight = 16, ArrowSize = 120, GlowSeconds = 0.9f;
    const float MostTextWidth = 760;

    static readonly Color bossTop = Color.Hex("#A8336E"), bossFoot = Color.Hex("#5A2468");

    public Rect way;
    public Rect wayDone;
    public List<HeaderLevelStageCell> levelImages = [];

    /// <summary>Names the player's present world or episode, and the area in it, such as "World 1 of 6 • Area 2 of 5".</summary>
    public Label levelText;

    public Label recommendedCPText;
    public Image skull;

    /// <summary>The round badge at the end of the bar. It shows the miniboss.</summary>
    public Rect barSkull;

    /// <summary>The miniboss's face on the badge.</summary>
    public Image skullImage;

    public Image glowImage;

    public Image background;

    /// <summary>Buttons with which developers change the level or the world.</summary>
    public Rect buttons;

    /// <summary>
    /// Stays 0 until the first ShowMarks, and Arrange does nothing until then.
    /// </summary>
    int shownLevels;
    bool isBossNext;

    public static readonly Template<WorldProgressBar> Template = Recipe.Of<WorldProgressBar>((bar, root) =>
    {
        root.Object.Add<PanelFace>().Corner = Theme.PanelCorner;
        bar.background = root.Cover(6).Ground(bossTop, bossFoot, Theme.PanelCorner - 6);
        bar.background.Rect.Object.Add<RunningShine>();
        var marks = root.Child("Marks").Stretch(left: 64, right: 16, top: 14);
        // Sizes and font sizes are worked out from the width, so they must be computed again
        // whenever it changes.
        marks.SizeChanged += bar.Arrange;
        bar.way = Line(marks, Theme.Ink, Theme.Ink);
        bar.wayDone = Line(marks, Theme.DoneTop, Theme.DoneFoot);
        bar.barSkull = marks.Child().Sized(BossSize, BossSize);
        bar.AddBoss();
        bar.levelText = root.Chip("");
        bar.AddPower(root);
        bar.AddArrows(root);
    });

    static Rect Line(Rect marks, Color top, Color foot)
    {
        var line = marks.Child();
        line.Height = WayHeight;
        return line.Ground(top, foot, WayHeight / 2).Rect;
    }

    void AddBoss()
    {
        glowImage = barSkull.Cover(-90).Object.Add<Image>();
        glowImage.Shape = QuadShape.Glow;
        glowImage.Color = SignalColors.Company;
        // The glow is larger than the badge and must not catch clicks meant for what lies around
        // it.
        glowImage.TakesPointer = false;
        var glow = glowImage.Object.Add<UIGlow>();
        glow.duration = GlowSeconds;
        glow.targetAlpha = 0.45f;
        glow.ease = Ease.InOutSine;
        var disc = barSkull.Cover().Ground(Theme.PanelFoot, Theme.Ink, ActiveBossSize).Edged(SignalColors.Company, 13);
        skullImage = disc.Rect.Cover(10).Object.Add<Image>();
        skullImage.TakesPointer = false;
    }

    void AddPower(Rect root)
    {
        recommendedCPText = root.Pill(TextLook.Small with { Size = 52 });
        var pill = recommendedCPText.Rect.Parent!.Pin(Align.Bottom);
        pill.Pivot = new(0.5f, 0.96f);
        skull = pill.Icon(Icon.Of("Skull"), 60);
        var warning = skull.Object.Add<UIColor>();
        warning.duration = GlowSeconds;
        warning.targetColor = Theme.Worse;
        warning.ease = Ease.InOutSine;
        skull.Object.MoveToBack();
    }

    void AddArrows(Rect root)
    {
        buttons = root.Row(gap: 12).Pin(Align.Top, 0, Height + 80).Loose();
        buttons.SignButton(Sign.Minus, DebugButtonBigLeft, size: ArrowSize);
        buttons.SignButton(Sign.Left, DebugButtonLeft, size: ArrowSize);
        buttons.SignButton(Sign.Right, DebugButtonRight, size: ArrowSize);
        buttons.SignButton(Sign.Plus, DebugButtonBigRight, size: ArrowSize);
    }

    void ShowMarks(int levels, int current)
    {
        // Marks are kept and reused, so new ones are made only when an area has more levels than
        // there are marks. A mark's number is its place in the list plus 1 and stays valid for
        // later areas.
        while (levelImages.Count < levels)
        {
            var mark = HeaderLevelStageCell.Template.Create(way.Parent!.Object);
            (mark.face.Corner, mark.number.Text) = (CurrentSize, $"{levelImages.Count + 1}");
            levelImages.Add(mark);
        }
        // The loop covers the whole list, not just the present levels, so that marks left over
        // from a longer area are hidden.
        for (var level = 0; level < levelImages.Count; level++)
        {
            // If the bar ends with the miniboss's badge, the last level needs no number.
            levelImages[level].Object.Active = level < levels - (barSkull.Object.Active ? 1 : 0);
            // With current = 2, marks 0 and 1 are PREVIOUS, mark 2 is CURRENT and the rest are
            // NEXT. A mark hidden behind the badge needs its state too, because Arrange looks for
            // the CURRENT one to find where the finished line ends.
            levelImages[level].SetState(level < current ? StageCellState.PREVIOUS : level == current ? StageCellState.CURRENT : StageCellState.NEXT,
                animated: false);
        }
        // Marks created above are added to the same parent after the badge, so the badge has to be
        // brought to the front again.
        barSkull.Object.MoveToFront();
        // The badge stands for the last level, so the boss is next only when that level is the
        // current one.
        isBossNext = barSkull.Object.Active && current == levels - 1;
        background.Object.Active = glowImage.Object.Active = isBossNext;
        shownLevels = levels;
        Arrange();
    }

    void Arrange()
    {
        // Without levels there is no share to compute, and the division below would have a zero
        // divisor.
        if (shownLevels == 0) return;
        var share = way.Parent!.Width / shownLevels;
        var current = 0;
        for (var level = 0; level < shownLevels; level++)
        {
            var mark = levelImages[level];
            var isCurrent = mark.state == StageCellState.CURRENT;
            if (isCurrent) current = level;
            // Marks shrink when levels are crowded. With a share of 100, the current mark is 110
            // wide instead of 124 and the others are 80 instead of 88.
            var size = isCurrent ? MathF.Min(CurrentSize, share * 1.1f) : MathF.Min(MarkSize, share * 0.8f);
            mark.Rect.Anchor(PlaceOf(level), 0.5f).Size = new(size);
            mark.number.FontSize = size * 0.66f;
        }
        // The full line runs from the middle of the first mark to the middle of the last, and the
        // finished line stops at the current mark. At level 0 the finished line has no length.
        Span(way, shownLevels - 1);
        Span(wayDone, current);
        // The badge takes the place of the last level and may be up to 1.3 shares wide, so a share
        // of 100 limits it to 130.
        barSkull.Anchor(PlaceOf(shownLevels - 1), 0.5f).Size = new(MathF.Min(isBossNext ? ActiveBossSize : BossSize, share * 1.3f));

        // Gives the middle of a level's share as a fraction of the width: with 5 levels, level 0
        // is at 0.1 and level 4 at 0.9.
        float PlaceOf(int level) => (level + 0.5f) / shownLevels;

        void Span(Rect line, int to)
        {
            (line.AnchorMin, line.AnchorMax) = (new(PlaceOf(0), 0.5f), new(PlaceOf(to), 0.5f));
            // The anchors already set the line's length, so the extra width is 0 and the line
            // follows the parent's width.
            line.SizeDelta = new(0, WayHeight);
        }
    }
}
