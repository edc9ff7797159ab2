namespace Engine;

/// <summary>
/// The state machine that an <see cref="Animator"/> runs: a record of `content/animation/`. A record that inherits another record may change single
/// clips.
/// </summary>
[ContentOf("animation")]
public sealed class AnimatorController
{
    [FileName] public string name = "";

    /// <summary>Parameters with their start values.</summary>
    public Dictionary<string, float> floats = [];
    public Dictionary<string, int> ints = [];
    public Dictionary<string, bool> bools = [];

    /// <summary>Parameters that stay set until a transition uses them up.</summary>
    public List<string> triggers = [];

    public Dictionary<string, AnimationClip> clips = [];

    public List<AnimatorLayer> layers = [];

    AnimatorPlan? plan;

    internal AnimatorPlan Plan => plan ??= new(this);

    /// <summary>Throws if the record names a state, clip, parameter, condition or behaviour that does not exist.</summary>
    public void Check() => _ = Plan;

    public override string ToString() => name;
}

public sealed class AnimationClip
{
    /// <summary>In seconds.</summary>
    public float length = 1;

    public bool loop;

    /// <summary>The name of the <see cref="PoseClip"/> that moves the figure. If empty, the clip's own name counts.</summary>
    public string pose = "";

    public List<ClipEvent> events = [];
}

/// <summary>An event at a moment of a clip. Every <see cref="IClipEvents"/> on the animator's object receives it.</summary>
public sealed class ClipEvent
{
    /// <summary>Seconds from the clip's start.</summary>
    public float at;

    public string name = "";

    public int number;

    /// <summary>The name of a record, such as a sound.</summary>
    public string? asset;
}

/// <summary>A group of states, of which one plays at a time. The first layer moves the whole body, each later layer only its upper part.</summary>
public sealed class AnimatorLayer
{
    public string name = "";

    /// <summary>The layer starts in this state if no transition in <see cref="entries"/> is possible.</summary>
    public string entry = "";

    public List<AnimatorTransition> entries = [];

    public Dictionary<string, AnimatorState> states = [];

    /// <summary>
    /// Transitions that are possible in every state except the one to which they lead.
    /// They are checked before a state's own transitions.
    /// </summary>
    public List<AnimatorTransition> any = [];

    /// <summary>Behaviours of the whole layer. <see cref="StateBehaviour.Entered"/> runs each time the layer starts.</summary>
    public List<ContentSection> behaviours = [];
}

public sealed class AnimatorState
{
    /// <summary>Empty for a state without a movement.</summary>
    public string clip = "";

    public float speed = 1;

    /// <summary>The speed is multiplied by this float parameter.</summary>
    public string speedParameter = "";

    /// <summary>Each entry has the name of a <see cref="StateBehaviour"/> and sets the fields of this behaviour.</summary>
    public List<ContentSection> behaviours = [];

    public List<AnimatorTransition> transitions = [];
}

public sealed class AnimatorTransition
{
    /// <summary>The next state. If empty, the layer starts again.</summary>
    public string to = "";

    /// <summary>
    /// Conditions joined by `&amp;`: `Grounded &amp; !Aiming &amp; Speed > 0.1 &amp; IdleIndex = 2`. A trigger is written
    /// like a bool.
    /// </summary>
    public string when = "";

    /// <summary>
    /// The moment from which the transition is possible, as a share of the clip: 0.5 is its middle. In a clip that loops, the transition is possible
    /// only at this moment of each round.
    /// </summary>
    public float? exitTime;

    /// <summary>Seconds in which the pose blends into the next state.</summary>
    public float blend;
}
