namespace Engine;

/// <summary>
/// A sound, <see cref="SampleRate"/> samples a second. Its length is known from the start; its samples may be made later, in the
/// background. A short one has one channel; until it is made it plays as silence, and takes as long. Music has two, and is made in
/// parts: its first ones may sound while the others are still being made.
/// </summary>
public sealed class AudioClip
{
    public const int SampleRate = 48000;

    readonly Func<int, float[]>? make;
    readonly Func<IEnumerable<ReadOnlyMemory<float>>>? makeParts;
    volatile float[]? samples;
    volatile short[]? music;
    volatile int made;
    int asked;

    public AudioClip(string name, float[] samples) => (Name, Frames, this.samples) = (name, samples.Length, samples);

    /// <summary>A clip whose samples are made when somebody wants to hear them.</summary>
    /// <param name="make">Gets the number of samples that it has to make. It may run on another thread.</param>
    public AudioClip(string name, float seconds, Func<int, float[]> make) =>
        (Name, Frames, this.make) = (name, Math.Max(1, (int)MathF.Round(seconds * SampleRate)), make);

    /// <summary>Music.</summary>
    /// <param name="makeParts">Gives one part after the other, left and right by turns. What hangs over the end sounds at the start.</param>
    public AudioClip(string name, float seconds, Func<IEnumerable<ReadOnlyMemory<float>>> makeParts) =>
        (Name, Frames, this.makeParts) = (name, (int)(seconds * SampleRate), makeParts);

    /// <summary>A clip from the lines of a <see cref="SoundRecipe"/>.</summary>
    public static AudioClip Of(string name, IEnumerable<string> tones) => new(name, new SoundRecipe(tones));

    public AudioClip(string name, SoundRecipe recipe) : this(name, recipe.Seconds, recipe.Make) => Recipe = recipe;

    /// <summary>What it is made of; none when it came as samples.</summary>
    public SoundRecipe? Recipe { get; }

    public string Name { get; }

    public int Frames { get; }

    /// <summary>Length in seconds.</summary>
    public float Length => Frames / (float)SampleRate;

    /// <summary>None until they are made, and none in music.</summary>
    public float[]? Samples => samples;

    public bool IsMusic => makeParts != null;

    /// <summary>Left and right by turns, in 16 bits: music is long. None until the first part is made.</summary>
    public short[]? Music => music;

    /// <summary>How much of the music is made, in samples of each side.</summary>
    public int MadeFrames => made;

    /// <summary>Where the music was when it was stopped, in samples: played again, it goes on from there.</summary>
    internal double StoppedAt { get; set; }

    /// <summary>Makes the samples, on the thread that calls; the second call does nothing.</summary>
    public void Make()
    {
        if (IsAskedFirst()) MakeNow();
    }

    /// <summary>Makes the samples soon, without keeping anybody waiting.</summary>
    public void MakeInBackground()
    {
        if (!IsAskedFirst()) return;
        if (IsMusic) new Thread(MakeNow) { Name = "Music", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
        else ThreadPool.QueueUserWorkItem(static clip => clip.MakeNow(), this, preferLocal: false);
    }

    bool IsAskedFirst() => samples == null && Interlocked.Exchange(ref asked, 1) == 0;

    void MakeNow()
    {
        if (IsMusic) MakeMusic();
        else samples = make!(Frames);
    }

    void MakeMusic()
    {
        var all = new short[Frames * 2];
        var place = 0;
        foreach (var part in makeParts!())
        {
            foreach (var sample in part.Span)
            {
                ref var sum = ref all[place++ % all.Length];
                sum = (short)Math.Clamp(sum + sample * short.MaxValue, short.MinValue, short.MaxValue);
            }
            made = Math.Min(Frames, place / 2);
            music = all;
        }
    }

    public override string ToString() => Name;
}
