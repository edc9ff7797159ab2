namespace Game.Tests.Content;

/// <summary>The melody of a piece of music, played by one instrument. Every melody contains the game's theme.</summary>
public sealed record Tune(string Instrument, IReadOnlyList<int> Keys)
{
    /// <summary>The game's theme is four rising notes. Here, [3, 4] means that the next note is three or four half tones higher.</summary>
    static readonly int[][] theme = [[3, 4], [1, 2], [3, 4]];

    const int ScaleNotes = 7;

    /// <summary>The share of small steps among all changes of pitch, in percent. A small step is one or two half tones.</summary>
    public int Steps
    {
        get
        {
            var moves = Moves.Where(static move => move != 0).ToList();
            return 100 * moves.Count(static move => Math.Abs(move) <= 2) / Math.Max(moves.Count, 1);
        }
    }

    IEnumerable<int> Moves => Keys.Zip(Keys.Skip(1), static (from, to) => to - from);

    bool HasTheme => Moves.ToList() is var moves
        && Enumerable.Range(0, Math.Max(moves.Count - theme.Length + 1, 0))
        .Any(at => theme.Index().All(step => step.Item.Contains(moves[at + step.Index])));

    /// <summary>
    /// Returns the melody of the piece's fight layer or of its calm layer. Returns null if no instrument of that layer plays the game's theme.
    /// </summary>
    public static Tune? Of(Score piece, bool isFight) => Enumerable.Range(0, piece.Bars).SelectMany(piece.NotesOf)
        .Where(note => note.IsFight == isFight && note.Key != null).GroupBy(static note => note.Instrument)
        .Select(static notes => new Tune(notes.Key, [.. notes.Select(static note => note.Key!.Value)]))
        .Where(static tune => tune.HasTheme).MaxBy(static tune => tune.Steps);

    /// <summary>Whether the reward sounds are in the scale of the piece.</summary>
    public static bool FitsRewards(Score piece)
    {
        var scale = Enumerable.Range(0, piece.Bars).SelectMany(piece.NotesOf).Where(static note => note.Key != null)
            .GroupBy(static note => NameOf(note.Key!.Value)).OrderByDescending(static notes => notes.Sum(static note => note.Length * note.Level))
            .Take(ScaleNotes).Select(static notes => notes.Key);
        return !SoundEffect.FiveNotes.Select(static note => NameOf(SoundEffect.HalfTonesFromAToF + note)).Except(scale).Any();
    }

    static int NameOf(int key) => (key % 12 + 12) % 12;
}
