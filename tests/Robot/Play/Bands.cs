namespace Robot;

/// <summary>
/// The loudness of a sound in dB, measured separately for low, middle and high frequencies. This shows whether one sound hides another:
/// a loud bass can hide another bass, but not a bell.
/// </summary>
sealed class Bands
{
    const int Tenth = AudioClip.SampleRate / 10;

    const float MostBelowStrongest = 10;

    static readonly float[] middles = [100, 250, 600, 1400, 3200, 7000];

    readonly float[] levels = new float[middles.Length];

    /// <summary>Measures the loudest tenth of a second in each band.</summary>
    public Bands(ReadOnlySpan<float> mono)
    {
        for (var band = 0; band < middles.Length; band++) levels[band] = LevelOf(mono, middles[band]);
    }

    public float Above(Bands other, float ownVolume)
    {
        var (strongest, most) = (levels.Max(), float.MinValue);
        for (var band = 0; band < levels.Length; band++)
            if (levels[band] > strongest - MostBelowStrongest) most = MathF.Max(most, levels[band] - other.levels[band]);
        return most + 20 * MathF.Log10(MathF.Max(ownVolume, 1e-4f));
    }

    /// <summary>Returns the level of the loudest tenth of a second in one band, in dB. The band is a bit more than an octave wide.</summary>
    static float LevelOf(ReadOnlySpan<float> mono, float middle)
    {
        var (sin, cos) = MathF.SinCos(MathF.Tau * middle / AudioClip.SampleRate);
        var width = sin / 2;
        var (pass, first, second) = (width / (1 + width), -2 * cos / (1 + width), (1 - width) / (1 + width));
        float in1 = 0, in2 = 0, out1 = 0, out2 = 0, sum = 0, most = 0;
        for (var i = 0; i < mono.Length; i++)
        {
            var heard = pass * (mono[i] - in2) - first * out1 - second * out2;
            in2 = in1;
            in1 = mono[i];
            out2 = out1;
            out1 = heard;
            sum += heard * heard;
            if (i % Tenth < Tenth - 1 && i < mono.Length - 1) continue;
            (most, sum) = (MathF.Max(most, sum), 0);
        }
        return 10 * MathF.Log10(most / Tenth + 1e-10f);
    }
}
