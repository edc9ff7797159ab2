/*
 * Measures sounds and music as numbers and reports what stands out. Run turns each sound effect
 * into a Sound, which holds loudness, brightness, length and a picture of its frequencies over
 * time. The first three are compared with the median of the family, and the picture serves
 * CompareShots, which looks for the nearest other shot. Music takes another path: Listen makes
 * each piece, and Report checks its loudness and how far the melody is below the whole. Samples
 * are read after Make in each case.
 */
using Game.Tests.Content;

namespace Bench;

/// <summary>
/// Checks the game's sounds and music. The sounds of a family should be alike. A shot should tell the class of the weapon, and whether an agent or
/// an enemy fires. The melody of a piece of music should be easy to hear.
/// </summary>
static class Hearing
{
    // The greatest allowed differences between a sound and the median of its family, in loudness, brightness and length.
    const float Decibels = 4.5f;
    /// <summary>
    /// Three octaves are a factor of 8. With a median of 800 Hz, sounds below 100 Hz or above 6400
    /// Hz are too far away.
    /// </summary>
    const float Octaves = 3;
    /// <summary>
    /// This holds in both directions: with a median of 0.5 s, a sound may last from 0.05 s to 5 s.
    /// </summary>
    const float LengthFactor = 10;

    public static void Run()
    {
        // Effects without clips are left out, because Sound measures the first clip.
        var measured = ContentLibrary.Game.All<SoundEffect>().Where(effect => effect.clips.Length > 0)
            .Select(effect => new Sound(effect, FamilyOf(effect.name))).ToList();
        var strays = 0;
        foreach (var family in measured.GroupBy(sound => sound.Family).OrderBy(family => family.Key, StringComparer.Ordinal))
        {
            var (loudness, brightness, length) = (Median(family, sound => sound.Loudness), Median(family, sound => sound.Brightness),
                Median(family, sound => sound.Length));
            Console.WriteLine($"\n{family.Key + ", median",-24}{loudness,6:0.0} LUFS {brightness,6:0} Hz {length * 1000,5:0} ms");
            foreach (var sound in family.OrderBy(sound => sound.Loudness))
            {
                var isStray = MathF.Abs(sound.Loudness - loudness) > Decibels || MathF.Abs(MathF.Log2(sound.Brightness / brightness)) > Octaves
                    || sound.Length / length is > LengthFactor or < 1 / LengthFactor;
                if (isStray) strays++;
                Console.WriteLine($"  {sound.Name,-22}{sound.Loudness,6:0.0}      {sound.Brightness,6:0}    "
                    + $"{sound.Length * 1000,5:0}{(isStray ? "   differs too much from the median" : "")}");
            }
        }
        Console.WriteLine();
        Measure.Report("memory for all sound effects", ContentLibrary.Game.All<SoundEffect>()
            .Sum(effect => effect.Clips.Sum(clip => clip.Frames)) * sizeof(short) / 1e6, 30, "MB");
        Measure.Report("sounds that differ too much from their family", strays, 0, "of " + measured.Count);
        CompareShots(measured.ToDictionary(sound => sound.Name));
        Console.WriteLine();
        foreach (var piece in Music.All) Listen(piece);
    }

    static void Listen(Score piece)
    {
        // The loudness that music should have, in LUFS. Most sound effects are louder.
        const float calm = -28, fight = -24, home = -25;
        piece.Quiet.Make();
        piece.Fight?.Make();
        var quiet = piece.Quiet.Samples;
        Report(piece, isFight: false, quiet, piece.Fight == null ? home : calm);
        // The music of a fight is played on top of the quiet music, so the two are added sample by
        // sample. The sum ends with the shorter of them.
        if (piece.Fight != null) Report(piece, isFight: true, [.. quiet.Zip(piece.Fight.Samples, (one, other) => one + other)], fight);
    }

    static void Report(Score piece, bool isFight, float[] music, float goal)
    {
        const int softestMelody = -7;
        var (what, loudness) = ($"music {piece.Name}, {(isFight ? "in fights" : "calm")}", Loudness.OfWhole(music));
        var melody = Tune.Of(piece, isFight)!.Instrument;
        // The value is the melody minus the whole, so it is normally negative, and the texts turn
        // its sign around. A result of -5.2 is shown as 5 dB below the whole and passes, as it is
        // greater than -7.
        var againstWhole = LoudnessAgainstWhole(piece, melody, music);
        var measured = $"{loudness:0.0} LUFS, melody ({melody}) {-againstWhole:0} dB below the whole";
        var isHeld = MathF.Abs(loudness - goal) < 0.5f && againstWhole > softestMelody;
        Console.WriteLine($"{what,-36}{measured,-88}{(isHeld ? "met" : "missed")}");
        Goals.Add(what, measured, $"{goal:0} LUFS, melody less than {-softestMelody} dB below the whole", isHeld);
    }

