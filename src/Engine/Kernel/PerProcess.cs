using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// An object of a static class, which is made when it is first read. Each run of the game has its own, so several games can run side by side in one
/// test program.
/// </summary>
/// <param name="make">null calls the constructor without parameters</param>
public sealed class PerProcess<T>(Func<T>? make = null) where T : class
{
    readonly int slot = PerProcessSlots.Next();

    public T Value
    {
        get => GameProcess.Current.State(slot) is { } known ? Unsafe.As<T>(known) : Value = (make ?? Activator.CreateInstance<T>)();
        set => GameProcess.Current.State(slot) = value;
    }

    /// <summary>Forgets the object. The next reader gets a new one.</summary>
    public void Clear() => GameProcess.Current.State(slot) = null;
}

static class PerProcessSlots
{
    static int taken = -1;

    public static int Next() => Interlocked.Increment(ref taken);
}
