namespace Game;

/// <summary>The first object of every scene. It prepares the saves, the wallet, the <see cref="SceneReferences"/> and the graphics.</summary>
public sealed partial class Runner : Component
{
    const float SecondsBetweenTimeSaves = 10;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool appLoadedSent;
    }

    public int targetFPS = 60;
    public bool disableMultitouch, enableMultitouch;

    protected override void Created()
    {
        GameStorage.BeginScene();
        GameStorage.CheckFirstLaunch();
        Versioneer.Init();
        CurrencyWallet.Load();
        SceneReferences.Collect();
        if (disableMultitouch || enableMultitouch) Input.IsMultitouch = !disableMultitouch;
        if (AudioManager.Instance is { } sound) sound.mixer = GameMixer.Master;
        Time.Scale = 1;
        GraphicsQuality.Apply();
        LoadTotalTimePlayed();
        SetCrashMetadata();
    }

    protected override void Started()
    {
        Application.TargetFrameRate = targetFPS;
        AudioManager.Instance?.PostInit();
        if (state.Value.appLoadedSent) return;
        state.Value.appLoadedSent = true;
        AnalyticsEvents.TrackApplicationLoaded();
        // Early, because the menu needs the server's time.
        ServerClock.Sync();
    }

    protected override void Frame()
    {
        if (SecondsSinceUpdate > SecondsBetweenTimeSaves) UpdateTotalTimePlayed();
    }

    protected override void FocusChanged(bool focused)
    {
        if (focused) NotificationManager.OnFocusGained();
        else NotificationManager.OnFocusLost();
    }

    public static void SetCrashMetadata()
    {
        CrashMetadata.Set("segment", Corvane.remoteConfig.runtime.segment.ToString());
        // On the first screen it is too early to load the campaign, because the server may still send new levels.
        if (Scenes.Active.Name != GameUtils.FirstSceneName) CrashMetadata.Set("context", CampaignProgress.GetAnalyticsContext());
        CrashMetadata.Set("scene", Scenes.Active.Name);
        CrashMetadata.Set("bundle_version_code", GameUtils.GetBuildCode());
        if (CloudController.HaveAccountId()) CrashMetadata.Set("account_id", CloudController.GetAccountId());
    }
}
