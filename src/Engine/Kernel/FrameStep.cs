namespace Engine;

/// <summary>The steps of a frame, in their order. <see cref="GameProcess.On"/> adds an action to a step.</summary>
public enum FrameStep
{
    Input,
    InterfaceEvents,
    /// <summary>Runs once before the physics steps, but only in frames that have any.</summary>
    BeforePhysics,
    /// <summary>Runs in each physics step. A frame has none to five of them.</summary>
    Physics,
    /// <summary>Runs in every frame, even if it had no physics step.</summary>
    AfterPhysics,
    Tweens,
    Layout,
    /// <summary>Just before the changes of the frame are saved.</summary>
    End,
}
