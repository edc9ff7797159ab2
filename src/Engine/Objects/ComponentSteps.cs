/*
 * Keeps one list per hook, so that a frame or physics step visits only the components that
 * override that hook. When a component becomes active, it is added to the first lists and queued
 * by StartLater; Start then calls Component.Start, which adds it to its other lists. Each StepList
 * shares the stepPlaces array of its components: the slot for its kind holds the component's index
 * in that list, or -1. The order of the hook names, the list numbers in the run methods and the
 * length of stepPlaces must therefore agree.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Calls the hooks of all components, such as <c>Frame</c>. Each hook has a list of the components that override it.</summary>
public sealed class ComponentSteps
{
    /// <summary>
    /// Holds one flag per hook, in the order of the names below, so that reflection is not repeated
    /// for each new component of a type.
    /// </summary>
    static readonly ConcurrentDictionary<Type, bool[]> overridden = new();
    /// <summary>
    /// FindOverridden looks these names up as text, so renaming a hook in Component means changing
    /// its name here too.
    /// </summary>
    static readonly string[] hooks = ["Animate", "TakePose", "FixedStep", "Frame", "LateFrame", "LaidOut", "FocusChanged"];

    /// <summary>Animate and TakePose already run before <c>Started</c>, so that a new object has a pose when it is first drawn.</summary>
    const int HooksBeforeStart = 2;

    readonly StepList[] lists = [.. hooks.Select((_, kind) => new StepList(kind))];
    readonly List<SceneObject> ending = [];
    readonly List<SceneObject> asleep = [];
    List<Component> starting = [];
    /// <summary>
    /// Swapped with the list above before each round, so that components queued during the round do
    /// not change the list being enumerated.
    /// </summary>
    List<Component> startingNow = [];

    internal void StartLater(Component component) => starting.Add(component);

    internal void WakeLater(SceneObject child) => asleep.Add(child);

    internal void Add(Component component, bool hasStarted)
    {
        var wanted = overridden.GetOrAdd(component.GetType(), FindOverridden);
        // A component that has not started enters only lists 0 and 1. The second call, after its
        // start, goes through all kinds, and StepList.Add ignores those it already has.
        for (var kind = 0; kind < (hasStarted ? lists.Length : HooksBeforeStart); kind++)
            if (wanted[kind]) lists[kind].Add(component);
    }

    internal void Remove(Component component)
    {
        foreach (var list in lists) list.Remove(component);
    }

    internal void FinishLater(SceneObject destroyed) => ending.Add(destroyed);

    internal void Start()
    {
        // Reads Count again on each turn, so objects queued while others wake are woken too, where
        // a foreach would throw.
        for (var i = 0; i < asleep.Count; i++) asleep[i].WakeWithParent();
        asleep.Clear();
        // A component that starts can create more components. The loop starts these as well.
        while (starting.Count > 0)
        {
            (starting, startingNow) = (startingNow, starting);
            // Component.Start does nothing if the component was switched off or destroyed while it
            // waited.
            foreach (var component in startingNow) component.Start();
            startingNow.Clear();
        }
    }

    internal void Animate() => lists[0].Run(static component => component.Animate());

    internal void TakePoses() => lists[1].Run(static component => component.TakePose());

    internal void FixedStep() => lists[2].Run(static component => component.RunFixedStep());

    internal void Frame() => lists[3].Run(static component => component.RunFrame());

    internal void LateFrame() => lists[4].Run(static component => component.RunLateFrame());

    internal void LaidOut() => lists[5].Run(static component => component.RunLaidOut());

    internal void ChangeFocus(bool focused) => lists[6].Run(component => component.RunFocusChanged(focused));

    internal void FinishDestruction()
    {
        for (var i = 0; i < ending.Count; i++) ending[i].FinishDestruction();
        ending.Clear();
    }

    /// <summary>
    /// Reflection reports the most derived class that declares the method, so DeclaringType is
    /// Component only if no class in between overrides the hook.
    /// </summary>
    static bool[] FindOverridden(Type type) => [.. hooks.Select(hook => type
        .GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, hook == "FocusChanged" ? [typeof(bool)] : [])!
        .DeclaringType != typeof(Component))];

    /// <summary>The components that override one hook. A removed component leaves a gap, so that the others keep their places.</summary>
    sealed class StepList(int kind)
    {
        readonly List<Component?> members = [];
        int gaps;

        public void Add(Component component)
        {
            if (component.stepPlaces[kind] >= 0) return;
            component.stepPlaces[kind] = members.Count;
            members.Add(component);
        }

        public void Remove(Component component)
        {
            var place = component.stepPlaces[kind];
            if (place < 0) return;
            component.stepPlaces[kind] = -1;
            // Leaves a null instead of shifting the list, because Run may be in the middle of it
            // and the others' stored places must stay right.
            members[place] = null;
            gaps++;
        }

        public void Run(Action<Component> step)
        {
            // The count is taken once, so a component added during the run is first called in the
            // next one.
            for (int i = 0, known = members.Count; i < known; i++)
            {
                if (members[i] is not { } component) continue;
                try
                {
                    step(component);
                }
                catch (Exception error)
                {
                    Log.Error($"[{component.GetType().Name}.{hooks[kind]}] {error.Message}", error);
                }
            }
            // With 17 gaps, a list of 60 is closed up (17 > 15), but a list of 100 is not (17 <
            // 25).
            if (gaps > 16 && gaps > members.Count / 4) CloseGaps();
        }

        void CloseGaps()
        {
            var kept = 0;
            for (var i = 0; i < members.Count; i++)
            {
                if (members[i] is not { } member) continue;
                // In [A, null, B], B gets place 1, and the leftover last entry is cut off below.
                member.stepPlaces[kind] = kept;
                members[kept++] = member;
            }
            members.RemoveRange(kept, members.Count - kept);
            gaps = 0;
        }
    }
}
