namespace Engine;

/// <summary>The resolution at which a machine draws a scene. It falls while pictures take too long, and rises once they come smoothly.</summary>
public sealed class Fineness
{
    /// <summary>More pictures a second than this are not needed.</summary>
    const float Plenty = 60;

    /// <summary>The machine is fast enough if it draws at least this share of the wanted pictures.</summary>
    const float Enough = 0.95f;

    /// <summary>One step down multiplies the resolution by this.</summary>
    const float Step = 0.8f;

    /// <summary>If pictures take this many times the allowed time, the resolution falls by two steps.</summary>
    const float FarTooSlow = 1.4f;

    /// <summary>A round is this many pictures. The resolution can change after each round.</summary>
    const int Watched = 40;

    /// <summary>A slow round ends after <see cref="LongestWatch"/> seconds, but it always has at least this many pictures.</summary>
    const int FewestWatched = 8;
    const float LongestWatch = 0.8f;

    /// <summary>The resolution rises after this many smooth rounds in a row.</summary>
    const int LeastPatience = 6;

    /// <summary>If the machine is too slow after a rise, the next rise needs twice as many rounds, up to this number.</summary>
    const int MostPatience = 96;

    readonly float[] lengths = new float[Watched];
    int count, smoothFor, patience = LeastPatience;
    float seconds;
    bool isOnTrial;

    /// <summary>Pictures a second that the screen can show.</summary>
    public float Fastest { get; set; } = Plenty;

    /// <summary>The lowest <see cref="Scale"/> that still looks acceptable.</summary>
    public float Least { get; set; } = 0.5f;

    /// <summary>1 is the full resolution; 0.5 halves both the width and the height.</summary>
    public float Scale { get; private set; } = 1;

    /// <summary>The length is the time from the picture's start to the start of the next picture.</summary>
    public void Count(float length)
    {
        lengths[count++] = length;
        seconds += length;
        if (count < Watched && (seconds < LongestWatch || count < FewestWatched)) return;
        // The median, because a single long wait, such as for a new scene, says nothing about drawing.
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
