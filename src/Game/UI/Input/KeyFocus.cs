namespace Game;

/// <summary>
/// Makes the interface usable without a pointer: the arrow keys, or W, A, S and D, move a frame from control to control, and Enter and the space
/// bar press the control in the frame. On a new screen the frame begins at the main button. When that screen closes, the frame returns to its
/// former control.
/// </summary>
public sealed partial class KeyFocus : Component
{
    const float Margin = 12, LineWidth = 8, SliderStep = 0.05f;

    /// <summary>After a fight the arrow keys do nothing for this many seconds, because the player may still be pressing them.</summary>
    const float RunsOn = 0.5f;

    /// <summary>The space for the name above a section of a list, in canvas units.</summary>
    const float NameRoom = 60;

    /// <summary>Checking the chosen control is slow, so it happens only once in this many game frames.</summary>
    const int FramesBetweenLooks = 5;

    /// <summary>The maximum length of <see cref="left"/>.</summary>
    const int MostLeft = 8;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        /// <summary>What the player used last: true for the arrow keys, false for the pointer.</summary>
        public bool areKeysUsed;
    }

    /// <summary>Controls to which the frame can return; the latest is last.</summary>
    readonly List<Selectable> left = [];
    UIDirector? director;
    FrameFace frame = null!;
    Vector2 place;
    bool isOn;
    float freeAt;

    /// <summary>Whether the player has moved the frame since it appeared. If so, a held key keeps moving it.</summary>
    bool hasMoved;

    bool isPlaced;

    bool beginsAtTop;

    /// <summary>The control that Enter presses; null while the arrow keys are not used.</summary>
    public Selectable? Chosen { get; private set; }

    /// <summary>Moves the frame to a control, if the player uses the keys.</summary>
    public void PointTo(Selectable control)
    {
        if (!isOn) return;
        if (Chosen.Exists()) Leave(Chosen);
        Choose(control);
        isPlaced = true;
    }

    protected override void Created()
    {
        director = Get<UIDirector>();
        frame = this.Rect.Child("Key focus").Pin(Align.Center).Object.Add<FrameFace>();
        // Dark edges make the frame visible on yellow buttons too.
        frame.Color = Theme.Ink;
        frame.Corner = Theme.CellCorner + Margin + LineWidth;
        frame.Width = Margin + 2 * LineWidth;
        var light = frame.Rect.Cover(LineWidth).Object.Add<FrameFace>();
        light.Color = Theme.Power;
        light.Corner = Theme.CellCorner + Margin;
        light.Width = Margin;
        frame.Object.Add<OwnOrder>().Order = 90;
        // The frame stays bright where the rest is dimmed.
        var group = frame.Object.Add<CanvasGroup>();
        group.IgnoresParents = true;
        group.BlocksPointer = false;
        group.Interactable = false;
        frame.Object.Active = false;
        (isOn, place) = (state.Value.areKeysUsed, Screen.Size / 2);
    }

    protected override void Frame()
    {
        var isNeededElsewhere = director is { KeysChoose: false } || Input.Writer is { IsLeaving: false };
        if (HasMovedPointer()) state.Value.areKeysUsed = false;
        else if (isNeededElsewhere) state.Value.areKeysUsed |= HasArrow();
        if (isNeededElsewhere || !state.Value.areKeysUsed) TurnOff();
        if (isNeededElsewhere)
        {
            freeAt = Time.RealNow + RunsOn;
            return;
        }
        // If the player used the keys during the fight, the frame appears at the main button of the next screen.
        if (!isOn && state.Value.areKeysUsed && Time.RealNow >= freeAt && Time.FrameCount % FramesBetweenLooks == 0
            && FindMain() is { } main && IsMain(main))
        {
            (isOn, isPlaced) = (true, false);
            Choose(main);
        }
        if (Input.Writer is { } line && line.GetInParents<KeyFocus>() == this)
        {
            (isOn, isPlaced) = (true, true);
            Choose(line);
        }
        foreach (var key in Input.Keys)
        {
            // A key that has been held since a fight does not move the frame.
            if (key.IsDown && (hasMoved || !key.IsRepeat && Time.RealNow >= freeAt) && GetDirection(key.Key) is { } direction) Go(direction);
        }
        // While a slider or a main button is chosen, GoKey handles Enter and the space bar.
        if ((Input.WentDown(Key.Enter) || Input.WentDown(Key.Space)) && IsReachable(Chosen) && Chosen is not Slider && !HasGoKey(Chosen!)
            && GoKey.TakePress()) Press(Chosen!);
    }

    protected override void LateFrame()
    {
        if (!isOn) return;
        if (Time.FrameCount % FramesBetweenLooks == 0) LookRound();
        frame.Object.Active = Chosen.Exists() && Chosen.IsUsable && !IsEverywhere(Chosen);
        if (frame.Object.Active) ShowFrame(Chosen!.Rect);
    }

    static bool HasArrow()
    {
        foreach (var key in Input.Keys)
            if (key.IsDown && GetDirection(key.Key) != null) return true;
        return false;
    }

    static bool HasMovedPointer()
    {
        foreach (var pointer in Input.Pointers)
            if (pointer.Phase != PointerPhase.Wheel) return true;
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
        left.Clear();
        frame.Object.Active = false;
    }

    /// <summary>If the control in the frame can no longer be pressed, looks for another one.</summary>
    void LookRound()
    {
        if (IsReachable(Chosen))
        {
            if (isPlaced) return;
        }
        else if (FindInSameList() is { } neighbour)
        {
            Choose(neighbour);
            return;
        }
        else
        {
            if (Chosen.Exists() && !IsEverywhere(Chosen)) Leave(Chosen);
            isPlaced = false;
            if (Chosen.Exists()) beginsAtTop = Chosen.GetInParents<UIScreen>() is { IsVisible: false };
        }
        if (left.FindLastIndex(IsReachable) is >= 0 and var index)
        {
            Choose(left[index]);
            left.RemoveRange(index, left.Count - index);
            isPlaced = true;
        }
        else if (!IsReachable(Chosen) || !IsMain(Chosen!))
        {
            if (beginsAtTop) place = new(0, Screen.Height);
            Choose(FindMain());
        }
    }

    /// <summary>Remembers a control, so that the frame can return to it. Controls on a <see cref="FocusCard"/> are not remembered.</summary>
    void Leave(Selectable control)
    {
        if (control.GetInParents<FocusCard>() != null) return;
        left.RemoveAll(one => !one.Exists() || one == control);
        if (left.Count == MostLeft) left.RemoveAt(0);
        left.Add(control);
    }

    void Go(Vector2 direction)
    {
        SceneReferences.MenuSounds.clickMove?.Play();
        state.Value.areKeysUsed = hasMoved = true;
        if (!isOn) (isOn, isPlaced, place) = (true, false, Screen.Size / 2);
        if (!IsReachable(Chosen))
        {
            LookRound();
            if (Chosen == null) Choose(FindNearest(control => Vector2.Distance(MiddleOf(control), place)));
        }
        else if (Chosen is Slider slider && direction.X != 0) slider.Value += direction.X * SliderStep * (slider.Max - slider.Min);
        else if (FindBeside(Chosen!, direction) is { } next)
        {
            Choose(next);
            isPlaced = true;
        }
    }

    void Choose(Selectable? next)
    {
        Chosen = next;
        if (next == null) return;
        if (next.GetInParents<ScrollView>() is { } list) ScrollTo(next, list);
        place = MiddleOf(next);
    }

    /// <summary>Scrolls a control into view, and its whole section too if there is room.</summary>
    static void ScrollTo(Selectable control, ScrollView list)
    {
        var shelf = control.Object;
        while (shelf.Parent is { } parent && parent != list.Content.Object) shelf = parent;
        if (shelf.Parent != null && shelf.Get<Rect>() is { } whole && whole.Height + NameRoom <= list.View.Height) list.Show(whole, NameRoom);
        list.Show(control.Rect);
    }

    /// <summary>Presses a control as a pointer does, so that it looks and sounds the same.</summary>
    static void Press(Selectable control)
    {
        var middle = MiddleOf(control);
        var gesture = new PointerGesture { Position = middle, PressPosition = middle, Over = control.Object };
        InterfaceEvents.Send<IPointerDown>(control.Object, gesture, static (handler, at) => handler.PointerDown(at));
        InterfaceEvents.Send<IPointerUp>(control.Object, gesture, static (handler, at) => handler.PointerUp(at));
        InterfaceEvents.Send<IPointerClick>(control.Object, gesture, static (handler, at) => handler.PointerClicked(at));
    }

    void ShowFrame(Rect around)
    {
        var (low, high) = FrameOf(around);
        frame.Rect.Size = high - low + new Vector2(2 * Margin);
        frame.Rect.AnchoredPosition = (low + high - Screen.Size) / 2;
    }
}
