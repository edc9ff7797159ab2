/*
 * Links the row of pages, the bar of tiles and the back button. A tile tap or a call of EnterView
 * only starts the scroll; the current view changes when the scroll reports a page to
 * OnScrollFinished, which selects the tile, swaps the view and recomputes the allowed swipes. Page
 * numbers are the sibling indexes of the views. OnSetup wires the tiles, pages and events, and
 * Started opens the home page unless another was entered before.
 */
namespace Game;

/// <summary>The main menu: its pages side by side, and the bar of tiles that leads to them.</summary>
[KnownIn(SceneKind.Menu)]
public sealed partial class MenuViewer : UIPanel, IPointerWheel
{
    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public Action<MenuView>? viewEntered;
    }

    /// <summary>
    /// EnterView clears this, so a page requested before Started runs is not replaced by the home
    /// page.
    /// </summary>
    bool enterHomeOnStart = true;
    MenuView? currentView;

    public static event Action<MenuView>? OnViewEntered
    {
        add => state.Value.viewEntered += value;
        remove => state.Value.viewEntered -= value;
    }

    public MenuView? GetCurrentView() => currentView;

    public T? GetView<T>() where T : MenuView => views.OfType<T>().FirstOrDefault();

    public void EnterView<T>(bool animated) where T : MenuView => EnterView(GetView<T>(), animated);

    public void EnterView(MenuView? view, bool animated)
    {
        enterHomeOnStart = false;
        // A missing view leads to the first page, index 0.
        scroll.ScrollToPage(view?.Object.SiblingIndex ?? 0, animated);
    }

    public void OnTileClick(MenuTile tile)
    {
        if (GetViewOf(tile.type) is { } view) EnterView(view, animated: true);
    }

    /// <summary>Lets the mouse wheel scroll the page's list even if the pointer is beside the list.</summary>
    public void WheelTurned(PointerGesture gesture)
    {
        if (gesture.IsWheelSideways || currentView == null) return;
        List<ScrollView> lists = [];
        currentView.Object.AllInChildren(lists);
        lists.Find(static list => list is { Vertical: true, IsActive: true })?.WheelTurned(gesture);
    }

    /// <summary>Called as soon as a page is chosen. The row of pages may still be gliding to that page.</summary>
    public void OnScrollFinished(int page)
    {
        var view = views.First(view => view.Object.SiblingIndex == page);
        tileLayout.SetSelectedTile(view.Tile, animated: true);
        SetCurrentView(view);
        AllowSwipes();
    }

    public void AllowSwipes()
    {
        if (currentView?.Object.SiblingIndex is not { } page) return;
        (scroll.canScrollLeft, scroll.canScrollRight) = (MayGoTo(page - 1), MayGoTo(page + 1));
    }

    /// <summary>
    /// GetStateNow does not return SELECTED, so AVAILABLE covers each page that may be opened. An
    /// index beyond either end, such as -1, finds no view and gives false.
    /// </summary>
    bool MayGoTo(int page) =>
        views.Find(view => view.Object.SiblingIndex == page) is { } view
        && MenuTileLayout.GetStateNow(view.Tile) == MenuTile.MenuTileState.AVAILABLE;

    void SetCurrentView(MenuView view)
    {
        FloatingErrorText.Clear(this);
        // The old page is told before the field changes, and the new one after it, so
        // GetCurrentView already returns the new page in OnEntered and for the event's
        // subscribers.
        currentView?.OnExited();
        currentView = view;
        Enter(view);
        state.Value.viewEntered?.Invoke(view);
    }

    static void Enter(MenuView view)
    {
        SceneReferences.PortraitView?.Show(view.Agent.Feet, view.Agent.Height);
        view.OnEntered();
    }

    MenuView? GetViewOf(MenuTile.MenuTileType tile) => views.Find(view => view.Tile == tile);

    // ---- For the tutorial

    public void SetScrollEnabled(bool isEnabled) => scroll.SetManualScrollEnabled(isEnabled);

    // ---- The panel

    protected override void OnSetup()
    {
        tileLayout.Setup(this);
        foreach (var view in views) view.Setup();
        scroll.onScrollStopped += OnScrollFinished;
        director.OnPopupQueueUpdate += OnPopupQueueChanged;
    }

    protected override void Enabled()
    {
        Screen.Resized += FitPages;
        FitPages();
    }

    protected override void Disabled() => Screen.Resized -= FitPages;

    protected override void Started()
    {
        if (!enterHomeOnStart) return;
        tileLayout.SetSelectedTile(MenuTile.MenuTileType.START_GAME, animated: false);
        EnterView<MenuViewStartGame>(animated: false);
        GetView<MenuViewStartGame>()!.TryForceShowPopup();
    }

    protected override void Frame()
    {
        // TakePress comes last, so a press is not taken here while a back button is registered or
        // a popup is open.
        if (AndroidBackButton.GetButtonCount() == 0 && director.GetOpenPopupCount() == 0 && AndroidBackButton.TakePress()) OnBackButton();
    }

    public void OnBackButton()
    {
        if (AndroidBackButton.GetButtonCount() > 0 || director.GetOpenPopupCount() > 0) return;
        if (currentView?.GoBack() == true) return;
        // From another page the press goes home through a click on the home tile; on the home page
        // it offers to exit.
        if (currentView is { Tile: not MenuTile.MenuTileType.START_GAME } && tileLayout.GetTile(MenuTile.MenuTileType.START_GAME) is { } home)
            home.OnClick();
        else director.PrependPopup<ExitPopup>();
    }

    public override void Show(bool withAnimation)
    {
        base.Show(withAnimation);
        ShowHeader();
        SceneReferences.XpChangedReactor?.CheckForDataChange();
        SceneReferences.PassXpChangedReactor?.CheckForDataChange();
        // Coming back from another screen enters the page again without OnExited or the event,
        // since the current page has not changed.
        if (currentView != null) Enter(currentView);
    }

    public override void ShowAnimation(bool withAnimation) => base.ShowAnimation(withAnimation: false);

    public override void HideAnimation(bool withAnimation) => base.HideAnimation(withAnimation: false);

    /// <summary>Shows the menu's header again when the last popup has closed, because popups may replace it.</summary>
    void OnPopupQueueChanged(int count)
    {
        if (count == 0 && Object.ActiveInTree) ShowHeader();
    }

    void ShowHeader() => director.EnterHeader<HeaderMenuAll>(UIDirector.HeaderSide.CENTER, popover: true, withAnimation: true);

    /// <summary>Fits the pages to the screen. In a wide window, gaps between the pages keep the neighbouring pages out of sight.</summary>
    void FitPages()
    {
        foreach (var view in views) view.FitToCanvas();
        var row = scroll.Content.Object.Get<RowLayout>()!;
        // With a window 2400 wide and pages 1080 wide, the gap is 1320 and the padding 660. If the
        // widths are equal, both are 0.
        row.Gap = Screen.WindowSize.X - Screen.Width;
        row.Padding = new(row.Gap / 2, 0);
        // The new sizes move the pages, so the current one has to be centred again. Before a page
        // is chosen, this is the first one.
        scroll.Center(currentView?.Object.SiblingIndex ?? 0);
    }
}
