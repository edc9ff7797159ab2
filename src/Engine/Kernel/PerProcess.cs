namespace Engine;

/// <summary>
/// What a static model remembers: one new <typeparamref name="T"/> a run of the program. So static operations keep their names,
/// and several games run side by side in one test run.
/// </summary>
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
