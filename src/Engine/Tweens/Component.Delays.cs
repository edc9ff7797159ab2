namespace Engine;

public abstract partial class Component
{
    /// <summary>Calls the action after this time. Switching the component's object off cancels the call.</summary>
    public Tween After(float seconds, Action action)
    {
        var call = Tween.Delay(this, seconds, action);
        call.State.EndWithLifeOf(Object);
        return call;
    }

    public Tween AfterReal(float seconds, Action action) => After(seconds, action).RealTime();

    /// <summary>Calls the action at the end of the frame, if the component's object is still active then.</summary>
    public void AtFrameEnd(Action action) => FrameEndCalls.Add(this, action);
}

public sealed partial class Scene
{
    /// <summary>Calls the action after this time, even if the caller's object no longer exists then. The end of the scene cancels the call.</summary>
    public static Tween After(float seconds, Action action) => Tween.Delay(Scenes.Active, seconds, action);

    public static Tween AfterReal(float seconds, Action action) => After(seconds, action).RealTime();
}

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
