namespace Engine;

/// <summary>The steps of a frame, in their order. <see cref="GameProcess.On"/> adds an action to a step.</summary>
public enum FrameStep
{
    Input,
    InterfaceEvents,
    /// <summary>Runs once before the physics steps of a frame. Frames without physics steps skip it.</summary>
    BeforePhysics,
    /// <summary>Runs in each physics step. A fast frame may have none, and a slow frame has up to five.</summary>
    Physics,
    /// <summary>Runs once in every frame, even if the frame has no physics steps.</summary>
    AfterPhysics,
    Tweens,
    Layout,
    /// <summary>The last step. After it, the game saves all values that have changed.</summary>
    End,
}
