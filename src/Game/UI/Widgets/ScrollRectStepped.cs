/*
 * Shows one page of a horizontal row at a time and snaps the row to a page after each movement.
 * DragBegan decides whether a drag belongs to the row or to the parents, and routeToParent keeps
 * that decision until DragEnded. A drag of the row ends in SettleOn and a sideways wheel turn in
 * ScrollToPage; both start the tween in GlideTo, whereas Center jumps. ShowPages switches on
 * neighbouring pages before a movement, and HideOtherPages leaves only the nearest page on when
 * the row has arrived.
 */
namespace Game;

/// <summary>A row of equally wide pages, which always comes to rest with a page in the middle. Vertical drags are passed on to the parents.</summary>
public sealed class ScrollRectStepped : ScrollView
{
    const float GlideSeconds = 0.4f, QuickSwipeSeconds = 0.5f;

    /// <summary>How far the wheel must turn to the side until the page turns. One swipe on a touchpad turns only one page, however long it is.</summary>
    const float LeastWheelWay = 0.5f;

    /// <summary>Raised when a page is chosen. At that moment the row may still be moving towards the page.</summary>
    public event Action<int>? onScrollStopped;

    public bool hidePagesNotInView = true;

    /// <summary>
    /// These two limit drags and wheel turns, but not ScrollToPage or Center. Scrolling left means
    /// going to a lower page, so the pointer drags to the right.
    /// </summary>
    public bool canScrollLeft = true;
    public bool canScrollRight = true;
    public bool clampToSinglePageScroll;
    /// <summary>
    /// When false, sideways drags and wheel turns do nothing. Vertical ones still reach the
    /// parents, and code can still move the row.
    /// </summary>
    public bool manualScrollEnabled = true;

    /// <summary>
    /// The children that ShowPages itself switched off. Only these are switched on again, so a
    /// child that other code turned off stays off.
    /// </summary>
    readonly HashSet<SceneObject> hiddenHere = [];

    int pageAtDragStart;
    float dragBeganAt;
    bool routeToParent;
    Tween stepTween;

    public ScrollRectStepped() => (Horizontal, Vertical, Inertia) = (true, false, false);

    public int GetPageCount() => Content.Object.Children.Count;

    /// <summary>
    /// Takes the pages as equally wide and without gaps: a content width of 2400 with 3 pages gives
    /// 800. Math.Max avoids a division by zero in an empty row.
    /// </summary>
    public float GetPageSize() => Content.Width / Math.Max(GetPageCount(), 1);

    public Rect GetPageTransform(int index) => Content.Object.Children[index].Get<Rect>()!;

    /// <summary>
    /// The strict comparison lets the lower page win a tie. An empty row also gives 0, so callers
    /// must check the page count before they use the result as a page.
    /// </summary>
    public int GetClosestToCenterElement()
    {
        var closest = 0;
        for (var i = 1; i < GetPageCount(); i++)
            if (GetDistanceToCenter(i) < GetDistanceToCenter(closest)) closest = i;
        return closest;
    }

    /// <summary>
    /// The distance is squared, which is enough for comparing pages but is not a length in canvas
    /// units.
    /// </summary>
    public float GetDistanceToCenter(int page) => Vector2.DistanceSquared(Flat(View.Center), Flat(GetPageTransform(page).Center));

    public void SetManualScrollEnabled(bool isEnabled) => manualScrollEnabled = isEnabled;

    public void ForceUpdateLayout() => Content.Rebuild();

    /// <summary>If the page does not exist, nothing happens. With <paramref name="clamp"/>, the row goes to the nearest page instead.</summary>
    public void ScrollToPage(int page, bool animated, bool clamp = false, float duration = GlideSeconds)
    {
        var count = GetPageCount();
        if (count == 0 || (!clamp && (page < 0 || page >= count))) return;
        page = Math.Clamp(page, 0, count - 1);
        if (animated)
        {
            // Pages between the present one and the target slide through the view, so they must be
            // on before the row moves. Going from page 3 to 1 shows pages 1 to 3.
            ShowPages(Math.Min(GetClosestToCenterElement(), page), Math.Max(GetClosestToCenterElement(), page));
            GlideTo(page, duration);
        }
        else Center(page);
        onScrollStopped?.Invoke(page);
    }

    /// <summary>Jumps to a page. This does not raise <see cref="onScrollStopped"/>.</summary>
    public void Center(int page)
    {
        stepTween.Kill();
        // The target position is read from the page's rectangle, so the layout has to be up to
        // date first.
        ForceUpdateLayout();
        Content.Object.LocalPosition = GetContentPositionForPage(page);
        HideOtherPages();
    }

    // ---- The pointer

    public override void DragExpected(PointerGesture gesture)
    {
        // The direction is not known yet, so both the parents and this row prepare for the drag.
        InterfaceEvents.SendToParents<IPointerDrag>(Object, gesture, static (handler, at) => handler.DragExpected(at));
        base.DragExpected(gesture);
    }

    public override void DragBegan(PointerGesture gesture)
    {
        // Decided once for each drag, so a drag that bends later does not change its receiver. An
        // exact diagonal counts as sideways.
        routeToParent = IsVertical(gesture.Position - gesture.PressPosition);
        if (routeToParent)
        {
            InterfaceEvents.SendToParents<IPointerDrag>(Object, gesture, static (handler, at) => handler.DragBegan(at));
            return;
        }
        if (!manualScrollEnabled) return;
        stepTween.Kill();
        (dragBeganAt, pageAtDragStart) = (Time.RealNow, GetClosestToCenterElement());
        // Indices outside the row, such as -1 on the first page, do no harm, because ShowPages
        // only compares them.
        ShowPages(pageAtDragStart - 1, pageAtDragStart + 1);
        WithShortenedDrag(gesture, base.DragBegan);
    }

