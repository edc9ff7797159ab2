namespace Game;

/// <summary>Switches its object off in the builds that players get.</summary>
public sealed class DisableIfReleaseBuild : Component
{
    const bool DEBUG_ENABLED_IN_RELEASE = false;

#if DEBUG
    const bool IsDevelopmentBuild = true;
#else
    const bool IsDevelopmentBuild = false;
#endif

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public bool isDevelopment = IsDevelopmentBuild || DEBUG_ENABLED_IN_RELEASE;
    }

    /// <summary>Whether debug tools exist. Only tests set this.</summary>
    public static bool IsDebug
    {
        get => state.Value.isDevelopment;
        internal set => state.Value.isDevelopment = value;
    }

    protected override void Started()
    {
        if (!IsDebug) Object.Active = false;
    }
}
