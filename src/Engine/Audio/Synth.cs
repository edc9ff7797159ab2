/*
 * Renders a tone in two steps. Play first fills a buffer with the raw wave, through Pluck for
 * strings, Strike for instruments with overtones and Sound for the rest; Shape then filters,
 * fades, distorts and scales it in place. Add does this for each repetition and mixes the result
 * into the sound, while the public Play returns a single one. No state is kept between calls, and
 * even the noise is derived from the tone's fields.
 */
using System.Buffers;

namespace Engine;

/// <summary>Turns tones into samples. The same tone always gives the same samples.</summary>
public static class Synth
{
    const float SampleRate = AudioClip.SampleRate;

    /// <summary>The overtones of each instrument. All values are factors: a pitch of 4 is four times the tone's own pitch.</summary>
    static readonly (float Pitch, float Level, float Fading)[]
        bell = [(1, 1, 1), (2.76f, 0.55f, 1.8f), (5.4f, 0.3f, 3.2f), (8.93f, 0.14f, 5)],
        vibes = [(1, 1, 1), (4, 0.22f, 2.6f), (9.9f, 0.07f, 6)],
        wood = [(1, 1, 1), (2.57f, 0.5f, 1.7f), (4.95f, 0.3f, 2.5f), (7.4f, 0.12f, 4)];

    /// <summary>
    /// Adds to what the sound already holds, so several tones can be laid over each other. Whatever
    /// lies past the end of the sound is cut off.
    /// </summary>
    public static void Add(Tone tone, Span<float> sound)
    {
        var rented = ArrayPool<float>.Shared.Rent(LengthOf(tone));
        var samples = rented.AsSpan(0, LengthOf(tone));
        for (var i = 0; i < tone.Times; i++)
        {
            // A rented array can hold old data, and Strike adds to what it finds, so each
            // repetition must start from zeros.
            samples.Clear();
            Play(tone, MathF.Pow(2, tone.Rise * i / 12), samples);
            var at = Math.Min(sound.Length, (int)((tone.At + i * tone.Every) * SampleRate));
            var heard = Math.Min(samples.Length, sound.Length - at);
            for (var place = 0; place < heard; place++) sound[at + place] += samples[place];
        }
        ArrayPool<float>.Shared.Return(rented);
    }

    /// <summary>Plays the tone once and returns the samples. <see cref="Tone.Times"/> is ignored.</summary>
    public static float[] Play(Tone tone)
    {
        var samples = new float[LengthOf(tone)];
        Play(tone, 1, samples);
        return samples;
    }

    static int LengthOf(Tone tone) => (int)(tone.Seconds * SampleRate) + 1;

    static void Play(Tone tone, float pitchFactor, Span<float> samples)
    {
        if (tone.Wave == Wave.String) Pluck(samples, tone, pitchFactor);
        else if (Overtones(tone.Wave) is { } overtones) Strike(samples, tone, pitchFactor, overtones);
        else Sound(samples, tone, pitchFactor);
        Shape(samples, tone);
    }

    static (float Pitch, float Level, float Fading)[]? Overtones(Wave wave) => wave switch
    {
        Wave.Bell => bell,
        Wave.Vibes => vibes,
        Wave.Wood => wood,
        _ => null,
    };

    static void Sound(Span<float> samples, Tone tone, float pitchFactor)
    {
        // The seed does not depend on the pitch factor, so Rise has no effect on Wave.Noise.
        var noise = new Noise(tone);
        var phase = 0f;
        var bend = Bend(tone);
        var pitch = tone.Pitch;
        for (var i = 0; i < samples.Length; i++)
        {
            pitch += (tone.PitchTo - pitch) * bend;
            var step = pitch * pitchFactor / SampleRate;
            if (tone.Tremble > 0) step *= MathF.Pow(2, tone.Tremble / 12 * MathF.Sin(MathF.Tau * 5.5f * i / SampleRate));
            phase += step;
            phase -= MathF.Floor(phase);
            // Edge pulls both sides of a jump to the middle: at phase 0 it returns -1, so the saw
            // gives -1 + 1 = 0. The square also falls at phase 0.5, hence its second Edge, shifted
            // and subtracted.
            samples[i] = tone.Wave switch
            {
                Wave.Sine => MathF.Sin(MathF.Tau * phase),
                Wave.Triangle => 1 - 4 * MathF.Abs(phase - 0.5f),
                Wave.Saw => 2 * phase - 1 - Edge(phase, step),
                Wave.Square => (phase < 0.5f ? 1 : -1) + Edge(phase, step) - Edge((phase + 0.5f) % 1, step),
                _ => noise.Next(),
            };
        }
    }

    /// <summary>Returns a correction that softens a wave's sudden jump at phase 0. Without it, the jump would add false tones.</summary>
    static float Edge(float phase, float step)
    {
        if (phase < step)
        {
            var t = phase / step;
            return t + t - t * t - 1;
        }
        if (phase > 1 - step)
        {
            var t = (phase - 1) / step;
            return t * t + t + t + 1;
        }
        return 0;
    }

