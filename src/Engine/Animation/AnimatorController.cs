namespace Engine;

/// <summary>
/// The state machine that an <see cref="Animator"/> runs: a record of `content/animation/`. A
/// record that inherits another one may change single clips.
/// </summary>
[ContentOf("animation")]
public sealed class AnimatorController
{
    [FileName] public string name = "";

    /// <summary>Parameters with the values that they start with.</summary>
    public Dictionary<string, float> floats = [];
    public Dictionary<string, int> ints = [];
    public Dictionary<string, bool> bools = [];

    /// <summary>Parameters that stay set until a transition uses them up.</summary>
    public List<string> triggers = [];

    public Dictionary<string, AnimationClip> clips = [];

    public List<AnimatorLayer> layers = [];

    AnimatorPlan? plan;

    /// <summary>The record with its names resolved; a wrong name throws.</summary>
    internal AnimatorPlan Plan => plan ??= new(this);

    /// <summary>Throws when a state, clip, parameter, condition or behaviour is named that does not exist.</summary>
    public void Check() => _ = Plan;

    public override string ToString() => name;
}

public sealed class AnimationClip
{
    /// <summary>In seconds.</summary>
    public float length = 1;

    public bool loop;

    /// <summary>The name of the <see cref="PoseClip"/> that moves the figure; the clip's own name when it is not set.</summary>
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

/// <summary>A group of states, one of which plays at a time. Layers after the first move parts of the body.</summary>
public sealed class AnimatorLayer
{
    public string name = "";

    /// <summary>The state in which the layer starts, unless one of <see cref="entries"/> holds.</summary>
    public string entry = "";

    public List<AnimatorTransition> entries = [];

    public Dictionary<string, AnimatorState> states = [];

    /// <summary>Transitions from every state except their own target; they are checked before the state's own transitions.</summary>
    public List<AnimatorTransition> any = [];

    /// <summary>Behaviours of the layer as a whole; they are entered whenever the layer goes through its entry.</summary>
    public List<ContentSection> behaviours = [];
}

public sealed class AnimatorState
{
    /// <summary>The clip's name; empty for a state without a movement.</summary>
    public string clip = "";

    public float speed = 1;

    /// <summary>A float parameter that the speed is multiplied with.</summary>
    public string speedParameter = "";

    /// <summary>Each entry has the name of a <see cref="StateBehaviour"/> and sets the fields of this behaviour.</summary>
    public List<ContentSection> behaviours = [];

    public List<AnimatorTransition> transitions = [];
}

public sealed class AnimatorTransition
{
    /// <summary>The next state; when empty, the layer goes through its entry again.</summary>
    public string to = "";

    /// <summary>
    /// Conditions joined by `&amp;`: `Grounded &amp; !Aiming &amp; Speed > 0.1 &amp; IdleIndex = 2`. A trigger stands alone, as a bool
    /// does.
    /// </summary>
    public string when = "";

    /// <summary>The share of the clip after which the transition may happen; in a loop, only at this moment of each round.</summary>
    public float? exitTime;

    /// <summary>How long the pose blends into the next state, in seconds.</summary>
    public float blend;
}
