namespace Engine;

/// <summary>A sound in memory: one channel, <see cref="SampleRate"/> samples a second.</summary>
public sealed class AudioClip(string name, float[] samples)
{
    public const int SampleRate = 48000;

    public string Name => name;

    public float[] Samples => samples;

    /// <summary>Length in seconds.</summary>
    public float Length => samples.Length / (float)SampleRate;

    public override string ToString() => name;
}
