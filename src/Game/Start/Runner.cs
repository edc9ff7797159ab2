using System.Globalization;

namespace Game;

/// <summary>The first object of every scene. It prepares the saves, the wallet, the <see cref="SceneReferences"/> and the graphics.</summary>
public sealed class Runner : Component
{
    const string TotalTimeKey = "GAME_BASICS_TOTAL_TIME_PLAYED";
    const float SecondsBetweenTimeSaves = 10;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public float totalSecondsPlayed = NotRead;
        public float lastPlayTimeUpdate;
        public bool appLoadedSent;
    }

    const float NotRead = -1;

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
        if (Time.Now - state.Value.lastPlayTimeUpdate > SecondsBetweenTimeSaves) UpdateTotalTimePlayed();
    }

    protected override void FocusChanged(bool focused)
    {
        if (focused) NotificationManager.OnFocusGained();
        else NotificationManager.OnFocusLost();
    }

    public static void LoadTotalTimePlayed() => state.Value.totalSecondsPlayed = GameProcess.Current.Store.GetFloat(TotalTimeKey);

    /// <summary>Adds the game time since the last update to the total time played, and saves it. Pauses don't count.</summary>
    public static void UpdateTotalTimePlayed()
    {
        var played = state.Value;
        if (played.totalSecondsPlayed < 0) LoadTotalTimePlayed();
        played.totalSecondsPlayed += Time.Now - played.lastPlayTimeUpdate;
        played.lastPlayTimeUpdate = Time.Now;
        GameProcess.Current.Store.Set(TotalTimeKey, played.totalSecondsPlayed);
    }

    /// <summary>Returns the total in seconds. It grows only when <see cref="UpdateTotalTimePlayed"/> is called.</summary>
    public static float GetTotalTimePlayed() => state.Value.totalSecondsPlayed;

    public static void SetCrashMetadata()
    {
        CrashMetadata.Set("segment", Corvane.remoteConfig.runtime.segment.ToString(CultureInfo.InvariantCulture));
        // Use the campaign only if it is already loaded. It is too early to load it here, because the server may still send new levels.
        if (WorldController.IsInitialized) CrashMetadata.Set("context", CampaignProgress.GetAnalyticsContext());
        CrashMetadata.Set("scene", Scenes.Active.Name);
        CrashMetadata.Set("bundle_version_code", GameUtils.GetBuildCode());
    }
}