    static void Strike(Span<float> samples, Tone tone, float pitchFactor, (float Pitch, float Level, float Fading)[] overtones)
    {
        foreach (var (pitch, level, fading) in overtones)
        {
            var step = MathF.Tau * tone.Pitch * pitchFactor * pitch / SampleRate;
            // A step of pi is half the sample rate. Overtones beyond that would be heard as false
            // lower tones, so they are left out.
            if (step > 2.6f) continue;

            // Higher overtones fade faster. Only their extra fading is applied here, because Shape() later fades the whole tone.
            var (loss, strength, phase) = (FadeStep((fading - 1) / tone.Decay), level, 0f);
            for (var i = 0; i < samples.Length; i++)
            {
                samples[i] += MathF.Sin(phase) * strength;
                strength *= loss;
                phase += step;
                if (phase > MathF.Tau) phase -= MathF.Tau;
            }
        }
        if (tone.Wave == Wave.Vibes)
            for (var i = 0; i < samples.Length; i++) samples[i] *= 0.85f + 0.15f * MathF.Cos(MathF.Tau * 5 * i / SampleRate);
    }

    /// <summary>Makes the sound of a plucked string: a short noise that repeats, duller each time.</summary>
    static void Pluck(Span<float> samples, Tone tone, float pitchFactor)
    {
        var noise = new Noise(tone);
        // Averaging two neighbours below delays the sound by another half sample, which is taken
        // off here. For a period of 100.2 samples, length is 99.7, so first lies 99.7 samples back
        // and second 100.7, on average 100.2.
        var length = SampleRate / (tone.Pitch * pitchFactor) - 0.5f;
        var whole = (int)length;
        var share = length - whole;
        var softness = 0f;
        for (var i = 0; i < samples.Length; i++)
        {
            // The first whole + 2 samples are softened noise, because the repetition below reads
            // that far back.
            if (i <= whole + 1)
            {
                softness += (noise.Next() - softness) * 0.35f;
                samples[i] = softness * 2;
                continue;
            }
            var (near, far, further) = (samples[i - whole], samples[i - whole - 1], i - whole - 2 >= 0 ? samples[i - whole - 2] : 0);
            var (first, second) = (near + (far - near) * share, far + (further - far) * share);
            // The two weights add up to 0.997, so each pass loses a little and the string dies
            // away.
            samples[i] = (first + second) * 0.4985f;
        }
    }

    static void Shape(Span<float> samples, Tone tone)
    {
        var (low1, low2, high) = (0f, 0f, 0f);
        var bend = Bend(tone);
        var cutoff = tone.Low;
        var highShare = ShareOf(tone.High);
        var lowShare = ShareOf(cutoff);
        var isOpen = tone.Low >= 20000 && tone.LowTo >= 20000;
        var (attack, fadeFrom) = ((int)(tone.Attack * SampleRate), (int)((tone.Attack + tone.Hold) * SampleRate));
        var (level, loss) = (1f, FadeStep(1 / tone.Decay));
        for (var i = 0; i < samples.Length; i++)
        {
            var sample = samples[i];
            if (!isOpen)
            {
                cutoff += (tone.LowTo - cutoff) * bend;
                if (i % 16 == 0) lowShare = ShareOf(cutoff);
                low1 += (sample - low1) * lowShare;
                low2 += (low1 - low2) * lowShare;
                sample = low2;
            }
            high += (sample - high) * highShare;
            sample -= high;
            if (i >= fadeFrom) level *= loss;
            if (i < attack) sample *= (float)i / attack;
            // The fade comes before the distortion, so a driven tone gets cleaner as it dies away.
            // Tanh stays between -1 and 1, and Level then sets only the volume.
            if (tone.Drive > 1) sample = MathF.Tanh(sample * level * tone.Drive);
            else sample *= level;
            samples[i] = sample * tone.Level;
        }
        // Prevents a click at the end.
        for (var i = 1; i <= Math.Min(100, samples.Length); i++) samples[^i] *= i / 100f;
    }

    /// <summary>
    /// Returns the share of the remaining way that a glide covers at each sample. With Bend at 0,
    /// about 98% (1 - e^-4) is covered when the tone ends.
    /// </summary>
    static float Bend(Tone tone) => 1 - MathF.Exp(-1 / ((tone.Bend > 0 ? tone.Bend : tone.Seconds / 4) * SampleRate));

    static float ShareOf(float cutoff) => 1 - MathF.Exp(-MathF.Tau * MathF.Min(cutoff, SampleRate * 0.45f) / SampleRate);

    /// <summary>Returns the factor that lowers the level at each sample. After 1 / speed seconds, a thousandth of the level is left.</summary>
    static float FadeStep(float speed) => MathF.Exp(-6.9f * speed / SampleRate);

    /// <summary>
    /// Next changes the struct itself, so keep it in one variable; a copy would repeat the same
    /// numbers.
    /// </summary>
    struct Noise(Tone tone)
    {
        /// <summary>
        /// The last bit is set because a state of 0 would stay 0 forever. Take is part of the seed,
        /// which gives each variant different noise.
        /// </summary>
        uint state = 0x9E3779B9 ^ (uint)(tone.Pitch * 16 + tone.Decay * 1000 + tone.Low + tone.At * 777 + tone.Take * 4099) * 2654435761 | 1;

        public float Next()
        {
            state ^= state << 13;
            state ^= state >> 17;
            state ^= state << 5;
            return (int)state * (1f / int.MaxValue);
        }
    }
}
