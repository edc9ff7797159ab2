using System.Globalization;

namespace Robot;

/// <summary>Each sound that began in the recording: how often, how loud, how far it stood out from the sounds just before.</summary>
sealed class SoundDiary
{
    /// <summary>A sound is compared with this many samples before it.</summary>
    const int Before = AudioClip.SampleRate * 3 / 10;

    const int Minute = 60, Moment = 2;

    /// <param name="Clip">a clip, or the name of a piece of music; null for an event, such as a press</param>
    /// <param name="Rest">the recording just before the sound began</param>
    readonly record struct Entry(double At, string Name, object? Clip = null, float Volume = 0, Bands? Rest = null);

    /// <summary>The loudness and the bands of a clip at its full volume.</summary>
    readonly record struct Own(float Loudness, Bands Bands);

    readonly Dictionary<AudioClip, string> names = [];
    readonly Dictionary<object, Own> known = [];
    readonly List<Entry> entries = [];
    readonly float[] before = new float[Before];
    int place;
    double now;
    Bands? rest;

    public SoundDiary()
    {
        foreach (var effect in ContentLibrary.Game.All<SoundEffect>())
            foreach (var clip in effect.Clips) names[clip] = effect.name;
        Mixer.Current.Began += Write;
    }

    /// <param name="stereo">the samples, alternately left and right</param>
    public void Hear(ReadOnlySpan<float> stereo)
    {
        for (var i = 0; i < stereo.Length; i += 2, place = (place + 1) % Before) before[place] = (stereo[i] + stereo[i + 1]) / 2;
        now += stereo.Length / 2.0 / AudioClip.SampleRate;
        rest = null;
    }

    public void Note(string what) => entries.Add(new(now, what));

    /// <summary>Writes one line for each sound, the most frequent sound first, and then the whole diary in order.</summary>
    public void Save(string path)
    {
        Mixer.Current.Began -= Write;
        using var file = new StreamWriter(path);
        file.WriteLine("Clips are the variants of a sound. LUFS is its loudness.");
        file.WriteLine("\"Above\" is the difference in dB to everything heard just before. Below -3 a player can't hear the sound.\n");
        file.WriteLine("times  most in a minute  same clip in 2s  clips  LUFS  above the rest  sound");
        foreach (var sound in entries.Where(static entry => entry.Clip != null).GroupBy(static entry => entry.Name)
            .OrderByDescending(static sound => sound.Count()))
        {
            var all = sound.ToList();
            var clips = all.GroupBy(static entry => entry.Clip).ToList();
            var again = clips.Max(static clip => MostWithin(Moment, [.. clip]));
            var together = MostWithin(Minute, all);
            var (loudness, above) = (Middle(all.Select(LoudnessOf)), Middle(all.Select(Above)));
            file.WriteLine(Say($"{all.Count,5}  {together,16}  {again,15}  {clips.Count,5}  {loudness,4:0}  {above,14:0}  {sound.Key}"));
        }
        file.WriteLine("\n second  LUFS  above  sound");
        foreach (var entry in entries)
            file.WriteLine(entry.Clip == null ? Say($"{entry.At,7:0.00}  {entry.Name}")
                : Say($"{entry.At,7:0.00}  {LoudnessOf(entry),4:0}  {Above(entry),5:0}  {entry.Name}"));
    }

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
        if (known.ContainsKey(music.Name)) return;
        var samples = music.Samples;
        known[music.Name] = new(Loudness.OfWhole(samples), new([.. samples.Where(static (_, index) => index % 2 == 0)]));
    }

    void Write(AudioClip clip, float volume)
    {
        rest ??= new([.. before.AsSpan(place), .. before.AsSpan(0, place)]);
        entries.Add(new(now, names.GetValueOrDefault(clip, clip.Name), clip.IsMusic ? clip.Name : clip, volume, rest));
    }

    float LoudnessOf(Entry entry) => Know(entry.Clip!).Loudness + 20 * MathF.Log10(MathF.Max(entry.Volume, 1e-4f));

    float Above(Entry entry) => Know(entry.Clip!).Bands.Above(entry.Rest!, entry.Volume);

    Own Know(object clip)
    {
        if (known.TryGetValue(clip, out var own)) return own;
        var samples = ((AudioClip)clip).Samples;
        return known[clip] = new(Loudness.OfLoudestTenth(samples), new(samples));
    }

    static string Say(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    static float Middle(IEnumerable<float> values) => values.Order().ToList() is var sorted ? sorted[sorted.Count / 2] : 0;
}
