namespace Engine;

/// <summary>
/// A short sound as a list of tones. A line <c>room 0.3</c> lets it hang in the air for a moment, as a shot does in a street.
/// </summary>
public sealed class SoundRecipe
{
    const float Loudest = 0.8f;

    readonly List<Tone> tones = [];
    readonly float room;

    public SoundRecipe(IEnumerable<string> lines)
    {
        foreach (var line in lines)
        {
            if (line.StartsWith("room ", StringComparison.Ordinal))
                room = float.Parse(line[5..], System.Globalization.CultureInfo.InvariantCulture);
            else tones.Add(Tone.Read(line));
        }
        if (tones.Count == 0) throw new FormatException("A sound needs a tone.");
    }

    public float Seconds => tones.Max(tone => tone.End) + (room > 0 ? 0.25f + room : 0);

    /// <summary>All recipes are as loud at their loudest moment; how loud a sound is played, its effect says.</summary>
    public float[] Make(int frames)
    {
        var sound = new float[frames];
        foreach (var tone in tones) Synth.Add(tone, sound);
        if (room > 0) HangInTheAir(sound);
        Synth.Level(sound, Loudest);
        return sound;
    }

    /// <summary>Walls throw the sound back again and again, duller each time.</summary>
    void HangInTheAir(float[] sound)
    {
        var dry = (float[])sound.Clone();
        foreach (var (delay, level) in new[] { (1117, 0.9f), (1481, -0.8f), (1877, 0.75f), (2347, -0.7f) })
        {
            var echo = new float[sound.Length];
            var dull = 0f;
            for (var i = delay; i < sound.Length; i++)
            {
                dull += (echo[i - delay] - dull) * 0.45f;
                echo[i] = dry[i - delay] + dull * 0.8f;
                sound[i] += echo[i] * level * room * 0.5f;
            }
        }
        for (var i = 1; i <= Math.Min(2400, sound.Length); i++) sound[^i] *= i / 2400f;
    }
}
