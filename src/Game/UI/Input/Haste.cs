namespace Game;

/// <summary>Lets the player shorten an animation with a press anywhere.</summary>
public static class Haste
{
    /// <summary>A shortened animation runs this many times as fast.</summary>
    public const float Speed = 5;

    /// <param name="start">the frame in which the animation began; the press that began it does not count</param>
    public static bool IsAsked(int start) =>
        Time.FrameCount > start && (Input.Held.Count > 0 || Input.WentDown(Key.Enter) || Input.WentDown(Key.Space));
}
