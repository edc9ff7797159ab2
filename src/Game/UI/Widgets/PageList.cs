namespace Game;

/// <summary>
/// A list that fills a page of a <see cref="ScrollRectStepped"/>: a drag up or down scrolls the list, a drag to the side turns the pages.
/// </summary>
public sealed class PageList : ScrollView
{
    bool turnsPages;

    public override void DragExpected(PointerGesture gesture)
    {
        base.DragExpected(gesture);
        Pass(gesture, static (pages, at) => pages.DragExpected(at));
    }

    public override void DragBegan(PointerGesture gesture)
    {
        var way = gesture.Position - gesture.PressPosition;
        turnsPages = MathF.Abs(way.X) > MathF.Abs(way.Y);
        if (turnsPages) Pass(gesture, static (pages, at) => pages.DragBegan(at));
        else base.DragBegan(gesture);
    }

    public override void Dragged(PointerGesture gesture)
    {
        if (turnsPages) Pass(gesture, static (pages, at) => pages.Dragged(at));
        else base.Dragged(gesture);
    }

    public override void DragEnded(PointerGesture gesture)
    {
        if (turnsPages) Pass(gesture, static (pages, at) => pages.DragEnded(at));
        else base.DragEnded(gesture);
        turnsPages = false;
    }

    void Pass(PointerGesture gesture, Action<IPointerDrag, PointerGesture> call) => InterfaceEvents.SendToParents(Object, gesture, call);
}