    static float LoudnessAgainstWhole(Score piece, string instrument, float[] music)
    {
        var alone = piece.Alone(instrument);
        alone.Make();
        var length = 2 * (int)(piece.SecondsPerBar * AudioClip.SampleRate);
        // Bars in which the instrument is silent are left out, as they would pull the median down.
        // At least one bar must remain, or the index below fails. Both arrays must reach to the
        // end of the last bar.
        var bars = Enumerable.Range(0, piece.Bars).Where(bar => piece.NotesOf(bar).Any(note => note.Instrument == instrument))
            .Select(bar => Loudness.OfWhole(alone.Samples.AsSpan(bar * length, length)) - Loudness.OfWhole(music.AsSpan(bar * length, length)))
            .Order().ToList();
        return bars[bars.Count / 2];
    }

    static void CompareShots(Dictionary<string, Sound> sounds)
    {
        var ours = new List<(Sound Shot, string Class)>();
        var theirs = new HashSet<Sound>();
        foreach (var weapon in ContentLibrary.Game.All<WeaponData>())
        {
            if (weapon.shotSound is not { } shot) continue;
            // Enemies' weapons are known by the start of their id. Their sounds go into a set, so
            // a sound that several of them share counts once, while the list of agents' weapons
            // has an entry for each weapon.
            if (weapon.id.ToString().StartsWith("ENEMY", StringComparison.Ordinal)) theirs.Add(sounds[shot.name]);
            else ours.Add((sounds[shot.name], weapon.category.ToString()));
        }
        var known = 0;
        foreach (var (shot, kind) in ours.OrderBy(weapon => weapon.Class, StringComparer.Ordinal))
        {
            // Weapons that share this very sound are left out too, since their distance of 0 would
            // hide the nearest different sound.
            var nearest = ours.Where(other => other.Shot != shot).MinBy(other => shot.DistanceTo(other.Shot));
            if (nearest.Class == kind) known++;
            else Console.WriteLine($"  {shot.Name} ({kind}) sounds like {nearest.Shot.Name} ({nearest.Class})");
        }
        // The goal amounts to at least 40 weapons whose nearest neighbour has their own class.
        // With 50 weapons, 10 may fail.
        Measure.Report("weapons that sound like a weapon of another class", ours.Count - known, ours.Count - 40, "of " + ours.Count);
        var everyShot = ours.Select(weapon => weapon.Shot).Concat(theirs).ToHashSet();
        var strangers = everyShot.Count(shot =>
        {
            var nearest = everyShot.Where(other => other != shot).MinBy(shot.DistanceTo)!;
            // A shot used by both sides is in the enemies' set and so counts as theirs.
            if (theirs.Contains(nearest) == theirs.Contains(shot)) return false;
            Console.WriteLine($"  {shot.Name} sounds like {nearest.Name}, a shot of the other side");
            return true;
        });
        Measure.Report("shots of agents that sound like shots of enemies, or the reverse", strangers, everyShot.Count / 10, "of " + everyShot.Count);
    }

    static string FamilyOf(string name) =>
        ContentSection.Parse(name, File.ReadAllBytes(Path.Combine(ContentLibrary.Game.Root, "sounds", name + ".json"))).Text("inherits") ?? "Menu";

    /// <summary>
    /// With an even count this takes the upper of the two middle values: of four, the third
    /// smallest.
    /// </summary>
    static float Median(IEnumerable<Sound> sounds, Func<Sound, float> number) => sounds.Select(number).Order().ElementAt(sounds.Count() / 2);
}

/// <summary>Measures a sound effect as an ear hears it.</summary>
sealed class Sound
{
    /// <summary>
    /// A slice starts every hundredth of a second, so 50 slices cover the first half second. With
    /// 24 bands each, a sound has 1200 strengths.
    /// </summary>
    const int Slice = 1024, Hop = AudioClip.SampleRate / 100, Slices = 50, Bands = 24;

    /// <summary>The lowest level of a tone, in dB relative to the loudest tone. Softer tones are raised to this level.</summary>
    const float Softest = -36;

    readonly float[] strengths = new float[Slices * Bands];

