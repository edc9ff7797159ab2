namespace Game;

/// <summary>
/// The background of an enhancement. The colour shows the enhancement's state.
/// If an enhancement unlocks the agent's ultimate, its background is round. If an enhancement helps all agents, its background has a second frame.
/// </summary>
public sealed class EnhancementGround : CellGround
{
    const float SecondFrame = 17, SecondFrameWidth = 5;

    public EnhancementCell.State State;
    public bool IsRound;
    public bool IsGlobal;

    public override void Paint(CanvasPainter painter)
    {
        var size = painter.Size;
        var corner = IsRound ? size.X / 2 : Theme.CellCorner;
        var look = State switch
        {
            EnhancementCell.State.AVAILABLE => ButtonLook.Go,
            EnhancementCell.State.SELECTED => ButtonLook.Gems,
            _ => ButtonLook.Quiet,
        };
        var (top, foot) = State == EnhancementCell.State.LOCKED ? (Theme.WellTop, Theme.WellFoot) : (look.Top, look.Foot);
        painter.Shadow(size, corner, drop: 8, 0.5f * Color.A);
        painter.Box(default, size, Tone(top), Tone(foot), corner);
        if (IsGlobal)
            painter.Box(default, size - new Vector2(2 * SecondFrame), Color.Clear, Color.Clear, corner - SecondFrame, Tone(look.Edge),
                SecondFrameWidth);
        PaintEdge(painter, corner, look.Edge);
    }
}
