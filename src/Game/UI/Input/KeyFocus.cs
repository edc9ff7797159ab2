namespace Game;

/// <summary>
/// Lets the player use the interface without a pointer. The arrow keys, or W, A, S and D, move a frame from control to control, and Enter or the
/// space bar presses the control in the frame. On a new screen the frame begins at the main button. When that screen closes, the frame
/// returns to the control where it was before. A button that costs the player something gets no frame until an arrow key is pressed.
/// </summary>
public sealed partial class KeyFocus : Component
{
    const float Margin = 12, SliderStep = 0.05f;

    /// <summary>For this many seconds after a fight, the arrow keys don't move the frame: the player may still be pressing them.</summary>
    const float PauseAfterFight = 0.5f;

    /// <summary>
    /// For this many seconds after the focus has moved by itself, Enter does not press the control, and no frame shows it: the main button may
    /// still be appearing.
    /// </summary>
    const float PauseAfterMove = 0.5f;

    const float TitleHeight = 60;

    /// <summary>The game checks the chosen control and looks for the main button only once in this many frames: both are slow.</summary>
    const int FramesBetweenChecks = 5;

    const int MostEarlier = 8;

    /// <summary>A mouse that moves less than this, in units of the interface, was only bumped.</summary>
    const float Bump = 40;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool prefersKeys;

