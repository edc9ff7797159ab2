namespace Game;

/// <summary>The background of a cell. When the cell is a button, its edge lights up under the pointer.</summary>
public abstract class CellGround : Graphic
{
    const float EdgeWidth = 7, HoveredWidth = 12;

    Selectable? control;
    bool hasLooked;

    protected void PaintEdge(CanvasPainter painter, float corner, Color usual)
    {
        if (!hasLooked) (control, hasLooked) = (GetInParents<Selectable>(), true);
        var isHovered = control is { IsHovered: true, Interactable: true };
        painter.Box(default, painter.Size, Color.Clear, Color.Clear, corner, Tone(isHovered ? Color.White : usual),
            isHovered ? HoveredWidth : EdgeWidth);
    }
}
