namespace Game;

/// <summary>Buttons and settings for testers.</summary>
public abstract partial class DebugPanel : Component, IFoundAsleep
{
    /// <summary>The panel lies over the game's screens, but under the loading screen.</summary>
    const int CanvasOrder = 800;

    const float WideWindow = 2600;

    const float Padding = 44, HeadHeight = 130, ThumbWidth = 20;

    public bool pauseWhileOpen = true;

    readonly List<SceneObject> pages = [];
    Rect window = null!;
    bool hasStoppedTime;

    public bool IsInitialized => pages.Count > 0;

    protected abstract string Title { get; }

    /// <returns>the object that listens for the F2 key; the caller can add more debug tools to it</returns>
    public static SceneObject AddTo<T>(Scene scene) where T : DebugPanel, new()
    {
        var root = scene.Add(Canvas.Build(typeof(T).Name, CanvasOrder));
        root.Active = false;
        var panel = root.Add<T>();
        // Other objects read the settings even if the panel is never opened.
        panel.LoadPrefs();
        var keys = scene.Add(new SceneObject("Debug keys"));
        keys.Add<DisableIfReleaseBuild>();
        keys.Add<DebugKey>().panel = panel;
        return keys;
    }

    public abstract void LoadPrefs();

    protected abstract void SavePrefs();

    protected abstract void CreateLevers();

    public void Open() => Object.Active = DisableIfReleaseBuild.IsDebug;

    public void Close() => Object.Active = false;

    protected override void Enabled()
    {
        if (!IsInitialized) Build();
        Turn(pages[0]);
        hasStoppedTime = pauseWhileOpen && !GameUtils.IsPaused;
        if (hasStoppedTime) StopTime(true);
        Refresh();
    }

    protected override void Disabled()
    {
        if (hasStoppedTime) StopTime(false);
        SavePrefs();
    }

    protected virtual void StopTime(bool stop) => Time.Scale = stop ? 0 : 1;

    void Build()
    {
        window = this.Rect.Child("Window").Stretch();
        window.FillsWindow = true;
        window.Dim(0.35f);
        CreatePage(Title, Close);
        CreateLevers();
    }

    /// <summary>Adds a page to the panel. The rows that are created next belong to it.</summary>
    protected SceneObject CreatePage(string title, Action close)
    {
        var page = window.Panel();
        page.Fit(WideWindow, wide: static page => Place(page, columns: 2, side: 0), narrow: static page => Place(page, columns: 1, side: 0.5f));
        page.Label(heading, title).Rect.Pin(Align.Top, 0, Padding / 2);
        page.CloseButton(close);
        var list = page.ScrollList(RowGap);
        list.Rect.Stretch(Padding, Padding - ThumbWidth, HeadHeight, Padding);
        itemList = list.Content;
        section = itemList.Grid(RowWidth, RowHeight, RowGap);
        pages.Add(page.Object);
        return page.Object;
    }

    protected void Turn(SceneObject page) => pages.ForEach(other => other.Active = other == page);

    static void Place(Rect page, int columns, float side)
    {
        var width = columns * (RowWidth + RowGap) + 2 * Padding;
        page.AnchorMin = new(side, 0);
        page.AnchorMax = new(side, 1);
        page.Pivot = new(side, 0.5f);
        (page.SizeDelta, page.AnchoredPosition) = (new(width, -2 * Theme.WindowMargin), new(Theme.WindowMargin * (1 - 2 * side), 0));
    }
}

/// <summary>F2 opens and closes the scene's debug panel.</summary>
public sealed class DebugKey : Component
{
    public DebugPanel panel = null!;

    protected override void Frame()
    {
        if (!Input.WentDown(Key.F2)) return;
        if (panel.Object.Active) panel.Close();
        else panel.Open();
    }
}
