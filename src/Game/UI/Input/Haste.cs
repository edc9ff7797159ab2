namespace Game;

/// <summary>Lets the player speed up an animation with a press anywhere.</summary>
public static class Haste
{
    public const float Speed = 5;

    /// <param name="startFrame">a press in this frame does not count</param>
    public static bool IsAsked(int startFrame) =>
        Time.FrameCount > startFrame && (Input.Held.Count > 0 || Input.WentDown(Key.Enter) || Input.WentDown(Key.Space));
}
