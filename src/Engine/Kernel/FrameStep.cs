namespace Engine;

/// <summary>The steps of a frame, in the order in which they run. Parts of the engine join one with <see cref="GameProcess.On"/>.</summary>
public enum FrameStep
{
    /// <summary>Pointer and keys arrive.</summary>
    Input,
    /// <summary>The interface reacts to the pointer and keys.</summary>
    InterfaceEvents,
    /// <summary>Once before a frame's physics steps, only when there is at least one.</summary>
    BeforePhysics,
    /// <summary>In every physics step, after the components' physics steps.</summary>
    Physics,
    /// <summary>Once a frame, also when no physics step ran.</summary>
    AfterPhysics,
    /// <summary>Tweens and delayed calls, after the components' frame steps.</summary>
    Tweens,
    /// <summary>The interface finds its places, after the components' late steps.</summary>
    Layout,
    /// <summary>After everything, before the store's commit.</summary>
    End,
}
