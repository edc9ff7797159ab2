using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// Lets the C library keep freed memory. Without a graphics card the driver allocates and frees large blocks for every picture. Giving each block
/// back to the system made pictures take twice as long. Call <see cref="Keep"/> before the graphics driver starts.
/// </summary>
static partial class Heap
{
    const int TrimThreshold = -1;
    const int MapThreshold = -3;

    public static void Keep()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = SetOption(TrimThreshold, int.MaxValue);
            _ = SetOption(MapThreshold, 1 << 30);
        }
        catch (EntryPointNotFoundException)
        {
            // This machine has another C library, whose heap lacks these options.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
