/*
 * Keeps the wanted surroundings in one field and puts them into the game's global providers.
 * Become applies a whole new state, and Now returns the present one with both clocks moved on, so
 * a caller can change a part of Now's result and hand it back. The online providers are caught
 * when the object is built, so it must be built before something else replaces them.
 */
namespace Robot;

/// <summary>Sets the surroundings of the running game: the device's clock, the servers, the debug settings.</summary>
sealed class AroundGame
{
    readonly Session session;
    readonly IWeb line = Web.Line;
    readonly IGameServer server = GameServer.Provider;
    readonly IPlayerSignIn platform = PlayerSignIn.Provider;
    Surroundings around = new();
    float serverTimeSetAt;

    public AroundGame(Session session)
    {
        this.session = session;
        // SetDebugPanel does nothing while there is no debug panel, so the settings are applied
        // again after each scene load.
        Scenes.Loaded += _ => SetDebugPanel();
        session.Played += () =>
        {
            if (Device == Device.TouchScreen) Palm.Tremble();
        };
    }

    public Device Device => around.Device;

    public Surroundings Now() => new()
    {
        DeviceTime = Clock.UtcNow, ServerTime = ServerTime, IsOnline = around.IsOnline, Device = around.Device, Ads = around.Ads,
        Store = around.Store,
        IsDebugBuild = around.IsDebugBuild, Language = around.Language, DebugSettings = around.DebugSettings,
    };

    public void Become(Surroundings wanted)
    {
        // Must be worked out before the field around is replaced, because ServerTime is calculated
        // from it.
        var isNewServerTime = wanted.ServerTime != ServerTime || wanted.IsOnline != around.IsOnline;
        if (wanted.DeviceTime != Clock.UtcNow) Clock.Set(wanted.DeviceTime);
        (around, serverTimeSetAt) = (wanted, Time.RealNow);
        Web.Line = wanted.IsOnline ? line : new NoNetwork.Line();
        GameServer.Provider = wanted.IsOnline ? server : new NoNetwork.Server();
        PlayerSignIn.Provider = wanted.IsOnline ? platform : new NoNetwork.SignIn(platform);
        Ads.Provider = new HouseAds { course = wanted.Ads };
        InAppStore.Provider = new PlayMoneyStore { course = wanted.Store };
        DisableIfReleaseBuild.IsDebug = wanted.IsDebugBuild;
        SetDebugPanel();
        if (!isNewServerTime) return;
        Marrowind.TimeServer = !wanted.IsOnline || wanted.ServerTime == Surroundings.Unknown ? new SilentServer()
            : wanted.ServerTime == 0 ? new LocalTimeServer() : new SetServer(() => ServerTime);
        // The first call only asks the server for the time. The answer comes later.
        Marrowind.GetServerTime();
        if (Scenes.IsLoaded(GameUtils.FirstSceneName)) return;
        // The answer may fail to come, so the wait has a limit, and the clock is synced only after
        // a positive time.
        if (session.Until(static () => Marrowind.GetServerTime() > 0, within: 1)) ServerClock.Sync();
    }

    /// <summary>
    /// A positive time runs on with real time: 1000 set at second 50 reads 1003 at 53.7. Other
    /// values are returned unchanged, because Become uses 0 to choose LocalTimeServer.
    /// </summary>
    int ServerTime => around.ServerTime > 0 ? around.ServerTime + (int)(Time.RealNow - serverTimeSetAt) : around.ServerTime;

    void SetDebugPanel()
    {
        if (SceneReferences.DebugUI is not { } panel) return;
        foreach (var (name, value) in around.DebugSettings) DebugSettings.Set(panel.data, name, value);
    }

    sealed class SilentServer : ITimeServer
    {
        public Task<int> Ask() => Task.FromException<int>(new HttpRequestException("The server does not answer."));
    }

    sealed class SetServer(Func<int> time) : ITimeServer
    {
        public async Task<int> Ask()
        {
            // The time is read after the delay, so the answer is current when it arrives.
            await Wait.RealSeconds(LocalTimeServer.AnswerSeconds);
            return time();
        }
    }
}
