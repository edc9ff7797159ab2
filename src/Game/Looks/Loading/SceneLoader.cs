namespace Game;

/// <summary>
/// The loading screen, shown while the next scene is built. It also gives <see cref="Corvane"/>, the publisher's kit, a few seconds to start.
/// </summary>
public sealed partial class SceneLoader : Component
{
    /// <summary>The total time, in seconds, that loading screens may wait for the publisher's kit.</summary>
    const float kitWaitLimit = 5;

    const float ShowSeconds = 0.2f, HideSeconds = 0.3f;

    /// <summary>While a new player is welcomed, the characters stand this far to the right of their usual place.</summary>
    const float CharactersAside = 180;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public SceneLoader? instance;
    }

    SceneLoad? loadOperation;
    float kitWaitTime;
    bool hideWhenLoaded = true;

    public static SceneLoader Instance => state.Value.instance.Exists() ? state.Value.instance : Create();

    public static bool IsShown => state.Value.instance is { IsDestroyed: false, Object.Active: true };

    public static bool IsUnderway => state.Value.instance?.loadOperation is { IsDone: false, Fault: null };

    public static void LoadGameScene() => Instance.LoadScene(GameUtils.GameSceneName, hideWhenLoaded: false);

    public static void LoadMenuScene() => Instance.LoadScene(GameUtils.MenuSceneName, hideWhenLoaded: true);

    public static void Hide()
    {
        if (IsShown) state.Value.instance!.FadeAway();
    }

    /// <summary>Hides the loading screen when the menu has been loaded. The menu calls this in every frame.</summary>
    public static void HideIfLoaded()
    {
        if (state.Value.instance is { loadOperation.MayEnter: true, hideWhenLoaded: true }) Hide();
    }

    /// <param name="hideWhenLoaded">if false, the new scene calls <see cref="Hide"/></param>
    public void LoadScene(string name, bool hideWhenLoaded)
    {
        FadeIn();
        this.hideWhenLoaded = hideWhenLoaded;
        loadOperation = Scenes.LoadInBackground(name);
        SceneReferences.Audio?.MuteForLoading();
        // The first scene and the menu play the same music, so only fade it out before and after a fight.
        if (name == GameUtils.GameSceneName || Scenes.IsLoaded(GameUtils.GameSceneName)) AudioManager.Instance?.FadeOutMusic(ShowSeconds);
    }

    /// <summary>Shows on the loading screen why a scene or a stage can't be built, for example because of an error in a content file.</summary>
    public static void TellFault(Exception fault)
    {
        var loader = Instance;
        loader.Show();
        loader.ShowInfo();
        loader.loadOperation = null;
        loader.tipsPanel.Get<LoadingTips>()!.IsEnabled = false;
        loader.tipsPanel.GetInChildren<Label>()!.Text = fault.Message.Replace("/", "/ ", StringComparison.Ordinal);     // lets long paths wrap
    }

    public void ShowInfo()
    {
        tipsPanel.Object.Active = true;
        loadingPanel.Object.Active = true;
    }

    public void HideInfo()
    {
        tipsPanel.Object.Active = false;
        loadingPanel.Object.Active = false;
        logo.Object.Active = false;
    }

    public void SetCharactersCenter(bool center) =>
        characters.Object.LocalPosition = characters.Object.LocalPosition with { X = center ? 0 : CharactersAside };

    public void Show()
    {
        Tween.Kill(group);
        (group.Alpha, group.BlocksPointer) = (1, true);
        Object.Active = logo.Object.Active = true;
    }

    void FadeIn()
    {
        var seen = Object.Active ? group.Alpha : 0;
        Show();
        group.Alpha = seen;
        group.FadeTo(1, ShowSeconds).RealTime();
    }

    protected override void Enabled()
    {
        fillImage.FillAmount = 0;
        versionLabel.Text = GameUtils.GetVersionText();
        SetCharactersCenter(true);
    }

    protected override void Frame()
    {
        if (loadOperation is not { MayEnter: false } load) return;
        if (load.Fault is { } fault)
        {
            TellFault(fault);
            return;
        }
        if (Corvane.isInitialized) fillImage.FillAmount = load.Progress;
        else
        {
            fillImage.FillAmount = Math.Min((kitWaitTime / kitWaitLimit + load.Progress) / 2, 1);
            kitWaitTime += Time.RealDelta;
            if (kitWaitTime <= kitWaitLimit) return;
        }
        load.MayEnter = load.Progress > 0 && group.Alpha == 1 && !CorvaneUI.IsPopupShowed && ServiceCard.Shown is not StoreCard;
    }

    void FadeAway()
    {
        hideWhenLoaded = false;
        group.BlocksPointer = false;
        group.FadeTo(0, HideSeconds).RealTime().Then(() => Object.Active = false);
    }

    static SceneLoader Create()
    {
        var root = Template.Build();
        root.Active = false;
        Scenes.Keep(root);
        return state.Value.instance = root.Wake().Get<SceneLoader>()!;
    }
}
