using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Reads one line of a content file, word by word.</summary>
public struct TextLine(string[] words, string file, int number)
{
    int next = 1;

    public static string[] Words(string line)
    {
        var comment = line.IndexOf("//", StringComparison.Ordinal);
        return (comment < 0 ? line : line[..comment]).Split(' ', StringSplitOptions.RemoveEmptyEntries);
    }

    public readonly string First => words[0];
    public readonly bool IsAtEnd => next >= words.Length;

    /// <summary>Reading normally begins at the second word. This method goes back to the first.</summary>
    public void Restart() => next = 0;

    public string Word(string what = "a word") => IsAtEnd ? throw Wrong($"Here {what} is missing.") : words[next++];

    public bool Takes(string word)
    {
        if (IsAtEnd || words[next] != word) return false;
        next++;
        return true;
    }

    public void Expect(string word)
    {
        if (!Takes(word)) throw Wrong($"Here \"{word}\" is missing.");
    }

    public readonly void End()
    {
        if (!IsAtEnd) throw Wrong($"\"{words[next]}\" does not belong here.");
    }

    public readonly bool HasNumber => !IsAtEnd && TryNumber(words[next], out _);

    public float Number()
    {
        var word = Word("a number");
        return TryNumber(word, out var value) ? value : throw Wrong($"\"{word}\" is no number.");
    }

    /// <summary>Reads a whole number that is not negative.</summary>
    public int Whole()
    {
        var word = Word("a whole number");
        return int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out var value)
            ? value : throw Wrong($"\"{word}\" is no whole number.");
    }

    public T Name<T>(string what) where T : struct, Enum => Name<T>(what, Word($"a {what}"));

    public readonly T Name<T>(string what, string name) where T : struct, Enum =>
        Enum.TryParse<T>(name, out var value) && Enum.IsDefined(value) && !char.IsDigit(name[0])
            ? value : throw Wrong($"There is no {what} \"{name}\".");

    public Vector3 Vector() => new(Number(), Number(), Number());

    public Vector3 Angles() => Vector3.DegreesToRadians(Vector());

    public Vector2[] Points()
    {
        var points = new List<Vector2>();
        for (; !IsAtEnd && words[next].Split(',') is [var x, var y] && TryNumber(x, out var right) && TryNumber(y, out var up); next++)
            points.Add(new(right, up));
        return points.Count > 1 ? [.. points] : throw Wrong("An outline needs at least two points, such as \"0.2,0 0.2,1.5\".");
    }

    /// <summary>
    /// Reads a colour, such as "#FF8000", "red", or "red*0.8" for a darker red.
    /// The result has the alpha 0. In models, this means that the colour does not glow.
    /// </summary>
    /// <param name="named">finds a colour by its name</param>
    /// <returns>null if <paramref name="named"/> returns null</returns>
    public Color? PaintOrNone(Func<string, Color?> named)
    {
        var (word, light) = (Word("a colour"), 1f);
        if (word.Split('*') is [var name, var factor])
            (word, light) = (name, TryNumber(factor, out var value) ? value : throw Wrong($"\"{factor}\" is no number."));
        var color = word[0] == '#' ? Color.Hex(word) : named(word);
        return color is { } paint ? (paint * light).WithAlpha(0) : null;
    }

    public readonly ContentException Wrong(string why) => new([new(file, number, why)]);

    static bool TryNumber(string word, out float value) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);
}
