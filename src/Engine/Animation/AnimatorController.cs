namespace Engine;

/// <summary>
/// A record of `content/animation/`: the states of a figure or a boss, such as aiming or rolling, and the transitions between them.
/// A state can play a clip, run behaviours, or both.
/// </summary>
[ContentOf("animation")]
public sealed class AnimatorController
{
    [FileName] public string name = "";

    /// <summary>The parameters with their start values. The game sets them, and transitions check them.</summary>
    public Dictionary<string, float> floats = [];
    public Dictionary<string, int> ints = [];
    public Dictionary<string, bool> bools = [];

    /// <summary>Bools that become false again when a transition uses them.</summary>
    public List<string> triggers = [];

    public Dictionary<string, AnimationClip> clips = [];

    public List<AnimatorLayer> layers = [];

    AnimatorPlan? plan;

    internal AnimatorPlan Plan => plan ??= new(this);

    /// <summary>Throws if the record has an error.</summary>
    public void Check() => _ = Plan;

    public override string ToString() => name;
}

public sealed class AnimationClip
{
    /// <summary>In seconds.</summary>
    public float length = 1;

    public bool loop;

    /// <summary>The name of the <see cref="PoseClip"/> to show. If this is empty, the pose clip has the same name as this clip.</summary>
    public string pose = "";

    public List<ClipEvent> events = [];
}

/// <summary>Something that happens during a clip, such as a shot. The animator reports it to each <see cref="IClipEvents"/> on its object.</summary>
public sealed class ClipEvent
{
    /// <summary>In seconds.</summary>
    public float at;

    public string name = "";

    public int number;

    /// <summary>If the event plays a sound, this is the sound's name.</summary>
    public string? asset;
}

/// <summary>A layer plays one of its states at a time. The first layer moves the whole body. Later layers move only the upper body.</summary>
public sealed class AnimatorLayer
{
    public string name = "";

    /// <summary>The state in which the layer normally starts.</summary>
    public string entry = "";

    /// <summary>
    /// Transitions to other start states. The layer takes the first one whose conditions are met.
    /// If there is none, the layer starts in <see cref="entry"/>.
    /// </summary>
    public List<AnimatorTransition> entries = [];

    public Dictionary<string, AnimatorState> states = [];

    /// <summary>
    /// Transitions that are possible in every state. The layer checks them before the present state's own transitions.
    /// It skips those that lead to the present state.
    /// </summary>
    public List<AnimatorTransition> any = [];

    /// <summary>The behaviours that run when the layer starts. Each is a <see cref="StateBehaviour"/> with values for its fields.</summary>
    public List<ContentSection> behaviours = [];
}

public sealed class AnimatorState
{
    /// <summary>The name of one of the <see cref="AnimatorController.clips"/>. Empty if the state plays none.</summary>
    public string clip = "";

    public float speed = 1;

    /// <summary>A parameter that multiplies the speed.</summary>
    public string speedParameter = "";

    /// <summary>The behaviours that run in this state. Each is a <see cref="StateBehaviour"/> with values for its fields.</summary>
    public List<ContentSection> behaviours = [];

    public List<AnimatorTransition> transitions = [];
}

public sealed class AnimatorTransition
{
    /// <summary>The next state. If empty, the layer starts again.</summary>
    public string to = "";

    /// <summary>The conditions for the transition, for example `Grounded &amp; !Aiming &amp; Speed > 0.1 &amp; IdleIndex = 2`.</summary>
    public string when = "";

    /// <summary>
    /// How much of the clip must play before the transition is possible: 0.5 is half of the clip.
    /// If the clip loops and the value is below 1, the transition is possible only once per loop, exactly at this point.
    /// </summary>
    public float? exitTime;

    /// <summary>The old pose blends into the new pose over this many seconds.</summary>
    public float blend;
}
