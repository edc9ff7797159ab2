using System.Buffers;

namespace Engine;

/// <summary>
/// A short sound or a piece of music. Its length is known at once, but its samples may be made later, on another thread. Music has two channels, and
/// can play as soon as its first part is made.
/// </summary>
public sealed class AudioClip
{
    /// <summary>Fills the samples, which are 0 at first.</summary>
    public delegate void Maker(Span<float> samples);

    public const int SampleRate = 48000;

    readonly Maker? make;
    readonly Func<IEnumerable<ReadOnlyMemory<float>>>? makeParts;
    volatile int made;
    int begun;

    public AudioClip(string name, float[] samples)
    {
        Name = name;
        Frames = samples.Length;
        begun = 1;
        Keep(samples);
    }

    public AudioClip(string name, float seconds, Maker make)
    {
        Name = name;
        Frames = Math.Max(1, (int)MathF.Round(seconds * SampleRate));
        this.make = make;
    }

    /// <summary>Creates a piece of music from parts that follow one another. Left and right samples alternate.</summary>
    public AudioClip(string name, float seconds, Func<IEnumerable<ReadOnlyMemory<float>>> makeParts)
    {
        Name = name;
        Frames = (int)(seconds * SampleRate);
        this.makeParts = makeParts;
    }

    public static AudioClip Of(string name, IEnumerable<string> tones) => new(name, new SoundRecipe(tones));

    public AudioClip(string name, SoundRecipe recipe) : this(name, recipe.Seconds, recipe.Make) => Recipe = recipe;

    public SoundRecipe? Recipe { get; }

    public string Name { get; }

    /// <summary>The number of samples in each channel.</summary>
    public int Frames { get; }

    /// <summary>In seconds.</summary>
    public float Length => Frames / (float)SampleRate;

    public bool IsMusic => makeParts != null;

    public int MadeFrames => made;

    /// <summary>A copy of the samples made until now, for tools that measure sounds. In music, left and right samples alternate.</summary>
    public float[] Samples => [.. Sound.Take(made * Channels).Select(sample => sample * Unit)];

    internal int Channels => IsMusic ? 2 : 1;

    /// <summary>The samples, divided by <see cref="Unit"/> to fit into 16 bits.</summary>
    internal short[] Sound { get; private set; } = [];

    internal float Unit { get; private set; } = 1f / short.MaxValue;

    /// <summary>Where this music was last stopped, in samples.</summary>
    internal double StoppedAt { get; set; }

    public void Make()
    {
        if (TryBegin()) MakeNow();
    }

    public void MakeInBackground()
    {
        if (!TryBegin()) return;
        if (IsMusic) new Thread(MakeNow) { Name = "Music", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
        else ThreadPool.QueueUserWorkItem(static clip => clip.MakeNow(), this, preferLocal: false);
    }

    bool TryBegin() => Interlocked.Exchange(ref begun, 1) == 0;

    void MakeNow()
    {
        if (IsMusic) MakeMusic();
        else MakeSound();
    }

    void MakeSound()
    {
        var rented = ArrayPool<float>.Shared.Rent(Frames);
        var samples = rented.AsSpan(0, Frames);
        samples.Clear();
        make!(samples);
        Keep(samples);
        ArrayPool<float>.Shared.Return(rented);
    }

    void Keep(ReadOnlySpan<float> samples)
    {
        var strongest = 0f;
        foreach (var sample in samples) strongest = MathF.Max(strongest, MathF.Abs(sample));
        if (strongest > 0) Unit = strongest / short.MaxValue;
        Sound = new short[Frames];
        for (var i = 0; i < samples.Length; i++) Sound[i] = (short)MathF.Round(samples[i] / Unit);
        made = Frames;
    }

    void MakeMusic()
    {
        Sound = new short[Frames * Channels];
        var place = 0;
        foreach (var part in makeParts!())
        {
            foreach (var sample in part.Span)
            {
                // Notes that ring on after the end are added to the start, because the music repeats.
                ref var sum = ref Sound[place++ % Sound.Length];
                sum = (short)Math.Clamp(sum + sample / Unit, short.MinValue, short.MaxValue);
            }
            made = Math.Min(Frames, place / Channels);
        }
    }

    public override string ToString() => Name;
}
