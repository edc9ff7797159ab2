namespace Engine;

/// <summary>Sounds that are muffled and turned down together.</summary>
public sealed class MixerGroup
{
    readonly LowPass[] filters;
    readonly MixerNumber? level;
    float gain = 1;

    internal MixerGroup(string name, MixerGroup? parent, LowPass[] filters, MixerNumber? level)
    {
        Name = name;
        Parent = parent;
        this.filters = filters;
        this.level = level;
    }

    public string Name { get; }

    public MixerGroup? Parent { get; }

    /// <summary>The sum of all sounds that play in the group. Left and right samples alternate.</summary>
    internal float[] Sound { get; } = new float[Mixer.FramesAtOnce * 2];

    internal void PassOn(int frames)
    {
        var sound = Sound.AsSpan(0, frames * 2);
        foreach (var filter in filters) filter.Run(sound);
        if (Parent is null) return;
        var goal = level is null ? 1 : Mixer.GainOf(level.Value);
        var step = (goal - gain) / frames;
        var target = Parent.Sound;
        for (int i = 0; i < sound.Length; i += 2)
        {
            gain += step;
            target[i] += sound[i] * gain;
            target[i + 1] += sound[i + 1] * gain;
        }
        gain = goal;
        sound.Clear();
    }

    public override string ToString() => Name;
}

/// <summary>A cutoff in Hz or a level in dB, which the game may change.</summary>
sealed class MixerNumber(float least, float most, float value)
{
    volatile float current = value;

    public float Value
    {
        get => current;
        set => current = Math.Clamp(value, least, most);
    }
}

/// <summary>Muffles the tones above a cutoff. The cutoff changes gradually, because a jump would be heard as a click.</summary>
sealed class LowPass(MixerNumber cutoff)
{
    const int FramesPerGlideStep = 32;
    const float GlideShare = 0.15f;

    float glidingCutoff = cutoff.Value;
    float left1, left2, right1, right2;

    public void Run(Span<float> sound)
    {
        // A trapezoidal state-variable filter is stable while the cutoff moves.
        const float damping = 1.41421356f;
        for (int start = 0; start < sound.Length; start += FramesPerGlideStep * 2)
        {
            glidingCutoff += (cutoff.Value - glidingCutoff) * GlideShare;
            var g = MathF.Tan(MathF.PI * glidingCutoff / AudioClip.SampleRate);
            var a1 = 1 / (1 + g * (g + damping));
            var a2 = g * a1;
            var a3 = g * a2;
            var part = sound.Slice(start, Math.Min(FramesPerGlideStep * 2, sound.Length - start));
            for (int i = 0; i < part.Length; i += 2)
            {
                part[i] = Step(part[i], a1, a2, a3, ref left1, ref left2);
                part[i + 1] = Step(part[i + 1], a1, a2, a3, ref right1, ref right2);
            }
        }
    }

    static float Step(float input, float a1, float a2, float a3, ref float state1, ref float state2)
    {
        var v3 = input - state2;
        var v1 = a1 * state1 + a2 * v3;
        var v2 = state2 + a2 * state1 + a3 * v3;
        state1 = 2 * v1 - state1 + 1e-20f;      // the tiny number avoids denormal floats, which are slow
        state2 = 2 * v2 - state2;
        return v2;
    }
}