        /// <summary>Where the mouse was when the player last pressed an arrow key.</summary>
        public Vector2 pointerAtArrow;
    }

    /// <summary>Controls to which the frame can return.</summary>
    readonly List<Selectable> earlier = [];
    UIDirector? director;
    FocusFrame? frame;
    Vector2 framePlace;
    bool isOn;
    float pauseEnd;
    bool hasMoved;

    /// <summary>
    /// Whether the frame has found its place. Until then, it moves by itself: to an earlier control if one can be pressed, or else to the
    /// main button.
    /// </summary>
    bool isSettled;

    bool searchesFromTop;

    float movedAt;

    /// <summary>
    /// Whether an arrow key was pressed since the frame came to this control by itself, and since Enter was last pressed. Only then does Enter
    /// pay. So pressing Enter again and again buys nothing, at any pace.
    /// </summary>
    bool isMeant;

    /// <summary>The control that the arrow keys have reached, with a frame around it. Null while the player uses the pointer.</summary>
    public Selectable? Chosen { get; private set; }

    /// <summary>Whether the player has confirmed with an arrow key that Enter may pay with this button.</summary>
    public bool IsMeant(Selectable button) => isMeant && Chosen == button;

    public void PointTo(Selectable control)
    {
        if (!isOn) return;
        if (Chosen.Exists()) Remember(Chosen);
        Choose(control);
        isSettled = true;
    }

    protected override void Created()
    {
        director = Get<UIDirector>();
        (isOn, framePlace) = (state.Value.prefersKeys, Screen.Size / 2);
    }

    protected override void Frame()
    {
        var areKeysNeededElsewhere = director is { KeysChoose: false } || Input.Writer is { IsLeaving: false };
        if (HasMovedPointer(state.Value.pointerAtArrow)) state.Value.prefersKeys = false;
        else if (areKeysNeededElsewhere) state.Value.prefersKeys |= HasArrow();
        if (HasArrow()) state.Value.pointerAtArrow = Input.Position;
        if (areKeysNeededElsewhere || !state.Value.prefersKeys) TurnOff();
        if (areKeysNeededElsewhere)
        {
            pauseEnd = Time.RealNow + PauseAfterFight;
            return;
        }
        // After a fight that was played with the keys, the frame appears on the main button.
        if (!isOn && state.Value.prefersKeys && Time.RealNow >= pauseEnd && Time.FrameCount % FramesBetweenChecks == 0
            && FindMain() is { } main && IsMain(main))
        {
            (isOn, isSettled) = (true, false);
            Choose(main);
        }
        if (Input.Writer is { } line && line.GetInParents<KeyFocus>() == this)
        {
            (isOn, isSettled) = (true, true);
            Choose(line);
        }
        foreach (var key in Input.Keys)
        {
            // A key that has been held since a fight does not move the frame.
            if (key.IsDown && (hasMoved || !key.IsRepeat && Time.RealNow >= pauseEnd) && GetDirection(key.Key) is { } direction) Move(direction);
        }
        // Enter and the space bar press the chosen control, unless it is a slider. A control with a GoKey handles these keys itself.
        if ((Input.WentDown(Key.Enter) || Input.WentDown(Key.Space)) && !IsTooEarly && IsReachable(Chosen)
            && Chosen is not Slider && !HasGoKey(Chosen!) && GoKey.TakePress(Chosen!)) Press(Chosen!);
    }

    protected override void LateFrame()
    {
        if (Input.WentDown(Key.Enter) || Input.WentDown(Key.Space)) isMeant = false;
        if (isOn && Time.FrameCount % FramesBetweenChecks == 0) CheckChosen();
        var isShown = Chosen.Exists() && Chosen.IsUsable && !IsBackground(Chosen) && (!IsTooEarly || HasGoKey(Chosen))
            && (isMeant || !NeedsArrow(Chosen));
        ShowFrame(isShown ? Chosen!.Object : null);
    }

    bool IsTooEarly => !isSettled && Time.SeenNow < movedAt + PauseAfterMove;

    static bool HasArrow()
    {
        foreach (var key in Input.Keys)
            if (key.IsDown && GetDirection(key.Key) != null) return true;
        return false;
    }

    /// <summary>Whether the player uses the mouse or a finger again after keys. A bumped or trembling mouse does not count.</summary>
    /// <param name="rest">where the mouse was at the last key</param>
    public static bool HasMovedPointer(Vector2 rest)
    {
        foreach (var pointer in Input.Pointers)
        {
            var isUsed = pointer.Phase == PointerPhase.Move ? Vector2.Distance(pointer.Position, rest) > Bump : pointer.Phase != PointerPhase.Wheel;
            if (isUsed) return true;
        }
        return false;
    }

    static Vector2? GetDirection(Key key) => key switch
    {
        Key.Left or Key.A => -Vector2.UnitX,
        Key.Right or Key.D => Vector2.UnitX,
        Key.Up or Key.W => Vector2.UnitY,
        Key.Down or Key.S => -Vector2.UnitY,
        _ => null,
    };

    void TurnOff()
    {
        hasMoved = false;
        if (!isOn) return;
        (isOn, Chosen) = (false, null);
        earlier.Clear();
    }

    /// <summary>
    /// Moves the frame to another control if the chosen one can't be pressed any more.
    /// While <see cref="isSettled"/> is false, also looks for an earlier control or the main button.
    /// </summary>
    void CheckChosen()
    {
        if (IsReachable(Chosen))
        {
            if (isSettled) return;
        }
        else if (FindInSameList() is { } neighbour)
        {
            Choose(neighbour);
            return;
        }
        else
        {
            if (Chosen.Exists() && !IsBackground(Chosen)) Remember(Chosen);
            isSettled = false;
            if (Chosen.Exists()) searchesFromTop = Chosen.GetInParents<UIScreen>() is { IsVisible: false };
        }
        if (earlier.FindLastIndex(IsReachable) is >= 0 and var index)
        {
            Choose(earlier[index]);
            earlier.RemoveRange(index, earlier.Count - index);
            isSettled = true;
        }
        else if (!IsReachable(Chosen) || !IsMain(Chosen!))
        {
            if (searchesFromTop) framePlace = new(0, Screen.Height);
            var found = FindMain();
            if (found != Chosen) movedAt = Time.SeenNow;
            Choose(found);
        }
    }

    void Remember(Selectable control)
    {
        // The header only leads to the shop. After the shop, the player goes on with the main button.
        if (control.GetInParents<FocusCard>() != null || control.GetInParents<UIHeader>() != null) return;
        earlier.RemoveAll(one => !one.Exists() || one == control);
        if (earlier.Count == MostEarlier) earlier.RemoveAt(0);
        earlier.Add(control);
    }

    void Move(Vector2 direction)
    {
        SceneReferences.MenuSounds.clickMove?.Play();
        state.Value.prefersKeys = hasMoved = true;
        GoKey.ForgetPress();
        if (!isOn) (isOn, isSettled, framePlace) = (true, false, Screen.Size / 2);
        if (!IsReachable(Chosen))
        {
            CheckChosen();
            if (Chosen == null) Choose(FindNearest(control => Vector2.Distance(MiddleOf(control), framePlace)));
            movedAt = float.NegativeInfinity;
        }
        // The first arrow key only shows the frame on a button with a price.
        else if (!isMeant && NeedsArrow(Chosen!)) isSettled = true;
        else if (Chosen is Slider slider && direction.X != 0) slider.Value += direction.X * SliderStep * (slider.Max - slider.Min);
        else if (FindBeside(Chosen!, direction) is { } next)
        {
            // The player goes on from here, so the frame need not return to other controls of this page.
            earlier.RemoveAll(IsReachable);
            Choose(next);
            next.Get<GoKey>()?.Expect();
            isSettled = true;
        }
        isMeant = true;
        // The message that asked for this key may cover the price.
        if (Chosen.Exists() && NeedsArrow(Chosen)) FloatingErrorText.Clear(Chosen);
    }

    void Choose(Selectable? next)
    {
        (Chosen, isMeant) = (next, false);
        if (next == null) return;
        if (next.GetInParents<ScrollView>() is { } list) ScrollTo(next, list);
        framePlace = MiddleOf(next);
    }

    /// <summary>Scrolls the list until the control is visible. If there is room, its whole section becomes visible too.</summary>
    static void ScrollTo(Selectable control, ScrollView list)
    {
        var section = control.Object;
        while (section.Parent is { } parent && parent != list.Content.Object) section = parent;
        if (section.Parent != null && section.Get<Rect>() is { } area && area.Height + TitleHeight <= list.View.Height) list.Show(area, TitleHeight);
        list.Show(control.Rect);
    }

    /// <summary>Sends the control the same events as a mouse click, so that the press looks and sounds the same.</summary>
    static void Press(Selectable control)
    {
        var middle = MiddleOf(control);
        var gesture = new PointerGesture { Position = middle, PressPosition = middle, Over = control.Object };
        InterfaceEvents.Send<IPointerDown>(control.Object, gesture, static (handler, at) => handler.PointerDown(at));
        InterfaceEvents.Send<IPointerUp>(control.Object, gesture, static (handler, at) => handler.PointerUp(at));
        InterfaceEvents.Send<IPointerClick>(control.Object, gesture, static (handler, at) => handler.PointerClicked(at));
    }

    void ShowFrame(SceneObject? around)
    {
        if (frame.Exists() && frame.Object == around) return;
        frame?.Remove();
        frame = around?.Add<FocusFrame>();
    }
}
