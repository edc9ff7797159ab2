namespace Engine;

/// <summary>How loud samples are to an ear, in LUFS. High tones count more than deep tones.</summary>
public static class Loudness
{
    const int Tenth = AudioClip.SampleRate / 10, Hop = AudioClip.SampleRate / 100;
    const float Silence = -100;

    /// <summary>The loudness of the loudest tenth of a second, in LUFS. The mono samples are measured as if both speakers played them.</summary>
    public static float OfLoudestTenth(ReadOnlySpan<float> samples)
    {
        var ear = new Ear();
        var parts = new double[Math.Max(1, (samples.Length + Hop - 1) / Hop)];
        for (var i = 0; i < samples.Length; i++) parts[i / Hop] += ear.Power(samples[i]);
        var (most, sum) = (0.0, 0.0);
        for (var i = 0; i < parts.Length; i++)
        {
            sum += parts[i] - (i >= Tenth / Hop ? parts[i - Tenth / Hop] : 0);
            most = Math.Max(most, sum);
        }
        return Decibels(2 * most / Tenth);
    }

    /// <summary>The average loudness of stereo samples, in LUFS. Soft parts don't count.</summary>
    /// <param name="stereo">left and right samples alternate</param>
    public static float OfWhole(ReadOnlySpan<float> stereo)
    {
        const int block = AudioClip.SampleRate * 4 / 10;
        var (left, right) = (new Ear(), new Ear());
        var blocks = new double[stereo.Length / 2 / block];
        for (var i = 0; i < blocks.Length * block; i++) blocks[i / block] += (left.Power(stereo[i * 2]) + right.Power(stereo[i * 2 + 1])) / block;
        var heard = blocks.Where(power => Decibels(power) > -70).DefaultIfEmpty(0).ToArray();
        var gate = heard.Average() / 10;
        return Decibels(heard.Where(power => power >= gate).Average());
    }

    /// <summary>Changes the volume of all samples, so that their loudest tenth of a second gets this loudness.</summary>
    public static void Level(Span<float> samples, float loudness)
    {
        var now = OfLoudestTenth(samples);
        if (now <= Silence) return;
        var gain = MathF.Pow(10, (loudness - now) / 20);
        foreach (ref var sample in samples) sample *= gain;
    }

    static float Decibels(double power) => power <= 1e-10 ? Silence : (float)(-0.691 + 10 * Math.Log10(power));

    /// <summary>Applies the two filters of ITU-R BS.1770, which imitate human hearing. Their numbers are for 48000 samples a second.</summary>
    struct Ear
    {
        double head1, head2, deep1, deep2;

        public double Power(float sample)
        {
            var head = sample + 1.69065929318241 * head1 - 0.73248077421585 * head2;
            var lifted = 1.53512485958697 * head - 2.69169618940638 * head1 + 1.19839281085285 * head2;
            (head1, head2) = (head, head1);
            var deep = lifted + 1.99004745483398 * deep1 - 0.99007225036621 * deep2;
            var heard = deep - 2 * deep1 + deep2;
            (deep1, deep2) = (deep, deep1);
            return heard * heard;
        }
    }
}
