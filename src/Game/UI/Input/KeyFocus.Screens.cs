namespace Game;

public sealed partial class KeyFocus
{
    /// <summary>If the frame comes by itself to a control that is no main button, it waits: the main button may still be appearing.</summary>
    const float PauseBeforeOthers = 0.5f;

    const float TitleHeight = 60;

    const int MostEarlier = 8;

    /// <summary>Controls to which the frame can return.</summary>
    readonly List<Selectable> earlier = [];

    /// <summary>
    /// Whether the chosen control stays chosen while it can be pressed. Until then, the frame moves by itself: to an earlier control if one can be
    /// pressed, or else to the main button.
    /// </summary>
    bool isSettled;

    /// <summary>
    /// Where the search for a control begins: at the place where the frame was. Null if there was no frame, as after a fight: then it appears only
    /// on a main button.
    /// </summary>
    Vector2? searchStart;

    float foundAt;

    /// <summary>Moves the frame when a screen opens or closes, or when the chosen control disappears.</summary>
    void CheckChosen()
    {
        if (IsReachable(Chosen))
        {
            if (!isSettled) Search();
        }
        else if (FindInSameList() is { } neighbour) Choose(neighbour);
        else
        {
            isSettled = false;
            if (Chosen.Exists())
            {
                if (!IsBackground(Chosen)) Remember(Chosen);
                // The player reads a new page from the top.
                searchStart = Chosen.GetInParents<UIScreen>() is { IsVisible: false } ? new(0, Screen.Height) : MiddleOf(Chosen);
            }
            Search();
        }
    }

    void Search()
    {
        if (earlier.FindLastIndex(IsReachable) is >= 0 and var index)
        {
            Settle(earlier[index]);
            earlier.RemoveRange(index, earlier.Count - index);
            return;
        }
        if (IsReachable(Chosen) && IsMain(Chosen)) return;
        var found = FindMain();
        if (found == Chosen || searchStart == null && !IsMain(found)) return;
        Choose(found);
        foundAt = Time.SeenNow;
    }

    void Remember(Selectable control)
    {
        // The header only leads to the shop. After the shop, the player goes on with the main button.
        if (IsClosed(control) || control.GetInParents<FocusCard>() != null || control.GetInParents<UIHeader>() != null) return;
        earlier.RemoveAll(one => !one.Exists() || one == control || IsClosed(one));
        if (earlier.Count == MostEarlier) earlier.RemoveAt(0);
        earlier.Add(control);
    }

    /// <summary>Whether the control belongs to a closed popup. If that popup opens again, the frame begins anew at its main button.</summary>
    static bool IsClosed(Selectable control) => control.GetInParents<UIPopup>() is { IsInQueue: false };

    /// <summary>The player goes on from the chosen control, so the frame need not return to other controls of this page.</summary>
    void ForgetThisPage() => earlier.RemoveAll(IsReachable);

    void Settle(Selectable control)
    {
        Choose(control);
        isSettled = true;
    }

    void Choose(Selectable? next)
    {
        (Chosen, isMeant, paysFrom) = (next, false, 0);
        if (next?.GetInParents<ScrollView>() is { } list) ScrollTo(next, list);
    }

    /// <summary>Scrolls the list until the control is visible. If there is room, its whole section becomes visible too.</summary>
    static void ScrollTo(Selectable control, ScrollView list)
    {
        var section = control.Object;
        while (section.Parent is { } parent && parent != list.Content.Object) section = parent;
        if (section.Parent != null && section.Get<Rect>() is { } area && area.Height + TitleHeight <= list.View.Height) list.Show(area, TitleHeight);
        list.Show(control.Rect);
    }
}
