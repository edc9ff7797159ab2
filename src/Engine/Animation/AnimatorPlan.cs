/*
 * Turns an AnimatorController into arrays that an Animator can index while it plays. The
 * AnimatorPlan constructor numbers the parameters first, then builds each LayerPlan, which numbers
 * its states and resolves clips, behaviours, transitions and conditions against those numbers. A
 * wrong name throws an InvalidDataException here, so playing needs no such checks. The controller
 * keeps one plan for all its animators. What changes during play, such as parameter values,
 * therefore belongs to the Animator.
 */
using System.Globalization;

namespace Engine;

/// <summary>An <see cref="AnimatorController"/>, prepared for playing: transitions find states and parameters by number, not by name.</summary>
sealed class AnimatorPlan
{
    /// <summary>
    /// Gives a parameter's place, which is its index in startValues, in isTrigger and in the
    /// animator's own values.
    /// </summary>
    public readonly Dictionary<string, int> parameters = [];
    public readonly float[] startValues;
    public readonly bool[] isTrigger;
    public readonly LayerPlan[] layers;

    /// <summary>The behaviours of all layers and states, ordered by <see cref="BehaviourPlan.Place"/>.</summary>
    public IEnumerable<BehaviourPlan> Behaviours => layers
        .SelectMany(layer => layer.behaviours.Concat(layer.states.SelectMany(state => state.Behaviours)))
        .OrderBy(behaviour => behaviour.Place);

    public AnimatorPlan(AnimatorController controller)
    {
        var values = new List<float>();
        var triggers = new List<bool>();
        foreach (var (name, value) in controller.floats) AddParameter(name, value);
        foreach (var (name, value) in controller.ints) AddParameter(name, value);
        foreach (var (name, value) in controller.bools) AddParameter(name, value ? 1 : 0);
        foreach (var name in controller.triggers) AddParameter(name, 0, isTrigger: true);
        startValues = [.. values];
        isTrigger = [.. triggers];

        // One counter runs through all layers and states, so that each behaviour gets its own
        // place. The animator makes its StateBehaviour objects in this order and finds them by
        // that place. The parameters must be complete by now, because LayerPlan looks them up
        // while it is built.
        var behaviourCount = 0;
        layers = [.. controller.layers.Select(layer => new LayerPlan(this, controller, layer, ref behaviourCount))];
        if (layers.Length == 0) throw Fault(controller, "has no layer");

        void AddParameter(string name, float value, bool isTrigger = false)
        {
            // The count before adding is the new place: after two floats and one int, the first
            // bool gets 3. All four kinds share one set of names, so a float and a trigger cannot
            // have the same name.
            if (!parameters.TryAdd(name, values.Count)) throw Fault(controller, $"has two parameters {name}");
            values.Add(value);
            triggers.Add(isTrigger);
        }
    }

    public static Exception Fault(AnimatorController controller, string what) => new InvalidDataException($"The animation {controller} {what}.");
}

sealed class LayerPlan
{
    public readonly Dictionary<string, int> numbers = [];
    public readonly StatePlan[] states;
    public readonly TransitionPlan[] entries;
    public readonly TransitionPlan[] any;
    public readonly BehaviourPlan[] behaviours;
    public readonly int entry;

    public LayerPlan(AnimatorPlan plan, AnimatorController controller, AnimatorLayer layer, ref int behaviourCount)
    {
        // All states get their numbers before any transition is resolved, so a transition can lead
        // to a state that comes later in the record.
        foreach (var name in layer.states.Keys) numbers[name] = numbers.Count;
        behaviours = BehaviourPlan.All(controller, layer.behaviours, ref behaviourCount);
        states = new StatePlan[layer.states.Count];
        foreach (var (name, state) in layer.states)
        {
            // An empty name means no clip, but a name that the controller lacks is a fault.
            var clip = state.clip.Length == 0 ? null : controller.clips.GetValueOrDefault(state.clip)
                ?? throw AnimatorPlan.Fault(controller, $"has no clip {state.clip} for its state {name}");
            states[numbers[name]] = new(name, clip, clip is { pose.Length: > 0 } ? clip.pose : state.clip, state.speed,
                state.speedParameter.Length == 0 ? -1 : ConditionPlan.PlaceOf(plan, controller, state.speedParameter),
                BehaviourPlan.All(controller, state.behaviours, ref behaviourCount), Resolve(state.transitions));
        }
        entries = Resolve(layer.entries);
        any = Resolve(layer.any);
        // The entry must name a state of this layer, so a layer without states throws here.
        entry = NumberOf(layer.entry);

        TransitionPlan[] Resolve(List<AnimatorTransition> transitions) => [.. transitions.Select(transition => new TransitionPlan(
            transition.to.Length == 0 ? -1 : NumberOf(transition.to), ConditionPlan.Read(plan, controller, transition.when),
            transition.exitTime, transition.blend))];

        int NumberOf(string state) => numbers.TryGetValue(state, out var number) ? number
            : throw AnimatorPlan.Fault(controller, $"has no state {state} in its layer {layer.name}");
    }
}

