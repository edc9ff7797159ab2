using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Makes the C library keep freed memory. Without a graphics card, this halves the time for a picture.</summary>
static partial class Heap
{
    const int TrimThreshold = -1;
    const int MapThreshold = -3;

    /// <summary>Call this before the graphics driver starts.</summary>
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
            // Not every C library has these options.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
