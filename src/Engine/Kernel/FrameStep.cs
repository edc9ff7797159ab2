namespace Engine;

/// <summary>The steps of a frame, in their order. <see cref="GameProcess.On"/> adds an action to a step.</summary>
public enum FrameStep
{
    Input,
    InterfaceEvents,
    /// <summary>Only in frames with physics steps.</summary>
    BeforePhysics,
    /// <summary>Up to five times in a frame.</summary>
    Physics,
    /// <summary>In every frame.</summary>
    AfterPhysics,
    Tweens,
    Layout,
    /// <summary>Just before the changes of the frame are saved.</summary>
    End,
}
