/*
 * Builds the operations screen: the recipe creates a title, a grid for cards, and a block with a
 * clock and a countdown, and stores each part in a field of the view. Two events keep it current
 * afterwards: a size change of the grid refits the cards, and the end of the countdown runs
 * CheckCalls.
 */
namespace Game;

public sealed partial class MenuViewOperations
{
    const float CardsTop = 868, CardGap = 32, ClockHeight = 92;

    public Label blockTitle;
    public Rect operationParent;

    /// <summary>How long these people call.</summary>
    public Rect clockBlock;
    public CircleClock operationCircleClock;

    /// <summary>Says that new ones come then.</summary>
    public Label labelEndsInOperations;
    public UITextTimer textTimerOperations;

    public static readonly Template<MenuViewOperations> Template = Recipe.Of<MenuViewOperations>((view, root) =>
    {
        view.blockTitle = root.Label(TextLook.ScreenTitle);
        view.blockTitle.Rect.Pin(Align.Top, 0, 176).Wide(Theme.WindowMargin);
        view.operationParent = root.Grid(OperationCell.Height, OperationCell.Height, CardGap, columns: 2).Pin(Align.Top, 0, CardsTop).Wide(Theme.WindowMargin);
        // The height is set by hand for two rows, so the automatic fit is off; otherwise it could
        // overwrite that height.
        view.operationParent.Get<ContentFit>()!.IsEnabled = false;
        view.operationParent.Height = 2 * OperationCell.Height + CardGap;
        // Cell width follows the grid's width, so it is worked out at each size change: 1000 gives
        // (1000 - 32) / 2 = 484.
        view.operationParent.SizeChanged += view.FitCards;

        // The offset is 868 - 0.7 * 92 = 803.6, so 27.6 of the block's height reaches past the top
        // edge of the cards.
        view.clockBlock = root.Row(gap: 18).Padded(30, 0).Pin(Align.Top, 0, CardsTop - ClockHeight * 0.7f).Sized(0, ClockHeight);
        var ground = view.clockBlock.Object.Add<Image>();
        (ground.Color, ground.Foot, ground.Corner, ground.TakesPointer) = (ButtonLook.Quiet.Top, ButtonLook.Quiet.Foot, ClockHeight / 2, false);
        (ground.Edge, ground.EdgeWidth) = (ButtonLook.Quiet.Edge, 5);
        view.operationCircleClock = CircleClock.AddTo(view.clockBlock, 62);
        view.labelEndsInOperations = view.clockBlock.Text("new_in", TextLook.Small with { Size = 56 });
        view.textTimerOperations = view.clockBlock.Label(TextLook.Number).Object.Add<UITextTimer>();
        (view.textTimerOperations.format, view.textTimerOperations.formattingString) = (TimerFormat.MAJOR_MINOR, "[MJ] [MN]");
        view.textTimerOperations.OnTimerUp += view.CheckCalls;
    });

    /// <summary>Two in a row, as wide as there is room.</summary>
    void FitCards() => operationParent.Get<GridLayout>()!.CellSize = new((operationParent.Width - CardGap) / 2, OperationCell.Height);
}
