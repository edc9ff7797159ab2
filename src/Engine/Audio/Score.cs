using System.Globalization;

namespace Engine;

/// <summary>
/// Looped music as a text that a person can write. Instruments are tones; their lines hold bars, and a bar is as many equal steps as
/// it has words:
/// <code>
/// tempo 104
/// bass: String decay 0.9 low 900
/// bass | D2 . A2 . | F2 - C2 . | % |
/// fight
/// horn: Saw low 1500 decay 0.3
/// horn | . . D4+F4 . |
/// </code>
/// <c>.</c> is silence, <c>-</c> holds the note, <c>+</c> joins a chord, <c>%</c> repeats the bar before, <c>x</c> strikes what has no
/// pitch. A note in brackets is soft, one with <c>!</c> strong; an instrument's <c>hold</c> is a share of the note's steps. What stands
/// below <c>fight</c> is a second layer: it has the same length, so that it can join and leave at any bar.
/// </summary>
public sealed class Score
{
    const float SoftLevel = 0.45f, StrongLevel = 1.35f, Loudest = 0.7f;
    const int BeatsPerBar = 4;

    readonly List<Part> parts = [];
    float tempo = 100;

    public Score(string name, string text)
    {
        Name = name;
        var isFight = false;
        var number = 0;
        foreach (var line in text.ReplaceLineEndings("\n").Split('\n').Select(line => line.Trim()))
        {
            number++;
            try
            {
                if (line.Length == 0 || line.StartsWith("//", StringComparison.Ordinal)) continue;
                if (line == "fight") isFight = true;
                else if (line.StartsWith("tempo ", StringComparison.Ordinal)) tempo = float.Parse(line[6..], CultureInfo.InvariantCulture);
                else if (line.IndexOf(':') is > 0 and var colon) parts.Add(new(line[..colon], Tone.Read(line[(colon + 1)..]), isFight));
                else if (line.IndexOf('|') is > 0 and var bar)
                    (parts.Find(part => part.Name == line[..bar].Trim()) ?? throw new FormatException($"There is no instrument {line[..bar].Trim()}."))
                        .Add(line[(bar + 1)..]);
                else throw new FormatException("This is no tempo, no instrument and no line of music.");
            }
            catch (FormatException fault)
            {
                throw new ContentException([new(name, number, fault.Message)]);
            }
        }
        if (Bars == 0) throw new ContentException([new(name, number, "There is no music.")]);
        Quiet = new(name, Seconds, frames => Make(frames, isFight: false));
        Fight = parts.Exists(part => part.IsFight) ? new($"{name}, fight", Seconds, frames => Make(frames, isFight: true)) : null;
    }

    public string Name { get; }

    public int Bars => parts.Count == 0 ? 0 : parts.Max(part => part.Bars.Count);

    public float SecondsPerBar => BeatsPerBar * 60 / tempo;

    public float Seconds => Bars * SecondsPerBar;

    /// <summary>What always plays.</summary>
    public AudioClip Quiet { get; }

    /// <summary>What joins when it gets serious; none in music of one layer.</summary>
    public AudioClip? Fight { get; }

    public override string ToString() => Name;

    float[] Make(int frames, bool isFight)
    {
        var music = new float[frames];
        foreach (var part in parts.Where(part => part.IsFight == isFight)) Play(part, music);
        Synth.Level(music, Loudest);
        return music;
    }

    void Play(Part part, float[] music)
    {
        // A note that comes again sounds the same: it is made once.
        var made = new Dictionary<(string note, int steps), float[]>();
        for (var bar = 0; bar < Bars; bar++)
        {
            // A shorter line starts over.
            var words = part.Bars[bar % part.Bars.Count];
            for (var step = 0; step < words.Length; step++)
            {
                if (words[step] is "." or "-") continue;
                var held = 1;
                while (step + held < words.Length && words[step + held] == "-") held++;
                var at = (bar + (float)step / words.Length) * SecondsPerBar;
                var (notes, level) = LevelOf(words[step]);
                foreach (var note in notes.Split('+'))
                {
                    if (!made.TryGetValue((note, held), out var samples))
                        made[(note, held)] = samples = Synth.Play(part.Play(note, held, SecondsPerBar / words.Length));
                    Synth.Add(samples, music, (int)(at * AudioClip.SampleRate), level, wraps: true);
                }
            }
        }
    }

    static (string notes, float level) LevelOf(string word) =>
        word[0] == '(' ? (word.Trim('(', ')'), SoftLevel) : word[^1] == '!' ? (word[..^1], StrongLevel) : (word, 1);

    sealed class Part(string name, Tone tone, bool isFight)
    {
        public string Name => name;

        public bool IsFight => isFight;

        public List<string[]> Bars { get; } = [];

        public void Add(string line)
        {
            foreach (var bar in line.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            {
                var words = bar == "%" && Bars.Count > 0 ? Bars[^1] : bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);
                foreach (var note in words.Where(word => word is not ("." or "-")).SelectMany(word => LevelOf(word).notes.Split('+')))
                    if (note != "x" && !Notes.TryRead(note, out _)) throw new FormatException($"{note} is no note.");
                Bars.Add(words);
            }
        }

        /// <summary>The instrument's tone for one note. What sounds on while it is held does so to the end of its steps.</summary>
        public Tone Play(string note, int steps, float secondsPerStep)
        {
            var pitch = Notes.TryRead(note, out var frequency) ? frequency : tone.Pitch;
            return tone with
            {
                Pitch = pitch,
                PitchTo = pitch * tone.PitchTo / tone.Pitch,
                Hold = MathF.Max(0, steps * secondsPerStep - tone.Attack) * MathF.Min(1, tone.Hold),
            };
        }
    }
}
