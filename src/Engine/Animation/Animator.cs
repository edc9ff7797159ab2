namespace Engine;

/// <summary>
/// Runs the state machine that <see cref="Controller"/> describes. The game sets parameters, such as `Aiming`, and these parameters decide which
/// state comes next. A figure takes its pose from <see cref="View"/>.
/// </summary>
public sealed partial class Animator : Component
{
    AnimatorController? controller;
    AnimatorPlan? plan;
    float[] values = [];
    StateBehaviour[] behaviours = [];
    Layer[] layers = [];
    bool wasEverEnabled;

    /// <summary>Describes the states and parameters. Setting another controller restarts the state machine and resets all parameters.</summary>
    public AnimatorController? Controller
    {
        get => controller;
        set
        {
            if (controller == value) return;
            Stop();
            controller = value;
            plan = value?.Plan;
            behaviours = plan == null ? [] : [.. plan.Behaviours.Select(Make)];
            Reset();
        }
    }

    /// <summary>0 pauses the state machine.</summary>
    public float Speed { get; set; } = 1;

    public void SetFloat(string parameter, float value) => Set(parameter, value);

    public void SetInteger(string parameter, int value) => Set(parameter, value);

    public void SetBool(string parameter, bool value) => Set(parameter, value ? 1 : 0);

    /// <summary>Sets a parameter that is cleared when a transition uses it.</summary>
    public void SetTrigger(string parameter) => Set(parameter, 1);

    public float GetFloat(string parameter) => PlaceOf(parameter) is >= 0 and var place ? values[place] : 0;

    public bool GetBool(string parameter) => GetFloat(parameter) != 0;

    public AnimatorView View(int layer = 0)
    {
        if (layer >= layers.Length) return default;
        ref var running = ref layers[layer];
        var now = MomentOf(layer, running.state, running.time);
        return running.blendTime <= 0 || running.before < 0 ? new(now, now, 1)
            : new(MomentOf(layer, running.before, running.beforeTime), now, Math.Clamp(running.blended / running.blendTime, 0, 1));
    }

    public int LayerCount => layers.Length;

    public string StateName() => View().Now.State ?? "";

    public bool IsInState(string state) => StateName() == state;

    /// <summary>How far the clip has played, in clip lengths: 1.5 is halfway through its second loop.</summary>
    public float NormalizedTime() => View().Now.Time;

    /// <param name="layer">-1 is the first layer that has the state</param>
    public void Play(string state, int layer = -1, float normalizedTime = 0) => CrossFade(state, 0, layer, normalizedTime);

    public void CrossFade(string state, float seconds, int layer = -1, float normalizedTime = 0)
    {
        if (plan == null || IsSwitchedOff) return;
        for (var i = Math.Max(layer, 0); i < (layer < 0 ? layers.Length : Math.Min(layer + 1, layers.Length)); i++)
        {
            if (!plan.layers[i].numbers.TryGetValue(state, out var number)) continue;
            Begin(i);
            Enter(i, number, seconds, normalizedTime);
            return;
        }
        Log.Warning($"The animation {controller} has no state {state}.");
    }

    protected override void Enabled() => wasEverEnabled = true;

    protected override void Disabled()
    {
        // Switching off the object resets the state machine. Switching off only this component does not.
        if (Object.ActiveInTree && !IsDestroyed) return;
        Stop();
        Reset();
    }

    /// <summary>Whether the object has been switched off. If so, calls that set a parameter or play a state do nothing.</summary>
    bool IsSwitchedOff => wasEverEnabled && !Object.ActiveInTree;

    void Set(string parameter, float value)
    {
        if (!IsSwitchedOff && PlaceOf(parameter) is >= 0 and var place) values[place] = value;
    }

    int PlaceOf(string parameter)
    {
        if (plan == null) return -1;
        if (plan.parameters.TryGetValue(parameter, out var place)) return place;
        Log.Warning($"The animation {controller} has no parameter {parameter}.");
        return -1;
    }

    void Reset()
    {
        values = plan == null ? [] : [.. plan.startValues];
        layers = plan == null ? [] : new Layer[plan.layers.Length];
        for (var i = 0; i < layers.Length; i++) layers[i] = Layer.Unbegun;
    }

    StateBehaviour Make(BehaviourPlan behaviour)
    {
        var made = (StateBehaviour)Activator.CreateInstance(behaviour.Type)!;
        ContentJson.FillOrThrow(made, behaviour.Fields);
        made.Animator = this;
        return made;
    }
}
