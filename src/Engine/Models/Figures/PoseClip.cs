/*
 * Blends the two keys around a moment, using the later key's easing, to get a clip's pose.
 */
namespace Engine;

public enum PoseEase { Soft, Snap, Spring, Even }

public readonly record struct PoseKey(float At, Pose Pose, PoseEase Ease);

/// <summary>A movement made of poses. Its times are from 0 at the start to 1 at the end.</summary>
public sealed class PoseClip(string name)
{
    /// <summary>
    /// Must be added in ascending time: At stops at the first later key, and nothing sorts them.
    /// </summary>
    readonly List<PoseKey> keys = [];

    public string Name => name;

    internal void Add(PoseKey key) => keys.Add(key);

    public Pose At(float share)
    {
        var next = 0;
        while (next < keys.Count && keys[next].At <= share) next++;
        if (next == 0) return keys[0].Pose;
        if (next == keys.Count) return keys[^1].Pose;
        // Here before.At <= share < after.At, so the divisor is above 0 even if keys share a time.
        var (before, after) = (keys[next - 1], keys[next]);
        return Pose.Lerp(before.Pose, after.Pose, Eased(after.Ease, (share - before.At) / (after.At - before.At)));
    }

    /// <summary>
    /// Spring peaks near 1.1 at x = 0.58, then returns to 1.
    /// </summary>
    static float Eased(PoseEase ease, float x) => ease switch
    {
        PoseEase.Soft => x * x * (3 - 2 * x),
        PoseEase.Snap => x * x * x,
        PoseEase.Spring => 1 + 2.7f * MathF.Pow(x - 1, 3) + 1.7f * MathF.Pow(x - 1, 2),
        _ => x,
    };
}
