namespace Game;

/// <summary>
/// Lets the player use the interface without a pointer. The arrow keys, or W, A, S and D, move a frame from control to control, and Enter or the
/// space bar presses the control in the frame. On a new screen the frame begins at the main button, or else at the way back. When that
/// screen closes, the frame returns to the control where it was before. A button that costs the player something gets no frame until an arrow key
/// is pressed, and then only Enter presses it.
/// </summary>
public sealed partial class KeyFocus : Component
{
    const float SliderStep = 0.05f;

    /// <summary>For this many seconds after a fight, the arrow keys don't move the frame: the player may still be pressing them.</summary>
    const float PauseAfterFight = 0.5f;

    /// <summary>The game checks the chosen control and looks for the main button only once in this many frames: both are slow.</summary>
    const int FramesBetweenChecks = 5;

    /// <summary>A mouse that moves less than this, in units of the interface, was only bumped.</summary>
    const float Bump = 40;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool prefersKeys;

        /// <summary>Where the mouse was when the player last pressed an arrow key.</summary>
        public Vector2 pointerAtArrow;

        /// <summary>What Enter last pressed. Null after an arrow key: the next press is then meant for the control that the frame shows.</summary>
        public Selectable? pressed;
        public float pressedAt;
    }

    UIDirector? director;
    FocusFrame? frame;
    float pauseEnd;

    /// <summary>
    /// Whether an arrow key was pressed since the frame came to this control by itself, and since Enter was last pressed. Only then does Enter
    /// pay. So pressing Enter again and again buys nothing, at any pace.
    /// </summary>
    bool isMeant;

    /// <summary>
    /// Enter pays only from this time on. If the first arrow key points to the way back, or to another price, the player may expect the frame there,
    /// and must first see where it is.
    /// </summary>
    float paysFrom;

    /// <summary>The control that the arrow keys have reached. Null while the player uses the pointer.</summary>
    public Selectable? Chosen { get; private set; }

    /// <summary>Whether the frame may move now: by itself, or because an arrow key goes down.</summary>
    bool MayMove => state.Value.prefersKeys && Time.RealNow >= pauseEnd;

    /// <summary>Whether the player has confirmed with an arrow key that Enter may pay with this button.</summary>
    public bool IsMeant(Selectable button) => isMeant && Chosen == button;

    public void PointTo(Selectable control)
    {
        if (!state.Value.prefersKeys) return;
        if (Chosen.Exists()) Remember(Chosen);
        Settle(control);
    }

    /// <summary>Moves the frame to the main button, if there is one.</summary>
    public void PointToMain()
    {
        if (Chosen != null && FindMain() is { } main && IsMain(main)) Settle(main);
    }

    protected override void Created()
    {
        director = Get<UIDirector>();
        searchStart = Screen.Size / 2;
    }

    protected override void Frame()
    {
        if (HasArrow()) (state.Value.prefersKeys, state.Value.pointerAtArrow) = (true, Input.Position);
        else if (HasMovedPointer(state.Value.pointerAtArrow)) state.Value.prefersKeys = false;
        var areKeysNeededElsewhere = director is { KeysChoose: false } || Input.Writer is { IsLeaving: false };
        if (areKeysNeededElsewhere) pauseEnd = Time.RealNow + PauseAfterFight;
        // While the player writes on a card, the page below keeps its frame.
        if (Input.Writer is { } line && line.GetInParents<KeyFocus>() != this) return;
        if (areKeysNeededElsewhere || !state.Value.prefersKeys)
        {
            TurnOff();
            return;
        }
        if (Input.Writer != null) Settle(Input.Writer);
        foreach (var key in Input.Keys)
        {
            // A key that has been held since a fight does not move the frame.
            if (key.IsDown && (isMeant || !key.IsRepeat && MayMove) && GetDirection(key.Key) is { } direction) Move(direction);
        }
    }

    /// <summary>Enter comes last in a frame: a text field has then taken all letters.</summary>
    protected override void LateFrame()
    {
        var isEnter = Input.WentDown(Key.Enter);
        if (isEnter || Input.WentDown(Key.Space) && !Input.WantsText)
        {
            // The space bar never pays: it starts the ultimate, so the player may press it just when a screen opens.
            isMeant &= isEnter;
            isMeant = director is not { KeysChoose: false } && !PressEnter();
        }
        if (MayMove && Time.FrameCount % FramesBetweenChecks == 0) CheckChosen();
        ShowFrame(Chosen.Exists() && Chosen.IsUsable && !IsBackground(Chosen) && TakesEnter(Chosen) ? Chosen.Object : null);
    }

    void TurnOff()
    {
        (Chosen, isSettled, isMeant, searchStart) = (null, false, false, null);
        earlier.Clear();
    }

    void Move(Vector2 direction)
    {
        SceneReferences.MenuSounds.clickMove?.Play();
        state.Value.pressed = null;
        searchStart ??= Screen.Size / 2;
        if (!IsReachable(Chosen))
        {
            CheckChosen();
            if (!isSettled && !HasGoKey(Chosen) && FindFirst() is { } first) Settle(first);
        }
        // The first arrow key only shows the frame on a button with a price.
        else if (isMeant || !NeedsArrow(Chosen)) MoveFrom(Chosen, direction);
        isMeant = true;
        if (!Chosen.Exists() || !NeedsArrow(Chosen)) return;
        // The message that asked for this key may cover the price.
        FloatingErrorText.Clear(Chosen);
        if (frame.Exists()) return;
        var isOtherMeant = FindBeside(Chosen, direction) is { } beside && (beside.NeedsReading || beside.Get<AndroidBackButton>() != null);
        paysFrom = isOtherMeant ? Time.SeenNow + DoublePress.Seconds : 0;
    }

    void MoveFrom(Selectable control, Vector2 direction)
    {
        if (control is Slider slider && direction.X != 0) slider.Value += direction.X * SliderStep * (slider.Max - slider.Min);
        else if (FindBeside(control, direction) is { } next)
        {
            ForgetThisPage();
            Settle(next);
        }
        // From the button that skips the cards of a chest, the frame returns to the cards.
        else if (FindMain() is { } main && IsBackground(main)) isSettled = false;
    }

    /// <summary>
    /// Presses the chosen control. If there is none, or only a slider, presses the main button. Returns false if the player has only been too quick
    /// for a price: after a moment, Enter pays.
    /// </summary>
    bool PressEnter()
    {
        var chosen = Chosen is Slider ? null : Chosen;
        var control = chosen ?? FindMain();
        if (!IsReachable(control) || chosen == null && !HasGoKey(control)) return true;
        var key = control.Get<GoKey>();
        if (IsDoublePress(control, key)) return true;
        var isTooQuick = NeedsArrow(control) && IsMeant(control) && Time.SeenNow < MathF.Max(paysFrom, control.ShownAt + control.BlindSeconds);
        if (TakesEnter(control) && !isTooQuick)
        {
            (state.Value.pressed, state.Value.pressedAt) = (control, Time.SeenNow);
            ForgetThisPage();
            Press(control);
        }
        // Without this message, Enter would do nothing, and the player would not learn why.
        else if (key is { NeedsArrow: true })
            FloatingErrorText.Show(key.PriceAbove ?? control, LocalizedUIText.GetString(isTooQuick ? "enter_pays" : "arrow_before_paying"));
        if (isTooQuick) paysFrom = Time.SeenNow + DoublePress.Seconds;
        return !isTooQuick;
    }

    /// <summary>Whether Enter is pressed so soon after the last press that the player means an earlier control or price.</summary>
    static bool IsDoublePress(Selectable control, GoKey? key)
    {
        if (state.Value.pressed is not { } pressed) return false;
        return Time.SeenNow < state.Value.pressedAt + (control == pressed ? control.PauseAfterPress : MathF.Max(DoublePress.Seconds, key?.Calm ?? 0));
    }

    /// <summary>Whether Enter presses this control now. Only then does a frame show it.</summary>
    bool TakesEnter(Selectable control)
    {
        if (NeedsArrow(control) && !IsMeant(control)) return false;
        if (isSettled) return true;
        return control.Get<GoKey>() is { IsEnabled: true } key ? key.IsCalm : Time.SeenNow >= foundAt + PauseBeforeOthers;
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
}
