namespace Engine;

/// <summary>The state of a static class. Each run of the game has its own state, so several games can run side by side in one test program.</summary>
public sealed class PerProcess<T> where T : class, new()
{
    readonly int slot = PerProcessSlots.Next();

    public T Value => GameProcess.Current.State<T>(slot);
}

static class PerProcessSlots
{
    static int taken = -1;

    public static int Next() => Interlocked.Increment(ref taken);
}
