using System.Buffers;

namespace Engine;

/// <summary>
/// A sound. Its length is known from the start, but its samples may be made later. A short sound has one channel, and plays as silence until its
/// samples are made. Music has two channels and is made in parts, so that the first part can play early.
/// </summary>
public sealed class AudioClip
{
    /// <summary>Writes the sound into the samples, which are all 0 at first.</summary>
    public delegate void Maker(Span<float> samples);

    public const int SampleRate = 48000;

    readonly Maker? make;
    readonly Func<IEnumerable<ReadOnlyMemory<float>>>? makeParts;
    volatile int made;
    int asked;

    public AudioClip(string name, float[] samples)
    {
        Name = name;
        Frames = samples.Length;
        asked = 1;
        Keep(samples);
    }

    /// <summary>The samples are made when the clip is first played.</summary>
    /// <param name="make">may run on another thread</param>
    public AudioClip(string name, float seconds, Maker make)
    {
        Name = name;
        Frames = Math.Max(1, (int)MathF.Round(seconds * SampleRate));
        this.make = make;
    }

    /// <summary>Creates a clip of music. Sound that rings on after the end is mixed into the start, so that the music can loop.</summary>
    /// <param name="makeParts">makes the music part by part; left and right samples alternate</param>
    public AudioClip(string name, float seconds, Func<IEnumerable<ReadOnlyMemory<float>>> makeParts)
    {
        Name = name;
        Frames = (int)(seconds * SampleRate);
        this.makeParts = makeParts;
    }

    public static AudioClip Of(string name, IEnumerable<string> tones) => new(name, new SoundRecipe(tones));

    public AudioClip(string name, SoundRecipe recipe) : this(name, recipe.Seconds, recipe.Make) => Recipe = recipe;

    /// <summary>Null if the clip was not made from a recipe.</summary>
    public SoundRecipe? Recipe { get; }

    public string Name { get; }

    public int Frames { get; }

    /// <summary>In seconds.</summary>
    public float Length => Frames / (float)SampleRate;

    public bool IsMusic => makeParts != null;

    /// <summary>How many samples of each channel are ready: all or none, except in music.</summary>
    public int MadeFrames => made;

    /// <summary>For measuring tools. In music, left and right samples alternate.</summary>
    public float[] Samples => [.. Sound.Take(made * Channels).Select(sample => sample * Unit)];

    internal int Channels => IsMusic ? 2 : 1;

    /// <summary>In 16 bits, to save memory.</summary>
    internal short[] Sound { get; private set; } = [];

    /// <summary>The factor that turns <see cref="Sound"/> back into samples.</summary>
    internal float Unit { get; private set; } = 1f / short.MaxValue;

    /// <summary>Where the music was stopped, in samples. The next play continues there.</summary>
    internal double StoppedAt { get; set; }

    /// <summary>A second call does nothing.</summary>
    public void Make()
    {
        if (IsAskedFirst()) MakeNow();
    }

    public void MakeInBackground()
    {
        if (!IsAskedFirst()) return;
        if (IsMusic) new Thread(MakeNow) { Name = "Music", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
        else ThreadPool.QueueUserWorkItem(static clip => clip.MakeNow(), this, preferLocal: false);
    }

    bool IsAskedFirst() => Interlocked.Exchange(ref asked, 1) == 0;

    void MakeNow()
    {
        if (IsMusic) MakeMusic();
        else MakeSound();
    }

    void MakeSound()
    {
        // Hundreds of sounds are made while the game starts, so they share memory.
        var room = ArrayPool<float>.Shared.Rent(Frames);
        var samples = room.AsSpan(0, Frames);
        samples.Clear();
        make!(samples);
        Keep(samples);
        ArrayPool<float>.Shared.Return(room);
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
                ref var sum = ref Sound[place++ % Sound.Length];
                sum = (short)Math.Clamp(sum + sample / Unit, short.MinValue, short.MaxValue);
            }
            made = Math.Min(Frames, place / Channels);
        }
    }

    public override string ToString() => Name;
}