    public override void Dragged(PointerGesture gesture)
    {
        if (routeToParent) InterfaceEvents.SendToParents<IPointerDrag>(Object, gesture, static (handler, at) => handler.Dragged(at));
        else if (manualScrollEnabled) WithShortenedDrag(gesture, base.Dragged);
    }

    public override void DragEnded(PointerGesture gesture)
    {
        if (routeToParent) InterfaceEvents.SendToParents<IPointerDrag>(Object, gesture, static (handler, at) => handler.DragEnded(at));
        else if (manualScrollEnabled)
        {
            base.DragEnded(gesture);
            StopMovement();
            if (GetPageCount() > 0) SettleOn(IsQuickSwipe() ? GetSwipedPage(gesture) : GetClosestToCenterElement());
        }
        routeToParent = false;
    }

    public override void WheelTurned(PointerGesture gesture)
    {
        if (!gesture.IsWheelSideways)
        {
            InterfaceEvents.SendToParents<IPointerWheel>(Object, gesture, static (handler, at) => handler.WheelTurned(at));
            return;
        }
        if (!manualScrollEnabled || gesture.IsWheelSpent || MathF.Abs(gesture.WheelWay.X) < LeastWheelWay) return;
        // Marks the turn as used even if the direction is locked or there is no further page, so
        // the rest of the same swipe is ignored.
        gesture.IsWheelSpent = true;
        var isForward = gesture.WheelWay.X > 0;
        if (isForward ? canScrollRight : canScrollLeft) ScrollToPage(GetClosestToCenterElement() + (isForward ? 1 : -1), animated: true);
    }

    bool IsQuickSwipe() => Time.RealNow - dragBeganAt < QuickSwipeSeconds;

    /// <summary>A quick swipe turns one page, however far the pointer moved.</summary>
    int GetSwipedPage(PointerGesture gesture)
    {
        // Uses the real pointer position, since WithShortenedDrag has put it back. Dragging left
        // by 30 from page 2 gives the sign -1 and so page 3; in a locked direction the way is 0
        // and the page stays.
        var way = Allowed(gesture.Position.X - gesture.PressPosition.X);
        return Math.Clamp(pageAtDragStart - MathF.Sign(way), 0, GetPageCount() - 1);
    }

    void SettleOn(int page)
    {
        GlideTo(page, GlideSeconds);
        onScrollStopped?.Invoke(page);
    }

    void GlideTo(int page, float seconds)
    {
        stepTween.Kill();
        // Real time keeps the glide independent of the time scale. The other pages go off only on
        // arrival, as they may still be in view before.
        stepTween = Content.Object.MoveLocalTo(GetContentPositionForPage(page), seconds).With(Ease.OutQuint).RealTime().Then(HideOtherPages);
    }

    Vector3 GetContentPositionForPage(int page)
    {
        var rect = GetPageTransform(page);
        // The pivot may lie anywhere, so this finds the page's middle. With x = 800, pivot 0 and
        // width 800 the middle is at 1200, and the content moves to -1200.
        var middle = rect.Object.LocalPosition + new Vector3((new Vector2(0.5f) - rect.Pivot) * rect.Size, 0);
        return new(-middle.X, -middle.Y, Content.Object.LocalPosition.Z);
    }

    void WithShortenedDrag(PointerGesture gesture, Action<PointerGesture> call)
    {
        var position = gesture.Position;
        gesture.Position = position with { X = gesture.PressPosition.X + WithResistance(Allowed(position.X - gesture.PressPosition.X)) };
        call(gesture);
        // The base class sees the shortened position only during the call. Later readers of the
        // same gesture, such as GetSwipedPage, need the real one.
        gesture.Position = position;
    }

    float Allowed(float way) => (way < 0 ? canScrollRight : canScrollLeft) ? way : 0;

    /// <summary>With <see cref="clampToSinglePageScroll"/>, a drag always moves the row by less than a page.</summary>
    float WithResistance(float way)
    {
        var (length, page) = (MathF.Abs(way), GetPageSize());
        var half = page / 2;
        if (!clampToSinglePageScroll || length <= half) return way;
        // Runs from 0 at half a page to 1 at a full page. For a page of 800, a drag of 600 gives
        // 0.5, a resistance of about 0.29 and a way of about 582; from 800 on, the way stays at
        // 740.
        var beyond = Math.Clamp((length - half) / (page - half), 0, 1);
        var resistance = Math.Clamp(1 - MathF.Cos(beyond * MathF.PI / 2), 0.01f, 1);
        return MathF.Sign(way) * (MathF.Min(length, page) - (page - half) * resistance * 0.15f);
    }

    // ---- Switching pages on and off

    void HideOtherPages() => ShowPages(GetClosestToCenterElement(), GetClosestToCenterElement());

    void ShowPages(int first, int last)
    {
        if (!hidePagesNotInView) return;
        // Switches the children and not the pages, so the pages themselves stay active in the row.
        // The copy keeps the loop independent of changes to the child list.
        for (var i = 0; i < GetPageCount(); i++)
            foreach (var child in GetPageTransform(i).Object.Children.ToArray())
                if (i >= first && i <= last) child.Active |= hiddenHere.Remove(child);
                else if (child.Active)
                {
                    hiddenHere.Add(child);
                    child.Active = false;
                }
    }

    static bool IsVertical(Vector2 way) => MathF.Abs(way.Y) > MathF.Abs(way.X);

    static Vector2 Flat(Vector3 point) => new(point.X, point.Y);
}
