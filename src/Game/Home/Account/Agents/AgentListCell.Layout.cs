/*
 * Builds the parts of an agent's cell and places them for a wide or a narrow cell. The template's
 * recipe creates each part once, fills in texts that do not depend on the agent, and connects the
 * tap and the size change. Arrange then runs whenever the size changes and sets the places and
 * sizes that depend on the width. What the parts show about an agent is filled in later by Setup.
 */
namespace Game;

public sealed partial class AgentListCell
{
    /// <summary>
    /// The Narrow sizes replace their counterparts in Arrange when the cell is narrower than
    /// NarrowWidth.
    /// </summary>
    const float Inset = 18, FaceSize = 236, NarrowFaceSize = 190, BarHeight = 62, CardSize = 92, NarrowCardSize = 74, ChipAbove = -46,
        NarrowWidth = 480, FrameWidth = 14;

    public Button button;

    public RarityGround background;
    public Image icon;
    public Label labelTitle;
    public Label labelLevel;
    public Label labelCombatPower;

    public Image lockedBlock;
    public Rect readyToUnlockBlock;

    /// <summary>Shows the cards collected for the agent's next level. If the agent is not hired yet, shows the shards collected for hiring.</summary>
    public FillBar progress;
    public Label labelProgress;
    public Image tagIcon;
    public Image blockUpgradeAvailable;

    /// <summary>A frame round the cell, visible while the cell's agent stands on the podium.</summary>
    public FrameFace clickedMark;

    /// <summary>A label on the cell, visible if the player has chosen the cell's agent for the next run.</summary>
    public Rect selectedMark;
    /// <summary>
    /// The resting place of selectedMark, noted when the cell is built. UpdateSelected puts the
    /// mark back here and TakeMarkFrom lets it fly here, so a new position for the mark must be
    /// stored here too.
    /// </summary>
    Vector2 markPlace;
    public Rect newBlock;
    public NotificationBubble skillNotice;

    public static readonly Template<AgentListCell> Template = Recipe.Of<AgentListCell>((cell, root) =>
    {
        cell.button = root.Object.Add<Button>().Calls(cell.OnClick);
        root.Object.Add<UIButtonScaleAnim>();
        cell.background = root.Cover().Object.Add<RarityGround>();
        cell.icon = root.Icon(null, FaceSize);
        cell.labelTitle = Line(TextLook.Small with { Size = 54, LeastSize = 44 });
        cell.labelLevel = Line(TextLook.Number with { Size = 58 });
        cell.labelCombatPower = Line(TextLook.Number with { Size = 50, Color = Theme.Power });
        cell.lockedBlock = root.Icon(Icon.Of("Lock"), 110);
        // The field holds the parent of the pill's inner rectangle, so that switching it off hides
        // the ground together with the text.
        cell.readyToUnlockBlock = root.Pill(TextLook.Small, ButtonLook.Pay).Rect.Parent!;
        cell.readyToUnlockBlock.GetInChildren<Label>()!.Text = LocalizedUIText.GetString("ready");

        cell.progress = root.Bar(0, BarHeight, Theme.UpgradeTop, Theme.UpgradeFoot);
        cell.progress.Rect.Pin(Align.Bottom, 0, Inset).Wide(Inset);
        cell.labelProgress = cell.progress.Rect.Label(TextLook.Number with { Size = 52 });
        cell.labelProgress.Rect.AnchoredPosition = new(12, 0);
        // The card and the upgrade arrow are children of the bar, so they move with it and vanish
        // with it.
        cell.tagIcon = cell.progress.Rect.Icon(null, CardSize);
        cell.tagIcon.Rect.Pin(Align.Left, -10, 6);
        cell.blockUpgradeAvailable = cell.progress.Rect.Icon(Icon.Of("Better"), CardSize);
        cell.blockUpgradeAvailable.Rect.Pin(Align.Right, -10, 10);

        // The 4 here goes with the 4 added to the corner below; change both together.
        cell.clickedMark = root.Cover(-4).Object.Add<FrameFace>();
        (cell.clickedMark.Corner, cell.clickedMark.Width) = (Theme.CellCorner + 4, FrameWidth);
        cell.selectedMark = root.Pill(TextLook.Small, ButtonLook.Plain).Rect.Parent!.Padded(22, 4);
        cell.selectedMark.GetInChildren<Label>()!.Text = LocalizedUIText.GetString("on_duty");
        cell.markPlace = cell.selectedMark.Pin(Align.TopLeft, -20, ChipAbove).AnchoredPosition;
        cell.newBlock = root.NewTag().Pin(Align.TopRight, -18, -36);
        cell.skillNotice = root.Cover(-20).Bubble(NotificationBubble.BubbleType.AGENT_ENHANCEMENT);
        root.SizeChanged += cell.Arrange;

        Label Line(TextLook look)
        {
            var label = root.Label(look.Right);
            // The label must not size itself to its text, because Arrange gives it a fixed
            // rectangle.
            label.Get<ContentFit>()!.IsEnabled = false;
            return label;
        }
    });

    /// <summary>
    /// Needs the parts from the recipe, so it is connected to SizeChanged only after they have been
    /// created.
    /// </summary>
    void Arrange()
    {
        var isNarrow = this.Rect.Width < NarrowWidth;
        icon.Rect.Pin(Align.TopLeft, isNarrow ? 2 : 6, isNarrow ? -14 : 2).Size = new(isNarrow ? NarrowFaceSize : FaceSize);
        labelTitle.Align = isNarrow ? Align.Center : Align.Right;
        // In a narrow cell the title takes the full width at 158 from the top, below level and
        // power; in a wide one it stands above them, to the right of the face.
        if (isNarrow) Place(labelTitle, Inset, 158, 70);
        else Place(labelTitle, 150, 16, 70);
        Place(labelLevel, 150, isNarrow ? 20 : 84, 68);
        Place(labelCombatPower, 150, isNarrow ? 88 : 152, 64);
        lockedBlock.Rect.Pin(Align.TopRight, 30, isNarrow ? 34 : 100);
        tagIcon.Rect.Size = blockUpgradeAvailable.Rect.Size = new(isNarrow ? NarrowCardSize : CardSize);
        // Replaces the font size that the recipe gave this label.
        labelProgress.FontSize = isNarrow ? 46 : 54;
        readyToUnlockBlock.Pin(Align.TopRight, Inset, isNarrow ? 54 : 112);

        // Stretch wants the distance from the bottom, so it is worked out from the parent's
        // height: in a cell 300 high, top 16 and height 70 leave 214. The result holds for that
        // height alone, which is why a size change calls for a new Arrange.
        static void Place(Label label, float left, float top, float height) =>
            label.Rect.Pin(Align.Top).Stretch(left, Inset, top, label.Rect.Parent!.Height - top - height);
    }
}
