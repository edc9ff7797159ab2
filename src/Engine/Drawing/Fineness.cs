namespace Engine;

/// <summary>
/// Chooses the resolution of the scene. When the game runs too slowly, the resolution falls. When the game has run smoothly for a while, the
/// resolution rises again. If the higher resolution is too slow, the game waits longer before the next rise.
/// </summary>
public sealed class Fineness
{
    const float WantedPicturesASecond = 60;
    const float EnoughOfWanted = 0.95f;
    const float Step = 0.8f;
    const float FarTooSlow = 1.4f;

    /// <summary>After each round of this many pictures, the resolution may change.</summary>
    const int PicturesInRound = 40;

    /// <summary>When the game is slow, a round already ends after this many seconds.</summary>
    const float LongRoundSeconds = 0.8f;

    /// <summary>A round that ends early still has at least this many pictures.</summary>
    const int FewestPicturesInRound = 8;

    const int FewestRoundsBeforeRise = 6;
    const int MostRoundsBeforeRise = 96;

    readonly float[] pictureSeconds = new float[PicturesInRound];
    int count, smoothRounds, roundsBeforeRise = FewestRoundsBeforeRise;
    float roundSeconds;
    bool hasRisen;

    /// <summary>How many pictures the screen can show per second.</summary>
    public float Fastest { get; set; } = WantedPicturesASecond;

    /// <summary>The lowest <see cref="Scale"/>.</summary>
    public float Least { get; set; } = 0.5f;

    /// <summary>The resolution of the scene: 1 is the full resolution, and 0.5 halves both the width and the height.</summary>
    public float Scale { get; private set; } = 1;

    public void Count(float secondsSinceLastPicture)
    {
        pictureSeconds[count++] = secondsSinceLastPicture;
        roundSeconds += secondsSinceLastPicture;
        if (count < PicturesInRound && (roundSeconds < LongRoundSeconds || count < FewestPicturesInRound)) return;
        // The median ignores a single long wait, such as for a new scene.
        Array.Sort(pictureSeconds, 0, count);
        var median = pictureSeconds[count / 2];
        (count, roundSeconds) = (0, 0);
        var allowed = 1 / (MathF.Min(Fastest, WantedPicturesASecond) * EnoughOfWanted);
        if (median > allowed) DrawCoarser(median > allowed * FarTooSlow ? Step * Step : Step);
        else if (++smoothRounds >= roundsBeforeRise) DrawFiner();
    }

    void DrawCoarser(float share)
    {
        if (hasRisen) roundsBeforeRise = Math.Min(roundsBeforeRise * 2, MostRoundsBeforeRise);
        (smoothRounds, hasRisen) = (0, false);
        Scale = MathF.Max(Scale * share, Least);
    }

    void DrawFiner()
    {
        (smoothRounds, hasRisen) = (0, Scale < 1);
        // The game has run smoothly at full resolution. So after the next fall, the resolution can soon rise again.
        if (!hasRisen) roundsBeforeRise = FewestRoundsBeforeRise;
        Scale = MathF.Min(Scale / Step, 1);
    }
}
