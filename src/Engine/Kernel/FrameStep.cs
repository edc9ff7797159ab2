namespace Engine;

/// <summary>The steps of a frame, in the order in which they run. Parts of the engine join a step with <see cref="GameProcess.On"/>.</summary>
public enum FrameStep
{
    Input,
    /// <summary>The interface reacts to pointers and keys.</summary>
    InterfaceEvents,
    /// <summary>Once before a frame's physics steps, if there are any.</summary>
    BeforePhysics,
    /// <summary>In every physics step, after <c>FixedStep</c> of all components.</summary>
    Physics,
    /// <summary>Once a frame, even if no physics step ran.</summary>
    AfterPhysics,
    /// <summary>Tweens and delayed calls, after the components' frame steps.</summary>
    Tweens,
    /// <summary>After the components' late steps.</summary>
    Layout,
    /// <summary>The last step. After it, the changes of the frame are saved.</summary>
    End,
}
