using System.Globalization;

namespace Engine;

/// <summary>
/// A looped piece of music, read from a text such as this. docs/content.md explains how to write one.
/// <code>
/// form A B A
/// bass: String D2 decay 0.9
/// bass | 1 . 5 . | % |
/// fight
/// horn: Saw decay 0.3 pan 0.4
/// [A]
/// chords | Dm | Gm A7 |
/// horn | . . D4+F4 - | . |
/// [B like A]
/// horn | A4 . . . |
/// </code>
/// A section can leave out lines. <c>[B like A]</c> takes the missing lines from section A.
/// Without <c>like</c>, a section takes them from the lines above the first section.
/// The instruments below <c>fight</c> are heard only in fights.
/// </summary>
public sealed class Score
{
    const float SoftLevel = 0.45f, StrongLevel = 1.35f;
    const int BeatsPerBar = 4;
    const string Chords = "chords";

    readonly List<Instrument> instruments = [];
    readonly List<Section> sections = [new("", null)];

    /// <summary>All bars in playing order, each with its section and its number within the section.</summary>
    readonly List<(Section Section, int Bar)> bars = [];
    readonly float[] volumes = [1, 1];
    float tempo = 100, echo;

    /// <param name="leftAt">where the piece stopped last time, in seconds from its start; it continues with the next section</param>
    public Score(string name, string text, float leftAt = 0)
    {
        Name = name;
        var (isFight, number, form) = (false, 0, "");
        foreach (var line in text.ReplaceLineEndings("\n").Split('\n').Select(line => line.Trim()))
        {
            number++;
            try
            {
                if (line.Length == 0 || line.StartsWith("//", StringComparison.Ordinal)) continue;
                if (line == "fight") isFight = true;
                else if (line[0] == '[') sections.Add(Begin(line.Trim('[', ']').Split(" like ")));
                else if (line.IndexOf('|') is > 0 and var bar) Add(line[..bar].Trim(), line[(bar + 1)..]);
                else if (line.IndexOf(':') is > 0 and var colon) instruments.Add(new(line[..colon], line[(colon + 1)..], isFight));
                else if (line.Split(' ', 2) is not [var word, var value])
                    throw new FormatException("This is no tempo, no instrument and no line of music.");
                else if (word == "tempo") tempo = Number(value);
                else if (word == "room") echo = Number(value);
                else if (word == "volume" && sections.Count > 1) sections[^1].Volume = Number(value);
                else if (word == "volume") volumes[isFight ? 1 : 0] = Number(value);
                else if (word == "form") form = value;
                else throw new FormatException("This is no tempo, no instrument and no line of music.");
            }
            catch (FormatException fault)
            {
                throw new ContentException([new(name, number, fault.Message)]);
            }
        }
        foreach (var part in form.Split(' '))
        {
            var section = sections.Find(section => section.Name == part)
                ?? throw new ContentException([new(name, number, $"There is no section {part}.")]);
            for (var bar = 0; bar < section.Length; bar++) bars.Add((section, bar));
        }
        if (bars.Count == 0) throw new ContentException([new(name, number, "There is no music.")]);
        BeginAfter(leftAt);
        Quiet = new(name, Seconds, () => Play(static instrument => !instrument.IsFight));
        Fight = instruments.Exists(instrument => instrument.IsFight)
            ? new($"{name}, fight", Seconds, () => Play(static instrument => instrument.IsFight)) : null;
    }

    public string Name { get; }

    /// <summary>The place in the piece where the music begins, in seconds. 0 is the start of the first section.</summary>
    public float Beginning { get; private set; }

    public int Bars => bars.Count;

    public float SecondsPerBar => BeatsPerBar * 60 / tempo;

    public float Seconds => Bars * SecondsPerBar;

    /// <summary>The layer that always plays.</summary>
    public AudioClip Quiet { get; }

    /// <summary>The layer that is added during a fight. Null if the piece has no such layer.</summary>
    public AudioClip? Fight { get; }

