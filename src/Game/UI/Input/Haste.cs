namespace Game;

/// <summary>Lets the player speed up an animation with a press anywhere.</summary>
public static class Haste
{
    public const float Speed = 5;

    /// <summary>Whether the player presses Enter, the space bar or any place on the screen.</summary>
    /// <param name="startFrame">the frame in which the animation began; the press that started it does not count</param>
    public static bool IsAsked(int startFrame) =>
        Time.FrameCount > startFrame && (Input.WasPressed || Input.WentDown(Key.Enter) || Input.WentDown(Key.Space));
}
