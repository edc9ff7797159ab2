namespace Engine;

/// <summary>
/// A sound: one channel, <see cref="SampleRate"/> samples a second. Its length is known from the start; its samples may be
/// made later, in the background. Until then it plays as silence, and takes as long.
/// </summary>
public sealed class AudioClip
{
    public const int SampleRate = 48000;

    readonly Func<int, float[]>? make;
    volatile float[]? samples;
    int asked;

    public AudioClip(string name, float[] samples) => (Name, Frames, this.samples) = (name, samples.Length, samples);

    /// <summary>A clip whose samples are made when somebody wants to hear them.</summary>
    /// <param name="make">Gets the number of samples that it has to make. It may run on another thread.</param>
    public AudioClip(string name, float seconds, Func<int, float[]> make) =>
        (Name, Frames, this.make) = (name, Math.Max(1, (int)MathF.Round(seconds * SampleRate)), make);

    /// <summary>A clip from the lines of a <see cref="SoundRecipe"/>.</summary>
    public static AudioClip Of(string name, IEnumerable<string> tones) => new(name, new SoundRecipe(tones));

    public AudioClip(string name, SoundRecipe recipe) : this(name, recipe.Seconds, recipe.Make) => Recipe = recipe;

    /// <summary>What it is made of; none when it came as samples.</summary>
    public SoundRecipe? Recipe { get; }

    public string Name { get; }

    public int Frames { get; }

    /// <summary>Length in seconds.</summary>
    public float Length => Frames / (float)SampleRate;

    /// <summary>None until they are made.</summary>
    public float[]? Samples => samples;

    /// <summary>Makes the samples, on the thread that calls; the second call does nothing.</summary>
    public void Make()
    {
        if (samples == null && Interlocked.Exchange(ref asked, 1) == 0) samples = make!(Frames);
    }

    /// <summary>Makes the samples soon, without keeping anybody waiting.</summary>
    public void MakeInBackground()
    {
        if (samples == null && Volatile.Read(ref asked) == 0) ThreadPool.QueueUserWorkItem(static clip => clip.Make(), this, preferLocal: false);
    }

    public override string ToString() => Name;
}
