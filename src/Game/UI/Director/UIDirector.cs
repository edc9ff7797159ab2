/*
 * Builds a scene's canvas with its screens and switches which of them are shown. Build creates
 * panels, headers and popovers up front as inactive children, but keeps popups as templates that
 * GetPopup turns into objects on first request. Started then runs Setup on the built screens,
 * which gives them the director and canvas group that Show and Hide rely on. Panels and headers
 * are switched directly, while popups pass through a queue that LateFrame checks again while its
 * first entry waits for rewards.
 */
namespace Game;

/// <summary>Shows and hides the screens of a scene.</summary>
public abstract partial class UIDirector : Component
{
    public enum HeaderSide
    {
        ALL = 0,
        LEFT = 1,
        CENTER = 2,
        RIGHT = 3,
    }

    public List<Template> popups = [];
    public List<UIPanel> panels = [];
    public List<UIHeader> headersLeft = [];
    public List<UIHeader> headersCenter = [];
    public List<UIHeader> headersRight = [];
    public List<UIPopover> popovers = [];

    /// <summary>
    /// Raised after a panel, header or popup has been entered or queued. Each popover subscribes
    /// during Setup and moves itself to the front again if it is interactable, so raising this
    /// before the other screen is shown could leave the popover behind it.
    /// </summary>
    public event Action? OnEnterNonPopover;
    public event Action? OnSetupDone;

    /// <summary>
    /// The query is lazy: it reads the lists and each screen's state during enumeration, and a
    /// screen that is still fading out counts as visible.
    /// </summary>
    public IEnumerable<UIScreen> VisibleScreens =>
        panels.Concat<UIScreen>(Headers).Concat(popovers).Concat(livePopups).Where(screen => screen.IsVisible);

    /// <summary>Whether the arrow keys move between buttons.</summary>
    public virtual bool KeysChoose => true;

    IEnumerable<UIHeader> Headers => headersLeft.Concat(headersCenter).Concat(headersRight);

    public static T Build<T>(Scene scene, SceneKind kind) where T : UIDirector, new()
    {
        scene.Add(Canvas.BuildCamera());
        var canvas = Canvas.Build("Canvas");
        canvas.Add<AdaptiveDragThreshold>();
        var director = canvas.Add<T>();
        // The order of these loops is also the order of the children: panels first, then headers,
        // then popovers, and within each kind by KnownIn.Order.
        foreach (var known in KnownScreen.Of<UIPanel>(kind)) director.panels.Add(director.Add<UIPanel>(known));
        foreach (var known in KnownScreen.Of<UIHeader>(kind)) director.GroupOf(known.KnownIn.Side).Add(director.Add<UIHeader>(known));
        foreach (var known in KnownScreen.Of<UIPopover>(kind)) director.popovers.Add(director.Add<UIPopover>(known));
        director.popups.AddRange(KnownScreen.Of<UIPopup>(kind).Select(known => known.Template));
        canvas.Add<KeyFocus>();
        scene.Add(canvas);
        return director;
    }

    public T? GetPanel<T>() where T : UIPanel => First<UIPanel, T>(panels);

    public T? GetHeader<T>() where T : UIHeader =>
        First<UIHeader, T>(headersLeft) ?? First<UIHeader, T>(headersRight) ?? First<UIHeader, T>(headersCenter);

    public T? GetPopover<T>() where T : UIPopover => First<UIPopover, T>(popovers);

    public void EnterPanel<T>(bool withAnimation = true) where T : UIPanel => EnterPanel(GetPanel<T>(), withAnimation);

    /// <summary>
    /// With null, as when GetPanel finds no such panel in this scene, every panel is hidden and
    /// none is shown.
    /// </summary>
    public void EnterPanel(UIPanel? panel, bool withAnimation = true)
    {
        foreach (var other in panels)
            if (other != panel) other.Hide(withAnimation);
        panel?.Show(withAnimation);
        OnEnterNonPopover?.Invoke();
    }

    /// <summary>Shows the header of this type, and hides all other headers on the given side.</summary>
    public void EnterHeader<T>(HeaderSide side, bool popover, bool withAnimation) where T : UIHeader
    {
        if (side is HeaderSide.ALL or HeaderSide.LEFT) Enter(headersLeft);
        if (side is HeaderSide.ALL or HeaderSide.RIGHT) Enter(headersRight);
        if (side is HeaderSide.ALL or HeaderSide.CENTER) Enter(headersCenter);
        OnEnterNonPopover?.Invoke();

        // The test looks for T on the header's own object. A group without a T therefore ends up
        // entirely hidden.
        void Enter(List<UIHeader> group)
        {
            foreach (var header in group)
                if (header.Get<T>() != null) header.Show(withAnimation, popover);
                else header.Hide(withAnimation);
        }
    }

    public void ExitAllHeaders(bool withAnimation)
    {
        ExitAllLeftHeaders(withAnimation);
        ExitAllRightHeaders(withAnimation);
        ExitAllCenterHeaders(withAnimation);
    }

    public void ExitAllLeftHeaders(bool withAnimation) => Exit(headersLeft, withAnimation);

    public void ExitAllCenterHeaders(bool withAnimation) => Exit(headersCenter, withAnimation);

    public void ExitAllRightHeaders(bool withAnimation) => Exit(headersRight, withAnimation);

    public void HideAllPopovers(bool withAnimation)
    {
        foreach (var popover in popovers) popover.Hide(withAnimation);
    }

    protected override void Started()
    {
        // Setup must come before the hiding below, because Hide uses the canvas group that Setup
        // finds.
        foreach (var panel in panels) panel.Setup(this);
        foreach (var header in Headers) header.Setup(this);
        foreach (var popover in popovers) popover.Setup(this);
        ExitAllCenterHeaders(withAnimation: false);
        CloseAllPopups(withAnimation: false);
        HideAllPopovers(withAnimation: false);
        OnSetupDone?.Invoke();
    }

    protected override void LateFrame()
    {
        // The end of the rewards' flight is noticed by polling: once IsEarning is false, this call
        // removes the cover and shows the waiting popup.
        if (cover is { Active: true }) ShowFirstPopup();
        GetPopover<UnsavedPopover>()?.ShowWhile(GameProcess.Current.Store.Fault != null);
    }

    static void Exit(List<UIHeader> group, bool withAnimation)
    {
        foreach (var header in group) header.Hide(withAnimation);
    }

    /// <summary>
    /// The template's root must itself carry a T. It is made inactive before it joins the canvas,
    /// and stays so until Show activates it.
    /// </summary>
    T Add<T>(KnownScreen known) where T : UIScreen
    {
        var root = known.Template.Build();
        root.Active = false;
        root.Parent = Object;
        return root.Get<T>()!;
    }

    /// <summary>
    /// A header whose attribute sets no Side has the value 0, which is ALL, and so lands in the
    /// centre group.
    /// </summary>
    List<UIHeader> GroupOf(HeaderSide side) => side switch
    {
        HeaderSide.LEFT => headersLeft,
        HeaderSide.RIGHT => headersRight,
        _ => headersCenter,
    };

    static T? First<TScreen, T>(List<TScreen> screens) where TScreen : UIScreen where T : UIScreen
    {
        foreach (var screen in screens)
            if (screen.Get<T>() is { } found) return found;
        return null;
    }
}
