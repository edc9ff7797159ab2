/*
 * Builds the parts of a reward cell once and arranges them for the cell's current size and state.
 * Arrange runs when the size changes and at the end of every Setup, because the text, lock and
 * take button also affect the layout. It chooses between a wide and a narrow form, then restarts
 * the hop of the take button.
 */
namespace Game;

public abstract partial class PassRewardCell
{
    const float WideWidth = 620, IconSize = 196, NarrowIconSize = 158, Inset = 18, TakeHeight = 80, LockSize = 92, NarrowLockSize = 70,
        BesideTick = 50, RimWidth = 12;
    const float HopHeight = 10, HopSeconds = 0.85f;

    /// <summary>Texts with more characters than this are written smaller.</summary>
    const int ShortLength = 7;

    public Button button = null!;

    /// <summary>Lets the player take this reward with the Enter key. The panel enables this only for the first reward that can be taken.</summary>
    public GoKey goKey = null!;

    public Rect visual = null!;
    public GoodsGround ground = null!;
    public Image icon = null!;
    public Label label = null!;

    public FrameFace rim = null!;
    public Rect takeBlock = null!;

    public Image lockIcon = null!;
    public Rect claimedIcon = null!;

    protected static Template<T> Cell<T>() where T : PassRewardCell, new() => Recipe.Of<T>(static (cell, root) => cell.Build(root));

    void Build(Rect root)
    {
        button = root.Object.Add<Button>().Calls(OnClicked);
        goKey = root.Object.Add<GoKey>();
        root.Object.Add<UIButtonScaleAnim>();
        visual = root.Cover();
        ground = visual.Cover().Object.Add<GoodsGround>();
        icon = visual.Icon(null, IconSize);
        label = visual.Label(TextLook.BigNumber);
        // Arrange sets the label's rect itself, so automatic fitting must not resize it.
        label.Get<ContentFit>()!.IsEnabled = false;
        rim = visual.Cover(-5).Object.Add<FrameFace>();
        rim.Color = Theme.UpgradeTop;
        // The rim lies 5 outside the cell, so its corner radius grows by 5 to stay parallel.
        rim.Corner = Theme.CellCorner + 5;
        rim.Width = RimWidth;
        takeBlock = visual.Child().Pin(Align.Bottom);
        var face = takeBlock.Object.Add<ButtonFace>();
        face.Look = ButtonLook.Pay;
        face.Corner = TakeHeight / 2;
        // Taps on this face must reach the button of the whole cell.
        face.TakesPointer = false;
        takeBlock.Text("take", TextLook.Button with { Size = 62, OutlineColor = ButtonLook.Pay.Line });
        lockIcon = visual.Icon(Icon.Of("Lock"), LockSize);
        claimedIcon = visual.Tick(80);
        root.SizeChanged += Arrange;
    }

    void Arrange()
    {
        var (width, height) = (this.Rect.Width, this.Rect.Height);
        var isWide = width > WideWidth;
        var size = isWide ? IconSize : NarrowIconSize;
        icon.Rect.Pin(Align.Left, isWide ? Inset : 6).Size = new(size);
        var left = size + (isWide ? 2 * Inset : 12);
        // Keeps the text clear of whatever is at the right: 92 + 18 = 110 for a lock in a wide
        // cell, 50 for the tick, else 18.
        var right = isWide && lockIcon.Object.Active ? LockSize + Inset : IsClaimed ? BesideTick : Inset;
        var canBeTaken = takeBlock.Object.Active;
        label.Rect.Stretch(left, right, canBeTaken ? 4 : Inset, canBeTaken ? TakeHeight + Inset : Inset);
        // Short texts get size 104 in a wide cell without the take button, else 84. Longer ones
        // get 70 if wide and 58 if narrow.
        var isShort = label.Text.Length <= ShortLength;
        label.Wraps = !isShort && !canBeTaken && label.Text.Contains(' ');
        (label.FontSize, label.LeastSize) = (!isShort ? isWide ? 70 : 58 : isWide && !canBeTaken ? 104 : 84, 40);
        if (isWide) lockIcon.Rect.Pin(Align.Right, Inset).Size = new(LockSize);
        else lockIcon.Rect.Pin(Align.TopRight, -8, -10).Size = new(NarrowLockSize);
        // In a cell 210 high the top inset is 210 - 80 - 18 = 112, which leaves exactly 80 for the
        // button.
        takeBlock.Stretch(left, Inset, height - TakeHeight - Inset, Inset);
        Hop();
    }

    /// <summary>
    /// Arrange has just put the block back at its resting place, so the hop starts there. Without
    /// the Kill, an older tween would go on moving the same block.
    /// </summary>
    void Hop()
    {
        Tween.Kill(takeBlock);
        if (takeBlock.Object.Active)
            takeBlock.AnchorYTo(takeBlock.AnchoredPosition.Y + HopHeight, HopSeconds / 2).With(Ease.InOutSine).BackAndForth().RealTime();
    }
}
