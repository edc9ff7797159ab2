namespace Engine;

// Delayed calls of a component belong to its present life: switching the object off or destroying it ends them, so that a pooled
// object's old call never meets its next use.
public abstract partial class Component
{
    /// <summary>Calls an action after so many seconds of game time, unless the object is switched off or destroyed before.</summary>
    public Tween After(float seconds, Action action)
    {
        var call = Tween.Delay(this, seconds, action);
        call.State.EndWithLifeOf(Object);
        return call;
    }

    /// <summary>Calls an action after so many seconds of real time, unless the object is switched off or destroyed before.</summary>
    public Tween AfterReal(float seconds, Action action) => After(seconds, action).RealTime();

    /// <summary>Calls an action when everything else of this frame is done, if the object still lives then.</summary>
    public void AtFrameEnd(Action action) => FrameEndCalls.Add(this, action);
}

public sealed partial class Scene
{
    /// <summary>
    /// Calls an action later, even if the object that asked is switched off or destroyed by then. Only a change of the scene cancels it.
    /// </summary>
    public static Tween After(float seconds, Action action) => Tween.Delay(Scenes.Active, seconds, action);

    public static Tween AfterReal(float seconds, Action action) => After(seconds, action).RealTime();
}

/// <summary>Calls that wait for the end of the frame in which they were asked for.</summary>
sealed class FrameEndCalls
{
    static readonly PerProcess<FrameEndCalls> current = new();

    readonly Queue<(Component Asker, Action Action)> waiting = [];

    public FrameEndCalls() => GameProcess.Current.On(FrameStep.End, Run);

    public static void Add(Component asker, Action action) => current.Value.waiting.Enqueue((asker, action));

    void Run()
    {
        for (var left = waiting.Count; left > 0; left--)
        {
            var (asker, action) = waiting.Dequeue();
            if (asker.IsDestroyed || !asker.Object.ActiveInTree) continue;
            try
            {
                action();
            }
            catch (Exception error)
            {
                Log.Error($"[{asker}] {error.Message}", error);
            }
        }
    }
}
