namespace Engine;

/// <summary>
/// How fine a machine can draw a scene: with fewer dots while its pictures take too long, with more again once they come smoothly.
/// </summary>
public sealed class Fineness
{
    /// <summary>Pictures a second that are enough, and the share of them that must come.</summary>
    const float Plenty = 60, Enough = 0.95f;

    /// <summary>Where pictures take so many times as long as they may, it goes two steps at once.</summary>
    const float Step = 0.8f, FarTooSlow = 1.4f;

    /// <summary>So many pictures are judged together, or fewer when they take longer than this.</summary>
    const int Watched = 40, FewestWatched = 8;
    const float LongestWatch = 0.8f;

    /// <summary>So many times in a row they must have been smooth; a machine that then failed is given longer each time.</summary>
    const int LeastPatience = 6, MostPatience = 96;

    readonly float[] lengths = new float[Watched];
    int count, smoothFor, patience = LeastPatience;
    float seconds;
    bool isOnTrial;

    /// <summary>Pictures a second that the screen can show.</summary>
    public float Fastest { get; set; } = Plenty;

    /// <summary>The coarsest that is still worth looking at.</summary>
    public float Least { get; set; } = 0.5f;

    /// <summary>Dots each way, as a share of the most that is wanted.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>Takes notice of how long a picture took, from start to start.</summary>
    public void Count(float length)
    {
        lengths[count++] = length;
        seconds += length;
        if (count < Watched && (seconds < LongestWatch || count < FewestWatched)) return;
        // The one in the middle: a single long wait, such as for a new scene, says nothing about drawing.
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
