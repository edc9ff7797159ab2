/*
 * Lays out the calls page: a title, a grid of two columns for the cards, a clock that overlaps the
 * grid's top, and the expedition button below. Template builds the parts and connects both timers
 * to CheckCalls. FitCards sizes the cards, and runs again when the grid's size changes.
 */
namespace Game;

public sealed partial class MenuViewOperations
{
    /// <summary>
    /// Two rows of low cards end at 868 + 2 * 408 + 32 = 1716, and the expedition button follows 52
    /// further down, at 1768.
    /// </summary>
    const float CardsTop = 868, CardGap = 32, ClockHeight = 92, TowerTop = CardsTop + 2 * OperationCell.LowHeight + CardGap + 52;

    public Label blockTitle;
    public Rect operationParent;

    public Rect clockBlock;

    public Label labelEndsInOperations;
    public TimeLeft textTimerOperations;

    public ExpeditionButton expeditionButton;

    public static readonly Template<MenuViewOperations> Template = Recipe.Of<MenuViewOperations>((view, root) =>
    {
        view.blockTitle = root.Label(TextLook.ScreenTitle);
        view.blockTitle.Rect.Pin(Align.Top, 0, 176).Wide(Theme.WindowMargin);
        view.operationParent = root.Grid(OperationCell.Height, OperationCell.Height, CardGap, columns: 2).Pin(Align.Top, 0, CardsTop)
            .Wide(Theme.WindowMargin);
        view.operationParent.Get<ContentFit>()!.IsEnabled = false;
        view.operationParent.SizeChanged += view.FitCards;

        view.clockBlock = root.Row(gap: 18).Padded(30, 0).Pin(Align.Top, 0, CardsTop - ClockHeight * 0.7f).Sized(0, ClockHeight);
        view.clockBlock.Ground(ButtonLook.Quiet.Top, ButtonLook.Quiet.Foot, ClockHeight / 2).Edged(ButtonLook.Quiet.Edge, 5);
        view.labelEndsInOperations = view.clockBlock.Text("new_in", TextLook.Small with { Size = 56 });
        view.textTimerOperations = view.clockBlock.EndWithTimeLeft(TextLook.Number, clockSize: 62);
        view.textTimerOperations.OnTimeUp += view.CheckCalls;

        view.expeditionButton = root.Part(ExpeditionButton.Template);
        view.expeditionButton.Rect.Pin(Align.Top, 0, TowerTop).Wide(Theme.WindowMargin);
        view.expeditionButton.timerEnd.OnTimeUp += view.CheckCalls;
    });

    /// <summary>
    /// Reads whether the expedition button is active, so it must run after the button is switched
    /// on or off.
    /// </summary>
    void FitCards()
    {
        var height = expeditionButton.Object.Active ? OperationCell.LowHeight : OperationCell.Height;
        operationParent.Height = 2 * height + CardGap;
        operationParent.Get<GridLayout>()!.CellSize = new((operationParent.Width - CardGap) / 2, height);
    }
}
