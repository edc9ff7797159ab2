namespace Game;

public static partial class SceneReferences
{
    /// <summary>Every game scene has this panel, shown or not, because it holds rules of the game.</summary>
    public static DebugUI? DebugUI => Find<DebugUI>();

    public static DebugMenuUI? DebugMenuUI => Find<DebugMenuUI>();
}