    /// <summary>Returns the piece with only this instrument.</summary>
    public AudioClip Alone(string name) => new($"{Name}, {name}", Seconds, () => Play(instrument => instrument.Name == name));

    public IEnumerable<Note> NotesOf(int bar) => instruments.SelectMany(instrument => NotesOf(instrument, bar));

    public override string ToString() => Name;

    void BeginAfter(float second)
    {
        var first = (int)MathF.Ceiling(second / SecondsPerBar) % Bars;
        while (bars[first].Bar != 0) first = (first + 1) % Bars;
        Beginning = first * SecondsPerBar;
        bars.AddRange(bars[..first]);
        bars.RemoveRange(0, first);
    }

    Section Begin(string[] names) => new(names[0], names.Length == 1 ? sections[0]
        : sections.Find(section => section.Name == names[1]) ?? throw new FormatException($"There is no section {names[1]}."));

    void Add(string name, string line)
    {
        if (name != Chords && !instruments.Exists(instrument => instrument.Name == name))
            throw new FormatException($"There is no instrument {name}.");
        var lines = sections[^1].Lines;
        if (!lines.TryGetValue(name, out var known)) lines[name] = known = [];
        foreach (var bar in line.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var words = bar == "%" && known.Count > 0 ? known[^1] : bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            foreach (var word in words)
            {
                if (name == Chords) Chord.Read(word);
                else if (word is not ("." or "-"))
                    foreach (var note in LevelOf(word).notes.Split('+'))
                        if (note is not ("x" or "*") && !Chord.ToneNumbers.Contains(note) && !Notes.TryRead(note, out _))
                            throw new FormatException($"{note} is no note.");
            }
            known.Add(words);
        }
    }

    IEnumerable<Note> NotesOf(Instrument instrument, int bar)
    {
        var words = WordsOf(instrument.Name, bar);
        for (var step = 0; step < words.Length; step++)
        {
            if (words[step] is "." or "-") continue;
            var length = 1f / words.Length;
            for (var (at, next, line) = (step + 1, bar, words); length < Bars; at++)
            {
                if (at == line.Length) (at, line) = (0, WordsOf(instrument.Name, ++next));
                if (line[at] != "-") break;
                length += 1f / line.Length;
            }
            var start = (float)step / words.Length;
            var (notes, level) = LevelOf(words[step]);
            var chord = ChordAt(bar, start);
            var keys = notes.Split('+').SelectMany(note => KeysOf(note, chord, instrument)).ToList();
            // A chord is as loud as a single note.
            foreach (var key in keys)
                yield return new(instrument.Name, instrument.IsFight, start, length, key, chord,
                    level * bars[bar].Section.Volume / MathF.Sqrt(keys.Count));
        }
    }

    string[] WordsOf(string name, int bar)
    {
        var (section, place) = bars[bar % Bars];
        return section.LineOf(name) is { } line ? line[place % line.Count] : ["."];
    }

    Chord? ChordAt(int bar, float start) =>
        WordsOf(Chords, bar) is var words && words[(int)(start * words.Length + 0.001f)] is var word && word != "." ? Chord.Read(word) : null;

    static IEnumerable<int?> KeysOf(string note, Chord? chord, Instrument instrument)
    {
        if (note == "x") return [null];
        if (Notes.TryRead(note, out var frequency)) return [Notes.KeyOf(frequency)];
        if (chord == null) throw new FormatException($"{instrument.Name} plays {note}, but there is no chord for it.");
        return note == "*" ? chord.From(instrument.Key).Select(key => (int?)key) : [chord.Root(instrument.Key) + chord.Interval(note)];
    }

