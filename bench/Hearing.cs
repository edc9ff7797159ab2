namespace Bench;

/// <summary>
/// Every sound beside its family, which is the record that it inherits: how loud, how bright, how long. Then which shot sounds most
/// like which: with eyes shut one of ours should tell its class, and one of the Company's that it is theirs. Last, how loud the music is,
/// whether it suits the notes of rewards, and whether it can be whistled.
/// </summary>
static class Hearing
{
    /// <summary>How far a sound may lie from the middle of its family; a length may be so many times the usual one.</summary>
    const float Decibels = 4.5f, Octaves = 3, Times = 10;

    public static void Run()
    {
        var measured = ContentLibrary.Game.All<SoundEffect>().Where(effect => effect.clips.Length > 0)
            .Select(effect => new Sound(effect, FamilyOf(effect.name))).ToList();
        var strays = 0;
        foreach (var family in measured.GroupBy(sound => sound.Family).OrderBy(family => family.Key, StringComparer.Ordinal))
        {
            var (loudness, brightness, length) = (Middle(family, sound => sound.Loudness), Middle(family, sound => sound.Brightness), Middle(family, sound => sound.Length));
            Console.WriteLine($"\n{family.Key,-24}{loudness,6:0.0} LUFS {brightness,6:0} Hz {length * 1000,5:0} ms");
            foreach (var sound in family.OrderBy(sound => sound.Loudness))
            {
                var isStray = MathF.Abs(sound.Loudness - loudness) > Decibels || MathF.Abs(MathF.Log2(sound.Brightness / brightness)) > Octaves
                    || sound.Length / length is > Times or < 1 / Times;
                if (isStray) strays++;
                Console.WriteLine($"  {sound.Name,-22}{sound.Loudness,6:0.0}      {sound.Brightness,6:0}    {sound.Length * 1000,5:0}{(isStray ? "   falls out" : "")}");
            }
        }
        Console.WriteLine();
        Measure.Report("short sounds", ContentLibrary.Game.All<SoundEffect>().Sum(effect => effect.Clips.Sum(clip => clip.Frames)) * sizeof(short) / 1e6, 30, "MB");
        Measure.Report("sounds that fall out of their family", strays, 0, "of " + measured.Count);
        Compare(measured.ToDictionary(sound => sound.Name));
        Console.WriteLine();
        foreach (var piece in Music.All) Listen(piece);
        Console.WriteLine("\nWhat can be whistled of a piece, and how many of its hundred moves go to the next note");
        foreach (var piece in Music.All) Whistle(piece);
    }

    /// <summary>People hum what mostly moves by step. Home keeps its leaps.</summary>
    static void Whistle(Score piece)
    {
        const int most = 80;
        var fewest = piece.Fight == null ? 0 : 40;
        var tunes = ((bool[])(piece.Fight == null ? [false] : [false, true])).Select(isFight => Tune.Of(piece, isFight)).ToList();
        var fits = Tune.FitsRewards(piece);
        var measured = $"{(fits ? "five notes" : "notes missing")}, {string.Join(", ", tunes.Select(static tune => tune == null ? "no tune" : $"{tune.Instrument} {tune.Steps}"))}";
        var isHeld = fits && tunes.TrueForAll(tune => tune?.Steps >= fewest && tune.Steps <= most);
        Console.WriteLine($"{piece.Name,-18}{measured,-40}{(isHeld ? "held" : "short")}");
        Goals.Add($"{piece.Name}'s tunes", measured, $"{fewest} to {most}", isHeld);
    }

    /// <summary>Music stays below what the player does: calm, with the fight's layer, and at home.</summary>
    static void Listen(Score piece)
    {
        const float calm = -28, fight = -24, home = -25;
        piece.Quiet.Make();
        piece.Fight?.Make();
        var quiet = piece.Quiet.Samples;
        Report($"{piece.Name} calm", quiet, piece.Fight == null ? home : calm);
        if (piece.Fight != null) Report($"{piece.Name} in a fight", [.. quiet.Zip(piece.Fight.Samples, (one, other) => one + other)], fight);
    }

    static void Report(string what, float[] music, float goal)
    {
        var loudness = Loudness.OfWhole(music);
        var isHeld = MathF.Abs(loudness - goal) < 0.5f;
        Console.WriteLine($"{what} {loudness:0.0} LUFS, goal {goal:0} {(isHeld ? "held" : "short")}");
        Goals.Add(what, $"{loudness:0.0} LUFS", $"{goal:0}", isHeld);
    }

