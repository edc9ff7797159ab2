namespace Engine;

/// <summary>
/// How fine a machine can draw a scene: with fewer dots while its pictures take too long, with more again once they come smoothly.
/// </summary>
public sealed class Fineness
{
    /// <summary>Seconds that a usual picture takes.</summary>
    const float TooSlow = 1 / 45f, Smooth = 1 / 55f;

    const float Step = 0.8f, Least = 0.5f;

    /// <summary>So many pictures are judged together, or fewer when they take longer than this.</summary>
    const int Watched = 60, FewestWatched = 10;
    const float LongestWatch = 2;

    /// <summary>So many times in a row they must have been smooth; a machine that then failed is given longer each time.</summary>
    const int LeastPatience = 4, MostPatience = 64;

    readonly float[] lengths = new float[Watched];
    int count, smoothFor, patience = LeastPatience;
    float seconds;
    bool isOnTrial;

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
        if (usual > TooSlow) DrawCoarser();
        else if (usual > Smooth) smoothFor = 0;
        else if (++smoothFor >= patience) DrawFiner();
    }

    void DrawCoarser()
    {
        if (isOnTrial) patience = Math.Min(patience * 2, MostPatience);
        (smoothFor, isOnTrial) = (0, false);
        Scale = MathF.Max(Scale * Step, Least);
    }

    void DrawFiner()
    {
        (smoothFor, isOnTrial) = (0, Scale < 1);
        if (!isOnTrial) patience = LeastPatience;
        Scale = MathF.Min(Scale / Step, 1);
    }
}
