using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// One run of the program, with its own time, store, random numbers and scenes. Each thread can play its own run, so tests can run at the same time.
/// </summary>
public sealed partial class GameProcess : IDisposable
{
    public const float UsualFrame = 1 / 60f;

    [ThreadStatic] static GameProcess? current;

    readonly List<Action>[] joined = [.. Enum.GetValues<FrameStep>().Select(_ => new List<Action>())];
    readonly SynchronizationContext? contextBefore = SynchronizationContext.Current;
    readonly GameProcess? processBefore = current;
    object?[] states = new object?[64];
    bool inFrame;

    public GameProcess(ProcessSettings? settings = null)
    {
        Settings = settings ?? new();
        Clock = new(Settings.StartsAt);
        Seed = Settings.Seed ?? HashCode.Combine(Environment.TickCount64, Environment.ProcessId);
        Random = new(Seed);
        Data = Settings.DataFolder is { } folder ? new(folder) : null;
        Enter();
        try
        {
            Store = new(Data);
        }
        catch
        {
            Data?.Dispose();
            current = processBefore;
            throw;
        }
        foreach (var step in Settings.AtStart) step();
    }

    public static GameProcess Current => current ?? throw new InvalidOperationException("No game runs on this thread.");

    public static bool IsRunning => current != null;

    public ProcessSettings Settings { get; }

    public DataFolder? Data { get; }

    public KeyValueStore Store { get; }

    public ComponentSteps Components { get; } = new();

    public TaskQueue Tasks { get; } = new();

    public SceneList Scenes { get; } = new();

    public ProcessLog Log { get; } = new();

    /// <summary>Details for crash reports. Any thread may add some.</summary>
    public ConcurrentDictionary<string, string> CrashMetadata { get; } = new();

    /// <summary>Reports of crashes in earlier runs. They wait here until analytics take them.</summary>
    public Queue<(DateTime At, string Text)> CrashReports { get; } = new();

    internal ProcessTime Time { get; } = new();

    internal ProcessClock Clock { get; }

    /// <summary>The seed of the game's random numbers. The same seed and inputs play the same game again.</summary>
    public int Seed { get; }

    internal Random Random { get; }

    public bool HasEnded { get; private set; }

    public void On(FrameStep step, Action action) => joined[(int)step].Add(action);

    public void Frame(float realSeconds = UsualFrame)
    {
        if (inFrame) throw new InvalidOperationException("A frame cannot run inside a frame.");
        if (HasEnded) return;
        inFrame = true;
        Enter();
        try
        {
            Time.BeginFrame(realSeconds);
            Clock.Advance(realSeconds);
            // Scenes change first, so that a new scene has played a whole frame before it is drawn for the first time.
            Scenes.Change();
            Run(FrameStep.Input);
            Run(FrameStep.InterfaceEvents);
            Components.Start();
            StepPhysics();
            Components.Start();
            Components.Frame();
            Run(FrameStep.Tweens);
            Tasks.Continue();
            Components.Animate();
            Components.TakePoses();
            Components.LateFrame();
            Run(FrameStep.Layout);
            Components.LaidOut();
            Components.FinishDestruction();
            Run(FrameStep.End);
            Store.Commit((float)Time.RealNow);
        }
        finally
        {
            inFrame = false;
        }
        if (Application.MayEnd) End();
    }

    public void Run(float realSeconds)
    {
        for (var frames = (int)MathF.Round(realSeconds / UsualFrame); frames > 0 && !HasEnded; frames--) Frame();
    }

    /// <summary>Plays frames until the condition holds. Returns false if the time runs out, or the game ends, before that.</summary>
    public bool Until(Func<bool> holds, float within = 30)
    {
        for (var end = Time.RealNow + within; !holds(); Frame())
            if (Time.RealNow >= end || HasEnded) return holds();
        return true;
    }

    public T Until<T>(Task<T> task, float within = 30)
    {
        Until((Task)task, within);
        return task.GetAwaiter().GetResult();
    }

    public void Until(Task task, float within = 30)
    {
        if (!Until(() => task.IsCompleted, within)) throw new TimeoutException($"The task was not done within {within} s.");
        task.GetAwaiter().GetResult();
    }

    public void End()
    {
        if (HasEnded) return;
        Enter();
        Application.RaiseQuitting();
        Scenes.UnloadAll();
        Store.Finish();
        HasEnded = true;
    }

    public void Dispose()
    {
        End();
        Leave();
    }

    /// <summary>Ends the game like a killed program: no handler runs, and nothing more is saved.</summary>
    public void Kill()
    {
        HasEnded = true;
        Leave();
    }

    void Leave()
    {
        Store.Dispose();
        Data?.Dispose();
        if (current != this) return;
        current = processBefore is { HasEnded: false } ? processBefore : null;
        SynchronizationContext.SetSynchronizationContext(contextBefore);
    }

    void Enter()
    {
        current = this;
        if (SynchronizationContext.Current != Tasks) SynchronizationContext.SetSynchronizationContext(Tasks);
    }

    void StepPhysics()
    {
        if (Time.BeginSteps())
        {
            Run(FrameStep.BeforePhysics);
            while (Time.NextStep())
            {
                Components.FixedStep();
                Run(FrameStep.Physics);
            }
        }
        Run(FrameStep.AfterPhysics);
    }

    void Run(FrameStep step)
    {
        var actions = joined[(int)step];
        for (var i = 0; i < actions.Count; i++)
        {
            try
            {
                actions[i]();
            }
            catch (Exception error)
            {
                Log.Write(LogLevel.Error, $"[{step}] {error.Message}", error);
            }
        }
    }

    /// <summary>The object that a <see cref="PerProcess{T}"/> keeps in this process. Null until it is made.</summary>
    internal ref object? State(int slot)
    {
        if (slot >= states.Length) Array.Resize(ref states, Math.Max(slot + 1, states.Length * 2));
        return ref states[slot];
    }

    internal IEnumerable<object> States => states.OfType<object>();
}
