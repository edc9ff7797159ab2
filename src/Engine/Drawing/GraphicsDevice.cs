/*
 * Holds one shared record of the graphics device, whose name and memory keep their defaults until
 * Introduce replaces them, and whose quality level starts at the highest.
 */
namespace Engine;

public static class GraphicsDevice
{
    /// <summary>The number of quality levels. Level 0 leaves out costly effects, level 1 draws everything.</summary>
    public const int QualityLevels = 2;

    static readonly PerProcess<State> state = new();

    sealed class State
    {
        public string name = "None";
        public int memoryMegabytes = 2048;
        public int qualityLevel = QualityLevels - 1;
    }

    public static string Name => state.Value.name;
    public static int MemoryMegabytes => state.Value.memoryMegabytes;

    public static int QualityLevel
    {
        get => state.Value.qualityLevel;
        // A level out of range is clamped, not refused: 5 becomes 1, and -3 becomes 0.
        set => state.Value.qualityLevel = Math.Clamp(value, 0, QualityLevels - 1);
    }

    public static void Introduce(string name, int memoryMegabytes) =>
        (state.Value.name, state.Value.memoryMegabytes) = (name, memoryMegabytes);
}
