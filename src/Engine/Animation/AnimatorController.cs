namespace Engine;

/// <summary>
/// The state machine that an <see cref="Animator"/> runs, as its record under `content/animation/` has it. A record that
/// inherits another one may exchange its clips, state by state.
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

    /// <summary>What a figure does meanwhile; the clip's own name when it is not set.</summary>
    public string pose = "";

    public List<ClipEvent> events = [];
}

/// <summary>Something that happens at a moment of a clip; it reaches every <see cref="IClipEvents"/> beside the animator.</summary>
public sealed class ClipEvent
{
    /// <summary>Seconds from the clip's start.</summary>
    public float at;

    public string name = "";

    public int number;

    /// <summary>The name of a record, such as a sound.</summary>
    public string? asset;
}

/// <summary>States of which one is played at a time. Further layers move parts of the body.</summary>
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
    /// <summary>None for a state without a movement.</summary>
    public string clip = "";

    public float speed = 1;

    /// <summary>A float parameter that the speed is multiplied with.</summary>
    public string speedParameter = "";

    /// <summary>Each entry is named as a <see cref="StateBehaviour"/> and holds its fields.</summary>
    public List<ContentSection> behaviours = [];

    public List<AnimatorTransition> transitions = [];
}

public sealed class AnimatorTransition
{
    /// <summary>None leads back through the layer's entry.</summary>
    public string to = "";

    /// <summary>
    /// Conditions joined by `&amp;`: `Grounded &amp; !Aiming &amp; Speed > 0.1 &amp; IdleIndex = 2`. A trigger stands alone, as a bool
    /// does.
    /// </summary>
    public string when = "";

    /// <summary>The share of the clip that must have passed; in a loop, in each round.</summary>
    public float? exitTime;

    /// <summary>Seconds in which the pose blends over.</summary>
    public float blend;
}
