/*
 * Collects an entry for each clip that the mixer begins and for each note, and writes them as a
 * table and a timeline. Hear moves the diary's clock forward and keeps the latest samples, from
 * which Write takes the background that a new sound must compete with. Clips are measured only
 * when Save needs them, and the results are kept in measured. Music is the exception: Learn must
 * have measured it before Save.
 */
namespace Robot;

/// <summary>Lists the sounds of a recording: how often each was played, how loud it was, and how much louder than the sounds before it.</summary>
sealed class SoundDiary
{
    const int ComparedSamples = AudioClip.SampleRate * 3 / 10;

    const int Minute = 60, Moment = 2;

    /// <param name="Clip">for a sound, its AudioClip; for music, the clip's name; for any other event, null</param>
    readonly record struct Entry(double At, string Name, object? Clip = null, float Volume = 0, Bands? Before = null);

    readonly record struct Measures(float Loudness, Bands Bands);

    readonly Dictionary<AudioClip, string> names = [];
    readonly Dictionary<object, Measures> measured = [];
    readonly List<Entry> entries = [];
    readonly float[] lastSamples = new float[ComparedSamples];
    int place;
    double now;
    Bands? bandsBefore;

    public SoundDiary()
    {
        foreach (var effect in ContentLibrary.Game.All<SoundEffect>())
            foreach (var clip in effect.Clips) names[clip] = effect.name;
        Mixer.Current.Began += Write;
    }

    public void Hear(ReadOnlySpan<float> stereo)
    {
        // Mixes each left and right pair into one sample of a ring buffer. Afterwards place points
        // at the oldest sample, the next to be overwritten.
        for (var i = 0; i < stereo.Length; i += 2, place = (place + 1) % ComparedSamples) lastSamples[place] = (stereo[i] + stereo[i + 1]) / 2;
        now += stereo.Length / 2.0 / AudioClip.SampleRate;
        // Sounds that begin before the next call share one background, so Write computes it at
        // most once per call.
        bandsBefore = null;
    }

    public void Note(string what) => entries.Add(new(now, what));

    public void Save(string path)
    {
        Mixer.Current.Began -= Write;
        using var file = new StreamWriter(path);
        file.WriteLine("Clips are the variants of a sound. LUFS is its loudness.");
        file.WriteLine("\"In 60s\" is the most plays of the sound within any minute.");
        file.WriteLine("\"In 2s\" is the most plays of the same clip within any 2 seconds.");
        file.WriteLine("\"Above\" is how many dB louder a sound is than those just before it. If this is less than -3, the sound cannot be heard.\n");
        file.WriteLine("plays  in 60s  in 2s  clips  LUFS  above  sound");
        foreach (var sound in entries.Where(static entry => entry.Clip != null).GroupBy(static entry => entry.Name)
            .OrderByDescending(static sound => sound.Count()))
        {
            var all = sound.ToList();
            var clips = all.GroupBy(static entry => entry.Clip).ToList();
            var again = clips.Max(static clip => MostWithin(Moment, [.. clip]));
            var together = MostWithin(Minute, all);
            var (loudness, above) = (Middle(all.Select(LoudnessOf)), Middle(all.Select(Above)));
            file.WriteLine($"{all.Count,5}  {together,6}  {again,5}  {clips.Count,5}  {loudness,4:0}  {above,5:0}  {sound.Key}");
        }
        file.WriteLine("\n second  LUFS  above  sound");
        foreach (var entry in entries)
            file.WriteLine(entry.Clip == null ? $"{entry.At,7:0.00}  {entry.Name}"
                : $"{entry.At,7:0.00}  {LoudnessOf(entry),4:0}  {Above(entry),5:0}  {entry.Name}");
    }

    /// <summary>
    /// Slides a window over entries that must be in order of time. The window excludes its far end:
    /// with plays at 0, 1 and 2 seconds and a window of 2, the result is 2.
    /// </summary>
    static int MostWithin(double seconds, List<Entry> all)
    {
        var (most, first) = (0, 0);
        for (var last = 0; last < all.Count; last++)
        {
            while (all[last].At - all[first].At >= seconds) first++;
            most = Math.Max(most, last - first + 1);
        }
        return most;
    }

    public void Learn(AudioClip music)
    {
        if (measured.ContainsKey(music.Name)) return;
        var samples = music.Samples;
        measured[music.Name] = new(Loudness.OfWhole(samples), new([.. samples.Where(static (_, index) => index % 2 == 0)]));
    }

    void Write(AudioClip clip, float volume)
    {
        // Unrolls the ring buffer, so that the samples run from oldest to newest.
        bandsBefore ??= new([.. lastSamples.AsSpan(place), .. lastSamples.AsSpan(0, place)]);
        entries.Add(new(now, names.GetValueOrDefault(clip, clip.Name), clip.IsMusic ? clip.Name : clip, volume, bandsBefore));
    }

    /// <summary>
    /// Volume becomes decibels: 0.5 lowers the loudness by about 6. The lower limit keeps a volume
    /// of 0 at -80 instead of minus infinity.
    /// </summary>
    float LoudnessOf(Entry entry) => Measure(entry.Clip!).Loudness + 20 * MathF.Log10(MathF.Max(entry.Volume, 1e-4f));

    float Above(Entry entry) => Measure(entry.Clip!).Bands.Above(entry.Before!, entry.Volume);

    /// <summary>
    /// Music has its name as key, not its clip, so the cast below fails for music that Learn has
    /// not measured.
    /// </summary>
    Measures Measure(object clip)
    {
        if (measured.TryGetValue(clip, out var measures)) return measures;
        var samples = ((AudioClip)clip).Samples;
        return measured[clip] = new(Loudness.OfLoudestTenth(samples), new(samples));
    }

    /// <summary>
    /// Takes the upper of the two middle values if their number is even. The list must not be
    /// empty.
    /// </summary>
    static float Middle(IEnumerable<float> values) => values.Order().ToList() is var sorted ? sorted[sorted.Count / 2] : 0;
}
