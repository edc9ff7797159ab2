namespace Engine;

/// <summary>
/// A sound: one channel, <see cref="SampleRate"/> samples a second. Its length is known from the start; its samples
/// may come later, made in the background. Until then it plays as silence, and takes as long.
/// </summary>
public sealed class AudioClip(string name, int frames)
{
    public const int SampleRate = 48000;

    volatile float[]? samples;

    public AudioClip(string name, float[] samples) : this(name, samples.Length) => this.samples = samples;

    public string Name => name;

    public int Frames => frames;

    /// <summary>Length in seconds.</summary>
    public float Length => frames / (float)SampleRate;

    /// <summary>None until they are made.</summary>
    public float[]? Samples
    {
        get => samples;
        set => samples = value is null || value.Length == frames ? value : throw new ArgumentException($"{name} has {frames} samples.");
    }

    public override string ToString() => name;
}