    public Sound(SoundEffect effect, string family)
    {
        (Name, Family) = (effect.name, family);
        var clip = effect.Clips[0];
        clip.Make();
        var samples = clip.Samples;
        // The volume is a factor on the samples, so it is added in decibels: 0.5 lowers the
        // loudness by about 6.
        Loudness = Engine.Loudness.OfLoudestTenth(samples) + 20 * MathF.Log10(effect.volume);

        var spectrum = new Complex[Slice];
        var (weights, sum) = (0.0, 0.0);
        var levels = new float[samples.Length / Hop + 1];
        for (var slice = 0; slice < levels.Length; slice++)
        {
            for (var i = 0; i < Slice; i++)
            {
                // The slice is centred on its time, so the first and last ones reach beyond the
                // clip and read zeros there. The cosine window fades both ends of a slice, which
                // keeps its cut edges from adding false frequencies.
                var at = slice * Hop + i - Slice / 2;
                spectrum[i] = at >= 0 && at < samples.Length ? samples[at] * (0.5 - 0.5 * Math.Cos(Math.Tau * i / Slice)) : 0;
            }
            FastFourierTransform(spectrum);
            for (var i = 2; i < Slice / 2; i++)
            {
                var frequency = (double)i * AudioClip.SampleRate / Slice;
                var power = spectrum[i].Magnitude * spectrum[i].Magnitude;
                (weights, sum) = (weights + power * Math.Log(frequency), sum + power);
                levels[slice] += (float)power;
                // The bands divide 90 Hz to 10 kHz into equal musical steps. For 1000 Hz this is
                // 3.47 / 6.80 * 24 = 12.3, so band 12. The cast rounds towards zero, so tones
                // slightly below 90 Hz also land in band 0.
                var band = (int)(Math.Log2(frequency / 90) / Math.Log2(10000 / 90.0) * Bands);
                if (slice < Slices && band is >= 0 and < Bands) strengths[slice * Bands + band] += (float)power;
            }
        }
        // Averaging the logarithms, weighted by power, gives a geometric mean, so an octave up
        // weighs as much as an octave down.
        Brightness = (float)Math.Exp(weights / sum);
        var loudest = levels.Max();
        // The end is the last slice with more than a hundredth of the greatest power, 20 dB below
        // it. If that is slice 41, the length is 0.42 s.
        Length = (Array.FindLastIndex(levels, level => level > loudest / 100) + 1) * 0.01f;
        var strongest = strengths.Max();
        // Strengths become decibels below the strongest and are shifted to run from 0 to 36, so a
        // hundredth of the strongest gives 16. Volume therefore has no part in the distance. The
        // small addend avoids the logarithm of zero.
        for (var i = 0; i < strengths.Length; i++) strengths[i] = MathF.Max(Softest, 10 * MathF.Log10(strengths[i] / strongest + 1e-9f)) - Softest;
    }

    public string Name { get; }

    public string Family { get; }

    /// <summary>The loudness of the loudest tenth of a second, in LUFS.</summary>
    public float Loudness { get; }

    /// <summary>The average frequency, in Hz.</summary>
    public float Brightness { get; }

    /// <summary>The time until the sound has almost faded, in seconds.</summary>
    public float Length { get; }

    /// <summary>
    /// This is the sum of squares without a root, which is enough to find the nearest sound.
    /// </summary>
    public float DistanceTo(Sound other)
    {
        var sum = 0f;
        for (var i = 0; i < strengths.Length; i++) sum += (strengths[i] - other.strengths[i]) * (strengths[i] - other.strengths[i]);
        return sum;
    }

    /// <summary>
    /// Works in place and needs a length that is a power of two. The first loop puts the values in
    /// the order of their reversed index bits, so that of 8 values 1 (001) and 4 (100) change
    /// places; the check i &lt; j keeps a pair from being swapped back. The second joins
    /// neighbouring blocks into blocks of twice the length until one is left.
    /// </summary>
    static void FastFourierTransform(Complex[] values)
    {
        for (int i = 1, j = 0; i < values.Length; i++)
        {
            var bit = values.Length >> 1;
            for (; (j & bit) != 0; bit >>= 1) j ^= bit;
            j ^= bit;
            if (i < j) (values[i], values[j]) = (values[j], values[i]);
        }
        for (var length = 2; length <= values.Length; length <<= 1)
        {
            var turn = Complex.FromPolarCoordinates(1, -Math.Tau / length);
            for (var start = 0; start < values.Length; start += length)
            {
                var factor = Complex.One;
                for (var i = 0; i < length / 2; i++)
                {
                    var (even, odd) = (values[start + i], values[start + i + length / 2] * factor);
                    (values[start + i], values[start + i + length / 2]) = (even + odd, even - odd);
                    factor *= turn;
                }
            }
        }
    }
}
