namespace Engine;

/// <summary>An echo: walls throw the sound back again and again, each time duller.</summary>
/// <param name="size">a factor for the delay of the echo</param>
sealed class Room(float strength, float size = 1)
{
    const float Kept = 0.8f, Share = 0.45f;

    readonly Wall[] walls = [new(1117, 0.9f, size), new(1481, -0.8f, size), new(1877, 0.75f, size), new(2347, -0.7f, size)];

    /// <summary>Adds the echo of earlier samples to this sample, and returns the sum.</summary>
    public float Hear(float sample)
    {
        var echoes = 0f;
        foreach (var wall in walls) echoes += wall.Answer(sample);
        return sample + echoes * strength / 2;
    }

    sealed class Wall(int frames, float level, float size)
    {
        readonly float[] way = new float[(int)(frames * size)];
        int at;
        float dull;

        public float Answer(float sample)
        {
            var echo = way[at];
            dull += (echo - dull) * Share;
            way[at] = sample + dull * Kept;
            if (++at == way.Length) at = 0;
            return echo * level;
        }
    }
}
