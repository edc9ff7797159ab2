/*
 * Draws one small mark whose colors and content follow from its state: a number while the stage or
 * level is open, a sign once it is over. The template builds both the number and the sign, and
 * SetState, which the owner calls after creating the cell, shows one of them.
 */
namespace Game;

public enum StageCellState
{
    CURRENT = 0,
    PREVIOUS = 1,
    NEXT = 2,
    FAILED = 3,
    UNSET = 4,
}

/// <summary>A numbered mark. In a battle it stands for a stage, and on the home page for a level.</summary>
public sealed class HeaderLevelStageCell : Component
{
    const float CellWidth = 100, CellHeight = 62, PopSeconds = 0.25f;

    /// <summary>
    /// Starts as UNSET, so that the first SetState with a real state is not taken for a repetition.
    /// </summary>
    public StageCellState state = StageCellState.UNSET;
    public Image face = null!;
    public Label number = null!;
    public SignMark sign = null!;

    public static readonly Template<HeaderLevelStageCell> Template = Recipe.Of<HeaderLevelStageCell>((cell, root) =>
    {
        root.Pin(Align.Center).Sized(CellWidth, CellHeight);
        cell.face = root.Object.Add<Image>();
        // Half the height, 31, makes the short sides fully round.
        cell.face.Corner = CellHeight / 2;
        cell.face.EdgeWidth = 5;
        cell.face.TakesPointer = false;
        cell.number = root.Label(TextLook.Small);
        cell.sign = root.Sign(Sign.Check, CellHeight * 0.62f);
    });

    public void SetState(StageCellState newState, bool animated)
    {
        // Setting the same state again does not repeat the pop.
        if (newState == state) return;
        state = newState;
        var look = state switch
        {
            StageCellState.CURRENT => ButtonLook.Go,
            StageCellState.PREVIOUS => ButtonLook.Pay,
            StageCellState.FAILED => ButtonLook.Close,
            _ => ButtonLook.Quiet,
        };
        face.Color = look.Top;
        face.Foot = look.Foot;
        face.Edge = look.Edge;
        var isOver = state is StageCellState.PREVIOUS or StageCellState.FAILED;
        number.Object.Active = !isOver;
        sign.Object.Active = isOver;
        sign.Sign = state == StageCellState.FAILED ? Sign.Cross : Sign.Check;
        // Ends a pop that still runs, as it would overwrite the scale set below.
        Tween.Kill(Object);
        Object.LocalScale = new(animated ? 0 : 1);
        if (animated) Object.ScaleTo(1, PopSeconds).With(Ease.OutBack);
    }
}