    static void Compare(Dictionary<string, Sound> sounds)
    {
        var ours = new List<(Sound Shot, string Class)>();
        var theirs = new HashSet<Sound>();
        foreach (var weapon in ContentLibrary.Game.All<WeaponData>())
        {
            if (weapon.shotSound is not { } shot) continue;
            if (weapon.id.ToString().StartsWith("ENEMY", StringComparison.Ordinal)) theirs.Add(sounds[shot.name]);
            else ours.Add((sounds[shot.name], weapon.category.ToString()));
        }
        var known = 0;
        foreach (var (shot, kind) in ours.OrderBy(weapon => weapon.Class, StringComparer.Ordinal))
        {
            var nearest = ours.Where(other => other.Shot != shot).MinBy(other => shot.DistanceTo(other.Shot));
            if (nearest.Class == kind) known++;
            else Console.WriteLine($"  {shot.Name} ({kind}) sounds like {nearest.Shot.Name} ({nearest.Class})");
        }
        Measure.Report("weapons that sound like another class", ours.Count - known, ours.Count - 40, "of " + ours.Count);
        var everyShot = ours.Select(weapon => weapon.Shot).Concat(theirs).ToHashSet();
        var strangers = everyShot.Count(shot =>
        {
            var nearest = everyShot.Where(other => other != shot).MinBy(shot.DistanceTo)!;
            if (theirs.Contains(nearest) == theirs.Contains(shot)) return false;
            Console.WriteLine($"  {shot.Name} sounds like {nearest.Name}");
            return true;
        });
        Measure.Report("shots that sound like the other side's", strangers, everyShot.Count / 10, "of " + everyShot.Count);
    }

    static string FamilyOf(string name) =>
        ContentSection.Parse(name, File.ReadAllBytes(Path.Combine(ContentLibrary.Game.Root, "sounds", name + ".json"))).Text("inherits") ?? "Menu";

    static float Middle(IEnumerable<Sound> sounds, Func<Sound, float> number) => sounds.Select(number).Order().ElementAt(sounds.Count() / 2);
}

/// <summary>What an ear takes from a short sound: which tones are how strong, every hundredth of a second.</summary>
sealed class Sound
{
    const int Slice = 1024, Hop = AudioClip.SampleRate / 100, Slices = 50, Bands = 24;

    /// <summary>What is softer than this beside the loudest is not heard.</summary>
    const float Floor = -36;

    readonly float[] picture = new float[Slices * Bands];

    public Sound(SoundEffect effect, string family)
    {
        (Name, Family) = (effect.name, family);
        var clip = effect.Clips[0];
        clip.Make();
        var samples = clip.Samples;
        Loudness = Engine.Loudness.OfLoudestTenth(samples) + 20 * MathF.Log10(effect.volume);

        var spectrum = new Complex[Slice];
        var (weights, sum) = (0.0, 0.0);
        var levels = new float[samples.Length / Hop + 1];
        for (var slice = 0; slice < levels.Length; slice++)
        {
            for (var i = 0; i < Slice; i++)
            {
                var at = slice * Hop + i - Slice / 2;
                spectrum[i] = at >= 0 && at < samples.Length ? samples[at] * (0.5 - 0.5 * Math.Cos(Math.Tau * i / Slice)) : 0;
            }
            Transform(spectrum);
            for (var i = 2; i < Slice / 2; i++)
            {
                var frequency = (double)i * AudioClip.SampleRate / Slice;
                var power = spectrum[i].Magnitude * spectrum[i].Magnitude;
                (weights, sum) = (weights + power * Math.Log(frequency), sum + power);
                levels[slice] += (float)power;
                var band = (int)(Math.Log2(frequency / 90) / Math.Log2(10000 / 90.0) * Bands);
                if (slice < Slices && band is >= 0 and < Bands) picture[slice * Bands + band] += (float)power;
            }
        }
        Brightness = (float)Math.Exp(weights / sum);
        var loudest = levels.Max();
        Length = (Array.FindLastIndex(levels, level => level > loudest / 100) + 1) * 0.01f;
        var strongest = picture.Max();
        for (var i = 0; i < picture.Length; i++) picture[i] = MathF.Max(Floor, 10 * MathF.Log10(picture[i] / strongest + 1e-9f)) - Floor;
    }

    public string Name { get; }

    public string Family { get; }

    /// <summary>The loudest tenth of a second as the effect plays it, in LUFS.</summary>
    public float Loudness { get; }

    /// <summary>The middle of its tones in Hz.</summary>
    public float Brightness { get; }

    /// <summary>Seconds until it stays a hundred times weaker than at its loudest.</summary>
    public float Length { get; }

    public float DistanceTo(Sound other)
    {
        var sum = 0f;
        for (var i = 0; i < picture.Length; i++) sum += (picture[i] - other.picture[i]) * (picture[i] - other.picture[i]);
        return sum;
    }

    /// <summary>The fast Fourier transform, in place.</summary>
    static void Transform(Complex[] values)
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