    /// <summary>Returns the sound of each bar, and at the end the sound of the notes that still ring after the last bar.</summary>
    IEnumerable<ReadOnlyMemory<float>> Play(Predicate<Instrument> isHeard)
    {
        var knownSamples = new Dictionary<(string, int?, float), float[]>();
        var sound = new float[(int)(SecondsPerBar * AudioClip.SampleRate) * 2 + 2];
        var start = 0;
        var (leftEar, rightEar) = (new Room(echo), new Room(echo, size: 1.13f));
        for (var bar = 0; bar < Bars; bar++)
        {
            var end = (int)((bar + 1) * (double)SecondsPerBar * AudioClip.SampleRate);
            foreach (var instrument in instruments.FindAll(isHeard))
                foreach (var note in NotesOf(instrument, bar))
                {
                    if (!knownSamples.TryGetValue((note.Instrument, note.Key, note.Length), out var samples))
                        knownSamples[(note.Instrument, note.Key, note.Length)] = samples = Synth.Play(instrument.Play(note, SecondsPerBar));
                    var at = (int)(note.Start * SecondsPerBar * AudioClip.SampleRate) * 2;
                    if (sound.Length < at + samples.Length * 2) Array.Resize(ref sound, at + samples.Length * 2);
                    var level = note.Level * volumes[instrument.IsFight ? 1 : 0];
                    var (left, right) = (level * MathF.Min(1, 1 - instrument.Pan), level * MathF.Min(1, 1 + instrument.Pan));
                    foreach (var sample in samples)
                    {
                        sound[at++] += sample * left;
                        sound[at++] += sample * right;
                    }
                }
            var length = (end - start) * 2;
            yield return Hear(length);
            sound.AsSpan(length).CopyTo(sound);
            sound.AsSpan(sound.Length - length).Clear();
            start = end;
        }
        yield return Hear(sound.Length);

        ReadOnlyMemory<float> Hear(int length)
        {
            if (echo > 0)
                for (var i = 0; i < length; i += 2) (sound[i], sound[i + 1]) = (leftEar.Hear(sound[i]), rightEar.Hear(sound[i + 1]));
            return sound.AsMemory(0, length);
        }
    }

    static (string notes, float level) LevelOf(string word) =>
        word[0] == '(' ? (word.Trim('(', ')'), SoftLevel) : word[^1] == '!' ? (word[..^1], StrongLevel) : (word, 1);

    static float Number(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value
        : throw new FormatException($"{text} is no number.");

    /// <param name="Start">0 to 1 within the bar</param>
    /// <param name="Length">in bars</param>
    /// <param name="Key">half tones above A4; null for a note without pitch</param>
    /// <param name="Chord">the piece's chord when the note starts</param>
    public sealed record Note(string Instrument, bool IsFight, float Start, float Length, int? Key, Chord? Chord, float Level);

    sealed class Section(string name, Section? like)
    {
        public string Name => name;

        public float Volume { get; set; } = 1;

        public Dictionary<string, List<string[]>> Lines { get; } = [];

        /// <summary>In bars.</summary>
        public int Length => LineOf(Chords)?.Count ?? Lines.Values.Select(line => line.Count).DefaultIfEmpty().Max();

        public List<string[]>? LineOf(string part) => Lines.GetValueOrDefault(part) ?? like?.LineOf(part);
    }

    sealed class Instrument
    {
        readonly Tone tone;

        public Instrument(string name, string text, bool isFight)
        {
            var words = text.Split(" pan ");
            Name = name;
            IsFight = isFight;
            tone = Tone.Read(words[0]);
            Pan = words.Length > 1 ? Number(words[1]) : 0;
            Key = Notes.KeyOf(tone.Pitch);
        }

        public string Name { get; }

        public bool IsFight { get; }

        /// <summary>-1 is left, 1 is right.</summary>
        public float Pan { get; }

        /// <summary>The instrument's own pitch, in half tones above A4.</summary>
        public int Key { get; }

        public Tone Play(Note note, float secondsPerBar)
        {
            var pitch = note.Key is { } key ? Notes.Frequency(key) : tone.Pitch;
            return tone with
            {
                Pitch = pitch,
                PitchTo = pitch * tone.PitchTo / tone.Pitch,
                // An instrument's Hold is a share of the note's length. Here it becomes a time in seconds.
                Hold = MathF.Max(0, note.Length * secondsPerBar - tone.Attack) * MathF.Min(1, tone.Hold),
            };
        }
    }
}
