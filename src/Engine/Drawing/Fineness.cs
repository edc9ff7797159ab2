namespace Engine;

/// <summary>
/// The resolution at which a machine draws a scene: lower while pictures take too long, higher again once they come smoothly.
/// </summary>
public sealed class Fineness
{
    /// <summary>Pictures a second that are enough, and the share of this number that the machine must reach.</summary>
    const float Plenty = 60, Enough = 0.95f;

    /// <summary>The factor of one step down. When pictures take this many times the allowed time, the resolution falls two steps at once.</summary>
    const float Step = 0.8f, FarTooSlow = 1.4f;

    /// <summary>How many pictures are judged together; fewer when they take longer than <see cref="LongestWatch"/>.</summary>
    const int Watched = 40, FewestWatched = 8;
    const float LongestWatch = 0.8f;

    /// <summary>
    /// The resolution rises after this many smooth rounds in a row. If the machine is then too slow, the next rise needs twice as many rounds.
    /// </summary>
    const int LeastPatience = 6, MostPatience = 96;

    readonly float[] lengths = new float[Watched];
    int count, smoothFor, patience = LeastPatience;
    float seconds;
    bool isOnTrial;

    /// <summary>Pictures a second that the screen can show.</summary>
    public float Fastest { get; set; } = Plenty;

    /// <summary>The lowest <see cref="Scale"/> that still looks acceptable.</summary>
    public float Least { get; set; } = 0.5f;

    /// <summary>The resolution in each direction, as a share of the full one.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>Counts a picture. Its length is the time from its start to the start of the next.</summary>
    public void Count(float length)
    {
        lengths[count++] = length;
        seconds += length;
        if (count < Watched && (seconds < LongestWatch || count < FewestWatched)) return;
        // The median: a single long wait, such as for a new scene, says nothing about drawing.
        Array.Sort(lengths, 0, count);
        var usual = lengths[count / 2];
        (count, seconds) = (0, 0);
        var most = 1 / (MathF.Min(Fastest, Plenty) * Enough);
        if (usual > most) DrawCoarser(usual > most * FarTooSlow ? Step * Step : Step);
        else if (++smoothFor >= patience) DrawFiner();
    }

    void DrawCoarser(float share)
    {
        if (isOnTrial) patience = Math.Min(patience * 2, MostPatience);
        (smoothFor, isOnTrial) = (0, false);
        Scale = MathF.Max(Scale * share, Least);
    }

    void DrawFiner()
    {
        (smoothFor, isOnTrial) = (0, Scale < 1);
        if (!isOnTrial) patience = LeastPatience;
        Scale = MathF.Min(Scale / Step, 1);
    }
}
