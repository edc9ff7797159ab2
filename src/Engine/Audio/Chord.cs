namespace Engine;

/// <summary>A chord and its usual name, such as Dm7 or F#.</summary>
public sealed record Chord(string Name, int Key, int[] Tones)
{
    static readonly IReadOnlyDictionary<string, int[]> kinds = new Dictionary<string, int[]>
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["dim"] = [0, 3, 6], ["m7b5"] = [0, 3, 6, 10], ["sus"] = [0, 5, 7], ["5"] = [0, 7, 12],
    };

    /// <summary>The numbers that stand for a chord's tones in a score. "1" is the root, "8" is the root an octave higher.</summary>
    public static IReadOnlyList<string> ToneNumbers { get; } = ["1", "3", "5", "7", "8", "10", "12"];

    public static Chord Read(string name)
    {
        var root = name.Length > 1 && name[1] is '#' or 'b' ? 2 : 1;
        if (!Notes.TryRead(name[..Math.Min(root, name.Length)] + "4", out var frequency) || !kinds.TryGetValue(name[root..], out var tones))
            throw new FormatException($"{name} is no chord.");
        return new(name, Notes.KeyOf(frequency), tones);
    }

    /// <summary>Returns how many half tones a tone lies above the chord's root.</summary>
    /// <param name="toneNumber">one of the <see cref="ToneNumbers"/></param>
    public int Interval(string toneNumber) => toneNumber switch
    {
        "1" => 0,
        "3" => Tones[1],
        "5" => Tones[2],
        "7" => Tones.Length > 3 ? Tones[3] : 12,
        "8" => 12,
        "10" => 12 + Tones[1],
        "12" => 12 + Tones[2],
        _ => throw new FormatException($"{toneNumber} is no tone of a chord."),
    };

    /// <summary>Returns the first key that plays the chord's root, counting up from <paramref name="from"/>.</summary>
    public int Root(int from) => Above(from, 0);

    /// <summary>The keys of the chord's tones in the octave that begins at <paramref name="key"/>, from low to high.</summary>
    public IEnumerable<int> From(int key) => Tones.Select(tone => Above(key, tone)).Order();

    /// <summary>Whether the key is a tone of this chord, in any octave.</summary>
    public bool Has(int key) => Tones.Any(tone => (Key + tone - key) % 12 == 0);

    public override string ToString() => Name;

    int Above(int from, int tone) => from + ((Key + tone - from) % 12 + 12) % 12;
}
