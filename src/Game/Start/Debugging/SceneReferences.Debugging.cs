namespace Game;

public static partial class SceneReferences
{
    /// <summary>Every game scene has it, shown or not: it holds rules of the game.</summary>
    public static DebugUI? DebugUI => Find<DebugUI>();

    public static DebugMenuUI? DebugMenuUI => Find<DebugMenuUI>();
}
