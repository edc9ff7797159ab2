namespace Game;

/// <summary>Level 0 leaves out costly effects, level 1 shows everything. The game chooses the level until the player sets one.</summary>
public static partial class GraphicsQuality
{
    const string QualityKey = "QUALITY_SETTINGS";
    const int NotChosen = -1;
    const int LeastMemory = 2048, LeastGraphicsMemory = 768;       // MB

    static readonly IReadOnlyList<string> slowDevices = ["Adreno (TM) 308"];

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public int level = NotChosen;
    }

    public static int Level
    {
        get
        {
            if (state.Value.level < 0) state.Value.level = GameStorage.GetInt(QualityKey, NotChosen);
            if (state.Value.level < 0) state.Value.level = Choose();
            return state.Value.level;
        }
    }

    public static bool ShotEffectsEnabled => Level > 0;

    public static bool StickyObjectsEnabled => Level > 0;

    public static bool CameraEffectsEnabled => Level > 0;

    public static bool OptimiseRagdolls => UsesOptimisations;

    static bool UsesOptimisations => Level == 0 && Corvane.gameConfig.gameplay_optimisations == 1;

    public static void Apply()
    {
        if (GraphicsDevice.QualityLevel != Level) GraphicsDevice.QualityLevel = Level;
    }

    /// <summary>Saves the level that the player has chosen. Call <see cref="Apply"/> afterwards, so that the renderer uses it too.</summary>
    public static void SetLevel(int level)
    {
        GameStorage.SetInt(QualityKey, level);
        state.Value.level = level;
    }

    static int Choose()
    {
        if (Corvane.gameConfig.dynamic_quality != 1) return 1;
        var isFast = GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20 >= LeastMemory && GraphicsDevice.MemoryMegabytes >= LeastGraphicsMemory
            && !slowDevices.Contains(GraphicsDevice.Name);
        return Math.Min(isFast ? 1 : 0, GraphicsDevice.QualityLevels - 1);
    }
}