/// <summary>
/// SpeedParameter is a parameter's place, or -1 if Speed applies unchanged.
/// </summary>
sealed record StatePlan(string Name, AnimationClip? Clip, string Pose, float Speed, int SpeedParameter,
    BehaviourPlan[] Behaviours, TransitionPlan[] Transitions)
{
    public AnimatorMoment At(float time) => new(Name, Pose, Clip, time);
}

/// <param name="To">the number of the next state; -1 if the whole layer starts again</param>
sealed record TransitionPlan(int To, ConditionPlan[] Conditions, float? ExitTime, float Blend);

sealed record BehaviourPlan(int Place, Type Type, ContentSection Fields)
{
    /// <summary>
    /// The program's types are searched once, when the first behaviour is looked up. The key is the
    /// class name without its namespace, so two behaviour classes with the same name would make
    /// ToDictionary throw.
    /// </summary>
    static readonly Lazy<Dictionary<string, Type>> types = new(() => ProgramTypes.All
        .Where(type => type.IsSubclassOf(typeof(StateBehaviour)) && !type.IsAbstract)
        .ToDictionary(type => type.Name));

    public static BehaviourPlan[] All(AnimatorController controller, List<ContentSection> records, ref int count)
    {
        var all = new List<BehaviourPlan>();
        foreach (var (name, fields) in records.SelectMany(record => record.Members))
            all.Add(new(count++, types.Value.GetValueOrDefault(name) ?? throw AnimatorPlan.Fault(controller, $"knows no behaviour {name}"), fields));
        return [.. all];
    }
}

enum Comparison { Equal, Different, Less, Greater }

readonly record struct ConditionPlan(int Parameter, Comparison Comparison, float Value)
{
    /// <summary>
    /// Values are floats for every kind of parameter, with bools as 1 or 0, and equality is exact.
    /// </summary>
    public bool Holds(float[] values) => Comparison switch
    {
        Comparison.Equal => values[Parameter] == Value,
        Comparison.Different => values[Parameter] != Value,
        Comparison.Less => values[Parameter] < Value,
        _ => values[Parameter] > Value,
    };

    /// <summary>
    /// An empty text gives no conditions, and a transition without conditions always holds.
    /// </summary>
    public static ConditionPlan[] Read(AnimatorPlan plan, AnimatorController controller, string when) =>
        [.. when.Split('&', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(part => ReadOne(plan, controller, part))];

    static ConditionPlan ReadOne(AnimatorPlan plan, AnimatorController controller, string text)
    {
        // Spaces separate the words, so "Speed > 0.1" has three. "Speed>0.1" is a single word, is
        // looked up as a parameter name and throws.
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // A single word tests for zero: "Aiming" becomes "Aiming != 0", and "!Aiming" becomes
        // "Aiming = 0".
        if (words.Length == 1)
            return text[0] == '!' ? new(PlaceOf(plan, controller, text[1..]), Comparison.Equal, 0)
                : new(PlaceOf(plan, controller, text), Comparison.Different, 0);
        if (words.Length != 3 || !float.TryParse(words[2], CultureInfo.InvariantCulture, out var value))
            throw AnimatorPlan.Fault(controller, $"has a condition that cannot be read: {text}");
        return new(PlaceOf(plan, controller, words[0]), words[1] switch
        {
            "=" => Comparison.Equal,
            "!=" => Comparison.Different,
            "<" => Comparison.Less,
            ">" => Comparison.Greater,
            _ => throw AnimatorPlan.Fault(controller, $"knows no comparison {words[1]}"),
        }, value);
    }

    public static int PlaceOf(AnimatorPlan plan, AnimatorController controller, string name) =>
        plan.parameters.TryGetValue(name, out var number) ? number : throw AnimatorPlan.Fault(controller, $"has no parameter {name}");
}
